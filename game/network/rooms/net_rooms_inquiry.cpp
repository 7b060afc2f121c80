/*
 * Asks the room service who is in a named room, without entering it. The question goes through the
 * main client if that is connected, else through a temporary one with the same authentication, and
 * a small listener picks up the reply. The coroutine looks for it once a frame until it arrives,
 * the line drops or the time is up.
 */
#include "engine/async/waits.h"
#include "engine/online/rooms/room_client.h"
#include "engine/scene/frame_loop.h"
#include "game/network/client/net_configuration.h"
#include "game/network/rooms/net_rooms.h"

namespace Game {
namespace {

class Inquiry final : public Engine::IRoomListener {
 public:
  explicit Inquiry(std::string room) : room_(std::move(room)) {}

  NetRooms::PlayerIDs Answer;
  bool HasFailed = false;

 private:
  void OnPlayersFound(const std::string& room, const std::vector<std::string>& players) override {
    // Several inquiries may share the main client, so answers about other rooms are passed over.
    if (room == room_) Answer = players;
  }
  void OnDisconnected(Engine::DisconnectCause) override { HasFailed = true; }

  std::string room_;
};

}  // namespace

// To connect the game's own line would take the player, who goes on offline, out of the scene in which he stands.
Engine::Task<NetRooms::PlayerIDs> NetRooms::FindPlayersIn(std::string room) {
  Engine::RoomClient& main = Engine::RoomClient::Main();
  Engine::RoomClient aside;
  Engine::RoomClient& client = main.IsConnected() ? main : aside;
  Inquiry inquiry(room);
  client.AddListener(inquiry);
  if (&client == &aside) {
    aside.Settings = {configuration_.RealtimeID(), configuration_.ChatID()};
    aside.Authentication = main.Authentication;
    aside.Connect();
  }
  const double due = Engine::Time::UnscaledNow() + Engine::RoomClient::timeoutSeconds;
  for (bool isAsked = false; !inquiry.Answer && !inquiry.HasFailed && Engine::Time::UnscaledNow() < due;) {
    // Tried anew each frame until the client accepts the question, since the temporary one must
    // connect first; once accepted, it isn't repeated.
    isAsked = isAsked || client.FindPlayersIn(room);
    co_await Engine::NextFrame{};
  }
  co_return inquiry.Answer;
}

}  // namespace Game
