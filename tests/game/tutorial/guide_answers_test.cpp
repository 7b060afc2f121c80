#include "engine/json/serializer.h"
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
namespace {

// A settler at hall 5 who has nothing on him but food and water. No screen and no scene is there, so of the guide's
// answers only the deed can be seen.
class Settler : public StockFixture {
 public:
  using Place = std::shared_ptr<EncounterInstance>;

  Settler() {
    Profile().Quests.IsFTUECompleted = Profile().Quests.IsOnboardingCompleted = true;
    Profile().Map.IsInHomebase = true;
    Profile().Homebase.Buildings.clear();
    Own("Headquarters_5");
    for (const char* land : {"Alderfold", "Rimeheath", "Sunkenmere"}) Profile().Map.GetMapRegion(land)->Unlock();
    Have({{"Food", 100}, {"Water", 40}});
    Profile().Outing.PlayerHealthPercent = 1;
  }

  static void Own(const char* building) { StockFixture::Place(building); }
  static void BeginToRaise(const char* building) {
    const auto start = ServerClock::GetServerTime();
    Profile().Construction.ApplyUpgradeBuilding(StockFixture::Place(building), /*instant=*/false, start);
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
  static void Store(const char* id) { Give(stash, id); }
  static void CarryWorn(const char* id, int durability) { WearDown(Give(backpack, id), durability); }
  static void CarryBroken(const char* id) { CarryWorn(id, 0); }
  static void Lose(const char* id, int durability) {
    const Item item = MakeItem(id);
    WearDown(item, durability);
    Profile().Inventories.lostInventory->TryAdd(item);
  }
  static void FillBackpackWith(const char* id) {
    FillUp(Profile().Inventories.GetBackpackByCategory(Record(id)->Category()), id);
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

  static Place PlaceCalled(const char* id) {
    return *std::ranges::find(Profile().Places.Encounters, id, &EncounterInstance::EncounterID);
  }
  // Each farther from his base than the one before.
  Place Know(const char* id, int level, const char* land = "Alderfold") {
    Engine::GameObject& marker = global_->AddChild(id);
    const Place place =
        Profile().Places.CreateEncounter(*Data().Encounters.GetEncounter(id), &marker, land, false, level);
    place->IsRevealed = true;
    place->EncounterPosition = Profile().Map.WorldMapPosition + Engine::Vector3(0.1f * ++known_, 0, 0);
    return place;
  }
  static Step Lack(const char* material, int quantity = 1) { return Steps::Get(Resource(material), quantity); }
  static Step LackBoth(const char* material, const char* other) {
    ResourceList cost;
    for (const char* id : {material, other}) cost.AddResource(Resource(id), 1);
    return Steps::Pay(cost, /*purpose=*/"");
  }
  static Step CraftAPickaxe() { return Steps::Craft(Record("Pickaxe_01")->SubCategory()); }
  static Step ForBoss() { return Steps::GetReadyFor({.Level = 5, .HasBoss = true, .IsFixed = true}); }

  static std::shared_ptr<QuestInstance> Follow(const char* id, EObjectiveType type, std::vector<std::string> keywords,
                                               int amount = 1) {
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

  static void SawPlanks() {
    const auto sawpit = std::dynamic_pointer_cast<TransformBuildingInstance>(Profile().Homebase.Buildings.back());
    ASSERT_TRUE(Await(sawpit->AttemptTransform(Data().Database.GetObjectAs<TransformationData>("Sawpit1_Plank"))));
  }

  static void FinishALoad() {
    const auto queue = Ways::OwnBuilding("Sawpit")->GetQueue();
    ServerClock::SkipServerTime(queue->GetItemsInProcess().front()->Timer()->EndTime());
    queue->CheckForCompletedTimer();
  }
  static void HaveBettered(const char* id) {
    const auto smithy = std::dynamic_pointer_cast<RepairUpgradeBuildingInstance>(Ways::OwnBuilding("Gunsmith"));
    const Item item = MakeItem(id);
    ASSERT_TRUE(smithy->AttemptUpgrade(item, Data().Recipes.GetUpgradeItemData(*item)));
  }

  // As a table from the server may have it.
  static void ChangeRecipe(const char* row, std::string_view cells) {
    Engine::Serializer serializer;
    RegisterTableConverters(serializer);
    serializer.SetContext(FindMetaData());
    serializer.Fill(Engine::ParseJson(cells), *Data().Database.GetObjectAs<TransformationData>(row));
  }

 private:
  static void Hold(const Item& item) {
    item->ItemType() == EItemType::Gear ? Profile().Inventories.GetPlayerEquippedInventoryGears()->TryAdd(item)
                                        : Profile().Inventories.GetPlayerEquippedInventoryWeapons()->TryAdd(item);
  }

  int known_ = 0;
};

struct Player {
  const char* Who;
  Step (*Asks)(Settler& he);
  const char* Deed;
};

void PrintTo(const Player& player, std::ostream* text) {
  *text << player.Who;
}

class GuideAnswer : public Settler, public testing::WithParamInterface<Player> {};

TEST_P(GuideAnswer, IsTheNextDeed) {
  const Step step = GetParam().Asks(*this);
  const std::string answer = step.Is == Step::Case::Nothing      ? "nothing"
                             : step.Is == Step::Case::Impossible ? "impossible"
                                                                 : step.Deed;
  EXPECT_EQ(answer, GetParam().Deed);
}

TEST_F(Settler, PrefersAWeaponThatLastsTheFight) {
  WearWorn("PatrolRifle_04", 40);
  Wear({"Billhook_03", "RevolverRare_03"});
  EXPECT_EQ(Outfit::StrongestOf(Outfit::WeaponsAtHand(), 5)->ID(), "RevolverRare_03");
}

using enum EObjectiveType;

// What he lacks for a place
const Player readiness[] = {
    {"HasACoatInHisBackpackBesideAWorseCap",
     [](Settler& he) {
       he.Wear({"Billhook_01", "HideCap_03"});
       he.Carry("HideCap_02");
       he.Carry("HideJerkin_01");
       return Steps::Arm();
     },
     "put on HideJerkin_01"},
    {"HasAWeaponInHisBackpack", [](Settler& he) { return he.Carry("Billhook_01"), Steps::Arm(); },
     "put on Billhook_01"},
    {"CanMakeAWeapon",
     [](Settler& he) {
       he.Own("Workbench_1");
       he.Have({{"Wood", 10}, {"Stone", 10}});
       return Steps::Arm();
     },
     "make Billhook_01"},
    {"CanPayForNoWeapon",
     [](Settler& he) {
       he.Own("Workbench_1");
       he.Know("AlderGrove", 1);
       return Steps::ArmAtAnyPrice();
     },
     "enter AlderGrove"},
    {"HasBrokenHisOnlyWeapon",
     [](Settler& he) {
       he.Own("Gunsmith_1");
       he.WearBroken("Billhook_01");
       he.Have({{"Wood", 10}, {"Stone", 10}});
       return Steps::Arm();
     },
     "mend Billhook_01"},
    {"HasWornTheWeaponThatIsNotInHisHand",
     [](Settler& he) {
       he.Own("Armory_1");
       he.Own("Gunsmith_1");
       he.Have({{"Wood", 10}, {"Stone", 10}});
       he.WearWorn("Longbow_01", 5);
       he.Wear({"Billhook_01"});
       return Steps::MendWhatIsWorn(0.25f);
     },
     "mend Longbow_01"},
    {"HasHisBestWeaponInTheStorehouse",
     [](Settler& he) {
       he.Own("Stash_1");
       he.Wear({"Billhook_02", "Longbow_02", "Revolver_02"});
       he.Store("RevolverRare_03");
       return Steps::Arm();
     },
     "fetch RevolverRare_03"},
    {"HasNoRoomForHisBestWeapon",
     [](Settler& he) {
       he.Own("Stash_1");
       he.Wear({"Billhook_02", "Longbow_02", "Revolver_02"});
       he.CarryBroken("PatrolRifle_04");
       he.FillBackpackWith("Billhook_01");
       he.Store("RevolverRare_03");
       return Steps::Arm();
     },
     "put away Billhook_01"},
    {"HasLostHisRifleAndABillhook",
     [](Settler& he) {
       he.Own("RecoveryStation_1");
       he.Lose("Billhook_01", 10);
       he.Lose("PatrolRifle_04", 0);
       he.Lose("Billhook_02", 10);
       return Steps::Arm();
     },
     "have looked for PatrolRifle_04"},
    {"HasLostHisRifleAndHoldsABillhookOfItsLevel",
     [](Settler& he) {
       he.Own("RecoveryStation_1");
       he.Wear({"Billhook_04", "Billhook_03", "Longbow_03"});
       he.Lose("PatrolRifle_04", 0);
       return Steps::Arm();
     },
     "have looked for PatrolRifle_04"},
    {"HasLostACoatAsTornAsTheOneThatHeHas",
     [](Settler& he) {
       he.Own("RecoveryStation_1");
       he.Own("Gunsmith_1");
       he.Wear({"Billhook_01"});
       he.CarryBroken("HideJerkin_02");
       he.Lose("HideJerkin_02", 0);
       return Steps::Arm();
     },
     "nothing"},
    {"HasNoRoomForAPickaxe",
     [](Settler& he) {
       he.Own("Stash_1");
       he.Have({{"Wood", 10}, {"Stone", 10}});
       he.FillBackpackWith("Axe_01");
       return he.CraftAPickaxe();
     },
     "put away Axe_01"},
    {"HasNoRoomForAPickaxeAnywhere",
     [](Settler& he) {
       he.Have({{"Wood", 10}, {"Stone", 10}});
       he.FillBackpackWith("Axe_01");
       return he.CraftAPickaxe();
     },
     "make room"},
    {"HasNoWaterWhileHisWellIsRaised",
     [](Settler& he) {
       he.Wear({"Billhook_01"});
       he.BeginToRaise("Well_1");
       he.DrinkAll();
       return Steps::GetReadyFor({.IsFar = true});
     },
     "await Well"},
    {"IsHurt",
     [](Settler& he) {
       he.Wear({"Billhook_01"});
       Profile().Outing.PlayerHealthPercent = 0.3f;
       return Steps::GetReadyFor({});
     },
     "nothing"},  // he is at home, where wounds heal
    {"HasNoBandage",
     [](Settler& he) {
       he.Own("Workbench_1");
       he.Wear({"Billhook_01"});
       he.Have({{"Fibre", 10}});
       return Steps::GetReadyFor({});
     },
     "craft HealthPack"},
    {"HasThreeBandagesForAHardPlace",
     [](Settler& he) {
       he.Own("Workbench_1");
       he.Wear({"Billhook_03", "Billhook_03"});
       for (int bandage = 0; bandage < 3; ++bandage) he.Carry("HealthPack_01");
       he.Have({{"Fibre", 10}});
       return Steps::GetReadyFor({.Level = 3});
     },
     "craft HealthPack"},
    {"HasOneBandageAndNoFlaxForAHardPlace",
     [](Settler& he) {
       he.Own("Workbench_1");
       he.Wear({"Billhook_03", "Billhook_03"});
       he.Carry("HealthPack_01");
       he.Know("AlderGrove", 1);
       return Steps::GetReadyFor({.Level = 3, .IsFixed = true});
     },
     "enter AlderGrove"},
    {"IsLedToTheTollBridgeWithNothingOnHisBody",
     [](Settler& he) {
       he.Wear({"Billhook_02"});
       he.Know("TollBridge", 3, "Rimeheath");
       he.Know("MillRuins", 2);
       return Steps::Enter(he.PlaceCalled("TollBridge"));
     },
     "enter MillRuins"},
    {"NeedsClothesWhileTheSmithWorksOnABow",
     [](Settler& he) {
       he.Own("Gunsmith_1");
       he.Wear({"Billhook_01"});
       he.Have({{"Wood", 3}, {"Stone", 2}});
       he.HaveBettered("Longbow_01");
       he.Know("TollBridge", 3, "Rimeheath");
       he.Know("MillRuins", 2);
       return Steps::Enter(he.PlaceCalled("TollBridge"));
     },
     "enter MillRuins"},
    {"HasLostHisCoatAndHasNobodyToLookForIt",
     [](Settler& he) {
       he.Wear({"Billhook_02"});
       he.Lose("HideJerkin_03");
       he.Know("TollBridge", 3, "Rimeheath");
       he.Know("MillRuins", 2);  // has lockers with clothes
       he.Know("AlderGrove", 1);
       he.Have({{"Wood", 30}});
       return Steps::Enter(he.PlaceCalled("TollBridge"));
     },
     "enter AlderGrove"},
    {"HasLostHisCoatAndHasWoodForAWeaponOrForScouts",
     [](Settler& he) {
       he.Own("Workbench_1");
       he.Wear({"Billhook_02"});
       he.Lose("HideJerkin_03");
       he.Know("TollBridge", 4, "Rimeheath");
       he.Have({{"Wood", 20}, {"Fibre", 10}, {"Stone", 10}});
       return Steps::Enter(he.PlaceCalled("TollBridge"));
     },
     "build RecoveryStation"},
    {"GoesToAHardPlaceWithoutScouts",
     [](Settler& he) {
       he.Wear({"Billhook_03", "Billhook_03"});
       he.Have({{"Wood", 20}, {"Fibre", 10}});
       return Steps::GetReadyFor({.Level = 3});
     },
     "build RecoveryStation"},
    {"NeedsResinWithNothingOnHisBody",
     [](Settler& he) {
       he.Wear({"Billhook_02"});
       he.Know("ReedHamlet", 4, "Sunkenmere");
       he.Know("AlderGrove", 2);  // no resin there, so he would be sent home at once
       return he.Lack("Resin");
     },
     "enter ReedHamlet"},
    {"HasFallenAtTheTollBridge",
     [](Settler& he) {
       he.Wear({"Billhook_02", "HideCap_01"});
       he.Know("TollBridge", 3, "Rimeheath");
       he.Know("MillRuins", 2);
       RecentPlaces::NoteFall("TollBridge");
       return Steps::Enter(he.PlaceCalled("TollBridge"));
     },
     "enter MillRuins"},
    {"HasLookedForClothesInVainSinceHisFall",
     [](Settler& he) {
       he.Wear({"Billhook_02"});
       he.Know("TollBridge", 3, "Rimeheath");
       he.Know("MillRuins", 2);
       RecentPlaces::NoteFall("TollBridge");
       for (int outing = 0; outing < 4; ++outing) RecentPlaces::NoteVisit("MillRuins");
       return Steps::Enter(he.PlaceCalled("TollBridge"));
     },
     "enter TollBridge"},
    {"MeetsARaidWithoutATower",
     [](Settler& he) {
       he.Wear({"Billhook_01"});
       he.Have({{"Wood", 50}, {"Stone", 50}, {"Plank", 20}});
       return Steps::GetReadyFor({.IsHisOwnBase = true});
     },
     "build Watchtower"},
    {"GoesToAHardPlaceWithOneWeapon",
     [](Settler& he) {
       he.Own("Workbench_1");
       he.Wear({"Billhook_03"});
       he.Have({{"Wood", 10}, {"Stone", 10}});
       return Steps::GetReadyFor({.Level = 3});
     },
     "make Billhook_01"},
};

// While his builders are busy
const Player meanwhile[] = {
    {"CouldWearABetterCap",
     [](Settler& he) {
       he.Own("Gunsmith_1");
       he.Wear({"Billhook_02", "HideCap_01"});
       he.Have({{"Cloth", 4}, {"Hide", 3}});
       return Steps::BetterWhatIsWorn();
     },
     "better HideCap_01"},
    {"HasThreeSimpleWeapons",
     [](Settler& he) {
       he.Own("Gunsmith_1");
       he.Wear({"Billhook_01", "Longbow_01", "Revolver_01"});
       he.Have({{"Wood", 3}, {"Stone", 2}});
       return Steps::BetterWhatIsWorn();
     },
     "better Billhook_01"},
    {"HasOneSimpleWeapon",
     [](Settler& he) {
       he.Own("Gunsmith_1");
       he.Wear({"Billhook_01"});
       he.Have({{"Wood", 3}, {"Stone", 2}});
       return Steps::BetterWhatIsWorn();
     },
     "nothing"},
};

// Before the Old Knot
const Player beforeTheBoss[] = {
    {"HasABrokenRifleAndASmithyOfLevel1",
     [](Settler& he) {
       he.Own("Gunsmith_1");
       he.Wear({"Billhook_01"});
       he.WearBroken("PatrolRifle_04");
       he.Have({{"Plank", 60}, {"IronBar", 60}});
       return he.ForBoss();
     },
     "raise Gunsmith"},
    {"OwnsAnArmouryBesideTheSmithy",
     [](Settler& he) {
       he.Own("Armory_1");
       he.Own("Gunsmith_1");
       he.Wear({"Billhook_01"});
       he.WearBroken("PatrolRifle_04");
       he.Have({{"Plank", 60}, {"IronBar", 60}});
       return he.ForBoss();
     },
     "raise Gunsmith"},
    {"HasARareRevolverThatIsSoonerMendedThanTheRifle",
     [](Settler& he) {
       he.Own("Gunsmith_2");
       he.Wear({"Billhook_01"});
       he.WearBroken("PatrolRifle_04");
       he.CarryBroken("RevolverRare_03");
       he.Have({{"Plank", 10}, {"IronBar", 10}});
       return he.ForBoss();
     },
     "mend RevolverRare_03"},
    {"HasARifleThatWontLast",
     [](Settler& he) {
       he.Own("Gunsmith_3");
       he.Wear({"Billhook_01"});
       he.WearWorn("PatrolRifle_04", 30);
       he.Have({{"Plank", 10}, {"IronBar", 10}});
       return he.ForBoss();
     },
     "mend PatrolRifle_04"},
    {"HasABrokenRifleAndAGoodSmithy",
     [](Settler& he) {
       he.Own("Gunsmith_3");
       he.Wear({"Billhook_01"});
       he.WearBroken("PatrolRifle_04");
       he.Have({{"Plank", 10}, {"IronBar", 10}});
       return he.ForBoss();
     },
     "mend PatrolRifle_04"},
    {"HasAWeakRevolver",
     [](Settler& he) {
       he.Own("Gunsmith_3");
       he.Wear({"Revolver_03"});
       he.Have({{"Plank", 10}, {"IronBar", 10}});
       return he.ForBoss();
     },
     "better Revolver_03"},
    {"HasOneWeaponAndPlentyOfMaterials",
     [](Settler& he) {
       he.Own("Workbench_1");
       he.Wear({"PatrolRifle_04"});
       he.Have({{"Plank", 20}, {"IronBar", 20}, {"Wood", 10}, {"Stone", 10}});
       return he.ForBoss();
     },
     "make Shotgun_01"},
    {"WearsRagsAndKnowsAnEasyPlaceAndASwamp",
     [](Settler& he) {
       he.Wear({"PatrolRifle_04", "Billhook_01", "HideCap_01"});
       he.Know("ReedHamlet", 4, "Sunkenmere");
       he.Know("AlderGrove", 2);
       return he.ForBoss();
     },
     "enter AlderGrove"},
    {"HasLookedForClothesInVain",
     [](Settler& he) {
       he.Wear({"PatrolRifle_04", "Billhook_01", "HideCap_01"});
       he.Know("OldKnotsHollow", 5);
       he.Know("AlderGrove", 2);
       Steps::Enter(he.PlaceCalled("OldKnotsHollow"));
       for (int outing = 0; outing < 8; ++outing) RecentPlaces::NoteVisit("AlderGrove");
       return Steps::Enter(he.PlaceCalled("OldKnotsHollow"));
     },
     "enter OldKnotsHollow"},
    {"CouldWearABetterCoat",
     [](Settler& he) {
       he.Own("Gunsmith_1");
       he.Wear({"PatrolRifle_04", "Billhook_01", "HideCap_04", "HideJerkin_01", "HideBreeches_04"});
       he.Have({{"Cloth", 10}, {"Hide", 10}});
       return he.ForBoss();
     },
     "better HideJerkin_01"},
    {"HasOnlyWhatGlancesOff",
     [](Settler& he) {
       he.Own("Gunsmith_3");
       he.Wear({"LongbowUncommon_02", "Billhook_01"});
       he.Have({{"Plank", 10}, {"Stone", 20}});
       return he.ForBoss();
     },
     "better LongbowUncommon_02"},
    {"HasATornCoatInHisBackpack",
     [](Settler& he) {
       he.Own("Gunsmith_1");
       he.Wear({"PatrolRifle_04", "Billhook_01", "HideCap_04", "HideBreeches_04"});
       he.CarryBroken("HideJerkin_02");
       he.Have({{"Fibre", 10}, {"Hide", 10}});
       return he.ForBoss();
     },
     "mend HideJerkin_02"},
    {"HasOneBandageAndFibre",
     [](Settler& he) {
       he.Own("Workbench_1");
       he.Wear({"PatrolRifle_04", "Billhook_01", "HideCap_03", "HideJerkin_03", "HideBreeches_04"});
       he.Carry("HealthPack_01");
       he.Have({{"Fibre", 10}});
       return he.ForBoss();
     },
     "craft HealthPack"},
    {"HasABandageInHisBackpack",
     [](Settler& he) {
       he.Wear({"PatrolRifle_04", "Billhook_01", "HideCap_03", "HideJerkin_03", "HideBreeches_04"});
       he.Carry("HealthPack_01");
       return he.ForBoss();
     },
     "put on HealthPack_01"},
    {"LacksNothing",
     [](Settler& he) {
       he.Wear({"PatrolRifle_04", "Billhook_01", "HideCap_03", "HideJerkin_03", "HideBreeches_04"});
       return he.ForBoss();
     },
     "nothing"},
};

// Materials
const Player materials[] = {
    {"LacksPlanksAndHasWood",
     [](Settler& he) {
       he.Own("Sawpit_1");
       he.Have({{"Wood", 20}});
       return he.Lack("Plank");
     },
     "make Plank"},
    {"LacksWood",
     [](Settler& he) {
       he.Own("Sawpit_1");
       he.Wear({"Billhook_01"});
       he.Know("AlderGrove", 1);
       return he.Lack("Plank");
     },
     "enter AlderGrove"},
    {"NeedsPlanksToMakePlanks",
     [](Settler& he) {
       he.Own("Sawpit_1");
       for (const char* row : {"Sawpit1_Plank", "Sawpit2_Plank", "Sawpit3_Plank"}) {
         he.ChangeRecipe(row, R"({"Recipe": "Plank:1"})");
       }
       return he.Lack("Plank");
     },
     "impossible"},
    {"NeedsBricksForPlanksAndPlanksForBricks",
     [](Settler& he) {
       he.Own("Sawpit_1");
       he.Own("Furnace_1");
       for (const char* row : {"Sawpit1_Plank", "Sawpit2_Plank", "Sawpit3_Plank"}) {
         he.ChangeRecipe(row, R"({"Recipe": "Brick:1"})");
       }
       he.ChangeRecipe("Furnace1_Brick", R"({"Recipe": "Plank:1"})");
       return he.Lack("Plank");
     },
     "impossible"},
    {"HasNoRoomForANewAxe",
     [](Settler& he) {
       he.Own("Workbench_1");
       he.Wear({"Billhook_01"});
       for (const char* tool : {"Axe_01", "Axe_01", "Pickaxe_01", "Pickaxe_01"}) he.CarryWorn(tool, 1);
       he.Have({{"Wood", 10}, {"Stone", 10}});
       he.Know("AlderGrove", 1);
       return he.Lack("Wood");
     },
     "enter AlderGrove"},
    {"NeedsWhatNoLandYields", [](Settler& he) { return he.Lack("SilentRadio"); }, "impossible"},
    {"CanQueueAnotherLoad",
     [](Settler& he) {
       he.Own("Sawpit_1");
       he.Have({{"Wood", 40}});
       he.SawPlanks();
       return he.Lack("Plank", 8);
     },
     "make Plank"},
    {"HasOneOfTwoLoadsReady",
     [](Settler& he) {
       he.Own("Sawpit_1");
       he.Have({{"Wood", 24}});
       he.SawPlanks();
       he.SawPlanks();
       he.FinishALoad();
       return he.Lack("Plank", 8);
     },
     "await Sawpit"},
    {"HasAllThatHeNeedsReady",
     [](Settler& he) {
       he.Own("Sawpit_1");
       he.Have({{"Wood", 24}});
       he.SawPlanks();
       he.SawPlanks();
       he.FinishALoad();
       return he.Lack("Plank", 4);
     },
     "collect from Sawpit"},
    {"HasEnoughInTheMaking",
     [](Settler& he) {
       he.Own("Sawpit_1");
       he.Have({{"Wood", 40}});
       he.SawPlanks();
       return he.Lack("Plank", 4);
     },
     "await Sawpit"},
    {"HasJustBeenInTheGrove",
     [](Settler& he) {
       he.Wear({"Billhook_01"});
       he.Know("AlderGrove", 1);
       he.Know("MillRuins", 1);
       RecentPlaces::NoteVisit("AlderGrove");
       RecentPlaces::NoteVisit("AlderGrove");
       return he.Lack("Wood");
     },
     "enter MillRuins"},
    {"HasJustBeenInAllWoodsButTheOldMill",
     [](Settler& he) {
       he.Wear({"Billhook_01"});
       he.Know("AlderGrove", 1);
       he.Know("OldMill", 1)->CompletedOn = ServerClock::GetServerTime();
       RecentPlaces::NoteVisit("AlderGrove");
       return he.Lack("Wood");
     },
     "enter OldMill"},
    {"HasJustBeenInTheWoodsAndNeedsIronToo",
     [](Settler& he) {
       he.Wear({"Billhook_01"});
       he.Know("AlderGrove", 1);
       he.Know("FrozenCopse", 1, "Rimeheath");
       RecentPlaces::NoteVisit("AlderGrove");
       return he.LackBoth("Wood", "IronOre");
     },
     "enter FrozenCopse"},
};

Step ForQuest(Settler& he, const char* id, EObjectiveType type, std::vector<std::string> keywords) {
  return Steps::ObjectiveOf(*he.Follow(id, type, std::move(keywords)));
}

// Each quest that he can track
const Player quests[] = {
    {"CraftsAnything",
     [](Settler& he) {
       he.Have({{"Fibre", 9}});
       return ForQuest(he, "Daily_Crafter", CraftItem, {});
     },
     "craft HealthPack"},
    {"TakesThingsApart",
     [](Settler& he) {
       he.Wear({"Billhook_02", "Longbow_02", "Revolver_02"});
       he.Carry("Billhook_01");
       return ForQuest(he, "Daily_Salvager", RecycleItem, {});
     },
     "take apart Billhook_01"},
    {"WouldRatherKeepHisBrokenRifle",
     [](Settler& he) {
       he.Wear({"Billhook_02", "Longbow_02", "Revolver_02"});
       he.CarryBroken("PatrolRifle_04");
       he.Carry("Billhook_02");
       he.Carry("Billhook_01");
       return ForQuest(he, "Daily_Salvager", RecycleItem, {});
     },
     "take apart Billhook_01"},
    {"HuntsWithABowThatHeCarries",
     [](Settler& he) {
       he.Wear({"Billhook_02"});
       he.Carry("Longbow_01");
       return ForQuest(he, "Daily_Archer", WeaponKills, {"5", "Longbow_Name"});
     },
     "put on Longbow_01"},
    {"HuntsWithABowAndWearsThreeBetterWeapons",
     [](Settler& he) {
       he.Wear({"Billhook_02", "Billhook_02", "Revolver_02"});
       he.Carry("Longbow_01");
       he.Know("AlderGrove", 1);
       return ForQuest(he, "Daily_Archer", WeaponKills, {"5", "Longbow_Name"});
     },
     "enter AlderGrove"},  // there he puts it on
    {"LooksForStars",
     [](Settler& he) {
       he.Wear({"Billhook_02"});
       he.Know("AlderGrove", 1);
       return ForQuest(he, "Weekly_Explorer", EncounterStarsCompletion, {"1", "12"});
     },
     "enter AlderGrove"},
    {"HasPlanksForTheCircle",
     [](Settler& he) {
       he.Have({{"Plank", 8}});
       return ForQuest(he, "Faction01_Tokens", OfferingResources, {"Plank"});
     },
     "hand over Plank"},
    {"MustRaiseTheHallForTheQuestThatKeepsItFromBeingRaised",
     [](Settler& he) {
       Profile().Homebase.Buildings.clear();
       he.Own("Headquarters_2");
       return ForQuest(he, "Story01_Rimeheath", BuildingAtLevel, {"Headquarters"});
     },
     "impossible"},
    {"HasNoFoodForThePlaceAndNothingThatGrowsAny",
     [](Settler& he) {
       he.Wear({"Billhook_02"});
       he.EatAll();
       he.Know("AlderGrove", 1);
       he.Know("TollBridge", 3, "Rimeheath");
       return ForQuest(he, "Story01_Rimeheath", EncounterStarted, {"TollBridge"});
     },
     "enter AlderGrove"},
    {"LooksForRunaWithoutAWeapon",
     [](Settler& he) {
       he.Own("Workbench_1");
       he.Have({{"Wood", 10}, {"Stone", 10}});
       he.Know("RunasCamp", 1);
       return ForQuest(he, "Side_Runa", EncounterStarted, {"RunasCamp"});
     },
     "make Billhook_01"},
};

// Of all errands
Step BestErrand(Settler& he, const std::string& notThat = "") {
  const auto story = he.Follow("Evenings", QuestCompleted, {"Repeatable", "Daily"});
  const std::string best =
      Errands::Best(*story, [&](const std::string& errand) { return errand == notThat ? 0.0 : 1.0; });
  return best.empty() ? Step() : Step::Go(best, {}, {});
}

void KnowTwoErrands(Settler& he) {
  he.Wear({"Billhook_02", "HideCap_01"});
  he.Know("AlderGrove", 1);
  he.Follow("Weekly_Explorer", EncounterStarsCompletion, {"1", "12"}, 12);
  he.Follow("Daily_Hunter", EnemyKilled, {}, 5);
}

const Player errands[] = {
    {"ChoosesWhatBringsMostForItsTime", [](Settler& he) { return KnowTwoErrands(he), BestErrand(he); }, "Daily_Hunter"},
    {"HasJustHunted", [](Settler& he) { return KnowTwoErrands(he), BestErrand(he, "Daily_Hunter"); },
     "Weekly_Explorer"},
    {"HasARewardWaiting",
     [](Settler& he) {
       KnowTwoErrands(he);
       he.Follow("Daily_Crafter", ClaimReward, {})->State = EQuestState::ReadyToClaimReward;
       return BestErrand(he);
     },
     "Daily_Crafter"},
    {"HasNoSmithy", [](Settler& he) { return he.Know("AlderGrove", 1), BestErrand(he); }, "Gunsmith_1"},
    {"CantGoOnWithHisSmithy", [](Settler& he) { return he.Know("AlderGrove", 1), BestErrand(he, "Gunsmith_1"); },
     "Armory_1"},
};

TEST_F(Settler, GetsOnWithAnErrandByBringingWhatItsMaterialsAreMadeOf) {
  Own("Sawpit_1");
  Follow("Faction01_Tokens", OfferingResources, {"Plank"}, 8);
  for (const char* errand : {"Faction01_Tokens", "Watchtower_1"}) {
    const std::string before = Errands::ProgressOf(errand);
    Have({{"Wood", 5}});
    EXPECT_NE(Errands::ProgressOf(errand), before) << errand;
  }
}

const auto nameOf = [](const testing::TestParamInfo<Player>& info) { return info.param.Who; };
INSTANTIATE_TEST_SUITE_P(Readiness, GuideAnswer, testing::ValuesIn(readiness), nameOf);
INSTANTIATE_TEST_SUITE_P(Meanwhile, GuideAnswer, testing::ValuesIn(meanwhile), nameOf);
INSTANTIATE_TEST_SUITE_P(BeforeTheBoss, GuideAnswer, testing::ValuesIn(beforeTheBoss), nameOf);
INSTANTIATE_TEST_SUITE_P(Materials, GuideAnswer, testing::ValuesIn(materials), nameOf);
INSTANTIATE_TEST_SUITE_P(Quests, GuideAnswer, testing::ValuesIn(quests), nameOf);
INSTANTIATE_TEST_SUITE_P(Errands, GuideAnswer, testing::ValuesIn(errands), nameOf);

}  // namespace
}  // namespace Game
