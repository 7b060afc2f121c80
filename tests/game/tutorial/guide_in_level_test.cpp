/*
 * Checks which step the guide names while the player is inside a level, and which object there it
 * points at. Each test loads the home base, starts AlderGrove at level 1 by script and waits until
 * the level is up. It then changes enemies, distances, goals or health and asks Itinerary, Steps
 * or Ways again, comparing the text of the deed or the address of the object. Gear, buildings and
 * materials mostly go into the profile before the base is loaded. Notes made in DeadEnds and
 * OutOfReach are kept outside the test's own objects and change later answers.
 */
#include "engine/ui/events/event_system.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/main_character.h"
#include "game/characters/enemies/enemy_component.h"
#include "game/characters/health/health_component.h"
#include "game/data/records/characters/character_data.h"
#include "game/data/tables/quest_tables.h"
#include "game/network/net_manager.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/map/encounter_completion.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/objective_instance.h"
#include "game/tutorial/guide/dead_ends.h"
#include "game/tutorial/guide/itinerary.h"
#include "game/tutorial/guide/out_of_reach.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/worldmap/camera/world_camera_component.h"
#include "guide_fixture.h"

namespace Game {
namespace {

TEST_F(TheGuide, LeadsHomeFromAnErrandThatIsDoneWhereHisQuestHasNothingForHim) {
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  for (const char* id : {"Repeat_SpareBillhook", "Daily_Scavenger"}) Quests().ForceStartQuest(id);
  const QuestInstance& spares = *Quests().GetStartedQuest("Repeat_SpareBillhook");
  Itinerary itinerary;
  // Lets a second pass before each question and returns only the last answer, so 10 means ten
  // questions to the same itinerary. Asking once at the end would not show it the time in between.
  // With 0 it would return the deed of a default Step.
  const auto deedAfter = [&](int seconds) {
    Step next;
    for (int second = 0; second < seconds; ++second) {
      Play("wait 1");
      next = itinerary.Next(spares);
    }
    return next.Deed;
  };
  // This deed is ruled out beforehand, so that the answer at the base is to look round.
  DeadEnds::Add("take OfferDailyBag");
  EXPECT_EQ(deedAfter(10), "look round");
  Play("run StartNewEncounter AlderGrove 1\nwait until place = level\nwait 1");
  EXPECT_EQ(deedAfter(20), "open containers");
  // Ends each quest but the spare billhook, compared by address. That includes the errand which
  // gave him containers to open.
  for (const auto& quest : Profile().Quests.Grimoire) {
    if (quest.get() != &spares) quest->State = EQuestState::Completed;
  }
  // With the enemies dead as well, neither a fight nor the errand gives him a reason to stay.
  for (EnemyComponent* enemy : Engine::Scenes::FindAll<EnemyComponent>()) enemy->Health()->Kill(/*forceKill=*/true);
  EXPECT_EQ(deedAfter(90), "come home");
}

TEST_F(TheGuide, LeadsHomeWhoHasEnteredAnotherPlaceWhileHisQuestOnlyWaits) {
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Quests().ForceStartQuest("Repeat_SpareBillhook");
  Play("run StartNewEncounter AlderGrove 1\nwait until place = level\nwait 1");
  Itinerary itinerary;
  // Looks the quest up afresh on each call but keeps the one itinerary, which therefore sees both
  // moments.
  const auto next = [&] { return itinerary.Next(*Quests().GetStartedQuest("Repeat_SpareBillhook")).Deed; };
  // On arrival there is no deed at all; the way home is named only after he has waited, here for
  // 20 seconds.
  EXPECT_EQ(next(), "");
  Play("wait 20");
  EXPECT_EQ(next(), "come home");
}

TEST_F(TheGuide, SendsNobodyIntoACampForWhatLiesAboutElsewhere) {
  // Wood is harvested with an axe, so he carries one before the level starts.
  Profile().Inventories.GetBackpackTools()->TryAdd(CreateItems(MetaData().GetItemByID("Axe_01"), 1).front());
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Play("run StartNewEncounter AlderGrove 1\nwait until place = level\nwait 1");
  const auto enemies = Engine::Scenes::FindAll<EnemyComponent>();
  ASSERT_FALSE(enemies.empty());
  // One enemy stays alive to serve as the guard. Others could stand near some log and change the
  // choice for reasons of their own.
  for (EnemyComponent* other : enemies) {
    if (other != enemies.front()) other->Health()->Kill(/*forceKill=*/true);
  }
  ResourceData* wood = MetaData().Resources.GetResource("Wood");
  Engine::Transform& guard = enemies.front()->Object().Transform;
  // The first call picks a target while the guard is still at his old post, and he is set down
  // exactly on it. The second call has to choose again, and its target must lie more than 10 from
  // him.
  guard.SetPosition(Ways::ToHarvest(wood).Object->Transform.Position());
  EXPECT_GT(glm::distance(Ways::ToHarvest(wood).Object->Transform.Position(), guard.Position()), 10);
}

// On the way round a rock, now this one is nearer, now that one.
TEST_F(TheGuide, KeepsToTheLogThatItHasSentHimTo) {
  Profile().Inventories.GetBackpackTools()->TryAdd(CreateItems(MetaData().GetItemByID("Axe_01"), 1).front());
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Play("run StartNewEncounter AlderGrove 1\nwait until place = level\nwait 1");
  // No enemy is left that could sway the choice between the two logs.
  for (EnemyComponent* enemy : Engine::Scenes::FindAll<EnemyComponent>()) enemy->Health()->Kill(/*forceKill=*/true);
  ResourceData* wood = MetaData().Resources.GetResource("Wood");
  const Engine::Vector3 here = FindMainCharacter()->Position();
  Engine::GameObject& marked = *Ways::ToHarvest(wood).Object;
  // Sent 100 away, the first choice drops out for a moment, so that the next call yields a
  // different object. Afterwards it comes back to a distance of 8.
  marked.Transform.SetPosition(here + Engine::Vector3(100, 0, 0));
  Engine::GameObject& other = *Ways::ToHarvest(wood).Object;
  marked.Transform.SetPosition(here + Engine::Vector3(8, 0, 0));
  // From here on the first log is the one he is being led to, which is what gives it preference
  // over a nearer one.
  Tutorial().LeadTo(marked, {}, HighlightType::dot);
  // The marked log stays at 8. Another at 6 is nearer by 2 and does not win; at 3.5 it is nearer
  // by 4.5 and does. The point where the guide changes its mind lies somewhere between.
  for (const auto& [distance, next] : {std::pair(6.f, &marked), {3.5f, &other}}) {
    other.Transform.SetPosition(here + Engine::Vector3(0, 0, distance));
    EXPECT_EQ(Ways::ToHarvest(wood).Object, next);
  }
}

TEST_F(TheGuide, LeavesAloneWhatHeStandsBesideAndDoesNotGetAt) {
  Profile().Inventories.GetBackpackTools()->TryAdd(CreateItems(MetaData().GetItemByID("Axe_01"), 1).front());
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Play("run StartNewEncounter AlderGrove 1\nwait until place = level\nwait 1");
  for (EnemyComponent* enemy : Engine::Scenes::FindAll<EnemyComponent>()) enemy->Health()->Kill(/*forceKill=*/true);
  ResourceData* wood = MetaData().Resources.GetResource("Wood");
  Engine::GameObject& log = *Ways::ToHarvest(wood).Object;
  // Twenty-five seconds beside the log are not enough to give it up, neither at 8 metres nor at 4.
  // The last round leaves it 4 metres from him, where the walks below begin.
  for (const float metres : {8.f, 4.f}) {
    log.Transform.SetPosition(FindMainCharacter()->Position() + Engine::Vector3(metres, 0, 0));
    OutOfReach::NoteTimeBeside(log, /*seconds=*/25);
    EXPECT_FALSE(OutOfReach::Has(log)) << metres;
  }
  // The argument is a sign: 1 turns him toward the next step on the way to the log, -1 turns him
  // straight away from it. Each walk makes 60 looks with a second of play after each.
  const auto walk = [&](float towardsIt) {
    CharacterComponent& player = *FindMainCharacter();
    for (int look = 0; look < 60; ++look) {
      // Set again before each look, since a second of the game has run since the last one.
      player.IsMoving = true;
      player.FaceCharacterToward(towardsIt * (Ways::NextStepTo(log) - player.Position()));
      DeadEnds::NoteLook(Step::Go("gather", "Wood", Waypoint::Over(&log, 0)));
      Play("wait 1");
    }
  };
  // The order matters: strolling away must leave the log in favour, and only then does heading for
  // it without arriving count against it. The other way round, the log would be given up already.
  walk(-1);
  EXPECT_EQ(Ways::ToHarvest(wood).Object, &log) << "he strolls";
  walk(1);
  EXPECT_NE(Ways::ToHarvest(wood).Object, &log);
}

TEST_F(TheGuide, LeadsHomeWhoGetsNowhereWithWhatHeCameFor) {
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  // The second errand is there to show that giving up the first does not touch it.
  for (const char* id : {"Daily_Scavenger", "Daily_Woodcutter"}) Quests().ForceStartQuest(id);
  Play("run StartNewEncounter AlderGrove 1\nwait until place = level\nwait 1");
  const QuestInstance& quest = *Quests().GetStartedQuest("Daily_Woodcutter");
  Itinerary itinerary;
  const Step next = itinerary.Next(quest);
  EXPECT_NE(next.Deed, "come home");
  // Repeats the very same step 400 times, as if he struck at it without result. The same itinerary
  // must then turn him home instead of naming it again.
  for (int stroke = 0; stroke < 400; ++stroke) DeadEnds::NoteTouch(next);
  EXPECT_EQ(itinerary.Next(quest).Deed, "come home");
  EXPECT_FALSE(DeadEnds::Has("Daily_Scavenger"));
}

TEST_F(TheGuide, GathersForATowerWhereverHeIs) {
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Play("run StartNewEncounter AlderGrove 1\nwait until place = level\nwait 1");
  // Only the start of the deed is compared, because it does not matter which material comes first.
  EXPECT_TRUE(Steps::GetReadyFor({.IsHisOwnBase = true}).Deed.starts_with("gather"));
}

TEST_F(TheGuide, ReplacesTheToolsThatAStarTakes) {
  // The workbench and 20 each of wood and stone make an axe possible, so that crafting can be the
  // answer once nothing else is left.
  Own("Workbench_1", {2, 2});
  Profile().Inventories.GetBackpackResources()->TryAdd(CreateItems(MetaData().GetItemByID("Wood"), 20).front());
  Profile().Inventories.GetBackpackResources()->TryAdd(CreateItems(MetaData().GetItemByID("Stone"), 20).front());
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Quests().ForceStartQuest("Faction01_Tokens");
  Play("run StartNewEncounter AlderGrove 1\nwait until place = level\nwait 1");
  for (EnemyComponent* enemy : Engine::Scenes::FindAll<EnemyComponent>()) enemy->Health()->Kill(/*forceKill=*/true);
  EncounterCompletion& goals = *Profile().Outing.CurrentEncounter()->EncounterCompletion;
  // The count is set by hand to match the dead, so that no enemies remain to be asked for.
  goals.EnemyDead = goals.TotalEnemies;
  const auto next = [] { return Steps::ObjectiveOf(*Quests().GetStartedQuest("Faction01_Tokens")); };
  // Destroys the target of one step after another until the guide names something else. It relies
  // on each such step pointing at an object, and the short wait lets the game take the object away
  // before the next question.
  while (next().Deed.starts_with("gather") || next().Deed.starts_with("open")) {  // what takes no tool
    Engine::Destroy(*next().At.Object);
    Play("wait 0.1");
  }
  EXPECT_EQ(next().Deed, "craft Axe");
}

TEST_F(TheGuide, HuntsForHide) {
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Play("run StartNewEncounter AlderGrove 1\nwait until place = level\nwait 1");
  const Step hunting = Steps::Get(MetaData().Resources.GetResource("Hide"));
  // Stops here if the deed differs, because the next line follows the step's object without
  // checking it.
  ASSERT_EQ(hunting.Deed, "hunt for Hide");
  EXPECT_EQ(hunting.At.Object->Get<EnemyComponent>()->Data()->ID(), "Thornback_1");
}

// What he lacks there is in another land, where he would fall again.
TEST_F(TheGuide, GathersForScoutsWhereverHeIs) {
  // Opens the other land and reveals a copse there at level 2, so a trip elsewhere is a real
  // alternative to gathering on the spot.
  Profile().Map.GetMapRegion("Rimeheath")->Unlock();
  Profile()
      .Places
      .CreateEncounter(*MetaData().Encounters.GetEncounter("FrozenCopse"), nullptr, "Rimeheath",
                       /*forceDataID=*/false, /*level=*/2)
      ->IsRevealed = true;
  // The jerkin among his lost things stands for an earlier fall.
  Profile().Inventories.lostInventory->TryAdd(CreateItems(MetaData().GetItemByID("HideJerkin_03"), 1).front());
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Play("run StartNewEncounter AlderGrove 1\nwait until place = level\nwait 1");
  EXPECT_TRUE(Steps::Get(MetaData().Resources.GetResource("IronOre")).Deed.starts_with("gather"));
}

TEST_F(TheGuide, StaysOnAnAttackerWhomHeHasLostFromSight) {
  Profile().Inventories.GetBackpackTools()->TryAdd(CreateItems(MetaData().GetItemByID("Axe_01"), 1).front());
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Play("run StartNewEncounter AlderGrove 1\nwait until place = level\nwait 1");
  EnemyComponent& enemy = *Engine::Scenes::FindFirst<EnemyComponent>();
  enemy.Object().Transform.SetPosition(FindMainCharacter()->Position() + Engine::Vector3(3, 0, 0));
  // Makes sure that he has no target of his own, so that only the enemy's aggro can explain the
  // change below.
  ASSERT_FALSE(FindMainCharacter()->CurrentTarget());
  ResourceData* wood = MetaData().Resources.GetResource("Wood");
  EXPECT_NE(Ways::ToHarvest(wood).Object, &enemy.Object());
  // Nothing but this flag changes between the two questions, and the same call for wood now yields
  // the enemy.
  enemy.HasAggro = true;
  EXPECT_EQ(Ways::ToHarvest(wood).Object, &enemy.Object());
}

// He may be out for flax, and would earn stars there for ever.
TEST_F(TheGuide, EarnsTheStarsOfANamedPlaceOnlyThere) {
  ObjectiveInstanceData record;
  record.ObjectiveType = EObjectiveType::EncounterStarsCompletion;
  // The key words name OldMill, while the test asks in AlderGrove, so stars earned where he stands
  // would not count.
  record.ObjectiveKeyWordID = {"OldMill", "1", "1"};
  record.AmountRequired = 1;
  const auto quest = QuestInstance::Create(*MetaData().Quests.GetQuestData("Weekly_Explorer"));
  // The quest is made and set going by hand and passed straight to ObjectiveOf. The objective is
  // added to it before it is started.
  quest->State = EQuestState::InProgress;
  const auto stars = std::make_shared<ObjectiveInstance>(record);
  stars->IsVisible = true;
  quest->AddObjective(stars);
  stars->StartObjective(0);
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Play("run StartNewEncounter AlderGrove 1\nwait until place = level\nwait 1");
  EXPECT_EQ(Steps::ObjectiveOf(*quest).Deed, "open containers") << "he has no clothes for the mill";
}

TEST_F(TheGuide, ShowsTheBandagesToWhoIsHurtAndHasATorchAtHand) {
  const auto backpack = Profile().Inventories.GetBackpackConsumbles();
  for (const char* id : {"HealthPack_01", "Torch_01"}) {
    backpack->TryAdd(CreateItems(MetaData().GetItemByID(id), 1).front());
  }
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Play("run StartNewEncounter AlderGrove 1\nwait until place = level\nwait 1");
  // The torch is put in hand on purpose: the bandage button must be the one shown although
  // something else is equipped.
  ASSERT_TRUE(Profile().Equipment.BackpackEquip(backpack->GetItemByID("Torch_01")));
  // Unhurt, he is asked for nothing, so the later answer comes from the damage.
  EXPECT_FALSE(Steps::BandageHimself().IsToDo());
  HealthComponent& health = *FindMainCharacter()->Health();
  // Scaled to his maximum, so that it stays a serious wound whatever that is: 60 of 100, or 120 of
  // 200.
  health.ApplyDamage({.Amount = 0.6f * health.Max()});
  Play("wait 0.5");
  EXPECT_EQ(Steps::BandageHimself().At.Control, "HUD_BandageButton");
}

}  // namespace
}  // namespace Game
