/*
 * Checks crafting, skipping a wait and weapon research on the player's profile. Each request runs
 * through its checks in a fixed order, and the first that fails gives the status, so the tests
 * remove one obstacle after another to reach the next. Payment is either the recipe's resources
 * or, for an instant order, hard currency alone. The stock fixture supplies the items, gems and
 * buildings, and its news_ collects what the game announces.
 */
#include "game/core/owned_things.h"
#include "game/data/tables/price_tables.h"
#include "game/items/blueprint_instance.h"
#include "game/profile/crafting/player_crafting.h"
#include "game/profile/crafting/timed_work.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/operations/responses.h"
#include "game/profile/stock/player_inventories.h"
#include "stock_fixture.h"

using namespace Game;

namespace {

class Crafting : public StockFixture {
 protected:
  Crafting() { Place("Headquarters_1"); }
  static ResponseStatus Craft(const char* id, bool instant = false, bool fromBackpackOnly = false) {
    return Await(Profile().Crafting.CraftItemTask({}, Record(id), "", instant, fromBackpackOnly)).Status;
  }
};

TEST_F(Crafting, TurnsTheRecipeIntoAnItemThatIsReadyAtOnce) {
  // The recipe lies in the stash alone, so crafting from the backpack only is refused, by the task
  // and by the request alike.
  Give(stash, Record("Longbow_01")->Recipe());
  EXPECT_EQ(Craft("Longbow_01", false, /*fromBackpackOnly=*/true), NotEnoughResources);
  EXPECT_EQ(Await(Profile().Crafting.CraftItemRequest({}, Record("Longbow_01"), "", false, true)).Status,
            NotEnoughResources);

  // The given instance ID is put on the new item, and the empty time in the response tells that
  // there is nothing to wait for.
  const auto response = Await(Profile().Crafting.CraftItemTask({}, Record("Longbow_01"), "onBackend", false, false));
  EXPECT_EQ(response.Status, Success);
  EXPECT_EQ(response.UsableItemInstance->ID(), "Longbow_01");
  EXPECT_EQ(response.Time, Engine::DateTime());
  ASSERT_EQ(Profile().Equipment.GetNonEquippedItems().size(), 1u);
  EXPECT_EQ(Profile().Inventories.GetBackpackItemByID("Longbow_01")->ItemInstanceID, "onBackend");
  EXPECT_EQ(news_.Take(), "crafted Longbow_01");
}

TEST_F(Crafting, AtOnceCostsOnlyHardCurrency) {
  Give(backpack, Record("Longbow_01")->Recipe());
  const int wood = Owned("Wood");
  // One gem short is refused, and the exact price leaves 0. The recipe is in the backpack all
  // along and has to stay untouched.
  SetGems(Record("Longbow_01")->InstantCost() - 1);
  EXPECT_EQ(Craft("Longbow_01", /*instant=*/true), NotEnoughHardCurrency);
  SetGems(Record("Longbow_01")->InstantCost());
  EXPECT_EQ(Craft("Longbow_01", /*instant=*/true), Success);
  EXPECT_EQ(Gems(), 0);
  EXPECT_EQ(Owned("Wood"), wood);
}

TEST_F(Crafting, LevelComesBeforeRoomAndRoomBeforeCost) {
  FillUp(Profile().Inventories.GetBackpackWeapons(), "Billhook_01");
  FillUp(Profile().Inventories.GetBackpackTools(), "Axe_01");
  FillUp(Profile().Inventories.GetBackpackConsumbles(), "Torch_01");
  FillUp(Profile().Inventories.GetBackpackGears(), "HideCap_01");
  // Nothing was given to pay with, so each case would also fail on cost; an earlier status proves
  // that its check comes first. The jerkin gets as far as the cost although the gear places are
  // full, because gear is not refused for lack of room.
  const std::pair<const char*, ResponseStatus> cases[] = {
      {"Nothing", InvalidItem},     {"Revolver_01", HQLevelTooLow},  {"Longbow_01", WeaponSlotsFull},
      {"Pickaxe_01", BackbackFull}, {"HealthPack_01", BackbackFull}, {"HideJerkin_01", NotEnoughResources}};
  for (const auto& [id, status] : cases) EXPECT_EQ(Craft(id), status) << id;
}

TEST_F(Crafting, GearWithoutRoomGoesOnToTheStashOrTheInbox) {
  FillUp(Profile().Inventories.GetBackpackGears(), "HideCap_01");
  SetGems(100);
  // Without a stash the first jerkin ends up in the inbox; once there is one, the second goes
  // there instead.
  EXPECT_EQ(Craft("HideJerkin_01", /*instant=*/true), Success);
  Place("Stash_1");
  EXPECT_EQ(Craft("HideJerkin_01", /*instant=*/true), Success);
  EXPECT_EQ(InInbox("HideJerkin_01"), 1);
  EXPECT_EQ(Stashed("HideJerkin_01"), 1);
}

TEST_F(Crafting, ATakerGetsTheItemInPlaceOfTheBackpackAlsoWhenTheCallerGivesUp) {
  SetGems(100);
  Items taken;
  Engine::CancellationSource caller;
  // The taker replaces the delivery to the backpack, and what it returns is what it did not take.
  // It runs before the task is awaited, so a later cancel reaches the caller as an exception but
  // does not undo the handover.
  const auto task =
      Profile().Crafting.CraftItemTask(caller.Token(), Record("Axe_01"), "", true, false, [&](const Item& axe) {
        taken.push_back(axe);
        return Items();
      });
  EXPECT_EQ(taken.size(), 1u);
  caller.Cancel();
  EXPECT_THROW(Await(task), Engine::OperationCanceled);
  EXPECT_EQ(Owned("Axe_01"), 0);

  // Returning the axe declines it, and it goes to the backpack as usual.
  Await(Profile().Crafting.CraftItemTask({}, Record("Axe_01"), "", true, false,
                                         [](const Item& axe) { return Items{axe}; }));
  EXPECT_EQ(Carried("Axe_01"), 1);
}

TEST_F(Crafting, AWaitIsSkippedForItsPriceAndForNothingOnceItIsOver) {
  const auto skip = [](const Item& item) { return Await(Profile().Crafting.SkipCraftItemTask({}, item)).Status; };
  const auto waiting = [](InventoryType place) {
    const Item axe = Give(place, "Axe_01");
    axe->SetTimer(CreateTimer(TimerType::Constructing, 3600, false));
    return axe;
  };
  const int price = Data().Prices.SkipTimerHCCost(3600);
  const Item first = waiting(backpack);
  const Item second = waiting(backpack);
  SetGems(price - 1);
  EXPECT_EQ(skip(first), NotEnoughHardCurrency);
  SetGems(price);
  // An item in the stash cannot be skipped even when the gems suffice, and the refusal costs
  // nothing.
  EXPECT_EQ(skip(waiting(stash)), InvalidItem);
  EXPECT_EQ(skip(first), Success);
  // The skip has removed the timer, so there is nothing left to skip.
  EXPECT_EQ(skip(first), InvalidItem);
  EXPECT_EQ(Gems(), 0);
  PassSeconds(3600);
  // After the full 3600 s the skip is free: it succeeds with 0 gems, removes the timer and is not
  // announced, so the news holds the paid skip alone.
  EXPECT_EQ(skip(second), Success);
  EXPECT_FALSE(second->Timer());
  EXPECT_EQ(news_.Take(), Engine::Format("skipped Constructing for {0}", price));
}

class Researching : public StockFixture {
 protected:
  // Matches the weapon's category with the subcategory of a blueprint. The result is dereferenced
  // directly, so the weapon has to be one that has a blueprint.
  static Blueprint BlueprintOf(const char* weapon) {
    return *std::ranges::find(Profile().Crafting.Blueprints, Data().GetCategory(weapon),
                              [](const auto& one) { return one->Data()->SubCategory(); });
  }
  static ResponseStatus Research(const char* weapon, bool instant) {
    return Await(Profile().Crafting.UpgradeItemTask({}, BlueprintOf(weapon), instant)).Status;
  }
  static int LevelOf(const char* weapon) { return PlayerFacts().GetWeaponUnlockLevel(Data().GetCategory(weapon)); }
};

TEST_F(Researching, AsksForHeadquartersArmoryAndCostInThatOrder) {
  EXPECT_EQ(Await(Profile().Crafting.UpgradeItemTask({}, nullptr, true)).Status, InvalidItem);
  // The building levels are asked for before the price, and paying with gems does not get round
  // them.
  EXPECT_EQ(Research("Billhook", true), HQLevelTooLow);
  Place("Headquarters_5");
  EXPECT_EQ(Research("Billhook", true), ArmoryLevelTooLow);
  Place("Armory_4");
  EXPECT_EQ(Research("Billhook", true), NotEnoughHardCurrency);
  EXPECT_EQ(Research("Billhook", false), NotEnoughResources);

  SetGems(10000);
  int paid = 0;
  // Researches level after level until NextData returns null. The sum of the instant costs then
  // has to match the gems spent, which also shows that the last, invalid request took none.
  while (const ResearchData* next = BlueprintOf("Billhook")->NextData()) {
    paid += next->InstantCost();
    ASSERT_EQ(Research("Billhook", true), Success);
    EXPECT_EQ(LevelOf("Billhook"), next->Level());
  }
  EXPECT_EQ(Research("Billhook", true), InvalidItem);
  EXPECT_EQ(Gems(), 10000 - paid);
}

TEST_F(Researching, GoesOnOneAtATimeAcrossASaveUntilItIsSkipped) {
  Place("Headquarters_2");
  Place("Armory_1");
  SetGems(100);
  const ResearchData* next = BlueprintOf("Billhook")->NextData();
  Give(backpack, next->Recipe());
  EXPECT_EQ(Research("Billhook", false), Success);
  EXPECT_EQ(Owned("Wood") + Owned("Food"), 0);

  SaveAndReload();
  EXPECT_EQ(LevelOf("Billhook"), 1);
  // One research blocks every other, instant orders and other weapons included, and it does so
  // after a reload too.
  EXPECT_EQ(Research("Billhook", true), BuildersAreBusy);
  EXPECT_EQ(Research("Longbow", true), BuildersAreBusy);
  EXPECT_EQ(Await(Profile().Crafting.SkipUpgradeItemTask({}, BlueprintOf("Longbow"))).Status, InvalidItem);
  EXPECT_EQ(Await(Profile().Crafting.SkipUpgradeItemTask({}, BlueprintOf("Billhook"))).Status, Success);
  EXPECT_EQ(LevelOf("Billhook"), 2);
  // No time has passed since the start, so the price is that of the whole research time. The
  // refused orders before it took no gems.
  const int price = Data().Prices.SkipTimerHCCost(next->CraftingTime());
  EXPECT_EQ(Gems(), 100 - price);
  EXPECT_EQ(news_.Take(), Engine::Format("skipped Upgrading for {0}", price));
}

}  // namespace
