#pragma once

#include "engine/async/semaphore.h"
#include "engine/online/rooms/room_listener.h"
#include "engine/scene/component.h"
#include "game/network/rooms/failable_event.h"

namespace Engine::Rooms {
struct Create;
}

namespace Game {

// Enters and leaves rooms, one operation at a time. Each leaves the present room first, and answers its signal as it
// stood at the end. When the connection is lost, rooms go on on this device alone.
class RoomNetworkAsync : public Engine::Component, public Engine::IRoomListener {
 public:
  Engine::Event<Engine::DisconnectCause> DisconnectionHandler;
  // What others may create here must begin with one of these. For himself a player makes nothing but his figure; all
  // else is the room's, and comes from its master: in a level anything, in a base, where strangers come, only these.
  std::vector<std::string> MapTemplates, FigureTemplates, HomeTemplates;

  Engine::Task<FailableEvent> ConnectToRoomService();                              // fails when it is connected already
  Engine::Task<FailableEvent> JoinOrCreateHomebaseRoom(std::string ownerID = {});  // the player's own, unless named
  Engine::Task<FailableEvent> JoinMapRoom();                                       // any that has room, else a new one
  Engine::Task<> CreateEncounterRoom(std::string roomName);
  Engine::Task<FailableEvent> JoinEncounterRoom(std::string roomName);
  Engine::Task<FailableEvent> LeaveRoom();

  bool IsInRoom() const;
  std::vector<Engine::RoomPlayer> GetRoomPlayers() const;
  void LogNetworkStatus() const {}  // a hook of the debug menu

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

  Engine::Task<FailableEvent> Leave();
  Engine::Task<FailableEvent> Outcome(FailableEvent* signal, bool isSent);
  Engine::Task<> TransferOwnership();
  bool Admits(const Engine::Rooms::Create& creation) const;

  void OnConnectedToMaster() override;
  void OnCreatedRoom() override;
  void OnJoinedRoom() override;
  void OnJoinRoomFailed(const Engine::RoomError& error) override;
  void OnJoinRandomFailed(const Engine::RoomError& error) override;
  void OnCreateRoomFailed(const Engine::RoomError& error) override;
  void OnLeftRoom() override;
  void OnDisconnected(Engine::DisconnectCause cause) override;

  bool isForMap_ = false;  // the room that was asked for last: chance may lead into one of any name
  Engine::Semaphore turns_{1};
  FailableEvent connectToRoomServiceEvent_;
  FailableEvent createRoomEvent_;
  FailableEvent joinOrCreateRoomEvent_;
  FailableEvent leaveRoomEvent_;
};

RoomNetworkAsync* FindRoomNetwork();
RoomNetworkAsync& RoomNetwork();

}  // namespace Game
