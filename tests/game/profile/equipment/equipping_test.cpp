/*
 * Checks how the player's items are put on, taken off and acted upon. The first fixture subscribes
 * to the equip and unequip events and notes them with + and -, next to the plain-word news of the
 * stock fixture, so a single line of text proves both what changed and in which order. The second
 * sends slot actions such as drop, destroy and repair through the profile and compares the
 * returned status and the remaining stock.
 */
#include "game/items/equip_usable_item_event_args.h"
#include "game/items/kinds/consumable_instance.h"
#include "game/profile/crafting/timed_work.h"
#include "game/profile/equipment/item_actions.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/operations/responses.h"
#include "game/profile/save/player_save.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_stock.h"
#include "stock_fixture.h"

using namespace Game;

namespace {

class Equipping : public StockFixture {
 protected:
  Equipping() {
    PlayerProfileComponent& profile = Profile();
    for (auto* equipped : {&profile.Equipment.onEquipWeapon, &profile.Equipment.onEquipTool}) Hear(*equipped, "+");
    for (auto* unequipped : {&profile.Equipment.onUnequipWeapon, &profile.Equipment.onUnequipTool}) {
      Hear(*unequipped, "-");
    }
    Hear(profile.Equipment.onEquipGear, "+");
    Hear(profile.Equipment.onUnequipGear, "-");
    Hear(profile.Equipment.onEquipComsumable, "+");
    Hear(profile.Equipment.onUnequipConsumable, "-");
  }
  // A template, because each event passes its own kind of item. The sign is kept as a pointer, so
  // it has to be a string literal or something else that outlives the subscription.
  template <class Kind>
  void Hear(Engine::Event<Kind>& event, const char* sign) {
    event.Subscribe(news_, [this, sign](Kind item) { news_.Note(sign + item->ID()); });
  }
};

TEST_F(Equipping, AWeaponReplacesTheOneInHand) {
  Profile().Stock.TryAddToEquippedWeapons("Billhook_01", 1);
  Profile().Stock.TryAddToEquippedWeapons("Longbow_01", 1);
  // Drops the news of the preparation; the longbow, added last, is the one in hand now.
  news_.Take();
  const Item billhook = Profile().Inventories.GetEquippedItemByID("Billhook_01");
  EXPECT_TRUE(Profile().Equipment.BackpackEquip(billhook));
  // The old weapon is put away completely, its event included, before the new one is drawn.
  EXPECT_EQ(news_.Take(), "put away Longbow_01, -Longbow_01, drew Billhook_01, +Billhook_01");
  SaveAndReload();
  ASSERT_EQ(Profile().Equipment.GetEquippedWeapons().size(), 1u);
  EXPECT_EQ(Profile().Equipment.GetEquippedWeapons()[0]->ID(), "Billhook_01");
}

TEST_F(Equipping, GearReplacesOnlyWhatIsWornInItsPlace) {
  // The cap and the hood are worn in the same place, so the hood pushes out the cap and leaves the
  // jerkin on: two pieces remain.
  for (const char* id : {"HideCap_01", "HideJerkin_01", "PaddedHood_01"}) {
    Give(backpack, id);
    EXPECT_TRUE(Profile().Equipment.EquipGear(id));
  }
  EXPECT_EQ(news_.Take(), "+HideCap_01, +HideJerkin_01, took off HideCap_01, -HideCap_01, +PaddedHood_01");
  EXPECT_EQ(Profile().Equipment.GetEquippedGears().size(), 2u);
  EXPECT_FALSE(Profile().Equipment.EquipGear("WardenHelm_01") || Profile().Equipment.UnequipGear("PaddedHood_01"));
}

TEST_F(Equipping, ARefusedItemLeavesTheHandEmpty) {
  Profile().Equipment.EquipConsumable(Give(backpack, "HealthPack_01"));
  // A torch with quantity 0 is refused, but the health pack was already put away by then and does
  // not come back.
  EXPECT_FALSE(Profile().Equipment.EquipConsumable(MakeItem("Torch_01", 0)));
  EXPECT_EQ(news_.Take(), "+HealthPack_01, -HealthPack_01");
  EXPECT_TRUE(Profile().Equipment.GetEquippedConsumable().empty());
}

TEST_F(Equipping, AToolIsSavedOnlyWhenThePlayerChoseIt) {
  const Item axe = Give(backpack, "Axe_01");
  const Item pickaxe = Give(backpack, "Pickaxe_01");
  Profile().Save.ProfileChanged = false;
  // EquipTool leaves ProfileChanged alone, as does the refused wood; BackpackEquip with a tool
  // sets it. The flag is cleared after the gifts so that just these calls count.
  EXPECT_TRUE(Profile().Equipment.EquipTool(axe));
  EXPECT_FALSE(Profile().Equipment.BackpackEquip(Give(backpack, "Wood")));
  EXPECT_FALSE(Profile().Save.ProfileChanged);
  EXPECT_TRUE(Profile().Equipment.BackpackEquip(pickaxe));
  EXPECT_TRUE(Profile().Save.ProfileChanged);
  EXPECT_EQ(Profile().Equipment.GetEquippedTools(), Items{pickaxe});
}

TEST_F(Equipping, TheSynchronisedFormsChangeEachKindOnce) {
  const std::pair<const char*, const char*> cases[] = {
      {"Billhook_01", "drew Billhook_01, +Billhook_01, put away Billhook_01, -Billhook_01"},
      {"HideCap_01", "+HideCap_01, took off HideCap_01, -HideCap_01"},
      {"Axe_01", "+Axe_01, -Axe_01"},
      {"Torch_01", "+Torch_01, -Torch_01"}};
  for (const auto& [id, heard] : cases) {
    const Item item = Give(backpack, id);
    // Taking off what is not worn and putting on what is already worn both return false and stay
    // silent, so the expected text holds exactly one change each way.
    EXPECT_FALSE(Await(Profile().Equipment.SyncBackpackUnequip(item)));
    EXPECT_TRUE(Await(Profile().Equipment.SyncBackpackEquip(item)) && item->IsEquipped());
    EXPECT_FALSE(Await(Profile().Equipment.SyncBackpackEquip(item)));
    EXPECT_TRUE(Await(Profile().Equipment.SyncBackpackUnequip(item)) && !item->IsEquipped());
    EXPECT_EQ(news_.Take(), heard);
  }
  EXPECT_TRUE(Await(Profile().Equipment.SyncEquipGear(Profile().Inventories.GetBackpackItemByID("HideCap_01"))));
  EXPECT_FALSE(Await(Profile().Equipment.SyncBackpackEquip(Give(backpack, "Wood"))));
  // A tool that lies in the stash cannot be equipped.
  EXPECT_FALSE(Await(Profile().Equipment.SyncEquipTool(Give(stash, "Axe_01"))));
}

TEST_F(Equipping, TheBareHandsComeFirstAndNeverBreak) {
  const Item broken = Give(backpack, "Billhook_01");
  broken->Break();
  // Under construction for 10 s, the longbow is left out of the first list, which does include the
  // broken billhook.
  Give(backpack, "Longbow_01")->SetTimer(CreateTimer(TimerType::Constructing, 10, false));
  const auto ids = [](const auto& weapons) {
    std::string text;
    for (const auto& weapon : weapons) text += weapon->ID() + " ";
    return text;
  };
  EXPECT_EQ(ids(Profile().Equipment.GetWeaponsWithPunch()), "Punch_01 Billhook_01 ");
  PassSeconds(10);
  // The longbow's wait is over, and this list also leaves out what is broken, so the billhook is
  // gone from it.
  EXPECT_EQ(ids(Profile().Equipment.GetAvailableWeaponsWithPunch()), "Punch_01 Longbow_01 ");
  // Without a punch weapon the list just starts with the first real weapon.
  Profile().Equipment.PunchWeapon = nullptr;
  EXPECT_EQ(ids(Profile().Equipment.GetAvailableWeaponsWithPunch()), "Longbow_01 ");
}

class ItemActions : public StockFixture {
 protected:
  static ResponseStatus Do(ItemSlotAction action, const Item& item, int quantity = 1) {
    return Await(Profile().Equipment.ItemActionTask(action, item, quantity)).Status;
  }
};

TEST_F(ItemActions, AreRefusedWithTheirReason) {
  const Item axe = Give(backpack, "Axe_01");
  EXPECT_EQ(Do(ItemSlotAction::unequip, axe), WeaponNotEquiped);
  EXPECT_EQ(Do(ItemSlotAction::equip, axe), Success);
  EXPECT_EQ(Do(ItemSlotAction::equip, axe), ItemAlreadyEquiped);
  EXPECT_EQ(Do(ItemSlotAction::drop, nullptr), InvalidItem);
  // The item has to lie in the backpack; one in the stash counts as invalid even though the player
  // owns it.
  EXPECT_EQ(Do(ItemSlotAction::drop, Give(stash, "Axe_01")), InvalidItem);
  EXPECT_EQ(Do(ItemSlotAction::destroy, Give(backpack, "SilentRadio")), InvalidItem);
  // This action number is answered with Success but changes nothing: the axe in the backpack and
  // the one in the stash still make 2.
  EXPECT_EQ(Do(static_cast<ItemSlotAction>(9), axe), Success);
  EXPECT_EQ(Owned("Axe_01"), 2);
}

TEST_F(ItemActions, TakeTheGivenStackFirst) {
  const Item whole = Give(backpack, "Billhook_01");
  const Item broken = Give(backpack, "Billhook_01");
  broken->Break();
  // Both billhooks have the same ID, so it is the given instance that has to be picked, not the
  // first match.
  EXPECT_EQ(Do(ItemSlotAction::destroy, broken), Success);
  EXPECT_EQ(Profile().Inventories.GetBackpackWeapons()->GetAllItems(), Items{whole});

  // One full stack and a second of 3, which is the one returned. Dropping 5 uses up these 3 and
  // takes 2 more from the full stack, leaving the maximum less 2, and is announced once.
  const Item few = Give(backpack, "Wood", Record("Wood")->MaximumStack() + 3);
  EXPECT_EQ(Do(ItemSlotAction::drop, few, 5), Success);
  EXPECT_FALSE(few->Inventory());
  EXPECT_EQ(Owned("Wood"), Record("Wood")->MaximumStack() - 2);
  EXPECT_EQ(news_.Take(), "destroyed Billhook_01, dropped Wood");
}

TEST_F(ItemActions, ARepairTakesItsTimeAndItsRecipe) {
  Place("Stash_1");
  // The recipe lies in the stash, so a repair can draw on it there; for a broken item the whole
  // recipe is used up.
  Give(stash, Record("HideCap_01")->Recipe());
  const Item cap = Give(backpack, "HideCap_01");
  cap->Break();
  const auto response =
      Await(Profile().Equipment.ItemActionRequest({}, ItemSlotAction::repair, "Gear", cap->InstanceID(), 1));
  EXPECT_EQ(response.Time, ServerClock::GetServerTime());
  // The repair waits for the full crafting time, counted from the time in the response, although
  // the durability is back at its maximum at once.
  EXPECT_EQ(cap->Timer(), TimerInstance(TimerType::Constructing, response.Time, cap->Data()->CraftingTime()));
  EXPECT_EQ(cap->Durability(), cap->MaximumDurability());
  EXPECT_TRUE(Profile().Inventories.GetStashResources()->IsEmpty());
  EXPECT_EQ(news_.Take(), "repaired HideCap_01");
}

TEST_F(ItemActions, AreNamedByTheKindOfItem) {
  using enum EquipableOperation;
  // Crafting has its own name just for the tool; the other kinds here share craftWeapon, even the
  // resource. Where a kind cannot be repaired, dropped or destroyed the answer is none.
  const std::pair<const char*, std::vector<EquipableOperation>> cases[] = {
      {"Billhook_01", {craftWeapon, repairWeapon, dropWeapon, destroyWeapon}},
      {"Axe_01", {craftTool, repairTool, dropTool, destroyTool}},
      {"HideCap_01", {craftWeapon, repairGear, dropGear, destroyGear}},
      {"Torch_01", {craftWeapon, none, dropConsumable, destroyConsumable}},
      {"Wood", {craftWeapon, none, dropResource, destroyResource}},
      {"SilentRadio", {craftWeapon, none, none, none}}};
  for (const auto& [id, names] : cases) {
    const Item item = MakeItem(id);
    EXPECT_EQ(
        (std::vector{GetCraftingType(*item), GetRepairType(item.get()), GetDropType(*item), GetDestroyType(*item)}),
        names)
        << id;
  }
}

}  // namespace
