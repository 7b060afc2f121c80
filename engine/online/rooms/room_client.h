#pragma once

#include <deque>
#include <functional>

#include "engine/async/task.h"
#include "engine/online/line/authentication.h"
#include "engine/online/line/line.h"
#include "engine/online/rooms/room_listener.h"
#include "engine/online/rooms/room_messages.h"
#include "engine/online/rooms/shared_objects.h"

namespace Engine {

// The connection to the room service, and the one room that the player is in. A request answers whether it was sent;
// each one that was ends in a call of the listeners, also when the line drops.
class RoomClient : public virtual Referable, public TaskOwner {
 public:
  static RoomClient& Main();  // the game's own; tests make more, to be other players
  static constexpr double timeoutSeconds = 15;

  struct {
    std::string RealtimeApplicationId;
    std::string ChatApplicationId;
  } Settings;
  AuthenticationValues Authentication;

  // Adding a listener that is there already changes nothing.
  void AddListener(IRoomListener& listener);
  void RemoveListener(IRoomListener& listener);

  bool Connect();  // refused when connected or connecting; ends offline mode
  void Disconnect(DisconnectCause cause = DisconnectCause::DisconnectByClient);  // testers feign the other causes
  bool IsConnected() const;                                                      // or connecting; false in offline mode
  bool IsConnectedAndReady() const;  // between rooms or in one, with no request under way; also in offline mode

  // Rooms run on this device alone, with the same callbacks. There is none but what it makes itself, so that joins by
  // name and at random fail. Only a client that is disconnected can go offline.
  void SetOfflineMode(bool offline);
  bool IsOfflineMode() const { return isOffline_; }

  bool CreateRoom(const std::string& name, RoomOptions options);
  bool JoinOrCreateRoom(const std::string& name, RoomOptions options);
  bool JoinRoom(const std::string& name);
  bool JoinRandomRoom();
  bool LeaveRoom();  // the room's objects are destroyed here once it is left
  bool FindFriends(const std::vector<std::string>& userIds);
  bool FindPlayersIn(const std::string& roomName);

  bool IsInRoom() const { return state_ == State::InRoom; }
  const std::string& RoomName() const { return roomName_; }            // empty outside a room
  const std::vector<RoomPlayer>& Players() const { return players_; }  // by actor number; the first is the master
  const RoomPlayer* FindPlayer(int actorNumber) const;
  RoomPlayer LocalPlayer() const;
  bool IsMaster() const;
  // For this device. Other players always see the user id as the nickname, so that nobody can pass as somebody else.
  void SetNickname(std::string nickname);

  SharedObjects& Objects() { return objects_; }

 private:
  friend class SharedObjects;
  enum class State { Disconnected, Connecting, BetweenRooms, Entering, InRoom, Leaving };

  bool Enter(Rooms::Enter request);
  void EnterOffline(const Rooms::Enter& request);
  void Send(const Rooms::Request& request);
  void Await(State state);
  void TellSoon(Rooms::News news);

  void StartListening();
  Task<> Listen();
  void TakeArrivals();

  void Hear(const Rooms::Welcome&);
  void Hear(const Rooms::Farewell& news);
  void Hear(const Rooms::Entered& news);
  void Hear(const Rooms::Refused& news);
  void Hear(const Rooms::Left&);
  void Hear(const Rooms::PlayerEntered& news);
  void Hear(const Rooms::PlayerLeft& news);
  void Hear(const Rooms::Friends& news);
  void Hear(const Rooms::PlayersIn& news);
  template <class ObjectNews>
  void Hear(const ObjectNews& news);

  void ForgetRoom();
  void TellRefusal(const RoomError& error);
  void Tell(const std::function<void(IRoomListener&)>& call);

  State state_ = State::Disconnected;
  bool isOffline_ = false;
  bool isListening_ = false;
  std::unique_ptr<ILine> line_;
  double due_ = 0;  // of the answer that the state waits for
  Rooms::EnterBy enteringBy_{};
  std::deque<Rooms::News> news_;
  std::vector<Ref<IRoomListener>> listeners_;

  std::string roomName_;
  std::vector<RoomPlayer> players_;
  int localActor_ = 0;
  std::string nickname_;
  SharedObjects objects_{*this};
};

}  // namespace Engine
