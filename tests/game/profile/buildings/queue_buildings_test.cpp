/*
 * Checks the buildings that work through a queue of items: repairing, upgrading, transforming and
 * crafting. An attempt is validated, paid and queued; the items are worked on one after another,
 * and a finished one waits in the queue until it is collected into an inventory with room. Tests
 * therefore queue work, move the clock with PassSeconds, let the building notice finished timers,
 * mostly through ComeHome or CheckForCompletedTimer, and then collect. The fixture notes the
 * events on the way.
 */
#include "game/profile/buildings/queue_buildings.h"

#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/buildings/storage_data.h"
#include "game/data/tables/recipe_tables.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/save/player_save.h"
#include "game/profile/stock/player_inventories.h"
#include "working_buildings_fixture.h"

namespace Game {
namespace {

// A broken billhook takes 3 wood, 1 stone and 30 s to repair; its upgrade 8 wood, 6 stone and 2 minutes.
class QueueBuildings : public WorkingBuildingsFixture {
 protected:
  QueueBuildings() {
    Give("Wood", 100);
    Give("Stone", 100);
  }

  // InventoryType in the data row decides which class the building is created as, so it is changed
  // before the build, and T has to match it.
  template <class T>
  static std::shared_ptr<T> GunsmithOfType(const std::string& type) {
    Change(BuildingRow("Gunsmith_1"), R"({"InventoryType": ")" + type + "\"}");
    return Build<T>("Gunsmith_1");
  }
  static auto Gunsmith() { return Build<RepairUpgradeBuildingInstance>("Gunsmith_1"); }
  static Item Broken(const std::string& id = "Billhook_01") {
    const Item item = InBackpack(id);
    item->Break();
    return item;
  }
  template <class Building>
  static bool UpgradeBillhook(Building& building) {
    const Item item = InBackpack("Billhook_01");
    return building.AttemptUpgrade(item, Data().Recipes.GetUpgradeItemData(*item));
  }
  static TransformationData* Recipe(const std::string& id) {
    return Data().Database.GetObjectAs<TransformationData>(id);
  }
  // Entering the homebase makes the player's buildings look for finished timers, so it belongs
  // between PassSeconds and collecting.
  static void ComeHome() { Event::HomeWorldEventDispatcher::RaiseEnterHomebase(); }
};

TEST_F(QueueBuildings, ARepairCostsByWearWithHalvesToTheEvenNumber) {
  const auto gunsmith = Gunsmith();
  // Durability is set through the saved form, which also allows a half-worn item; Break gives just
  // the fully worn one.
  Engine::Json saved = Saved(MakeItem("Billhook_01"));
  // At durability 50 half the cost is due: 3 wood give 1.5, rounded to 2, and 1 stone gives 0.5,
  // rounded to 0. The 30 s become 15.
  const std::tuple<int, const char*, int> cases[] = {
      {100, "Wood:0,Stone:0", 0}, {50, "Wood:2,Stone:0", 15}, {0, "Wood:3,Stone:1", 30}};
  for (const auto& [durability, cost, seconds] : cases) {
    saved["Durability"] = durability;
    const Item item = Loaded<UsableItemInstance>(saved);
    ASSERT_EQ(item->Durability(), durability);
    EXPECT_EQ(gunsmith->GetRepairCost(*item), ResourceList(cost));
    EXPECT_EQ(gunsmith->GetRepairTime(*item).Value, seconds);
  }
}

TEST_F(QueueBuildings, ARepairIsPaidWaitsThroughASaveAndIsCollected) {
  EXPECT_FALSE(Gunsmith()->AttemptRepair(MakeItem("Billhook_01"))) << "it is as good as new";
  // Looked up afresh on each call, because the reload builds new buildings from the save and a
  // kept pointer would still show the old one.
  const auto gunsmith = [] {
    return std::static_pointer_cast<RepairUpgradeBuildingInstance>(Profile().Homebase.Buildings[0]);
  };
  ASSERT_TRUE(gunsmith()->AttemptRepair(Broken()));
  EXPECT_EQ(Owned("Wood"), 97);
  EXPECT_EQ(Owned("Stone"), 99);
  EXPECT_TRUE(Profile().Inventories.GetBackpackWeapons()->IsEmpty());

  SaveAndReload();
  // Attached after the reload, since the rebuilt gunsmith knows no object yet. Its states are then
  // shown in the order working, ready, idle.
  gunsmith()->SetBuidlingObject(this);
  EXPECT_FALSE(gunsmith()->CollectAll());
  PassSeconds(30);
  ComeHome();
  EXPECT_TRUE(gunsmith()->CollectAll());
  const Item repaired = Profile().Inventories.GetBackpackWeapons()->GetItemByID("Billhook_01");
  EXPECT_EQ(repaired->Durability(), 100);
  EXPECT_EQ(repaired->LastItemOperationExecuted, ItemOperation::None);
  EXPECT_EQ(Heard(), (Lines{"spent 4", "repaired Billhook_01", "collected Billhook_01"}));
  EXPECT_EQ(shown_, (Lines{"working", "ready", "idle"}));
  EXPECT_FALSE(gunsmith()->buildingIsInUse());
}

TEST_F(QueueBuildings, NothingIsPaidForWhatGetsNoPlace) {
  // With a single place in the weapon queue the first accepted repair fills it, and the attempts
  // after that are refused before anything is paid.
  Change(*Data().Database.GetObjectAs<StorageData>("repairUpgradeItem_Weapon"), R"({"DefaultCapacity": 1})");
  const auto gunsmith = Gunsmith();
  const Item fixed = Broken();
  fixed->SetIsMovable(false);
  EXPECT_FALSE(gunsmith->AttemptRepair(fixed));
  ASSERT_TRUE(gunsmith->AttemptRepair(Broken()));

  const Item late = Broken();
  EXPECT_FALSE(gunsmith->AttemptRepair(late));
  EXPECT_EQ(gunsmith->ValidateUpgradeItem(late, Data().Recipes.GetUpgradeItemData(*late)), ResponseStatus::QueueFull);
  EXPECT_FALSE(UpgradeBillhook(*gunsmith));
  // A cost is taken in full or not at all: without resin the wood is left alone too, and 97 remain
  // after the one repair.
  EXPECT_FALSE(gunsmith->ConsumeResources(ResourceList("Wood:1,Resin:1")));
  EXPECT_EQ(Owned("Wood"), 97);
}

TEST_F(QueueBuildings, AnUpgradeIsRefusedForItsFirstFault) {
  const auto building = GunsmithOfType<UpgradeBuildingInstance>("upgradeItem");
  const Item item = InBackpack("BillhookRare_02");
  UpgradeData* upgrade = Data().Recipes.GetUpgradeItemData(*item);  // planks, in a building of level 2
  EXPECT_EQ(building->ValidateUpgradeItem(item, nullptr), ResponseStatus::InvalidItem);
  EXPECT_EQ(building->ValidateUpgradeItem(item, upgrade), ResponseStatus::HQLevelTooLow);
  // With no buildings listed the level check lets the upgrade pass, and the next check, the cost,
  // gives the answer. The local shared pointer keeps the building alive.
  Profile().Homebase.Buildings.clear();
  EXPECT_EQ(building->ValidateUpgradeItem(item, upgrade), ResponseStatus::NotEnoughResources);
  Give("Plank", 6);
  EXPECT_EQ(building->ValidateUpgradeItem(item, upgrade), ResponseStatus::Success);
}

TEST_F(QueueBuildings, EachFinishedItemGoesToItsOwnInventory) {
  Give("Fibre", 10);
  Give("Hide", 10);
  const auto gunsmith = Gunsmith();
  ASSERT_TRUE(gunsmith->AttemptRepair(Broken()));
  ASSERT_TRUE(gunsmith->AttemptRepair(Broken("HideCap_01")));
  ASSERT_TRUE(gunsmith->AttemptRepair(Broken()));
  // Takes up the weapon places alone, so the cap can still be collected while both billhooks have
  // to wait in the queue.
  FillBackpackWith("Longbow_01");
  PassSeconds(1e4);
  ComeHome();
  Heard();

  Profile().Save.ProfileChanged = false;
  EXPECT_TRUE(gunsmith->CollectAll());
  EXPECT_TRUE(Profile().Save.ProfileChanged);
  EXPECT_EQ(Heard(), Lines{"collected HideCap_01"});
  EXPECT_FALSE(Profile().Inventories.GetBackpackGears()->HasItem("Billhook_01"));
  // CollectAll returns true when at least one item was handed out, even if others stay behind; now
  // nothing can move.
  EXPECT_FALSE(gunsmith->CollectAll());

  Build("Stash_1");
  // With the cap gone, index 1 is the second billhook, so an item can be collected ahead of the
  // one before it. CurrentCapacity counts the items held, hence 1 in the stash and 1 left here.
  gunsmith->Collect(gunsmith->Queue()->GetItemAt(1));
  EXPECT_EQ(Profile().Inventories.GetStashWeapons()->CurrentCapacity(), 1);
  EXPECT_EQ(gunsmith->Queue()->CurrentCapacity(), 1);
}

TEST_F(QueueBuildings, ASkipFinishesTheWorkThatWasQueuedAndMovesTheOthersUp) {
  const auto gunsmith = Gunsmith();
  ASSERT_TRUE(UpgradeBillhook(*gunsmith));
  ASSERT_TRUE(gunsmith->AttemptRepair(Broken()));
  const Item first = gunsmith->Queue()->GetItemAt(0);
  const Item second = gunsmith->Queue()->GetItemAt(1);
  Heard();
  EXPECT_EQ(Await(gunsmith->SkipUpgradeItemTask({}, first)).Status, ResponseStatus::NotEnoughHardCurrency);
  gunsmith->ApplySkipUpgradeItem(first, ServerClock::GetServerTime());
  EXPECT_EQ(Heard(), Lines{}) << "unpaid, nothing happens";

  Give("Gem", 5);
  // The item was queued for an upgrade, and the repair form of the skip still carries out that
  // upgrade: the queued work decides, not the method called.
  EXPECT_EQ(Await(gunsmith->SkipRepairItemTask({}, first)).Status, ResponseStatus::Success);
  EXPECT_EQ(Heard(), (Lines{"spent 3", "upgraded Billhook_02", "skipped Upgrading for 3"}));
  EXPECT_EQ(Owned("Gem"), 2);
  // Behind the two-minute upgrade the repair would have ended after 120 + 30 = 150 s; the skip
  // lets it start now, so 30 s remain.
  EXPECT_EQ(second->Timer()->RemainingSec(ServerClock::GetServerTime()), 30);
  // An item whose work is done and one that was not queued are both refused as invalid.
  EXPECT_EQ(Await(gunsmith->SkipRepairItemTask({}, first)).Status, ResponseStatus::InvalidItem);
  EXPECT_EQ(Await(gunsmith->SkipRepairItemTask({}, Broken())).Status, ResponseStatus::InvalidItem);
}

TEST_F(QueueBuildings, AnUpgradeWhoseSkipCostsNothingIsStillMade) {
  const auto building = GunsmithOfType<UpgradeBuildingInstance>("upgradeItem");
  ASSERT_TRUE(UpgradeBillhook(*building));
  // The timer is over but nobody has looked at it yet, so the skip itself has to apply the upgrade
  // although its price is zero.
  PassSeconds(120);
  EXPECT_EQ(Await(building->SkipUpgradeItemTask({}, building->Queue()->GetFirstItem())).Status,
            ResponseStatus::Success);
  EXPECT_TRUE(building->CollectAll());
  // The item is announced under its old ID and then under the one it becomes; no skip is heard, as
  // none was paid for.
  EXPECT_EQ(Heard(), (Lines{"spent 5", "upgraded Billhook_01", "upgraded Billhook_02", "collected Billhook_02"}));
}

TEST_F(QueueBuildings, TheRepairBuildingUsesAStashThatIsNotBuilt) {
  const auto building = GunsmithOfType<RepairBuildingInstance>("repair");
  ASSERT_TRUE(building->AttemptRepair(Broken()));
  // With the weapon places full the billhook goes to the stash inventory although no stash was
  // built, where the combined building above keeps its items queued until there is one.
  FillBackpackWith("Longbow_01");
  PassSeconds(30);
  building->Queue()->CheckForCompletedTimer();
  EXPECT_TRUE(building->CollectAll());
  EXPECT_TRUE(Profile().Inventories.GetStashWeapons()->HasItem("Billhook_01"));
}

TEST_F(QueueBuildings, ATransformationGoesToTheStashOnceThereIsOne) {
  const auto sawpit = Build<TransformBuildingInstance>("Sawpit_1");
  EXPECT_EQ(sawpit->ValidateTransformItem(nullptr), ResponseStatus::InvalidItem);
  EXPECT_EQ(sawpit->ValidateTransformItem(Recipe("Sawpit2_Plank")), ResponseStatus::BuildingLevelTooLow);
  EXPECT_EQ(sawpit->ValidateTransformItem(Recipe("Sawpit1_Cloth")), ResponseStatus::NotEnoughResources);

  const auto response = Await(sawpit->CraftTransformItemTask({}, Recipe("Sawpit1_Plank"), "", false));
  EXPECT_EQ(response.Time, ServerClock::GetServerTime());
  EXPECT_EQ(Heard(), (Lines{"spent 12", "transformed Plank"}));
  // Six jobs in all fill the queue. At 12 wood each they take 72 of the 100, which leaves 28.
  for (int more = 0; more < 5; ++more) ASSERT_TRUE(Await(sawpit->AttemptTransform(Recipe("Sawpit1_Plank"))));
  EXPECT_EQ(sawpit->ValidateTransformItem(Recipe("Sawpit1_Plank")), ResponseStatus::QueueFull);
  EXPECT_EQ(Owned("Wood"), 28);

  // A job takes 30 s and gives 2 planks. The first 60 s finish two jobs, whose 4 planks go to the
  // backpack; the next 120 s finish four, whose 8 planks go to the new stash.
  PassSeconds(60);
  ComeHome();
  EXPECT_TRUE(sawpit->CollectAll());
  Build("Stash_1");
  PassSeconds(120);
  ComeHome();
  EXPECT_TRUE(sawpit->CollectAll());
  EXPECT_EQ(Profile().Inventories.GetBackpackResources()->GetQuantityByItemID("Plank"), 4);
  EXPECT_EQ(Profile().Inventories.GetStashResources()->GetQuantityByItemID("Plank"), 8);
}

TEST_F(QueueBuildings, WhatIsCraftedAtABuildingComesOutOnce) {
  Profile().Homebase.HQ = Build("Headquarters_1");
  const auto workbench = Build<CraftBuildingInstance>("Workbench_1");
  const auto craft = [&] { return Await(workbench->CraftItem({}, Data().GetItemByID("Axe_01"), "", false)).Status; };
  for (int axe = 0; axe < 4; ++axe) ASSERT_EQ(craft(), ResponseStatus::Success);
  const int wood = Owned("Wood");
  EXPECT_EQ(craft(), ResponseStatus::QueueFull);
  EXPECT_EQ(Owned("Wood"), wood);
  // Queued axes are in none of the player's inventories until they are collected, so none counts
  // as owned yet.
  EXPECT_EQ(Owned("Axe_01"), 0);

  PassSeconds(1e4);
  workbench->Queue()->CheckForCompletedTimer();
  EXPECT_TRUE(workbench->CollectAll());
  EXPECT_EQ(Owned("Axe_01"), 4);
}

TEST_F(QueueBuildings, ThoseOfAnotherPlayerFinishNothing) {
  ASSERT_TRUE(Gunsmith()->AttemptRepair(Broken()));
  const Engine::Json saved = Saved(Profile().Homebase.Buildings.back());
  Profile().Homebase.Buildings.clear();
  PassSeconds(30);
  Heard();
  const auto visited = [&] {
    // The guard lives just while the building is read, yet the building stays marked as one for
    // display: its finished repair is announced neither on loading nor on the later ComeHome.
    const HomebaseItemInstance::ReadingForDisplay reading;
    return Loaded<HomebaseItemInstance>(saved);
  }();
  ComeHome();
  EXPECT_EQ(Heard(), Lines{});
  // Read without the guard, the same save completes its overdue repair during loading.
  Loaded<HomebaseItemInstance>(saved);
  EXPECT_EQ(Heard(), Lines{"repaired Billhook_01"});
}

}  // namespace
}  // namespace Game
