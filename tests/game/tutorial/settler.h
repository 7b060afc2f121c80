/*
 * Provides the player on whom the guide's tests are built, with short calls to put him into a
 * given position: buildings, goods, gear, known places, quests and work in progress. Nearly
 * everything is written into the shared Profile(), which is why most helpers are static; the
 * fixture itself only counts the places made known. Several helpers work on the building added
 * last or need materials in hand, so the order of calls in a test matters. Settler serves as a
 * base for fixtures, and GuideAnswer runs it over a table of Player rows.
 */
#pragma once

#include "engine/json/serializer.h"
#include "game/core/owned_things.h"
#include "game/data/cells/table_converters.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/world/encounter_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/data/tables/quest_tables.h"
#include "game/data/tables/recipe_tables.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/profile/buildings/player_construction.h"
#include "game/profile/buildings/queue_buildings.h"
#include "game/profile/buildings/rodiv_building_instance.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/map_region_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_places.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/tutorial/guide/errands.h"
#include "game/tutorial/guide/outfit.h"
#include "game/tutorial/guide/recent_places.h"
#include "game/tutorial/guide/steps.h"
#include "stock_fixture.h"

namespace Game {

// A settler at hall 5 who has nothing on him but food and water. No screen and no scene is there, so of the guide's
// answers only the deed can be seen.
class Settler : public StockFixture {
 public:
  using Place = Encounter;

  // The buildings are cleared before hall 5 is added, so it is the only one. All lands that places
  // are put in must be unlocked here, or a test has to do it itself. A health of 1 is full.
  Settler() {
    Profile().Quests.IsFTUECompleted = Profile().Quests.IsOnboardingCompleted = true;
    Profile().Map.IsInHomebase = true;
    Profile().Homebase.Buildings.clear();
    Own("Headquarters_5");
    for (const char* land : {"Alderfold", "Rimeheath", "Sunkenmere"}) Profile().Map.GetMapRegion(land)->Unlock();
    Have({{"Food", 100}, {"Water", 40}});
    Profile().Outing.PlayerHealthPercent = 1;
  }

  // The alias Place above hides the function of that name in StockFixture, so it has to be called
  // with its class.
  static void Own(const char* building) { StockFixture::Place(building); }
  // Removes all other buildings too, so call it before any Own.
  static void LiveAtHall(int level) {
    Profile().Homebase.Buildings.clear();
    Own(Engine::Format("Headquarters_{0}", level).c_str());
  }
  // Raises the building added last. The upgrade isn't instant: it starts at the present server
  // time and is still going on when this returns.
  static void BeginToRaiseTheLast() {
    Profile().Construction.ApplyUpgradeBuilding(Profile().Homebase.Buildings.back(), /*instant=*/false,
                                                ServerClock::GetServerTime());
  }
  static void DrinkAll() { Profile().Resources.Currencies.SetQuantity(Resource("Water"), 0); }
  static void EatAll() { Profile().Resources.Currencies.SetQuantity(Resource("Food"), 0); }
  static void Have(const std::vector<std::pair<const char*, int>>& things) {
    for (const auto& [id, quantity] : things) {
      ResourceList list;
      list.AddResource(Resource(id), quantity);
      Give(backpack, list);
    }
  }
  static void Carry(const char* id) { Give(backpack, id); }
  static void Lose(const char* id) { Profile().Inventories.lostInventory->TryAdd(MakeItem(id)); }
  // Places a new station on each call and fills it before the recovery starts. The assertion
  // leaves only this helper if it fails; the test itself goes on.
  static void SendScoutsFor(const char* id) {
    const auto post = std::dynamic_pointer_cast<RodivBuildingInstance>(StockFixture::Place("RecoveryStation_1"));
    post->PreRecoveryInventory->TryAdd(MakeItem(id));
    ASSERT_TRUE(post->StartRecovery());
  }
  static void Store(const char* id) { Give(stash, id); }
  // The number is the durability that is left, not the wear, so 0 means broken.
  static void CarryWorn(const char* id, int durability) { WearDown(Give(backpack, id), durability); }
  static void CarryBroken(const char* id) { CarryWorn(id, 0); }
  static void Lose(const char* id, int durability) {
    const Item item = MakeItem(id);
    WearDown(item, durability);
    Profile().Inventories.lostInventory->TryAdd(item);
  }
  // The id decides both which part of the backpack is filled, by its category, and what it is
  // filled with.
  static void FillBackpackWith(const char* id) {
    FillUp(Profile().Inventories.GetBackpackByCategory(Record(id)->Category()), id);
  }
  static void FillStoreWith(const char* id) {
    FillUp(Profile().Inventories.GetStashByCategory(Record(id)->Category()), id);
  }
  // Everywhere; what has a stack already can still grow.
  static void TakeAllRoomForMaterialsWith(const char* id) {
    CategoryData* category = Record(id)->Category();
    for (const auto& inventory :
         {Profile().Inventories.GetBackpackByCategory(category), Profile().Inventories.GetStashByCategory(category)}) {
      while (!inventory->IsFull(/*checkStackable=*/false)) inventory->TryAdd(MakeItem(id, Record(id)->MaximumStack()));
    }
  }
  static void Wear(std::initializer_list<const char*> ids) {
    for (const char* id : ids) Hold(MakeItem(id));
  }
  static void WearWorn(const char* id, int durability) {
    const Item item = MakeItem(id);
    WearDown(item, durability);
    Hold(item);
  }
  static void WearBroken(const char* id) { WearWorn(id, 0); }

  // The place must have been made known by Know; the result of the search is used without asking
  // whether there was one.
  static Place PlaceCalled(const char* id) {
    return *std::ranges::find(Profile().Places.Encounters, id, &EncounterInstance::EncounterID);
  }
  // Each farther from his base than the one before.
  Place Know(const char* id, int level, const char* land = "Alderfold") {
    Engine::GameObject& marker = global_->AddChild(id);
    const Place place =
        Profile().Places.CreateEncounter(*Data().Encounters.GetEncounter(id), &marker, land, false, level);
    place->IsRevealed = true;
    // The first place lies 0.1 from the base on the map, the second 0.2 and so on. A test
    // therefore sets which place is nearest by the order of its calls.
    place->EncounterPosition = Profile().Map.WorldMapPosition + Engine::Vector3(0.1f * ++known_, 0, 0);
    return place;
  }
  static Step Lack(const char* material, int quantity = 1, const Steps::Trail& trail = {}) {
    return Steps::Get(Resource(material), quantity, trail);
  }
  static Step StockUpOn(const char* material) { return Steps::StockUpOn(*Resource(material)); }
  // Asks for one of each in a single cost, so the guide has to choose which lack to deal with
  // first.
  static Step LackBoth(const char* material, const char* other) {
    ResourceList cost;
    for (const char* id : {material, other}) cost.AddResource(Resource(id), 1);
    return Steps::Pay(cost, /*purpose=*/"");
  }
  static Step CraftAPickaxe() { return Steps::Craft(Record("Pickaxe_01")->SubCategory()); }
  static Step ForBoss() { return Steps::GetReadyFor({.Level = 5, .HasBoss = true, .IsFixed = true}); }

  // Makes a quest with one visible objective that is already running. The record of the quest
  // comes from the tables, but the objective is built here from the arguments. The caller and the
  // Grimoire hold the same quest, so a test can complete it later through what is returned.
  static Quest Follow(const char* id, EObjectiveType type, std::vector<std::string> keywords, int amount = 1) {
    const auto quest = QuestInstance::Create(*Data().Quests.GetQuestData(id));
    quest->State = EQuestState::InProgress;
    ObjectiveInstanceData record;
    record.ObjectiveType = type;
    record.ObjectiveKeyWordID = std::move(keywords);
    record.AmountRequired = amount;
    const auto objective = std::make_shared<ObjectiveInstance>(record);
    objective->IsVisible = true;
    quest->AddObjective(objective);
    objective->StartObjective(0);
    Profile().Quests.Grimoire.push_back(quest);
    return quest;
  }

  // Works on the building added last, which must be a workshop that transforms things. Own it
  // right before, and have its materials in hand.
  static void Begin(const char* transformation) {
    const auto workshop = std::dynamic_pointer_cast<TransformBuildingInstance>(Profile().Homebase.Buildings.back());
    ASSERT_TRUE(Await(workshop->AttemptTransform(Data().Database.GetObjectAs<TransformationData>(transformation))));
  }
  static void SawPlanks() { Begin("Sawpit1_Plank"); }

  static void FinishALoad() { FinishWorkAt("Sawpit"); }
  // The load is finished but not fetched here, so the planks wait at the sawpit.
  static void HavePlanksReady() {
    Own("Sawpit_1");
    Have({{"Wood", 12}});
    SawPlanks();
    FinishALoad();
  }
  static void FinishWorkAt(const char* building) {
    const auto queue = Ways::OwnBuilding(building)->GetQueue();
    // Moves the server clock to the end of the first item in work, and only then lets the queue
    // look at its timers. Something must be in process, as the front of the queue is taken without
    // a check.
    ServerClock::SkipServerTime(queue->GetItemsInProcess().front()->Timer()->EndTime());
    queue->CheckForCompletedTimer();
  }
  // Needs a workbench and the materials. Unlike FinishWorkAt it skips no time before the queue is
  // checked.
  static void HaveMade(const char* weapon) {
    const auto workbench = std::dynamic_pointer_cast<CraftBuildingInstance>(Ways::OwnBuilding("Workbench"));
    const auto made = Await(workbench->CraftItem({}, Data().GetItemByID(weapon), /*instanceID=*/"", /*instant=*/false));
    ASSERT_EQ(made.Status, ResponseStatus::Success);
    workbench->Queue()->CheckForCompletedTimer();
  }
  // Only starts the upgrade, and needs a Gunsmith and the materials for it. Use FinishWorkAt to
  // bring it to its end.
  static void HaveBettered(const char* id) {
    const auto smithy = std::dynamic_pointer_cast<RepairUpgradeBuildingInstance>(Ways::OwnBuilding("Gunsmith"));
    const Item item = MakeItem(id);
    ASSERT_TRUE(smithy->AttemptUpgrade(item, Data().Recipes.GetUpgradeItemData(*item)));
  }
  static void HaveACapBettered() {
    Own("Gunsmith_1");
    Have({{"Cloth", 4}, {"Hide", 3}});
    HaveBettered("HideCap_01");
  }

  // As a table from the server may have it.
  static void ChangeRecipe(const char* row, std::string_view cells) {
    // The converters and the context have to be set before Fill, which needs them to read the
    // cells. The record in the database itself is changed, so whoever looks up this recipe
    // afterwards sees the new values.
    Engine::Serializer serializer;
    RegisterTableConverters(serializer);
    serializer.SetContext(FindMetaData());
    serializer.Fill(Engine::ParseJson(cells), *Data().Database.GetObjectAs<TransformationData>(row));
  }

 private:
  // Gear and weapons are worn in separate inventories; whatever isn't gear goes to the weapons.
  static void Hold(const Item& item) {
    item->ItemType() == EItemType::Gear ? Profile().Inventories.GetPlayerEquippedInventoryGears()->TryAdd(item)
                                        : Profile().Inventories.GetPlayerEquippedInventoryWeapons()->TryAdd(item);
  }

  // Raised before use, so the first place isn't at the base itself. It belongs to the fixture
  // object and thus starts at 0 in each test.
  int known_ = 0;
};

// One row of a table of tests: who he is, how he is prepared and asked, and the deed expected in
// answer.
struct Player {
  const char* Who;
  // A plain function pointer, so a row can be written with a lambda as long as it captures
  // nothing. All it needs comes through the settler.
  Step (*Asks)(Settler& he);
  const char* Deed;
};

// GoogleTest finds this by its name in the namespace of Player. Without it, a failure would print
// the bytes of the row.
inline void PrintTo(const Player& player, std::ostream* text) {
  *text << player.Who;
}
class GuideAnswer : public Settler, public testing::WithParamInterface<Player> {};

// GoogleTest makes this part of the test's name, so Who must be unique within its table and
// consist of letters, digits and underscores, without spaces.
inline std::string NameOf(const testing::TestParamInfo<Player>& info) {
  return info.param.Who;
}

}  // namespace Game
