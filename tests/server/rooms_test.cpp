/*
 * Checks rooms on two levels: whole clients against a test server, and Server::Room alone, with
 * members whose outboxes the test reads. Clients and lanterns write down each event as a short
 * word, so one expected string shows what arrived and in which order. News arrives while frames
 * are stepped, which RoomPeer::Heard does once and Pass does for 0.3 seconds. Some tests leave the
 * client out and send encoded requests over a line of their own, to see what the server itself
 * accepts or passes on.
 */
#include <gtest/gtest.h>

#include "engine/base/text.h"
#include "engine/online/rooms/network_view.h"
#include "engine/online/rooms/room_client.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "forged_call.h"
#include "server/realtime/room.h"
#include "test_server.h"

namespace Engine {
namespace {

// Stands for a type of the game that the network can carry only after it is registered, which the
// fixture does.
struct Parcel {
  uint8_t Weight;
};

// Has one handler for each shape of arguments and records in Heard what reached it, so a call that
// was dropped shows as a missing word.
class Lantern : public Component, public INetworkObserver {
 public:
  std::string Heard;
  float Flame = 0;

  // Gives "one:1M " for the word "one" from actor 1 while he is master, and "two:2 " from actor 2
  // who isn't.
  void Say(const std::string& word, const CallSender& sender) {
    Heard += Format("{0}:{1}{2} ", word, sender.ActorNumber, sender.IsMaster ? "M" : "");
  }
  void Obey(int order) { Heard += Format("obey{0} ", order); }
  void Carry(std::shared_ptr<Parcel> parcel, Vector3 to, RoomErrorCode code) {
    Heard += Format("{0} {1} {2} ", int{parcel->Weight}, to, code);
  }
  void Dim(bool isOut, float flame) { Flame = isOut ? 0 : flame; }

 private:
  void OnCreated() override {
    // The template adds the view after the lantern, so this relies on being called when both are
    // there.
    NetworkView& view = *Object().Get<NetworkView>();
    view.IsStreaming = true;
    view.Receive<&Lantern::Say>("Say", *this);
    // Calls of Obey count only from the owner of the object; the other three are taken from
    // everybody in the room.
    view.Receive<&Lantern::Obey>("Obey", *this, CallFrom::Owner);
    view.Receive<&Lantern::Carry>("Carry", *this);
    view.Receive<&Lantern::Dim>("Dim", *this);
    Heard = view.IsMine() ? "mine " : "copy ";
  }
  void OnNetworkInstantiate(NetworkView&) override { Heard += "instantiated "; }
  // The owner grants each request at once.
  void OnOwnershipRequest(NetworkView& view, const RoomPlayer& player) override { view.TransferOwnership(player); }
  void OnOwnershipTransferred(NetworkView&, const RoomPlayer& previous) override {
    Heard += Format("from{0} ", previous.ActorNumber);
  }
  void OnSerializeState(StateStream& stream) override {
    // One method serves both directions, so values must be read in the order in which they are
    // written.
    if (stream.IsWriting()) return stream.Write(Flame);
    Flame = stream.Read<float>();
  }
};

const Template lanternTemplate("Tests/Lantern", [](GameObject& root) {
  root.Add<Lantern>();
  root.Add<NetworkView>();
});
// Has no NetworkView, so it can't be instantiated over the network.
const Template viewlessTemplate("Tests/Viewless", [](GameObject&) {});

// A client that is its own listener and keeps a record of its callbacks.
class RoomPeer : public RoomClient, public IRoomListener {
 public:
  RoomPeer(TestServer& server, const char* device) {
    Settings.RealtimeApplicationId = "RovazodaRooms";
    // The player is needed just for logging in; the client keeps his credentials after he is gone.
    Authentication = TestPlayer(server, device).Authentication();
    AddListener(*this);
  }
  // Steps one frame, then hands out the record and empties it, so each call tells only what is
  // new. The frame loop is shared, so other peers can get their news in the same step.
  std::string Heard() {
    FrameLoop::Step(0.02);
    return std::exchange(heard_, "");
  }
  void Enter() {
    Connect();
    // Called for its step: joining needs the finished connection. It also clears the record, so a
    // test starts without these words.
    Heard();
    JoinOrCreateRoom("Room", {});
    Heard();
  }
  NetworkView& View(int id) { return *Ref(Objects().FindView(id)); }
  Lantern& LanternOf(int id) { return *View(id).Object().Get<Lantern>(); }

 private:
  void OnConnectedToMaster() override { heard_ += "master "; }
  void OnCreatedRoom() override { heard_ += "created "; }
  void OnJoinedRoom() override { heard_ += "joined "; }
  void OnLeftRoom() override { heard_ += "left "; }
  void OnCreateRoomFailed(const RoomError& error) override { heard_ += Format("create:{0} ", error.Code); }
  void OnJoinRoomFailed(const RoomError& error) override { heard_ += Format("join:{0} ", error.Code); }
  void OnJoinRandomFailed(const RoomError& error) override { heard_ += Format("random:{0} ", error.Code); }
  void OnPlayerEnteredRoom(const RoomPlayer& player) override { heard_ += Format("+{0} ", player.ActorNumber); }
  void OnPlayerLeftRoom(const RoomPlayer& player) override { heard_ += Format("-{0} ", player.ActorNumber); }
  // Written without a space after it, unlike the other events, so expected strings end right after
  // the cause.
  void OnDisconnected(DisconnectCause cause) override { heard_ += ToText(cause); }
  void OnFriendListUpdate(const std::vector<FriendInfo>& friends) override {
    for (const FriendInfo& each : friends) heard_ += ToText(each.IsOnline) + " ";
  }
  void OnPlayersFound(const std::string& room, const std::vector<std::string>& players) override {
    heard_ += Format("{0}:{1} ", room, players.size());
  }
  std::string heard_;
};

class RoomsTest : public testing::Test {
 protected:
  RoomsTest() {
    // A parcel travels as its one byte of weight. Weight 0 is read back as null, which gives the
    // tests a value that can be sent but not received.
    CustomTypes::Register<Parcel>(
        7, [](const auto& parcel) { return std::vector{parcel->Weight}; },
        [](auto bytes) { return bytes[0] == 0 ? nullptr : std::make_shared<Parcel>(bytes[0]); });
  }
  static int IdOf(GameObject* object) { return Ref(object)->Get<NetworkView>()->Id(); }
  static void Pass() { FrameLoop::StepThrough(0.3); }

  TestServer server;
  // Declared after the server, so the clients are destroyed before it.
  RoomPeer ann{server, "a"}, bob{server, "b"}, cat{server, "c"};
};

TEST_F(RoomsTest, LetInOnlyWhoHasHisOwnToken) {
  // Bob shows his own token under Ann's name, and Cat shows a login ticket where a room token
  // belongs.
  bob.Authentication.UserName = ann.Authentication.UserName;
  cat.Authentication.Token = TestPlayer(server, "c").Ask(Backend::LoginWithCustomId{"c"}).Ticket;
  EXPECT_FALSE(ann.JoinRandomRoom());
  // True means just that connecting has begun; the verdict comes with the next step.
  for (RoomPeer* peer : {&ann, &bob, &cat}) EXPECT_TRUE(peer->Connect());
  EXPECT_FALSE(ann.Connect());
  EXPECT_EQ(ann.Heard(), "master ");
  EXPECT_EQ(bob.Heard(), "InvalidAuthentication");
  EXPECT_EQ(cat.Heard(), "InvalidAuthentication");
  ann.FindFriends({cat.Authentication.UserName, ann.Authentication.UserName});
  EXPECT_EQ(ann.Heard(), "False True ");

  // The same device means the same account, and its new connection ends the old one.
  RoomPeer annAgain(server, "a");
  annAgain.Connect();
  EXPECT_EQ(ann.Heard(), "ConnectionLost");
}

TEST_F(RoomsTest, AreFoundByNameOrAtRandomWhileTheyHavePlace) {
  for (RoomPeer* peer : {&ann, &bob, &cat}) peer->Connect();
  for (RoomPeer* peer : {&ann, &bob, &cat}) peer->Heard();
  // An invisible room isn't found at random, but its name is taken all the same.
  ann.CreateRoom("Hidden", {.IsVisible = false});
  // Refused at once, because the first request is still under way.
  EXPECT_FALSE(ann.CreateRoom("Second", {}));
  EXPECT_EQ(ann.Heard(), "created joined ");
  bob.JoinRandomRoom();
  cat.CreateRoom("Hidden", {});
  EXPECT_EQ(bob.Heard() + cat.Heard(), "random:NoRandomRoom create:RoomExists ");
  bob.CreateRoom("Map", {.MaxPlayers = 2});
  cat.JoinRandomRoom();
  EXPECT_EQ(bob.Heard(), "created joined +2 ");
  EXPECT_EQ(cat.Heard(), "joined ");
  EXPECT_EQ(cat.Players().front().Nickname, bob.Authentication.UserName);
  ann.FindPlayersIn("Map");
  ann.FindPlayersIn("Gone");
  EXPECT_EQ(ann.Heard(), "Map:2 Gone:0 ");
  // Ann was alone in "Hidden", so the room ends with her leaving and can't be joined below.
  ann.LeaveRoom();
  EXPECT_EQ(ann.Heard(), "left master ");
  ann.JoinRoom("Map");
  EXPECT_EQ(ann.Heard(), "join:RoomFull ");
  ann.JoinRoom("Hidden");
  EXPECT_EQ(ann.Heard(), "join:RoomDoesNotExist ");
}

TEST_F(RoomsTest, ALateJoinerGetsTheObjectsThenTheBufferedCallsInOrder) {
  ann.Enter();
  bob.Enter();
  const int id = IdOf(ann.Objects().Instantiate("Tests/Lantern", {1, 2, 3}));
  const int gone = IdOf(ann.Objects().Instantiate("Tests/Lantern"));
  // A buffered call goes with its object: Cat, who comes later, must hear nothing of it.
  ann.View(gone).Call<&Lantern::Say>(CallTarget::OthersBuffered, "lost");
  ann.Objects().Destroy(ann.View(gone));
  ann.View(id).Call<&Lantern::Say>(CallTarget::AllBuffered, "one");
  // Not buffered, so Bob hears it and Cat doesn't.
  ann.View(id).Call<&Lantern::Say>(CallTarget::Others, "now");
  ann.View(id).Call<&Lantern::Obey>(CallTarget::OthersBuffered, 1);
  Pass();
  // Bob doesn't own the object, so nobody obeys, not even his own copy.
  bob.View(id).Call<&Lantern::Obey>(CallTarget::AllBuffered, 2);
  bob.View(id).Call<&Lantern::Say>(CallTarget::OthersBuffered, "two");
  Pass();
  // Ownership changes after the calls. Cat must still obey order 1, which came from the owner of
  // that time, and not order 2, although its sender owns the object by now.
  ann.View(id).TransferOwnership(bob.LocalPlayer());
  cat.Enter();
  EXPECT_EQ(ann.LanternOf(id).Heard, "mine instantiated one:1M two:2 from1 ");
  EXPECT_EQ(bob.LanternOf(id).Heard, "copy instantiated one:1M now:1M obey1 from1 ");
  EXPECT_EQ(cat.LanternOf(id).Heard, "copy instantiated one:1M obey1 two:2 ") << "by who owned it at the time";
  EXPECT_EQ(cat.View(id).Object().Transform.Position(), Vector3(1, 2, 3));
  EXPECT_EQ(cat.View(id).Owner()->ActorNumber, 2);
  EXPECT_EQ(cat.Objects().Views().size(), 1u);
}

TEST_F(RoomsTest, AMasterWhoLeavesTakesOnlyHisOwn) {
  // The order of entering gives Ann number 1 and makes her master; Bob is 2 and Cat 3.
  for (RoomPeer* peer : {&ann, &bob, &cat}) peer->Enter();
  EXPECT_EQ(bob.Objects().InstantiateRoomObject("Tests/Lantern"), nullptr);
  // Becomes false once the object is destroyed, so it can be checked after Ann has left.
  const Ref<GameObject> own = ann.Objects().Instantiate("Tests/Lantern");
  const int ownId = IdOf(own.Get()), handed = IdOf(ann.Objects().Instantiate("Tests/Lantern"));
  const int rooms = IdOf(ann.Objects().InstantiateRoomObject("Tests/Lantern"));
  ann.View(handed).TransferOwnership(cat.LocalPlayer());
  ann.LeaveRoom();
  Pass();
  EXPECT_FALSE(own);
  EXPECT_TRUE(bob.IsMaster());
  EXPECT_EQ(bob.Objects().FindView(ownId), nullptr);
  // The room's object passes to the new master, while the one given to Cat stays hers.
  EXPECT_TRUE(bob.View(rooms).IsMine() && !cat.View(rooms).IsMine() && cat.View(handed).IsMine());
  EXPECT_EQ(bob.LanternOf(rooms).Heard, "copy instantiated from1 ");

  cat.Disconnect();
  Pass();
  // Ann created this object and Cat owned it. When Cat goes too, it falls to the master and
  // doesn't vanish.
  EXPECT_TRUE(bob.View(handed).IsMine());
  bob.Objects().Destroy(bob.View(handed));
  ann.Enter();
  // What is left for a newcomer is the room's own object.
  EXPECT_EQ(ann.Objects().Views().size(), 1u);
}

TEST_F(RoomsTest, ValuesArriveTypedAndWhatDoesNotFitIsIgnored) {
  ann.Enter();
  bob.Enter();
  EXPECT_EQ(ann.Objects().Instantiate("Tests/Viewless"), nullptr);
  EXPECT_EQ(ann.Objects().Instantiate("../nothing"), nullptr);
  const int id = IdOf(ann.Objects().Instantiate("Tests/Lantern"));
  NetworkView& view = ann.View(id);
  // A wrong type, a missing argument, one too many and a vector that isn't a number: Bob's lantern
  // must hear none of them.
  ForgeCall(view, "Obey", 1.5f);
  ForgeCall(view, "Obey");
  ForgeCall(view, "Obey", 1, 2);
  ForgeCall(view, "Carry", std::make_shared<Parcel>(1), Vector3(NAN), RoomErrorCode::RoomFull);
  // The parcel of weight 0 arrives as null and its call is dropped, so just the 4 shows up.
  for (const uint8_t weight : {0, 4}) {
    view.Call<&Lantern::Carry>(CallTarget::Others, std::make_shared<Parcel>(weight), up, RoomErrorCode::RoomFull);
  }
  ann.LanternOf(id).Flame = 0.5f;
  Pass();
  Pass();
  EXPECT_EQ(bob.LanternOf(id).Heard, "copy instantiated 4 (0.0, 1.0, 0.0) RoomFull ");
  EXPECT_EQ(bob.LanternOf(id).Flame, 0.5f);
}

// Whoever has another build of the game plays along.
TEST_F(RoomsTest, ACallKeepsItsBytes) {
  ann.Enter();
  NetworkView& view = ann.View(IdOf(ann.Objects().Instantiate("Tests/Lantern")));
  // Bob enters over a bare line, so the test sees the bytes of each call before a client decodes
  // them.
  const std::unique_ptr<ILine> listener = OpenLine(OnlineService::Rooms);
  listener->Send(Wire::Encode(Greeting{"RovazodaRooms", bob.Authentication}));
  listener->Send(Wire::Encode<Rooms::Request>(Rooms::Enter{Rooms::EnterBy::Joining, "Room"}));
  Pass();
  view.Call<&Lantern::Say>(CallTarget::Others, "on");
  // Four bytes with the lowest first: -2 is 0xfffffffe and arrives as fe ff ff ff.
  view.Call<&Lantern::Obey>(CallTarget::Others, -2);
  view.Call<&Lantern::Carry>(CallTarget::Others, std::make_shared<Parcel>(4), up, RoomErrorCode::RoomFull);
  // The float 0.5 is 0x3f000000 and arrives as 00 00 00 3f.
  view.Call<&Lantern::Dim>(CallTarget::Others, true, 0.5f);
  Pass();

  std::map<std::string, Wire::Bytes> heard;
  for (const Wire::Bytes& message : listener->Receive().Messages) {
    const auto news = Wire::Decode<Rooms::News>(message);
    if (const auto* called = std::get_if<Rooms::Called>(&news)) heard[called->Call.Name] = called->Call.Arguments;
  }
  // How many, then each with its kind before it.
  const std::map<std::string, Wire::Bytes> expected{
      {"Say", {1, 0, 0, 0, 4, 2, 0, 0, 0, 'o', 'n'}},
      {"Obey", {1, 0, 0, 0, 2, 0xfe, 0xff, 0xff, 0xff}},
      {"Carry", {3, 0, 0, 0, 7, 7, 1, 0, 0, 0, 4, 6, 0, 0, 0, 0, 0, 0, 0x80, 0x3f, 0, 0, 0, 0, 2, 2, 0, 0, 0}},
      {"Dim", {2, 0, 0, 0, 1, 1, 3, 0, 0, 0, 0x3f}}};
  EXPECT_EQ(heard, expected);
}

TEST_F(RoomsTest, APeerWithoutTheRightChangesNothing) {
  ann.Enter();
  const int id = IdOf(ann.Objects().Instantiate("Tests/Lantern"));
  cat.Enter();
  // The third to enter, hence the 3 in the requests below. After joining, he tries to take Ann's
  // object, destroy it, set its state, and create objects under a number next to hers, for the
  // room and in her name.
  const std::unique_ptr<ILine> cheat = OpenLine(OnlineService::Rooms);
  cheat->Send(Wire::Encode(Greeting{"RovazodaRooms", bob.Authentication}));
  for (const Rooms::Request& request : std::initializer_list<Rooms::Request>{
           Rooms::Enter{Rooms::EnterBy::Joining, "Room"}, Rooms::Transfer{id, 3}, Rooms::Destroy{id},
           Rooms::State{id, Wire::Encode(std::vector<NetworkValue>{9.0f})}, Rooms::Create{id + 1, 3, "Tests/Lantern"},
           Rooms::Create{30'001, Rooms::theRoom, "Tests/Lantern"}, Rooms::Create{30'002, 1, "Tests/Lantern"}}) {
    cheat->Send(Wire::Encode(request));
  }
  // Otherwise Ann's own state could overwrite a forged flame of 9 before it is checked, and the
  // test would pass for the wrong reason.
  ann.View(id).IsStreaming = false;
  Pass();
  EXPECT_EQ(cat.Players().size(), 3u);
  EXPECT_EQ(cat.Objects().Views().size(), 1u);
  EXPECT_EQ(cat.LanternOf(id).Flame, 0);
  EXPECT_EQ(cat.View(id).Owner()->ActorNumber, 1);

  const Wire::Bytes large = Wire::Encode<Rooms::Request>(Rooms::Call{-1, false, "", Wire::Bytes(1 << 20)});
  // Sends up to 400 calls of 1 MiB each and stops as soon as the server has ended the line.
  for (int i = 0; i < 400 && !cheat->Receive().End; ++i) cheat->Send(large);
  Pass();
  EXPECT_EQ(cat.Players().size(), 2u) << "who floods the room loses his line";
}

TEST(Room, WhenFullKeepsTheLatestCallOfEachName) {
  const Server::Member host{"host", "", std::make_shared<Outbox>(largestFrameToGame)};
  const Server::Member guest{"guest", "", std::make_shared<Outbox>(largestFrameToGame)};
  Server::Room room("Home", {});
  room.Add(host);
  room.Handle(host, Rooms::Create{10'001, 1, "Survivor"});
  room.Handle(host, Rooms::Call{10'001, true, "Once"});
  for (uint8_t turn = 0; turn < 20; ++turn) {
    // Twenty calls of 1 MiB are more than the room keeps. Each is filled with its turn, so the
    // first byte tells which one stayed.
    room.Handle(host, Rooms::Call{10'001, true, "Backpack", Wire::Bytes(1 << 20, turn)});
  }
  room.Add(guest);
  const std::vector<Wire::Bytes> told = guest.Outbox->TakeMessages().Messages;
  const auto callIn = [](const Wire::Bytes& news) {
    return std::get<Rooms::Called>(Wire::Decode<Rooms::News>(news)).Call;
  };
  // The entry and the created object come before the calls. "Once" is the oldest call, but the
  // latest of its name, so it must still be there.
  EXPECT_EQ(callIn(told.at(2)).Name, "Once");
  EXPECT_EQ(callIn(told.back()).Arguments[0], 19);
}

TEST(Room, WhoFillsItLosesHisLineAndNobodyElse) {
  const Server::Member host{"host", "", std::make_shared<Outbox>(largestFrameToGame)};
  const Server::Member glutton{"glutton", "", std::make_shared<Outbox>(largestFrameToGame)};
  Server::Room room("Map", {});
  room.Add(host);
  room.Add(glutton);
  room.Handle(host, Rooms::Create{10'001, 1, "Survivor"});
  for (int name = 0; name < 11; ++name) {
    // Each call has a name of its own, so none replaces another: 11 times 512 KiB make 5.5 MiB.
    room.Handle(glutton, Rooms::Call{10'001, true, ToText(name), Wire::Bytes(1 << 19)});
  }
  // There must be room for the host's call again, although the glutton has just filled it.
  room.Handle(host, Rooms::Call{10'001, true, "Backpack", Wire::Bytes(1 << 19)});
  EXPECT_FALSE(host.Outbox->IsClosed());
  EXPECT_TRUE(glutton.Outbox->IsClosed());

  const Server::Member guest{"guest", "", std::make_shared<Outbox>(largestFrameToGame)};
  room.Add(guest);
  EXPECT_EQ(guest.Outbox->TakeMessages().Messages.size(), 3u);  // his entry, the survivor, the backpack
}

TEST_F(RoomsTest, NobodyIsLockedOutOfTheRoomThatBearsHisName) {
  const std::string home = "HomeBase_" + ann.Authentication.UserName;
  for (RoomPeer* peer : {&bob, &cat, &ann}) {
    peer->Connect();
    Pass();
    // Bob takes the one place in Ann's room first. Cat is kept out by the limit, but Ann gets in
    // regardless.
    peer->JoinOrCreateRoom(home, {.MaxPlayers = 1});
    Pass();
  }
  EXPECT_FALSE(cat.IsInRoom());
  EXPECT_TRUE(ann.IsInRoom());
}

// It lets only so many in, ever.
TEST_F(RoomsTest, NobodyUsesARoomUpByComingAndGoing) {
  ann.Enter();
  for (int line = 0; line < 20; ++line) {
    const std::unique_ptr<ILine> cheat = OpenLine(OnlineService::Rooms);
    cheat->Send(Wire::Encode(Greeting{"RovazodaRooms", bob.Authentication}));
    for (int time = 0; time < 1000; ++time) {
      // Makes 20,000 entries over 20 lines. If each used up a number, Cat's would be above 20,000;
      // with one number for each line she is the 22nd.
      cheat->Send(Wire::Encode<Rooms::Request>(Rooms::Enter{Rooms::EnterBy::Joining, "Room"}));
      cheat->Send(Wire::Encode<Rooms::Request>(Rooms::Leave{}));
    }
  }
  cat.Enter();
  EXPECT_LT(cat.LocalPlayer().ActorNumber, 30);
}

TEST_F(RoomsTest, TheOwnerDecidesOnARequestForHisObject) {
  for (RoomPeer* peer : {&ann, &bob, &cat}) peer->Enter();
  const int id = IdOf(ann.Objects().Instantiate("Tests/Lantern"));
  Pass();
  bob.View(id).RequestOwnership();
  // Gives the request time to reach Ann, whose lantern grants it, and the change time to reach
  // everybody.
  Pass();
  EXPECT_TRUE(bob.View(id).IsMine());
  EXPECT_EQ(cat.View(id).Owner()->UserId, bob.Authentication.UserName);
}

TEST_F(RoomsTest, EveryRequestEndsWhenTheLineDropsAndRoomsGoOnOffline) {
  ann.Enter();
  bob.Connect();
  bob.Heard();
  // Whatever is asked from here on can't be answered by the server, yet each request must end with
  // a callback.
  server.SetReachable(false);
  ann.LeaveRoom();
  bob.JoinRoom("Room");
  cat.Connect();
  EXPECT_EQ(ann.Heard(), "left ConnectionLost");
  EXPECT_EQ(bob.Heard(), "join:Disconnected ConnectionLost");
  EXPECT_EQ(cat.Heard(), "ConnectionLost");

  ann.SetOfflineMode(true);
  ann.JoinOrCreateRoom("Home", {});
  EXPECT_EQ(ann.Heard(), "created joined ");
  // Offline, the player is his own master, so he may create the room's objects and his calls run
  // locally.
  const Ref<GameObject> lantern = ann.Objects().InstantiateRoomObject("Tests/Lantern");
  ann.View(IdOf(lantern.Get())).Call<&Lantern::Obey>(CallTarget::AllBuffered, 3);
  EXPECT_EQ(lantern->Get<Lantern>()->Heard, "mine instantiated obey3 ");

  server.SetReachable(true);
  // Connecting ends offline mode and takes its room with it, objects included.
  EXPECT_TRUE(ann.Connect());
  EXPECT_EQ(ann.Heard(), "master ");
  EXPECT_FALSE(ann.IsOfflineMode() || ann.IsInRoom() || lantern);
}

}  // namespace
}  // namespace Engine
