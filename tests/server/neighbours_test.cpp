/*
 * Checks that clients who use up the server's patience don't take anything from a well-behaved
 * player at the same address. Each Player holds three connections to one shared server, for the
 * backend, the rooms and the chat, and its small methods tell whether a message was accepted.
 * Strangers and greedy accounts send until they are refused, and after that Ann plays on as usual.
 */
#include <gtest/gtest.h>

#include "caller.h"
#include "engine/device/assets.h"
#include "engine/online/chat/chat_messages.h"
#include "engine/online/rooms/room_messages.h"
#include "server/documents/documents.h"

namespace Server {
namespace {

using namespace Engine;
using Backend::ErrorCode;

// All behind one address: a family, a school, a mobile network. No time passes, so nobody's allowance fills up again.
class Neighbours : public testing::Test {
 protected:
  class Player {
   public:
    // The order matters: only the login on the backend line gives the id and token with which the
    // other two lines greet the server.
    Player(const std::shared_ptr<GameServer>& server, const std::string& device)
        : Backend(server, address),
          Rooms(server, address, OnlineService::Rooms),
          Chat(server, address, OnlineService::Chat) {
      EXPECT_EQ(Backend.LogIn(device), ErrorCode::None);
      const auto id =
          Wire::Decode<Engine::Backend::PlayerProfile>(Backend.Ask(Engine::Backend::GetPlayerProfile{}).Answer)
              .PlayerId;
      const auto token = Wire::Decode<std::string>(Backend.Ask(Engine::Backend::GetRoomToken{"RovazodaChat"}).Answer);
      Rooms.Send(Wire::Encode(Greeting{"RovazodaRooms", {id, token}}));
      Chat.Send(Wire::Encode(Greeting{"RovazodaChat", {id, token}}));
      // Each player enters a room named after its device, so the greedy ones aren't in Ann's.
      EXPECT_TRUE(Enters(device));
    }
    bool Enters(const std::string& room) {
      return Rooms.Send(
          Wire::Encode<Engine::Rooms::Request>(Engine::Rooms::Enter{Engine::Rooms::EnterBy::JoiningOrCreating, room}));
    }
    bool Moves(size_t bytes = 50) {
      return Rooms.Send(Wire::Encode<Engine::Rooms::Request>(Engine::Rooms::State{10'001, Wire::Bytes(bytes)}));
    }
    bool Says(const std::string& text) {
      return Chat.Send(Wire::Encode<Engine::Chat::Request>(Engine::Chat::Whisper{"", text}));
    }
    bool Saves(size_t bytes = 10'000) {
      return Backend.Ask(Engine::Backend::UpdateUserData{{{"Stash", std::string(bytes, 'x')}}}).Error.Code ==
             ErrorCode::None;
    }

    Caller Backend, Rooms, Chat;
  };

  static constexpr const char* address = "203.0.113.1";
  std::shared_ptr<GameServer> server =
      std::make_shared<GameServer>(DocumentFiles::Read(Assets::Folder()), StorageSettings{.HasThreads = false});
};

TEST_F(Neighbours, OfOneWhoFloodsTheServerFeelNothing) {
  Player ann(server, "ann");
  // A hundred strangers without an account ask until they hear something other than
  // NotAuthenticated, and as many false greetings use Ann's name.
  for (int line = 0; line < 100; ++line) {
    Caller stranger(server, address);
    stranger.Ticket = "made up";
    while (stranger.Ask(Backend::GetUserInventory{}).Error.Code == ErrorCode::NotAuthenticated) continue;
    Caller(server, address, OnlineService::Chat).Send(Wire::Encode(Greeting{"RovazodaChat", {"ann", "made up"}}));
  }
  // These ten have real accounts, and each goes on saving, moving and whispering until it is
  // refused.
  for (int account = 0; account < 10; ++account) {
    Player glutton(server, std::to_string(account));
    while (glutton.Saves(1'000'000)) continue;
    while (glutton.Moves(10'000)) continue;
    while (glutton.Says("!")) continue;
  }
  // In all 20 saves, 20 whispers and 200 moves, and not one may be refused.
  for (int turn = 0; turn < 20; ++turn) {
    EXPECT_TRUE(ann.Saves()) << turn;
    EXPECT_TRUE(ann.Says("Hello")) << turn;
    for (int step = 0; step < 10; ++step) ASSERT_TRUE(ann.Moves()) << turn;
  }
  // A second login on the same device, while the first is still connected, must work as well.
  Player comesBack(server, "ann");
  EXPECT_TRUE(comesBack.Saves() && comesBack.Moves() && comesBack.Says("Here I am"));
}

}  // namespace
}  // namespace Server
