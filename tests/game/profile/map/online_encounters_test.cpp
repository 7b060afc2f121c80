#include "engine/online/rooms/room_client.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/loading/loading_scene.h"
#include "game/network/client/net_connection.h"
#include "game/network/live/net_live_content.h"
#include "game/network/players/public_player_data.h"
#include "game/network/rooms/net_encounters.h"
#include "game/network/rooms/net_rooms.h"
#include "game/network/rooms/room_network_async.h"
#include "game/network/tracking/tracking_consumers.h"
#include "game/network/tracking/tracking_manager.h"
#include "game/profile/map/encounter_completion.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/map_enumerations.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_people.h"
#include "game/profile/map/player_places.h"
#include "game/profile/map/player_routes.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"
#include "game/quests/quest_manager.h"
#include "game/ui/hub/screen_requests.h"
#include "online_fixture.h"

namespace Game {
namespace {

class OnlineEncounters : public OnlineFixture, public Event::IEncounterEventHandler {
 protected:
  // The login comes before the rooms, which need a player. Registering last keeps anything started
  // during the setup out of the list.
  OnlineEncounters() {
    LogIn();
    Quests().SkipFTUEOnboarding();
    EXPECT_TRUE(Await(RoomNetwork().ConnectToRoomService()).Success());
    Event::EncounterEventDispatcher::Register(*this);
  }
  void EncounterEventHandler_OnEncounterStarted(std::string id, Encounter) override { heard_.push_back(id); }

  // Somebody else makes a room.
  static void Host(const std::string& room, TestPlayer& player, Engine::RoomClient& client) {
    // Both clients share the same settings and so reach the same rooms, but this one carries the
    // other player's login.
    client.Settings = Engine::RoomClient::Main().Settings;
    client.Authentication = player.Authentication();
    client.Connect();
    // Connecting and creating take several frames each. The room may only be asked for once the
    // client is ready, and callers rely on it existing when this returns.
    RunUntil([&] { return client.IsConnectedAndReady(); });
    client.CreateRoom(room, {});
    RunUntil([&] { return client.IsInRoom(); });
  }

  // Ids of the encounters that have started, in order. The tracking test lets its consumer write
  // into the same list.
  std::vector<std::string> heard_;
};

TEST_F(OnlineEncounters, AVisitStartsOnceInTheRoomOfThatBase) {
  TestPlayer ada(server_, "Ada's device");
  ada.Ask(Backend::SetDisplayName{"Ada"});
  // A visit that is never answered must not stand in the way of the next one.
  Profile().Routes.VisitPlayerBase("Nobody");  // which gets no answer
  Profile().Routes.VisitPlayerBase(ada.Id());
  RunUntil([&] { return !heard_.empty(); });
  // Gives a second start, if there were one, the time to show up before the list is compared.
  Settle();
  EXPECT_EQ(heard_, std::vector{ada.Id()});
  EXPECT_EQ(std::ranges::count(Profile().Places.Encounters, ada.Id(), &EncounterInstance::EncounterID), 1);
  EXPECT_EQ(Profile().People.Players.at(0)->Name, "Ada");
  EXPECT_EQ(Engine::RoomClient::Main().RoomName(), "HomeBase_" + ada.Id());
  EXPECT_EQ(Net().Rooms.TargetSceneName, "LoadHomeBaseVisit");
}

TEST_F(OnlineEncounters, AVisitorMeetsTheOwnerWhoIsAtHomeAndStaysWhereHeStandsOnTheMap) {
  TestPlayer ada(server_, "Ada's device");
  ada.Ask(Backend::UpdateUserData{{{"Name", "Ada"}}, Backend::Permission::Public});
  Engine::RoomClient owner;
  Host(NetRooms::GetHomeName(ada.Id()), ada, owner);
  const Engine::Vector3 place = Profile().Map.WorldMapPosition = {3, 4, 5};

  Profile().Routes.VisitPlayerBase(ada.Id());
  RunUntil([&] { return !heard_.empty(); });
  // Two players in the owner's client mean that the visitor came into the room that was already
  // there and didn't open his own.
  EXPECT_EQ(owner.Players().size(), 2u);
  // A visit is no journey: the position on the map isn't moved to the visited base.
  EXPECT_EQ(Profile().Map.WorldMapPosition, place);
}

TEST_F(OnlineEncounters, AVisitThatIsTooDearStartsOnceTheRestIsBought) {
  // Takes the place of the real screens and only keeps what should happen after the purchase, so
  // the test decides when that is.
  struct Shop : Engine::Component, IMapScreens {
    std::function<void()> bought;
    void OfferMissingResources(const ResourceList&, std::function<void()> onBought) override { bought = onBought; }
  };
  Engine::Destroy(*Profile().Object().Get<ScreenRequests>());
  // Lets the old component go before the new one is added, so that only one answers for the
  // screens.
  Settle();
  const Shop& shop = Profile().Object().Add<Shop>();
  TestPlayer ada(server_, "Ada's device");
  ada.Ask(Backend::SetDisplayName{"Ada"});
  PublicPlayerData host;
  host.BackendID = ada.Id();
  // Made before the visit, which then uses this very encounter. That way its level, and with it
  // the price, is in the hands of the test.
  const auto base = Profile().Routes.CreateBaseEncounter(host);
  base->Level = 5;
  Profile().Routes.VisitPlayerBase(ada.Id());
  // At level 5 the visit stops at the offer, and no encounter may have begun by then.
  RunUntil([&] { return shop.bought != nullptr; });
  EXPECT_FALSE(Profile().Outing.HasEncounter());

  base->Level = 1;  // which is free
  // Takes the visit up again by itself. The price is looked at anew, so the level that is now free
  // lets it through.
  shop.bought();
  RunUntil([&] { return !heard_.empty(); });
}

TEST_F(OnlineEncounters, AHostMakesARoomAndLeavesItAtTheBorder) {
  EncounterFields fields;
  fields.OnlineEncounter = true;
  EncounterData hunt(fields);
  ASSERT_TRUE(Await(Profile().Routes.StartEncounter(Profile().Places.CreateEncounter(hunt))));
  // The name holds the host's own id, followed by a further part that the test leaves open.
  EXPECT_TRUE(Engine::RoomClient::Main().RoomName().starts_with("Encounter_" + Net().Connection.BackendID() + "_"));
  // Going back to the world ends the encounter, and the room must be left along with it.
  Profile().Routes.ShowBackToWorldScreen(TypeOfScreen::Normal);
  RunUntil([] { return !Profile().Outing.HasEncounter(); });
  EXPECT_FALSE(Engine::RoomClient::Main().IsInRoom());
}

TEST_F(OnlineEncounters, AHostWhoHasLostTheRoomsFindsThemAgain) {
  server_.BreakLines(Engine::OnlineService::Rooms);
  // Waits until the client has noticed the cut, since otherwise the start could still run over the
  // old line.
  RunUntil([] { return Engine::RoomClient::Main().IsOfflineMode(); });
  EncounterFields fields;
  fields.OnlineEncounter = true;
  EncounterData hunt(fields);
  ASSERT_TRUE(Await(Profile().Routes.StartEncounter(Profile().Places.CreateEncounter(hunt))));
  // Being in a room wouldn't be enough here; the client must also have its connection back.
  EXPECT_TRUE(Engine::RoomClient::Main().IsInRoom() && Engine::RoomClient::Main().IsConnected());
}

// Loads nothing, but enters the room where a change of scene would.
struct JoiningSceneChanger : Engine::Component, ISceneChanger {
  bool IsHomebaseLoaded() const override { return true; }
  // The deferred step is where the room is entered. Only if it says to continue is the scene
  // reported as loaded; any other result goes back to the caller, who sees that the join has
  // failed. The options must bring that step, as it is called without asking.
  Engine::Task<LoadingSceneResult> LoadActionTask(LoadingOptions options, std::string scene) override {
    const LoadingSceneResult result = co_await options.DeferredNetworkInitialization();
    if (result == LoadingSceneResult::ContinueLoading) Event::SceneEventDispatcher::RaiseSceneLoaded(scene);
    co_return result;
  }
};

class OnlineGuests : public OnlineEncounters {
 protected:
  // Runs after the setup of the base class, so the player is already logged in and connected. The
  // real loading is removed and gone before its replacement is added, and the target room is the
  // one that hosts in most of these tests open.
  OnlineGuests() {
    Engine::Destroy(*Profile().Object().Get<LoadingScene>());
    Settle();
    Profile().Object().Add<JoiningSceneChanger>();
    Net().Rooms.SetTargetGameRoomName("Encounter_1");
  }

  TestPlayer ada_{server_, "Ada's device"};
};

TEST_F(OnlineGuests, AreCalledBackWhenTheRoomsAnswerThatSomebodyFightsOn) {
  std::vector<std::string> callers;
  // Each call is noted with the caller's id and the room, and must be marked as a way back and not
  // as a fresh invitation.
  Net().Encounters.OnInviteReceived.Subscribe(Net(), [&](const NetEncounters::Invitation& call) {
    EXPECT_TRUE(call.IsWayBack);
    callers.push_back(call.BackendID + " " + call.RoomName);
  });
  server_.SetReachable(false);
  RunUntil([] { return Engine::RoomClient::Main().IsOfflineMode(); });
  // Started while the server can't be reached. The task has to keep waiting over the cut instead
  // of giving up.
  const Engine::Task<> afterTheCut = Net().Encounters.AwaitCallBack("OldMill", "OldMill");
  Engine::FrameLoop::StepThrough(60);
  EXPECT_FALSE(afterTheCut.IsCompleted()) << "the line is still dead";

  server_.SetReachable(true);
  Engine::RoomClient ada;
  Host("Encounter_1", ada_, ada);
  Await(afterTheCut);
  EXPECT_EQ(callers, std::vector{ada_.Id() + " Encounter_1"});
  EXPECT_TRUE(Engine::RoomClient::Main().IsOfflineMode()) << "he stands in a scene of that";

  // With Ada gone the room is empty. The second wait ends as well, but without a call, so the
  // count stays at one.
  ada.LeaveRoom();
  RunUntil([&] { return !ada.IsInRoom(); });
  Await(Net().Encounters.AwaitCallBack("OldMill", "OldMill"));
  EXPECT_EQ(callers.size(), 1u) << "nobody is there to call him";
}

TEST_F(OnlineGuests, AreCalledBackWhenTheirGameHasEndedInAFightUntilTheyRefuse) {
  std::vector<NetEncounters::Invitation> calls;
  Net().Encounters.OnInviteReceived.Subscribe(Net(), [&](const auto& call) { calls.push_back(call); });
  Engine::RoomClient ada;
  Host("Encounter_2", ada_, ada);
  // The fight is noted under another room than the target set by the fixture, so the call can only
  // come from this record, as it would after a restart.
  Profile().Outing.Fights.Enter("Encounter_2", "OldMill", "OldMill");
  Net().Encounters.AwaitCallBackAfterRestart();
  RunUntil([&] { return !calls.empty(); });
  EXPECT_TRUE(calls[0].IsWayBack && calls[0].RoomName == "Encounter_2");
  // Refusing also strikes the fight from the record, so there is nothing left to be called back
  // to.
  Net().Encounters.RefuseInvite(calls[0]);
  EXPECT_FALSE(Profile().Outing.Fights.FindBrokenOff());
}

TEST_F(OnlineGuests, HaveWonWhatTheirFriendsHaveWonWithoutThem) {
  const auto own = Profile().Places.CreateEncounter(*MetaData().Encounters.GetEncounter("LongNight"));
  // The last argument names who fought beside him.
  Profile().Outing.Fights.Enter("Encounter_2", "LongNight", "LongNight", {"Ada"});
  // Four messages are sent, and only the last has both the right sender and the right room. Eve
  // wasn't in the fight, and Ada's word about Encounter_1 concerns another one, so the first three
  // must leave the place unwon.
  for (const std::string sender : {"Eve", "Ada"}) {
    for (const std::string room : {"Encounter_1", "Encounter_2"}) {
      Net().ChatManager_OnPrivateMessageReceived(sender, Engine::Format("Won_{0};{1}", sender, room), "");
      EXPECT_EQ(own->Success, sender == "Ada" && room == "Encounter_2");
    }
  }
  // A fight that was won without him counts as over.
  EXPECT_FALSE(Profile().Outing.Fights.FindBrokenOff());
}

TEST_F(OnlineGuests, KnowWhichEventHasBroughtThePlace) {
  const Engine::Json fair = {
      {"ID", "Fair"}, {"EncounterID", "Fair"}, {"Enabled", true}, {"EncounterCustomData", {{"RegionID", "Alderfold"}}}};
  // The empty object comes before the real event, so the reading must get past an entry without
  // any fields.
  server_.AnswerWith(
      "fetchEvents",
      {.Result = {
           {"response", {{"Data", {{"x", {{"Events", Engine::Json::array({Engine::Json::object(), fair})}}}}}}}}});
  Net().LiveContent.FetchEvents();
  Settle();
  Engine::RoomClient ada;
  Host("Hers", ada_, ada);
  const Network::NetManagerInviteMessage invitation("Ada", "Ada", "Fair", "Fair", 1, "Hers");
  // The message is the text an inviting game would send, here handed over directly. It names the
  // place and the room but not the event, which the guest has to find among those he has fetched.
  Net().Encounters.JoinTargetBackendSession({"Ada", invitation.Message});
  RunUntil([] { return Profile().Outing.HasEncounter(); });
  EXPECT_EQ(Profile().Outing.CurrentEncounter()->EventID, "Fair");
}

TEST_F(OnlineGuests, PayOnceForAFightThatTheyReach) {
  EncounterFields fields;
  fields.OnlineEncounter = true;
  auto* wood = MetaData().Database.GetObjectAs<ResourceData>("Wood");
  // Replaces the usual price of entry with 2 wood.
  fields.OverrideExploreEntry.emplace().SetQuantity(wood, 2);
  EncounterData hunt(fields);
  // Makes a new encounter on each call, so having paid can't be remembered by the encounter
  // object.
  const auto join = [&] {
    return Await(Profile().Routes.StartEncounter(Profile().Places.CreateEncounter(hunt), {.joining = true}));
  };
  Profile().Stock.TryAddItem(InventoryType::backpack, wood, 9);

  EXPECT_FALSE(join()) << "nobody fights there";
  Engine::RoomClient ada;
  Host("Encounter_1", ada_, ada);
  EXPECT_TRUE(join());
  EXPECT_TRUE(join());
  // Of 9 wood 7 are left after three tries: the failed one took nothing, the first that got in
  // took 2, and the second into the same room was free.
  EXPECT_EQ(Profile().Resources.GetQuantityByItemID("Wood"), 7);
}

TEST_F(OnlineGuests, CountWhatHasDiedWhileTheyWereThrownOutAsIfTheyHadStayed) {
  Engine::RoomClient host;
  Host("Encounter_1", ada_, host);
  EncounterFields fields;
  fields.OnlineEncounter = true;
  EncounterData hunt(fields);
  // Joins the room, lets that many living enemies register as the scene would, and returns the
  // dead and the total.
  const auto joinAmong = [&](int enemies) {
    EXPECT_TRUE(Await(Profile().Routes.StartEncounter(Profile().Places.CreateEncounter(hunt), {.joining = true})));
    for (int enemy = 0; enemy < enemies; ++enemy) {
      Event::EncounterCompletionEventDispatcher::RaiseEnemyRegister(nullptr);
    }
    const EncounterCompletion& counters = *Profile().Outing.CurrentEncounter()->EncounterCompletion;
    return std::pair(counters.EnemyDead, counters.TotalEnemies);
  };
  EXPECT_EQ(joinAmong(3), std::pair(0, 3));
  // Thrown out: the encounter is gone, but it has had no result, so the room's counts are kept.
  Profile().Outing.SetCurrentEncounter(nullptr);
  // One enemy registers where three were known before, so 3 - 1 = 2 are taken for dead and the
  // total stays at 3.
  EXPECT_EQ(joinAmong(1), std::pair(2, 3));
  Profile().Outing.ApplyCompleteEncounter(/*success=*/true);
  // Completing the run closes the count for this room. The next join starts from nothing, with the
  // one enemy that registers.
  EXPECT_EQ(joinAmong(1), std::pair(0, 1)) << "he has had his result";
}

TEST_F(OnlineGuests, JoinEvenWhereTheyCouldNotStart) {
  Engine::RoomClient host;
  Host("Encounter_1", ada_, host);
  EncounterFields fields;
  fields.OnlineEncounter = true;
  EncounterData hunt(fields);
  const auto encounter = Profile().Places.CreateEncounter(hunt);
  // For a guest it is the host's fight that counts, so the state of his own entry must not keep
  // him out.
  encounter->State = EncounterState::completed;
  EXPECT_TRUE(Await(Profile().Routes.StartEncounter(encounter, {.joining = true})));
  EXPECT_EQ(Engine::RoomClient::Main().RoomName(), "Encounter_1");
  EXPECT_EQ(Profile().Outing.CurrentEncounter(), encounter);
  EXPECT_EQ(heard_.size(), 1u);
  EXPECT_TRUE(encounter->EncounterCompletion) << "His run has begun.";
}

TEST_F(OnlineEncounters, AnInvitationLeavesNoPlaceOnTheGuestsMap) {
  TestPlayer ada(server_, "Ada's device");
  Engine::RoomClient host;
  Host("Hers", ada, host);
  const size_t places = Profile().Places.Encounters.size();
  const Network::NetManagerInviteMessage invitation("Ada", "Ada", "TollBridge", "TollBridge", 1, "Hers");
  Net().Encounters.JoinTargetBackendSession({"Ada", invitation.Message});
  // The target room is set once the invitation has been taken up, so the number of places is
  // compared after that and not before.
  RunUntil([] { return Net().Rooms.TargetGameRoomName() == "Hers"; });
  EXPECT_EQ(Profile().Places.Encounters.size(), places);
}

// Writes the name of each tracked event, and the loading time rounded to whole seconds, into a
// list that it doesn't own. The list has to outlive the consumer.
struct NotedEventNames : TrackingConsumer {
  explicit NotedEventNames(std::vector<std::string>& names) : TrackingConsumer("Test"), names_(names) {}
  void TrackEvent(const std::string& eventName, Engine::Json& parameters) override {
    names_.push_back(eventName);
    if (parameters.contains("loadingTime"))
      names_.push_back(Engine::Format("{0:F0} s", double{parameters["loadingTime"]}));
  }
  std::vector<std::string>& names_;
};

TEST_F(OnlineEncounters, ARunIsReportedAndItsTradeOnlyOnce) {
  // Tracking and the fixture's own handler now share one list, which is why "OldMill" stands among
  // the names of events below.
  Tracking().AddConsumer(std::make_unique<NotedEventNames>(heard_));
  const auto mill = Profile().Places.CreateEncounter(*MetaData().Encounters.GetEncounter("OldMill"));
  mill->Data()->SetShellToLoad({});
  ASSERT_TRUE(Await(Profile().Routes.StartEncounter(mill, {.loadScene = false})));
  // No scene is loaded here, so the test moves the start back by 7 seconds and reports the scene
  // itself. Rounding hides the fraction that passes in between.
  mill->StartedOn = ServerClock::GetServerTime() - std::chrono::seconds(7);
  Event::SceneEventDispatcher::RaiseSceneLoaded("ModularLevel");
  mill->productsReceived.push_back(TrackingManager::CreateTransactionProduct("Wood", "Resource", 5));
  Await(Profile().Outing.CompleteEncounterTask({}));
  // These two may come alongside and are no part of the order that is checked.
  for (const char* beside : {"TrackCompleteQuest", "TrackScopeReport"}) std::erase(heard_, beside);
  EXPECT_EQ(heard_, (std::vector<std::string>{"TrackStartEncounter", "OldMill", "trackencounter", "7 s", "transaction",
                                              "TrackTimeInEncounter"}));
  // Emptied once reported, so the same goods can't be sent in a second transaction.
  EXPECT_TRUE(mill->productsReceived.empty());
}

}  // namespace
}  // namespace Game
