#include "engine/render/cameras/camera.h"
#include "engine/ui/events/event_system.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/main_character.h"
#include "game/characters/enemies/enemy_component.h"
#include "game/characters/health/health_component.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/quest_tables.h"
#include "game/data/tables/resource_tables.h"
#include "game/homebase/scene/homebase_world_manager_component.h"
#include "game/hud/buildings/building_ui.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/network/net_manager.h"
#include "game/network/seasons/net_seasons.h"
#include "game/network/seasons/season_views.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/cheat_flags.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_places.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/stock/item_stacks.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"
#include "game/screens/map/map_plates.h"
#include "game/screens/results/encounter_completion_menu.h"
#include "game/screens/seasons/season_tier_items.h"
#include "game/screens/seasons/season_widgets.h"
#include "game/tutorial/guide/dead_ends.h"
#include "game/tutorial/guide/itinerary.h"
#include "game/tutorial/guide/out_of_reach.h"
#include "game/tutorial/guide/recent_places.h"
#include "game/tutorial/guide/steps.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/hub/server_wait.h"
#include "game/worldmap/camera/world_camera_component.h"
#include "game/worldmap/encounters/encounter_component.h"
#include "game/worldmap/world_map_component.h"
#include "scripted_game.h"

namespace Game {
namespace {

// The marker for a player with a small hall, a billhook in hand, and with food and water.
class TheGuide : public ScriptedGame {
 protected:
  TheGuide() {
    server_.AllowCheats();
    LogIn();
    Quests().SkipFTUEOnboarding();
    Profile().Homebase.HQ =
        HomebaseItemInstance::Create(*MetaData().Database.GetObjectAs<HomebaseItemData>("Headquarters_2"), {9, 9});
    Profile().Homebase.HQ->SetRevealed(true);
    Profile().Homebase.Buildings = {Profile().Homebase.HQ};
    const auto billhook = CreateItems(MetaData().GetItemByID("Billhook_01"), 1).front();
    Profile().Inventories.GetPlayerEquippedInventoryWeapons()->TryAdd(billhook);
    for (const char* kind : {"Weapon", "Gear"}) {
      Profile().Inventories.GetBackpackByCategory(MetaData().GetExistingCategory(kind))->Empty();
    }
    for (const char* id : {"Food", "Water"})
      Profile().Resources.Currencies.SetQuantity(MetaData().Resources.GetResource(id), 50);
  }
  static std::shared_ptr<HomebaseItemInstance> Own(const char* id, Engine::Vector2 cell) {
    const auto building = HomebaseItemInstance::Create(*MetaData().Database.GetObjectAs<HomebaseItemData>(id), cell);
    building->SetRevealed(true);
    Profile().Homebase.Buildings.push_back(building);
    return building;
  }
  static HomebaseWorldManagerComponent& Views() { return *Engine::Scenes::FindFirst<HomebaseWorldManagerComponent>(); }
  void OpenMap() {
    ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
    Await(Views().SwitchToWorld({0, 0, 0}));
    Play("wait 1");
  }
  // The names of places that chance has put there would push others aside.
  void OpenEmptyMap() {
    OpenMap();
    Play("tap BackButton\nwait 1");  // the new season
    WorldMapComponent& map = *Views().WorldMapComponent();
    for (const auto& place : std::vector(Profile().Places.Encounters)) map.RemoveEncounter(place);
  }
  // Easy woods, unless told otherwise beside the base.
  static std::shared_ptr<EncounterInstance> FindGrove(std::optional<Engine::Vector3> position = {}) {
    return Find("AlderGrove", /*level=*/1, position);
  }
  static std::shared_ptr<EncounterInstance> Find(const char* id, int level,
                                                 std::optional<Engine::Vector3> position = {}) {
    WorldMapComponent& map = *Views().WorldMapComponent();
    MapMarkers& markers = map.Markers();
    Engine::GameObject& marker =
        markers.Place(id, markers.RandomEncountersParent(), position.value_or(map.Homebase()->Transform.Position()));
    const auto place = Profile().Places.CreateEncounter(*MetaData().Encounters.GetEncounter(id), &marker, "Alderfold",
                                                        /*forceDataID=*/false, level);
    place->IsRevealed = true;
    markers.Bind(marker, place);
    return place;
  }
};

TEST_F(TheGuide, MakesRoomForNewPlacesWhereALandIsFull) {
  OpenMap();
  const auto grove = FindGrove();
  const Ways::LevelWish lockers{.LeastLevel = 2};
  EXPECT_EQ(Steps::EnterPlaceWith(lockers).Deed, "look round");
  const Waypoint search = Steps::EnterPlaceWith(lockers).At;
  EXPECT_TRUE(search && search.Object != grove->UIPlacement);
  Cheats().DebugNewNumberOfMaxEncounters = 1;
  EXPECT_EQ(Steps::EnterPlaceWith(lockers).At.Object, grove->UIPlacement);
}

TEST_F(TheGuide, SeesAtHomeThatALandHasNoRoomForNewPlaces) {
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  FindGrove();
  EXPECT_EQ(Steps::EnterPlaceWith({.LeastLevel = 2}).Deed, "look round");
  Cheats().DebugNewNumberOfMaxEncounters = 1;
  EXPECT_EQ(Steps::EnterPlaceWith({.LeastLevel = 2}).Deed, "enter AlderGrove");
}

TEST_F(TheGuide, LeadsToAHarderPlaceWhoIsTiredOfTheEasyOneWhereALandIsFull) {
  OpenEmptyMap();
  FindGrove();
  Find("MillRuins", /*level=*/3);
  Cheats().DebugNewNumberOfMaxEncounters = 1;
  for (const char* next : {"enter AlderGrove", "enter AlderGrove", "enter MillRuins"}) {
    EXPECT_EQ(Steps::EnterPlaceWith({}).Deed, next);
    RecentPlaces::NoteVisit("AlderGrove");
  }
}

// The name of the grove lies over the first point only while the view is on that.
TEST_F(TheGuide, DoesNotTurnTheMapToAndFroBetweenTwoPoints) {
  OpenEmptyMap();
  const Waypoint first = Ways::ToLookFor({});
  const Engine::Vector3 there = first.Object->Transform.Position();
  const Engine::Vector3 north = Engine::Camera::Main()->Object().Transform.Up();
  FindGrove(there - 4.f * north);
  const auto lookTo = [this](Engine::Vector3 position) {
    Views().WorldCameraComponent()->MoveToPositionToLookAt(position);
    Play("wait 1.5");
    return Ways::ToLookFor({});
  };
  const Waypoint second = lookTo(there);
  EXPECT_NE(second, first);
  EXPECT_EQ(lookTo(there + 12.f * north), second);
}

TEST_F(TheGuide, MarksALandByItsLabelWhereTheNameOfAPlaceCoversThePointBelow) {
  OpenEmptyMap();
  const MapRegionInstance& land = *Profile().Map.GetMapRegion("Rimeheath");
  const Waypoint before = Ways::ToUnlock(land);
  const Engine::Vector3 point = before.Object->Transform.Position();
  FindGrove(point - 4.f * Engine::Camera::Main()->Object().Transform.Up());
  Views().WorldCameraComponent()->MoveToPositionToLookAt(point);
  Play("wait 1.5");
  EXPECT_TRUE(Ways::ToUnlock(land).Object->GetAbove<MapRegionUI>());
}

TEST_F(TheGuide, LeadsHomeFromTheMapWhereHisQuestCantGoOn) {
  OpenMap();
  Play("tap BackButton\nwait 1");  // the new season
  const auto quest = QuestInstance::Create(*MetaData().Quests.GetQuestData("Repeat_Radios"));
  quest->State = EQuestState::InProgress;
  ObjectiveInstanceData radio;
  radio.ObjectiveType = EObjectiveType::OfferingResources;
  radio.ObjectiveKeyWordID = {"SilentRadio"};
  radio.AmountRequired = 1;
  quest->AddObjective(std::make_shared<ObjectiveInstance>(radio));
  quest->Objectives().front()->IsVisible = true;
  quest->Objectives().front()->StartObjective(0);
  EXPECT_EQ(Itinerary().Next(*quest).Deed, "come home");
}

TEST_F(TheGuide, LeadsHomeFromAnErrandThatIsDoneWhereHisQuestHasNothingForHim) {
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  for (const char* id : {"Repeat_SpareBillhook", "Daily_Scavenger"}) Quests().ForceStartQuest(id);
  const QuestInstance& spares = *Quests().GetStartedQuest("Repeat_SpareBillhook");
  Itinerary itinerary;
  const auto deedAfter = [&](int seconds) {
    Step next;
    for (int second = 0; second < seconds; ++second) {
      Play("wait 1");
      next = itinerary.Next(spares);
    }
    return next.Deed;
  };
  DeadEnds::Add("take OfferDailyBag");
  EXPECT_EQ(deedAfter(10), "look round");
  Play("run StartNewEncounter AlderGrove 1\nwait until place = level\nwait 1");
  EXPECT_EQ(deedAfter(20), "open containers");
  for (const auto& quest : Profile().Quests.Grimoire) {
    if (quest.get() != &spares) quest->State = EQuestState::Completed;
  }
  for (EnemyComponent* enemy : Engine::Scenes::FindAll<EnemyComponent>()) enemy->Health()->Kill(/*forceKill=*/true);
  EXPECT_EQ(deedAfter(90), "come home");
}

// He is hurt, and would be sent out as soon as he opens a screen.
TEST_F(TheGuide, LeadsHomeFromTheMapWhateverScreenIsOpen) {
  OpenMap();
  Play("tap BackButton\nwait 1\ntap BackpackButton\nwait for menu:BackpackMenu");
  Profile().Outing.PlayerHealthPercent = 0.3f;
  EXPECT_EQ(Steps::GetReadyFor({}).Deed, "come home");
}

// The panel of a place hides the marker on the way home.
TEST_F(TheGuide, LeadsOutOfThePanelOfAPlaceThatIsNoLongerWanted) {
  OpenMap();
  Play("tap BackButton\nwait 1");  // the new season
  FindGrove();
  Quests().ForceStartQuest("Repeat_Radios");
  Profile().Quests.TrackQuest(Quests().GetStartedQuest("Repeat_Radios"));
  Play("wait 2\ntap object:AlderGrove\nwait for menu:MapExploreMenu\nwait 3");
  ASSERT_TRUE(Tutorial().Marker());
  EXPECT_EQ(Tutorial().Marker()->Parent()->Name, "CloseButton");
}

TEST_F(TheGuide, StaysOutForWhatGrowsThoughTheRestHasToWait) {
  Own("Furnace_2", {16, 9});
  OpenMap();
  Play("tap BackButton\nwait 1");  // the new season
  FindGrove();
  RecentPlaces::NoteVisit("AlderGrove");
  ResourceList cost;
  for (const char* id : {"Powder", "Wood"}) cost.AddResource(MetaData().Resources.GetResource(id), 50);
  EXPECT_EQ(Steps::Pay(cost, /*purpose=*/"").Deed, "enter AlderGrove");
}

// While he chooses where it shall stand, something else may have become ready.
TEST_F(TheGuide, StaysWithABuildingThatIsBeingPlaced) {
  for (const auto& [id, quantity] : {std::pair("Wood", 50), {"Fibre", 50}}) {
    Profile().Stock.TryAddItem(InventoryType::backpack, MetaData().GetItemByID(id), quantity);
  }
  Own("Workbench_1", {16, 9});
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Play(
      "wait 1\ntap BackButton\nwait 1\ntap BuildButton\nwait 1\ntap RecoveryStation\nwait 0.5\ntap UpgradeButton\nwait "
      "1");
  EXPECT_EQ(Steps::SmallThings().Deed, "place building");
  Play("tap ConfirmButton\nwait 1");
  EXPECT_NE(Steps::SmallThings().Deed, "place building");

  Play("hold object:Workbench 1.5\nwait 1");
  EXPECT_EQ(Steps::SmallThings().Deed, "place building") << "A move is no different.";
}

// The backpack's own screen has the same slots, and puts nothing away.
TEST_F(TheGuide, PutsThingsAwayAtTheStorehouse) {
  Own("Stash_1", {16, 9});
  Profile().Stock.TryAddItem(InventoryType::backpack, MetaData().GetItemByID("Wood"), 5);
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Play("wait 1\ntap BackButton\nwait 1\ntap BackpackButton\nwait 1");
  const auto wood = Profile().Inventories.GetBackpackResources()->GetAllItems().front();
  EXPECT_TRUE(Ways::ToSlotOf(wood, InventoryType::backpack, wood->Index()));
  EXPECT_FALSE(Steps::PutAway(wood).At.Object->GetAbove<Menu>());
}

TEST_F(TheGuide, MarksABuildingBesideThePanelOfAnother) {
  const auto store = Own("Stash_1", {7, 5});
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Play("wait 1\ntap BackButton\nwait 1\ntap object:Headquarters\nwait 2");
  const Waypoint marked = Ways::ToPanelOf(store, BuildingOptions::GoInButton);
  const Engine::Vector3 point =
      marked.Object->Transform.Position() + marked.Object->Transform.Rotation() * marked.Offset;
  const Engine::GameObject* control =
      Engine::EventSystem::HitAt(Engine::Vector2(Engine::Camera::Main()->WorldToScreen(point)));
  EXPECT_FALSE(control && control->GetAbove<BuildingUI>());
}

TEST_F(TheGuide, ShowsTheBaseFromAboveToWhoWalksOutOfSightOfABuilding) {
  const auto store = Own("Stash_1", {40, 40});
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Play("wait 1\ntap BackButton\nwait 1\ntap ExploreButton\nwait 2");
  const Waypoint onIt = Ways::ToPanelOf(store, BuildingOptions::GoInButton);
  EXPECT_EQ(Ways::ToViewFromAbove(onIt).Control, "MetaHud_ExploreButton");
  Play("tap ExploreButton\nwait 2");
  EXPECT_FALSE(Ways::ToViewFromAbove(onIt));
}

TEST_F(TheGuide, BringsASecondWeaponAndClothesFromTheStorehouse) {
  Own("Stash_1", {16, 9});
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Play("wait 1");
  EXPECT_FALSE(Steps::FetchWhatIsHis().IsToDo());

  const auto make = [](const char* id) { return CreateItems(MetaData().GetItemByID(id), 1).front(); };
  Profile().Inventories.GetStashWeapons()->TryAdd(make("Billhook_01"));
  EXPECT_TRUE(Steps::FetchWhatIsHis().IsToDo());
  Profile().Inventories.GetPlayerEquippedInventoryWeapons()->TryAdd(make("Billhook_01"));
  EXPECT_FALSE(Steps::FetchWhatIsHis().IsToDo()) << "two will do";
  Profile().Inventories.GetStashGears()->TryAdd(make("HideCap_01"));
  EXPECT_TRUE(Steps::FetchWhatIsHis().IsToDo());
}

TEST_F(TheGuide, LeavesThePlayerAloneWithAMessageAndWhileHeLiesFelled) {
  Quests().ForceStartQuest("Daily_Hunter");
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Profile().Quests.TrackQuest(Quests().GetStartedQuest("Daily_Hunter"));
  Play("wait 2");
  EXPECT_TRUE(Tutorial().Marker());
  ShowNetworkError();
  Play("wait 3");
  EXPECT_FALSE(Tutorial().Marker());

  Play("run StartNewEncounter AlderGrove 1\nwait 5");
  EXPECT_TRUE(Tutorial().Marker());
  FindMainCharacter()->Health()->Kill(/*forceKill=*/true);
  Play("wait 1");
  EXPECT_FALSE(Tutorial().Marker());
}

TEST_F(TheGuide, TradesTokensForTheNextRewardOfEitherCircle) {
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Net().Seasons.StartSeason();
  Settle();
  Net().Seasons.FetchSeasonData(/*force=*/true);
  Settle();
  EXPECT_FALSE(Steps::TradeTokens().IsToDo()) << "he has none";
  Profile().Resources.Currencies.SetQuantity(MetaData().Resources.GetResource("CircleToken"), 1000);
  EXPECT_TRUE(Steps::TradeTokens().IsToDo());
  Menus().Push(UIManager::SeasonProgressMenu);
  Play("wait 1");
  const Waypoint firstReward = Steps::TradeTokens().At;
  ASSERT_TRUE(firstReward && firstReward.Object->GetAbove<SeasonProgressListItem>());
  for (const auto& tier : Net().Seasons.CurrentSeasonData()->SeasonMilestoneData["forest"]) tier->isClaimed = true;
  const Waypoint otherCircle = Steps::TradeTokens().At;
  EXPECT_TRUE(otherCircle && otherCircle.Object->Get<SeasonTabItem>());

  Menus().Push(UIManager::ShopMenu);
  Play("wait 1");
  EXPECT_FALSE(Steps::TradeTokens().At) << "A touch there would buy what the shop shows.";
}

TEST_F(TheGuide, TakesNoLootForWhatIsToBeCrafted) {
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Play("wait 1");
  const auto grove = Profile().Places.CreateEncounter(*MetaData().Encounters.GetEncounter("AlderGrove"));
  grove->LootedItems["HealthPack_01"] = 1;
  Profile().Outing.LastEncounter = grove;
  Menus().Push(UIManager::EncounterCompletionMenu);
  Play("wait 1");
  auto* results = Menus().GetMenu<EncounterCompletionMenu>();
  ASSERT_TRUE(results);
  results->InputBlockerOnClick();
  Play("wait 1");
  results->OnActionButtonClick();  // on to the loot
  Play("wait 1");
  EXPECT_TRUE(Waypoint::AtControl(CategoryRoles().HealthPack()->ID())) << "its slot bears the same name";
  EXPECT_FALSE(Ways::ToCraftingOf(*CategoryRoles().HealthPack()));
}

TEST_F(TheGuide, SendsNobodyIntoACampForWhatLiesAboutElsewhere) {
  Profile().Inventories.GetBackpackTools()->TryAdd(CreateItems(MetaData().GetItemByID("Axe_01"), 1).front());
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Play("run StartNewEncounter AlderGrove 1\nwait until place = level\nwait 1");
  const auto enemies = Engine::Scenes::FindAll<EnemyComponent>();
  ASSERT_FALSE(enemies.empty());
  for (EnemyComponent* other : enemies) {
    if (other != enemies.front()) other->Health()->Kill(/*forceKill=*/true);
  }
  ResourceData* wood = MetaData().Resources.GetResource("Wood");
  Engine::Transform& guard = enemies.front()->Object().Transform;
  guard.SetPosition(Ways::ToHarvest(wood).Object->Transform.Position());
  EXPECT_GT(glm::distance(Ways::ToHarvest(wood).Object->Transform.Position(), guard.Position()), 10);
}

// On the way round a rock, now this one is nearer, now that one.
TEST_F(TheGuide, KeepsToTheLogThatItHasSentHimTo) {
  Profile().Inventories.GetBackpackTools()->TryAdd(CreateItems(MetaData().GetItemByID("Axe_01"), 1).front());
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Play("run StartNewEncounter AlderGrove 1\nwait until place = level\nwait 1");
  for (EnemyComponent* enemy : Engine::Scenes::FindAll<EnemyComponent>()) enemy->Health()->Kill(/*forceKill=*/true);
  ResourceData* wood = MetaData().Resources.GetResource("Wood");
  const Engine::Vector3 here = FindMainCharacter()->Position();
  Engine::GameObject& marked = *Ways::ToHarvest(wood).Object;
  marked.Transform.SetPosition(here + Engine::Vector3(100, 0, 0));
  Engine::GameObject& other = *Ways::ToHarvest(wood).Object;
  marked.Transform.SetPosition(here + Engine::Vector3(8, 0, 0));
  Tutorial().LeadTo(marked, {}, HighlightType::dot);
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
  for (const float metres : {8.f, 4.f}) {
    log.Transform.SetPosition(FindMainCharacter()->Position() + Engine::Vector3(metres, 0, 0));
    OutOfReach::NoteTimeBeside(log, /*seconds=*/25);
    EXPECT_FALSE(OutOfReach::Has(log)) << metres;
  }
  DeadEnds marker;
  for (int second = 0; second < 10; ++second) {
    marker.NoteStep(Step::Go("gather", "Wood", Waypoint::Over(&log, 0)), /*purpose=*/"", /*patience=*/60);
    Play("wait 1");
  }
  EXPECT_NE(Ways::ToHarvest(wood).Object, &log);
}

TEST_F(TheGuide, GathersForATowerWhereverHeIs) {
  ASSERT_TRUE(Await(SceneChanger().LoadHomeBase(/*force=*/true)));
  Play("run StartNewEncounter AlderGrove 1\nwait until place = level\nwait 1");
  EXPECT_TRUE(Steps::GetReadyFor({.IsHisOwnBase = true}).Deed.starts_with("gather"));
}

// What he lacks there is in another land, where he would fall again.
TEST_F(TheGuide, GathersForScoutsWhereverHeIs) {
  Profile().Map.GetMapRegion("Rimeheath")->Unlock();
  Profile()
      .Places
      .CreateEncounter(*MetaData().Encounters.GetEncounter("FrozenCopse"), nullptr, "Rimeheath",
                       /*forceDataID=*/false, /*level=*/2)
      ->IsRevealed = true;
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
  ASSERT_FALSE(FindMainCharacter()->CurrentTarget());
  ResourceData* wood = MetaData().Resources.GetResource("Wood");
  EXPECT_NE(Ways::ToHarvest(wood).Object, &enemy.Object());
  enemy.HasAggro = true;
  EXPECT_EQ(Ways::ToHarvest(wood).Object, &enemy.Object());
}

// He may be out for flax, and would earn stars there for ever.
TEST_F(TheGuide, EarnsTheStarsOfANamedPlaceOnlyThere) {
  ObjectiveInstanceData record;
  record.ObjectiveType = EObjectiveType::EncounterStarsCompletion;
  record.ObjectiveKeyWordID = {"OldMill", "1", "1"};
  record.AmountRequired = 1;
  const auto quest = QuestInstance::Create(*MetaData().Quests.GetQuestData("Weekly_Explorer"));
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
  ASSERT_TRUE(Profile().Equipment.BackpackEquip(backpack->GetItemByID("Torch_01")));
  EXPECT_FALSE(Steps::BandageHimself().IsToDo());
  HealthComponent& health = *FindMainCharacter()->Health();
  health.ApplyDamage({.Amount = 0.6f * health.Max()});
  Play("wait 0.5");
  EXPECT_EQ(Steps::BandageHimself().At.Control, "HUD_BandageButton");
}

}  // namespace
}  // namespace Game
