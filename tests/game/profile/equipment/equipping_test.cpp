#include "game/items/kinds/consumable_instance.h"
#include "stock_fixture.h"

using namespace Game;

namespace {

class Equipping : public StockFixture {
 protected:
  Equipping() {
    PlayerProfileComponent& profile = Profile();
    for (auto* equipped : {&profile.onEquipWeapon, &profile.onEquipTool}) Hear(*equipped, "+");
    for (auto* unequipped : {&profile.onUnequipWeapon, &profile.onUnequipTool}) Hear(*unequipped, "-");
    Hear(profile.onEquipGear, "+");
    Hear(profile.onUnequipGear, "-");
    Hear(profile.onEquipComsumable, "+");
    Hear(profile.onUnequipConsumable, "-");
  }
  template <class Kind>
  void Hear(Engine::Event<Kind>& event, const char* sign) {
    event.Subscribe(news_, [this, sign](Kind item) { news_.Note(sign + item->ID()); });
  }
};

TEST_F(Equipping, AWeaponReplacesTheOneInHand) {
  Profile().TryAddToEquippedWeapons("Billhook_01", 1);
  Profile().TryAddToEquippedWeapons("Longbow_01", 1);
  news_.Take();
  const Item billhook = Profile().GetEquippedItemByID("Billhook_01");
  EXPECT_TRUE(Profile().BackpackEquip(billhook));
  EXPECT_EQ(news_.Take(), "put away Longbow_01, -Longbow_01, drew Billhook_01, +Billhook_01");
  SaveAndReload();
  ASSERT_EQ(Profile().GetEquippedWeapons().size(), 1u);
  EXPECT_EQ(Profile().GetEquippedWeapons()[0]->ID(), "Billhook_01");
}

TEST_F(Equipping, GearReplacesOnlyWhatIsWornInItsPlace) {
  for (const char* id : {"HideCap_01", "HideJerkin_01", "PaddedHood_01"}) {
    Give(backpack, id);
    EXPECT_TRUE(Profile().EquipGear(id));
  }
  EXPECT_EQ(news_.Take(), "+HideCap_01, +HideJerkin_01, took off HideCap_01, -HideCap_01, +PaddedHood_01");
  EXPECT_EQ(Profile().GetEquippedGears().size(), 2u);
  EXPECT_FALSE(Profile().EquipGear("WardenHelm_01") || Profile().UnequipGear("PaddedHood_01"));
}

TEST_F(Equipping, ARefusedItemLeavesTheHandEmpty) {
  Profile().EquipConsumable(Give(backpack, "HealthPack_01"));
  EXPECT_FALSE(Profile().EquipConsumable(MakeItem("Torch_01", 0)));
  EXPECT_EQ(news_.Take(), "+HealthPack_01, -HealthPack_01");
  EXPECT_TRUE(Profile().GetEquippedConsumable().empty());
}

TEST_F(Equipping, AToolIsSavedOnlyWhenThePlayerChoseIt) {
  const Item axe = Give(backpack, "Axe_01");
  const Item pickaxe = Give(backpack, "Pickaxe_01");
  Profile().ProfileChanged = false;
  EXPECT_TRUE(Profile().EquipTool(axe));
  EXPECT_FALSE(Profile().BackpackEquip(Give(backpack, "Wood")));
  EXPECT_FALSE(Profile().ProfileChanged);
  EXPECT_TRUE(Profile().BackpackEquip(pickaxe));
  EXPECT_TRUE(Profile().ProfileChanged);
  EXPECT_EQ(Profile().GetEquippedTools(), Items{pickaxe});
}

TEST_F(Equipping, TheSynchronisedFormsChangeEachKindOnce) {
  const std::pair<const char*, const char*> cases[] = {
      {"Billhook_01", "drew Billhook_01, +Billhook_01, put away Billhook_01, -Billhook_01"},
      {"HideCap_01", "+HideCap_01, took off HideCap_01, -HideCap_01"},
      {"Axe_01", "+Axe_01, -Axe_01"},
      {"Torch_01", "+Torch_01, -Torch_01"}};
  for (const auto& [id, heard] : cases) {
    const Item item = Give(backpack, id);
    EXPECT_FALSE(Await(Profile().SyncBackpackUnequip(item)));
    EXPECT_TRUE(Await(Profile().SyncBackpackEquip(item)) && item->IsEquipped());
    EXPECT_FALSE(Await(Profile().SyncBackpackEquip(item)));
    EXPECT_TRUE(Await(Profile().SyncBackpackUnequip(item)) && !item->IsEquipped());
    EXPECT_EQ(news_.Take(), heard);
  }
  EXPECT_TRUE(Await(Profile().SyncEquipGear(Profile().GetBackpackItemByID("HideCap_01"))));
  EXPECT_FALSE(Await(Profile().SyncBackpackEquip(Give(backpack, "Wood"))));
  EXPECT_FALSE(Await(Profile().SyncEquipTool(Give(stash, "Axe_01"))));
}

TEST_F(Equipping, TheBareHandsComeFirstAndNeverBreak) {
  const Item broken = Give(backpack, "Billhook_01");
  broken->Break();
  Give(backpack, "Longbow_01")->SetTimer(Profile().CreateTimer(TimerType::Constructing, 10, false));
  const auto ids = [](const auto& weapons) {
    std::string text;
    for (const auto& weapon : weapons) text += weapon->ID() + " ";
    return text;
  };
  EXPECT_EQ(ids(Profile().GetWeaponsWithPunch()), "Punch_01 Billhook_01 ");
  PassSeconds(10);
  EXPECT_EQ(ids(Profile().GetAvailableWeaponsWithPunch()), "Punch_01 Longbow_01 ");
  Profile().PunchWeapon = nullptr;
  EXPECT_EQ(ids(Profile().GetAvailableWeaponsWithPunch()), "Longbow_01 ");
}

class ItemActions : public StockFixture {
 protected:
  static ResponseStatus Do(ItemSlotAction action, const Item& item, int quantity = 1) {
    return Await(Profile().ItemActionTask(action, item, quantity)).Status;
  }
};

TEST_F(ItemActions, AreRefusedWithTheirReason) {
  const Item axe = Give(backpack, "Axe_01");
  EXPECT_EQ(Do(ItemSlotAction::unequip, axe), WeaponNotEquiped);
  EXPECT_EQ(Do(ItemSlotAction::equip, axe), Success);
  EXPECT_EQ(Do(ItemSlotAction::equip, axe), ItemAlreadyEquiped);
  EXPECT_EQ(Do(ItemSlotAction::drop, nullptr), InvalidItem);
  EXPECT_EQ(Do(ItemSlotAction::drop, Give(stash, "Axe_01")), InvalidItem);
  EXPECT_EQ(Do(ItemSlotAction::destroy, Give(backpack, "SilentRadio")), InvalidItem);
  EXPECT_EQ(Do(static_cast<ItemSlotAction>(9), axe), Success);
  EXPECT_EQ(Owned("Axe_01"), 2);
}

TEST_F(ItemActions, TakeTheGivenStackFirst) {
  const Item whole = Give(backpack, "Billhook_01");
  const Item broken = Give(backpack, "Billhook_01");
  broken->Break();
  EXPECT_EQ(Do(ItemSlotAction::destroy, broken), Success);
  EXPECT_EQ(Profile().GetBackpackWeapons()->GetAllItems(), Items{whole});

  const Item few = Give(backpack, "Wood", Record("Wood")->MaximumStack() + 3);
  EXPECT_EQ(Do(ItemSlotAction::drop, few, 5), Success);
  EXPECT_FALSE(few->Inventory());
  EXPECT_EQ(Owned("Wood"), Record("Wood")->MaximumStack() - 2);
  EXPECT_EQ(news_.Take(), "destroyed Billhook_01, dropped Wood");
}

TEST_F(ItemActions, ARepairTakesItsTimeAndItsRecipe) {
  Place("Stash_1");
  Give(stash, Record("HideCap_01")->Recipe());
  const Item cap = Give(backpack, "HideCap_01");
  cap->Break();
  const auto response = Await(Profile().ItemActionRequest({}, ItemSlotAction::repair, "Gear", cap->InstanceID(), 1));
  EXPECT_EQ(response.Time, Profile().GetServerTime());
  EXPECT_EQ(cap->Timer(), TimerInstance(TimerType::Constructing, response.Time, cap->Data()->CraftingTime()));
  EXPECT_EQ(cap->Durability(), cap->MaximumDurability());
  EXPECT_TRUE(Profile().GetStashResources()->IsEmpty());
  EXPECT_EQ(news_.Take(), "repaired HideCap_01");
}

TEST_F(ItemActions, AreNamedByTheKindOfItem) {
  using enum EquipableOperation;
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
