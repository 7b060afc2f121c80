/*
 * Checks how the player moves between online rooms, what happens when the line to them drops, and
 * which shared objects remain visible. The fixture logs in and connects to the room service first,
 * because joining a room builds on that connection. Tests that need a second player run another
 * room client against the same server, with its own login. Room calls return tasks, so a test
 * either awaits one or deliberately leaves it open while the next begins.
 */
#include "engine/online/rooms/network_view.h"
#include "engine/online/rooms/room_client.h"
#include "game/network/client/net_connection.h"
#include "game/network/rooms/net_encounters.h"
#include "game/network/rooms/net_rooms.h"
#include "game/network/rooms/player_character.h"
#include "game/network/rooms/room_network_async.h"
#include "game/network/rooms/room_views.h"
#include "online_fixture.h"

namespace Game {

// Marks an object as a player's character and nothing more. The trap below lacks it, which lets
// the last test tell which of the two was handed over.
struct CharacterInARoom : Engine::Component, IPlayerCharacter {};
static const Engine::Template characterInARoom("Tests/Rooms/Character", [](Engine::GameObject& root) {
  root.Add<Engine::NetworkView>();
  root.Add<CharacterInARoom>();
});
static const Engine::Template trapInARoom("Tests/Rooms/Trap",
                                          [](Engine::GameObject& root) { root.Add<Engine::NetworkView>(); });

using PlayedAtOnce = OnlineFixture;

TEST_F(PlayedAtOnce, OverALongLineTheRoomsAreGreetedWhenTheirTokenHasCome) {
  // With the token held back the connection cannot be finished, however long the game runs. The
  // task has to stay open and succeed after the release, not fail in between.
  server_.Hold("GetRoomToken");
  LogIn();
  const Engine::Task<FailableEvent> connected = RoomNetwork().ConnectToRoomService();
  Settle();
  EXPECT_FALSE(Engine::RoomClient::Main().IsConnected());
  server_.Release("GetRoomToken");
  EXPECT_TRUE(Await(connected).Success());
}

class NetworkOfRooms : public OnlineFixture {
 protected:
  NetworkOfRooms() {
    LogIn();
    EXPECT_TRUE(Await(RoomNetwork().ConnectToRoomService()).Success());
  }
  static const std::string& RoomName() { return Engine::RoomClient::Main().RoomName(); }
  // Another player makes the room "Encounter_1", with his figure in it.
  int HostARoom() {
    // Sharing the settings brings the host to the same service, while the login is that of another
    // player. Each step waits for the one before: a room can be made only when connected, and the
    // figure must be created inside the room to be shared.
    host_.Settings = Engine::RoomClient::Main().Settings;
    host_.Authentication = TestPlayer(server_, "host").Authentication();
    host_.Connect();
    RunUntil([&] { return host_.IsConnectedAndReady(); });
    host_.CreateRoom("Encounter_1", {});
    RunUntil([&] { return host_.IsInRoom(); });
    return host_.Objects().Instantiate("Tests/Rooms/Character")->Get<Engine::NetworkView>()->Id();
  }

  Engine::RoomClient host_;
};

TEST_F(NetworkOfRooms, GoesFromRoomToRoom) {
  // The constructor has already connected, so asking again fails.
  EXPECT_EQ(Await(RoomNetwork().ConnectToRoomService()).ErrorMessage(), "Not signalled");
  // Without a room there is nothing to wait for, so the result can be read at once.
  EXPECT_TRUE(RoomNetwork().LeaveRoom().Result().Success());

  EXPECT_TRUE(Await(RoomNetwork().JoinMapRoom()).Success());
  EXPECT_EQ(RoomName(), Me().Id() + "-Maproom");
  EXPECT_TRUE(Await(RoomNetwork().JoinOrCreateHomebaseRoom()).Success());
  EXPECT_EQ(RoomName(), "HomeBase_" + Me().Id());
  Await(RoomNetwork().CreateEncounterRoom("Encounter_1"));
  EXPECT_EQ(RoomName(), "Encounter_1");
  // Nobody has made this room. The failed attempt still costs the player the room he was in.
  EXPECT_TRUE(Await(RoomNetwork().JoinEncounterRoom("Encounter_2")).Failure());
  EXPECT_FALSE(RoomNetwork().IsInRoom());
}

TEST_F(NetworkOfRooms, WhoLeavesTheMapAtOnceIsWhereHeHasGoneLast) {
  // Not awaited, so that the next request overtakes it. The map task still ends in success, though
  // the player is in the encounter room.
  const Engine::Task<FailableEvent> map = RoomNetwork().JoinMapRoom();
  Await(RoomNetwork().CreateEncounterRoom("Encounter_1"));
  Settle();
  EXPECT_TRUE(map.Result().Success());
  EXPECT_EQ(RoomName(), "Encounter_1");
}

TEST_F(NetworkOfRooms, ALineThatDropsFailsTheLeaveAndRoomsGoOnHere) {
  Await(RoomNetwork().JoinMapRoom());
  Heard disconnections(RoomNetwork().DisconnectionHandler);
  server_.BreakLines(Engine::OnlineService::Rooms);
  // The leave reports the broken line as its error, and the handler hears of the loss once, not
  // again for the leave.
  EXPECT_EQ(Await(RoomNetwork().LeaveRoom()).ErrorMessage(), "ConnectionLost");
  EXPECT_EQ(disconnections.size(), 1u);

  EXPECT_TRUE(Await(RoomNetwork().JoinMapRoom()).Success());
  EXPECT_TRUE(Await(RoomNetwork().JoinOrCreateHomebaseRoom()).Success());
  EXPECT_TRUE(Engine::RoomClient::Main().IsOfflineMode());
}

TEST_F(NetworkOfRooms, AfterAnOutageOnTheMapALevelAdmitsTheFigureOfItsHost) {
  RoomNetwork().FigureTemplates.push_back("Tests/Rooms/Character");
  server_.BreakLines(Engine::OnlineService::Rooms);
  // Once offline, the map room exists on this device alone. Connecting therefore succeeds below,
  // unlike in the test where the client is still online, and the host's room can be reached.
  RunUntil([] { return Engine::RoomClient::Main().IsOfflineMode(); });
  Await(RoomNetwork().JoinMapRoom());

  const int figure = HostARoom();

  EXPECT_TRUE(Await(RoomNetwork().ConnectToRoomService()).Success());
  EXPECT_TRUE(Await(RoomNetwork().JoinEncounterRoom("Encounter_1")).Success());
  Settle();
  EXPECT_TRUE(Engine::RoomClient::Main().Objects().FindView(figure));
}

TEST_F(NetworkOfRooms, NobodyFillsARoomWithHisFigures) {
  RoomNetwork().FigureTemplates.push_back("Tests/Rooms/Character");
  HostARoom();
  Await(RoomNetwork().JoinEncounterRoom("Encounter_1"));
  // With the one from HostARoom the host now has 100 figures, of which no more than ten views may
  // show up here.
  for (int figure = 1; figure < 100; ++figure) host_.Objects().Instantiate("Tests/Rooms/Character");
  Settle();
  EXPECT_EQ(Engine::RoomClient::Main().Objects().Views().size(), 10u);
}

TEST_F(NetworkOfRooms, ALineThatDropsMakesTheClientAskTheBackendAtOnce) {
  // The backend has to be out of reach before the rooms drop. The error state then shows that the
  // client asked it straight away, as nothing else here sends it a request.
  server_.SetReachable(false);
  server_.BreakLines(Engine::OnlineService::Rooms);
  Settle();
  EXPECT_EQ(Net().Connection.State(), ClientStates::Error);
}

TEST_F(NetworkOfRooms, GoingToAGameRoomFromAnotherOnlyLeavesIt) {
  Await(RoomNetwork().JoinMapRoom());
  // Called from the map room, this gives up that room and returns to the lobby without entering a
  // game.
  Net().Encounters.JoinOrCreateGameRoom();
  Settle();
  EXPECT_FALSE(RoomNetwork().IsInRoom());
  EXPECT_FALSE(Net().Encounters.InGame());
  EXPECT_TRUE(Net().Rooms.Lobby);
}

TEST_F(NetworkOfRooms, AnEffectFindsASharedObjectByItsView) {
  Await(RoomNetwork().JoinMapRoom());
  const RoomViews& views = *Net().Object().Get<RoomViews>();
  Engine::GameObject* trap = Engine::RoomClient::Main().Objects().Instantiate("Tests/Rooms/Trap");
  EXPECT_EQ(views.FindObject(views.GetViewID(*trap)), trap);
  // The network object is not shared in the room, so its ID must not lead to another object.
  EXPECT_EQ(views.FindObject(views.GetViewID(Net().Object())), nullptr);
}

TEST_F(NetworkOfRooms, AMasterWhoLeavesHandsOverAllButHisCharacter) {
  Await(RoomNetwork().CreateEncounterRoom("Encounter_1"));
  Engine::RoomClient guest;
  guest.Settings = Engine::RoomClient::Main().Settings;
  guest.Authentication = TestPlayer(server_, "guest").Authentication();
  guest.Connect();
  RunUntil([&] { return guest.IsConnectedAndReady(); });
  guest.JoinRoom("Encounter_1");
  for (const char* address : {"Tests/Rooms/Character", "Tests/Rooms/Trap"}) {
    Engine::RoomClient::Main().Objects().Instantiate(address);
  }
  // The guest has to know both objects before the master goes, or there would be nothing to hand
  // over.
  RunUntil([&] { return guest.Objects().Views().size() == 2; });

  EXPECT_TRUE(Await(RoomNetwork().LeaveRoom()).Success());
  Settle();
  const std::vector<Engine::NetworkView*> left = guest.Objects().Views();
  ASSERT_EQ(left.size(), 1u);
  // The trap remains and now belongs to the guest; the character has gone with its player.
  EXPECT_TRUE(left[0]->IsMine());
  EXPECT_FALSE(left[0]->Object().Get<IPlayerCharacter>());
}

}  // namespace Game
