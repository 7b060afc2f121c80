/*
 * Plays the ways into and out of an encounter: starts, refused and failed ones, returns to base or
 * map, and games that end in the middle of a run. Profile().Routes asks for scenes and screens,
 * Profile().Outing holds the running encounter and Profile().Places the records. The component
 * below answers the requests and writes them down, so a test mostly compares the order of its
 * list. Loads are tasks that take a while, so a test has to await the route or step frames before
 * it looks.
 */
#include "game/core/owned_things.h"
#include "game/data/tables/encounter_tables.h"
#include "game/loading/scene_changer.h"
#include "game/network/players/public_player_data.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/map_screens.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_places.h"
#include "game/profile/map/player_routes.h"
#include "game/profile/map/visited_base.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_state_fixture.h"
#include "game/profile/quest_book/player_inbox.h"
#include "game/profile/quest_book/player_quests.h"
#include "log_lines.h"

namespace Game {
namespace {

// Stands in for the scene changer and the screens, and notes what they are asked. A load takes a frame.
struct NotedScenes : Engine::Component, ISceneChanger, IMapScreens {
  Lines asked;
  bool isInBase = true;

  bool IsHomebaseLoaded() const override { return isInBase; }
  Engine::Task<bool> LoadHomeBase(bool force) override {
    asked.push_back(force ? "base by force" : "base");
    co_await Engine::RealSeconds{0.01};
    Arrive(true);
    co_return true;
  }
  Engine::Task<LoadingSceneResult> LoadActionTask(LoadingOptions options, std::string sceneName) override {
    // Thrown inside a coroutine, so it reaches the caller at its co_await, and before anything is
    // noted.
    if (sceneName.empty()) throw std::invalid_argument("no scene");
    asked.push_back(sceneName);
    isInBase = false;
    // The pause leaves the load open, so what happens during it can be tested, such as a second
    // tap.
    co_await Engine::RealSeconds{0.01};
    if (options.DeferredNetworkInitialization) {
      const LoadingSceneResult result = co_await options.DeferredNetworkInitialization();
      // An aborted load never arrives: listeners aren't told, and isInBase stays false until the
      // base is loaded.
      if (result == LoadingSceneResult::AbortLoading) co_return result;
    }
    Arrive(false);
    co_return LoadingSceneResult::ContinueLoading;
  }
  // The flag is set before the event, whose listeners may ask IsHomebaseLoaded. Clearing
  // afterwards makes a subscription last for one load; without it, old listeners would be called
  // again at the next.
  void Arrive(bool inBase) {
    isInBase = inBase;
    OnSceneLoadedEvent.Raise();
    OnSceneLoadedEvent.Clear();
  }

  bool SwitchToWorld() override {
    asked.push_back("map view");
    return true;
  }
  void ShowEncounterCompletion() override { asked.push_back("result"); }
  void ShowBaseDefenseLost() override { asked.push_back("defeat"); }
  void ShowMessage(const std::string&, const std::string&) override { asked.push_back("error"); }
};

class EncounterRoutes : public PlayerStateFixture {
 protected:
  EncounterRoutes() {
    Profile().Quests.IsFTUECompleted = true;
    Give("Food", 12);
    Change(*Data().Encounters.GetEncounter("OldMill"), R"({"OnlineEncounter": false})");
  }
  // It costs 5 food.
  static Encounter Mill(std::string_view changedCells = "{}") {
    // The change is made in the table's row itself, so it also holds for later calls in the same
    // test. CreateEncounter adds the record to Places, where tests find it after a reload.
    return Profile().Places.CreateEncounter(Change(*Data().Encounters.GetEncounter("OldMill"), changedCells), nullptr,
                                            "", false, 2);
  }
  Encounter PlayMill() {
    const auto mill = Mill();
    EXPECT_TRUE(Await(Profile().Routes.StartEncounter(mill)));
    Profile().Outing.SetCurrentSpecificEncounter("OldMill");
    scenes_.asked.clear();
    return mill;
  }

  NotedScenes& scenes_ = global_->Add<NotedScenes>();
};

TEST_F(EncounterRoutes, AStartPaysOnceAndLoadsTheScene) {
  const auto mill = Mill();
  const auto first =
      Profile().Routes.StartEncounter(mill, {.onEncounterStarted = [&] { scenes_.asked.push_back("started"); }});
  // The first start is still loading, so this one is turned away without paying: 12 - 5 = 7 food
  // are left.
  EXPECT_FALSE(Await(Profile().Routes.StartEncounter(mill))) << "a second tap";
  EXPECT_TRUE(Await(first));
  EXPECT_EQ(scenes_.asked, (Lines{"ModularLevel", "started"}));
  EXPECT_EQ(Owned("Food"), 7);
  EXPECT_TRUE(Profile().Map.IsIntoAnEncounter);
}

TEST_F(EncounterRoutes, WithoutASceneItIsOnlyInitiated) {
  EXPECT_TRUE(Await(Profile().Routes.StartEncounter(Mill(), {.loadScene = false})));
  EXPECT_TRUE(Profile().Outing.HasEncounter() && !Profile().Map.IsIntoAnEncounter && scenes_.asked.empty());
}

TEST_F(EncounterRoutes, ARefusalOrAnErrorLeadsToTheMap) {
  const auto mill = Mill(R"({"SceneToLoad": ""})");
  mill->State = EncounterState::completed;
  // Away from the base, so the way to the map has to load it first.
  scenes_.isInBase = false;
  EXPECT_FALSE(Await(Profile().Routes.StartEncounter(mill)));
  EXPECT_EQ(Owned("Food"), 12);

  // Clears the completed state that had the first start refused, so the second gets as far as the
  // failing load.
  mill->Reset();
  const LogLines log;
  EXPECT_FALSE(Await(Profile().Routes.StartEncounter(mill)));
  EXPECT_TRUE(std::ranges::any_of(log.lines, [](const auto& line) { return line.starts_with("StartEncounter: "); }));
  EXPECT_EQ(scenes_.asked, (Lines{"base by force", "map view"}));
  EXPECT_TRUE(mill->State == EncounterState::ready && !Profile().Outing.HasEncounter());
  // The row needs a scene name again, since the earlier change still stands in it.
  EXPECT_TRUE(Await(Profile().Routes.StartEncounter(Mill(R"({"SceneToLoad": "Mill"})"))))
      << "the next start is free to go";
}

TEST_F(EncounterRoutes, AHostPlaysEvenWithoutARoom) {
  const Engine::Ref<Engine::GameObject> invitation = global_->AddChild("Invitation");
  EXPECT_TRUE(Await(Profile().Routes.StartEncounter(Mill(R"({"OnlineEncounter": true})"),
                                                    {.loadScene = false, .encounterObject = invitation})));
  // The level is loaded although loadScene is false, unlike for the offline mill.
  EXPECT_EQ(scenes_.asked, Lines{"ModularLevel"});
  EXPECT_FALSE(invitation);
}

TEST_F(EncounterRoutes, AFailedJoinDropsTheEncounterAndSaysSo) {
  const auto mill = Mill(R"({"OnlineEncounter": true})");
  mill->State = EncounterState::completed;  // which doesn't hold a guest back
  EXPECT_FALSE(Await(Profile().Routes.StartEncounter(mill, {.joining = true})));
  // The level is asked for before the join fails, so the player is brought back first and told
  // afterwards.
  EXPECT_EQ(scenes_.asked, (Lines{"ModularLevel", "base by force", "error"}));
  EXPECT_FALSE(Profile().Outing.HasEncounter());
}

TEST_F(EncounterRoutes, TheBorderLeadsToTheMapAndTheResult) {
  // Each case gives the screen asked for, whether the battle was won, and the screen shown: a won
  // battle shows its result even when Defeat was asked for.
  for (const auto& [screen, isWon, shown] : {std::tuple(TypeOfScreen::Normal, false, "result"),
                                             {TypeOfScreen::Defeat, false, "defeat"},
                                             {TypeOfScreen::Defeat, true, "result"}}) {
    PassSeconds(1);
    const auto mill = PlayMill();
    // Pays back the 5 that PlayMill cost; 12 food wouldn't cover three rounds.
    Give("Food", 5);
    if (isWon) Profile().Outing.DecideBattle(isWon);
    Profile().Routes.ShowBackToWorldScreen(screen);
    // Nothing is awaited here, so half a second of frames lets the load and then the screen
    // follow.
    Engine::FrameLoop::StepThrough(0.5);
    EXPECT_EQ(scenes_.asked, (Lines{"base", shown}));
    EXPECT_TRUE(mill->IsCompleted() && Profile().Outing.CurrentSpecificEncounter().empty());
    EXPECT_EQ(Profile().Map.CurrentViewMode, CameraViewMode::worldMap);
  }
}

TEST_F(EncounterRoutes, TestersWhoSkipTheTutorialLeaveItsLevelForTheBase) {
  const auto mill = PlayMill();
  Await(Profile().SkipFTUEOnboarding());
  EXPECT_EQ(scenes_.asked, Lines{"base"});
  EXPECT_TRUE(Profile().Quests.FTUELevelStarted && Profile().Identity.Faction());
  // Leaving this way drops the encounter without a completion, so no result is shown.
  EXPECT_FALSE(Profile().Outing.HasEncounter() || mill->EncounterCompletion);
  EXPECT_EQ(Profile().Outing.CurrentSpecificEncounter(), "");
}

TEST_F(EncounterRoutes, HomeHealsThePlayer) {
  const auto mill = PlayMill();
  Profile().Outing.PlayerHealthPercent = 0;
  Profile().Routes.BackToHome(/*success=*/false, /*loadLevel=*/true);
  Engine::FrameLoop::StepThrough(0.5);
  EXPECT_EQ(scenes_.asked, Lines{"base"});
  EXPECT_EQ(Profile().Outing.PlayerHealthPercent, 1);
  EXPECT_TRUE(mill->State == EncounterState::ready && !mill->Success &&
              Profile().Outing.CurrentSpecificEncounter().empty());
}

TEST_F(EncounterRoutes, ALostConnectionDropsTheEncounterWhichHearsNoMore) {
  const auto mill = PlayMill();
  Await(Profile().Routes.BackToWorldMapBecauseOfError());
  Event::PlayerInventoryEventDispatcher::RaiseItemOperation(ItemOperation::Collect, MakeItem("Wood"));
  EXPECT_TRUE(mill->State == EncounterState::ready && mill->productsReceived.empty());
  // Now the player is in the base: there is no load and no second message, just the map view.
  Await(Profile().Routes.BackToWorldMapBecauseOfError());
  EXPECT_EQ(scenes_.asked, (Lines{"base by force", "error", "map view"}));
}

TEST_F(EncounterRoutes, WhoseGameEndsInAPlaceHasLeftItByTheBorder) {
  // One way for a game to end during a run, then what is left once it is settled: the mill's
  // state, the wood owned and the food it cost.
  struct Ending {
    const char* Name;
    float Health;
    bool HasArrived, IsLineLost;
    EncounterState Mill;  // afterwards
    int Wood, Price;
  };
  // Hurt but alive counts as having left: the mill is completed and the wood kept. Death takes the
  // wood, and a run that never arrived gives the food back.
  for (const Ending& ending : {Ending{"hurt", 0.4f, true, false, EncounterState::completed, 3, 5},
                               {"dead", 0, true, false, EncounterState::ready, 0, 5},
                               {"back on the map, by a lost line", 0.4f, true, true, EncounterState::ready, 3, 5},
                               {"still on the way", 0.4f, false, false, EncounterState::ready, 3, 0}}) {
    SCOPED_TRACE(ending.Name);
    Profile().Places.Encounters.clear();
    Give("Wood", 3 - Owned("Wood"));
    Give("Food", 5);
    const int food = Owned("Food");
    PlayMill();
    // Arrival is learned from this event, which the loads here don't raise themselves.
    if (ending.HasArrived) Event::SceneEventDispatcher::RaiseSceneLoaded("ModularLevel");
    Profile().Outing.PlayerHealthPercent = ending.Health;
    if (ending.IsLineLost) Await(Profile().Routes.BackToWorldMapBecauseOfError());
    SaveAndReload();
    PassSeconds(3600);
    Profile().Outing.EndBrokenOffRun();
    EXPECT_EQ(Profile().Places.Encounters.at(0)->State, ending.Mill);
    EXPECT_EQ(Owned("Wood"), ending.Wood);
    int givenBack = 0;  // into the inbox: he has no building for food
    for (const auto& item : Profile().Inbox.InboxInventoryMessages) givenBack += item->Quantity();
    // On the way, 5 are paid and 5 lie in the inbox, which makes 0. The inbox isn't emptied
    // between rounds, so the case that gives back has to stay last.
    EXPECT_EQ(food - Owned("Food") - givenBack, ending.Price);
    EXPECT_EQ(Profile().Outing.PlayerHealthPercent, ending.Health);
    EXPECT_FALSE(Profile().Outing.HasEncounter());
  }
}

TEST_F(EncounterRoutes, ABattleStaysDecidedAndIsNoTryBeforeThatUnlessItWasLeft) {
  // Kill closes the game in the place and KillOnTheWay before arrival; both go through a reload.
  // The other two end the run while the game goes on.
  enum class End { Kill, KillOnTheWay, LostLine, CallOfAFriend };
  using enum EncounterState;
  // The columns are ID, outcome decided before the end if any, ending, and the state and Success
  // expected. A decided battle keeps its outcome through whatever ending is tried with it; an
  // undecided one becomes ready again, except a NightRaid left in its place.
  const std::tuple<const char*, std::optional<bool>, End, EncounterState, bool> cases[] = {
      {"NightRaid", true, End::Kill, inProgress, true},
      {"NightRaid", std::nullopt, End::Kill, inProgress, false},  // nobody fights on there
      {"NightRaid", std::nullopt, End::KillOnTheWay, ready, false},
      {"LongNight", true, End::Kill, inProgress, true},
      {"LongNight", false, End::Kill, inProgress, false},
      {"LongNight", std::nullopt, End::Kill, ready, false},
      {"LongNight", std::nullopt, End::KillOnTheWay, ready, false},
      {"LongNight", true, End::LostLine, inProgress, true},
      {"LongNight", false, End::LostLine, inProgress, false},
      {"LongNight", std::nullopt, End::LostLine, ready, false},
      {"LongNight", std::nullopt, End::CallOfAFriend, ready, false}};
  for (int number = 0; const auto& [id, outcome, end, state, isWon] : cases) {
    SCOPED_TRACE(Engine::Format("case {0}, {1}", ++number, id));
    PassSeconds(1);
    Profile().Places.Encounters.clear();
    const auto battle = Profile().Places.CreateEncounter(*Data().Encounters.GetEncounter(id));
    ASSERT_TRUE(Await(Profile().Routes.StartEncounter(battle)));
    if (end != End::KillOnTheWay) Event::SceneEventDispatcher::RaiseSceneLoaded("BaseDefenseAction");
    if (outcome) Profile().Outing.DecideBattle(*outcome);
    if (end == End::LostLine) Await(Profile().Routes.BackToWorldMapBecauseOfError());
    if (end == End::CallOfAFriend) Profile().Outing.SetCurrentEncounter(std::make_shared<EncounterInstance>());
    if (end == End::Kill || end == End::KillOnTheWay) {
      SaveAndReload();
      Profile().Outing.EndBrokenOffRun();
    }
    EXPECT_EQ(Profile().Places.Encounters.at(0)->State, state);
    EXPECT_EQ(Profile().Places.Encounters.at(0)->Success, isWon);
    // CallOfAFriend leaves another encounter running, which must not reach the next round.
    Profile().Outing.SetCurrentEncounter(nullptr);
  }
}

TEST_F(EncounterRoutes, WhoHasFallenHasWonWhatHisFriendsWinBesideHim) {
  const auto battle = Profile().Places.CreateEncounter(*Data().Encounters.GetEncounter("LongNight"));
  ASSERT_TRUE(Await(Profile().Routes.StartEncounter(battle)));
  battle->Room = "Gate";
  Profile().Outing.Fights.Enter("Gate", "LongNight", "LongNight");
  Profile().Outing.DecideBattle(/*isWon=*/false);
  Profile().Outing.TakePartInWin("Gate");
  // The fallen player's own loss and the false passed here both give way to the win in the same
  // room.
  Profile().Outing.ApplyReturnToHomebase(/*success=*/false);
  EXPECT_TRUE(battle->Success);
}

TEST_F(EncounterRoutes, AVisitedBaseLooksLikeItsOwnersFaction) {
  PublicPlayerData owner;
  // Case doesn't matter in faction names, and one that isn't known, such as swamp, gets the
  // tundra's look.
  const std::pair<const char*, const char*> looks[] = {{"tUNdra", "Homebase_Visit_Tundra"},
                                                       {"swamp", "Homebase_Visit_Tundra"},
                                                       {"", "Homebase_Visit_Forest"},
                                                       {"Any", ""}};
  for (const auto& [faction, prefab] : looks) {
    owner.Faction = faction;
    EXPECT_EQ(MakeVisitedBaseData(owner)->SpawnPrefab(), prefab);
  }
  owner.BackendID = "A1";
  owner.Name = "Ivo";
  const auto base = Profile().Routes.CreateBaseEncounter(owner);
  EXPECT_EQ(base->Name(), "Ivo's Homebase");
  EXPECT_EQ(base->UIPlacement->Name, "A1");
  EXPECT_TRUE(Await(Profile().Routes.StartEncounter(base)));
  EXPECT_EQ(scenes_.asked, Lines{"LoadHomeBaseVisit"});
}

}  // namespace
}  // namespace Game
