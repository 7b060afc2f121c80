/*
 * Plays the backpack, stash, chest and transform screens with a simulated finger and checks what
 * their slots show. A test stocks the player's inventories or a chest, opens a screen on a tab,
 * and makes gestures at points that At takes from the slots. It then reads the grid back with
 * Seen, or asks Carried and Owned where the stock counts and not the place. Slots keep their
 * numbers when they are emptied, so a later gesture can rely on the gaps that an earlier one left.
 */
#include "game/data/records/items/category_data.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/screens/items/grids/transform_grid.h"
#include "game/ui/popups/global_event_manager.h"
#include "item_screens_fixture.h"

namespace Game {
namespace {

class BackpackScreen : public ItemScreens {
 protected:
  // OpenOn taps the tab once the screen is open, so slot 0 in a test is slot 0 of that tab's
  // inventory and not of everything that is carried.
  static BackpackMenu& Backpack(const char* tab) { return OpenOn<BackpackMenu>(UIManager::BackpackMenu, tab); }
  static StashMenu& Stash(const char* tab) { return OpenOn<StashMenu>(UIManager::StashMenu, tab); }
};

TEST_F(BackpackScreen, ADragMovesSwapsAndMerges) {
  // Wood lies in backpack slot 0 and Stone in slot 1; the stash starts with its own Wood in slot
  // 0.
  Give(backpack, "Wood", 5);
  Give(backpack, "Stone", 3);
  Give(stash, "Wood", 2);
  const StashMenu& menu = Stash("ResourceTab");
  // Slot 3 is free, so the stack moves there and slot 0 stays behind as a gap.
  Drag(At(menu.BackpackInventory, 0), At(menu.BackpackInventory, 3));
  EXPECT_EQ(Seen(menu.BackpackInventory), "-, Stone 3, -, Wood 5");
  // Different items trade places: Stone goes to the stash and its 2 Wood land in backpack slot 1.
  Drag(At(menu.BackpackInventory, 1), At(menu.StashInventory, 0));
  EXPECT_EQ(Seen(menu.StashInventory), "Stone 3");
  // Equal items merge in the target slot, 2 + 5 = 7, and the source slot is left empty.
  Drag(At(menu.BackpackInventory, 1), At(menu.BackpackInventory, 3));
  EXPECT_EQ(Seen(menu.BackpackInventory), "-, -, -, Wood 7");
}

TEST_F(BackpackScreen, NothingIsLostToTheTransformGridWhichIsNotSaved) {
  Give(stash, "Wood", 5);
  const auto& menu = OpenOn<TransformMenuOLD>("UI/TransformMenuOLD", "ResourceTab");
  // Without an item in slot 0 both gestures below would touch nothing and the test would pass for
  // no reason.
  ASSERT_EQ(Seen(menu.StashInventory), "Wood 5");
  // Both ways of moving a stack are tried, and each must leave the Wood in the stash.
  Drag(At(menu.StashInventory, 0), At(menu.TransformInventory, 0));
  DoubleTap(At(menu.StashInventory, 0));
  EXPECT_EQ(Seen(menu.StashInventory), "Wood 5");
  EXPECT_EQ(Seen(menu.TransformInventory), "");
}

TEST_F(BackpackScreen, OnlyAFingerThatGoesFarEnoughSidewaysDrags) {
  Give(backpack, "Wood", 5);
  const Engine::Vector2 wood = At(Backpack("ResourceTab").BackpackInventory, 0);
  // Each row is a distance, an angle and whether a drag must begin. The pairs enclose the limits:
  // between 49 and 51 pixels, between 25 and 30 degrees, and between 160 and 165 degrees.
  const std::tuple<float, float, bool> ways[] = {{49, 90, false}, {51, 90, true},  {51, 25, false},
                                                 {51, 30, true},  {51, 160, true}, {51, 165, false}};
  for (const auto& [pixels, angle, drags] : ways) {
    Press(wood);
    // Angle 0 points along positive y and 90 along negative x. For example, 51 pixels at 30
    // degrees is a move of about (-25.5, 44.2), which still counts as sideways enough.
    MoveTo(wood + pixels * Engine::Vector2(-std::sin(glm::radians(angle)), std::cos(glm::radians(angle))));
    // This has to be asked while the finger is down, because the release ends the drag.
    EXPECT_EQ(InventoryItems().IsDragging(), drags) << pixels << " pixels at " << angle;
    Release();
    // The pause separates the rounds, so that one press and the next are not taken for a double
    // tap.
    Wait(0.6);
  }
}

TEST_F(BackpackScreen, AFingerThatBeganElsewhereDropsNothing) {
  Give(backpack, "Wood", 5);
  const StashMenu& menu = Stash("ResourceTab");
  // This leaves the Wood as the item touched last, which the next finger must not pick up.
  Tap(At(menu.BackpackInventory, 0));
  Wait(0.5);
  // The point halfway between two slot centres belongs to neither slot, so the drag begins without
  // an item.
  const Engine::Vector2 betweenSlots = (At(menu.StashInventory, 3) + At(menu.StashInventory, 4)) / 2.f;
  Drag(betweenSlots, At(menu.StashInventory, 1));
  // Had the drag used the item of the earlier tap, the Wood would now lie in the stash.
  EXPECT_EQ(Carried("Wood"), 5);
}

TEST_F(BackpackScreen, TwoQuickTapsSendAStackOverAndTwoSlowOnesOpenItsMenu) {
  Give(backpack, "Wood", 5);
  const StashMenu& menu = Stash("ResourceTab");
  // Taps half a second apart stay single taps, so the second one must leave the menu open and the
  // stack where it is.
  for (int tap = 0; tap < 2; ++tap) {
    Tap(At(menu.BackpackInventory, 0));
    Wait(0.5);
    EXPECT_TRUE(InventoryItems().ContextMenu->IsShown());
  }
  // The quick pair moves the whole stack and also closes the menu that the slow taps left open.
  DoubleTap(At(menu.BackpackInventory, 0));
  EXPECT_EQ(Seen(menu.BackpackInventory), "");
  EXPECT_EQ(Seen(menu.StashInventory), "Wood 5");
  EXPECT_FALSE(InventoryItems().ContextMenu->IsShown());
}

TEST_F(BackpackScreen, AnItemAtTheEdgeScrollsTheStashUntilItsMenuGoes) {
  Give(backpack, "Wood", 5);
  const StashMenu& menu = Stash("ResourceTab");
  // The finger is not lifted in this test, so the drag is still going on when the menu is closed.
  BeginDrag(At(menu.BackpackInventory, 0));
  MoveTo(Middle(*menu.StashInventory->BottomZone));
  // The position is taken before frames run; the two frames below then scroll the content by 30
  // units.
  const float before = menu.StashInventory->ScrollView->Content().AnchoredPosition().y;
  Frames(2);
  EXPECT_NEAR(menu.StashInventory->ScrollView->Content().AnchoredPosition().y - before, 30, 0.1);

  // Closing the menu in the middle of a drag must end the drag and hide the copy that follows the
  // finger, since no release will do it.
  Menus().Pop();
  Settle();
  EXPECT_FALSE(InventoryItems().IsDragging());
  EXPECT_FALSE(InventoryItems().DragItemCopie->IsActive());
}

TEST_F(BackpackScreen, ADoubleTapEquipsAndTakesThePlaceOfTheFirstWeaponOrOfABrokenOne) {
  for (const char* id : {"Billhook_01", "Longbow_01", "Revolver_01", "Shotgun_01"}) Give(backpack, id);
  const BackpackMenu& menu = Backpack("WeaponTab");
  // The first three double taps fill the three weapon places. The fourth finds none free, so the
  // Shotgun takes place 0 and the Billhook goes back to slot 3, where the Shotgun came from.
  for (size_t slot = 0; slot < 4; ++slot) DoubleTap(At(menu.BackpackInventory, slot));
  EXPECT_EQ(Seen(menu.WeaponInventory), "Shotgun_01, Longbow_01, Revolver_01");
  EXPECT_EQ(Seen(menu.BackpackInventory), "-, -, -, Billhook_01");

  // A broken weapon is replaced before the first one: the Billhook goes to place 1 and the Shotgun
  // keeps place 0.
  Weapons().GetItemAt(1)->Break();
  DoubleTap(At(menu.BackpackInventory, 3));
  EXPECT_EQ(Seen(menu.WeaponInventory), "Shotgun_01, Billhook_01, Revolver_01");
}

TEST_F(BackpackScreen, WhereNothingScrollsADragGoesUpAndDownToo) {
  Weapons().TryAddRange(Items{MakeItem("Longbow_01"), MakeItem("Revolver_01")});
  const BackpackMenu& menu = Backpack("WeaponTab");
  // Drag would not do here, because it begins with a sideways move that starts a drag by itself.
  // This finger goes straight from one weapon place to the other.
  Press(At(menu.WeaponInventory, 1));
  MoveTo(At(menu.WeaponInventory, 0));
  Release();
  Wait(0.2);
  EXPECT_EQ(Seen(menu.WeaponInventory), "Revolver_01, Longbow_01");
}

TEST_F(BackpackScreen, GearGoesOnlyToItsOwnPlace) {
  Give(backpack, "HideCap_01");
  Give(backpack, "HideJerkin_01");
  const BackpackMenu& menu = Backpack("GearTab");
  // Gear place 1 isn't the cap's and a weapon place takes no gear, so the cap must still be in
  // slot 0 after both drags.
  Drag(At(menu.BackpackInventory, 0), At(menu.GearInventory, 1));
  Drag(At(menu.BackpackInventory, 0), At(menu.WeaponInventory, 0));
  EXPECT_EQ(Carried("HideCap_01"), 1);
  Drag(At(menu.BackpackInventory, 0), At(menu.GearInventory, 0));
  // Backpack slot 1 holds the jerkin, and a swap would put it into the cap's place. The drag is
  // refused and both stay where they are.
  Drag(At(menu.GearInventory, 0), At(menu.BackpackInventory, 1));
  EXPECT_EQ(Seen(menu.GearInventory), "HideCap_01");
  EXPECT_EQ(Seen(menu.BackpackInventory), "-, HideJerkin_01");
}

TEST_F(BackpackScreen, UnequippingNeedsRoomAndWorksForAWeaponThatIsNotInHand) {
  Weapons().TryAddRange(Items{MakeItem("Longbow_01"), MakeItem("Revolver_01")});
  // With no free weapon slot in the backpack, an unequipped weapon has nowhere to go.
  FillUp(Profile().Inventories.GetBackpackWeapons(), "Billhook_01");
  int refusals = 0;
  GlobalEventManager::Events().InventoryIsFull.Subscribe(hub, [&](const auto&) { ++refusals; });
  const BackpackMenu& menu = Backpack("ResourceTab");
  // On a weapon that is already equipped the same button takes it off.
  Choose(At(menu.WeaponInventory, 1), "EquipButton");
  EXPECT_EQ(refusals, 1);
  EXPECT_TRUE(Weapons().GetItemAt(1)->IsEquipped());

  // This makes room behind the screen's back; the context menu is closed so that the next Choose
  // opens it afresh.
  Profile().Inventories.GetBackpackWeapons()->Empty();
  InventoryItems().CloseContextMenu();
  EXPECT_FALSE(InventoryItems().ContextMenu->EquipButton->Object().IsActive());  // no marker finds it
  // The Longbow leaves a gap in place 0 and the Revolver doesn't move up.
  Choose(At(menu.WeaponInventory, 0), "EquipButton");
  EXPECT_EQ(Seen(menu.WeaponInventory), "-, Revolver_01");
  EXPECT_EQ(Seen(menu.BackpackInventory), "Longbow_01");
}

TEST_F(BackpackScreen, WhatIsMadeReadyFromTheStorehouseIsCarried) {
  Give(stash, "Torch_01", 2);
  const StashMenu& menu = Stash("ConsumableTab");
  // Equipping from the stash moves the whole stack of two into the backpack and marks it equipped
  // there.
  Choose(At(menu.StashInventory, 0), "EquipButton");
  EXPECT_EQ(Seen(menu.StashInventory), "");
  EXPECT_EQ(Seen(menu.BackpackInventory), "Torch_01 2");
  EXPECT_TRUE(Profile().Inventories.GetBackpackConsumbles()->GetItemAt(0)->IsEquipped());
}

TEST_F(BackpackScreen, TheContextMenuComparesWithTheWeaponInHandAndStaysOnTheScreen) {
  Weapons().TryAdd(MakeItem("Billhook_01"));
  // Six of them are needed to put an item into slot 5.
  for (int count = 0; count < 6; ++count) Give(backpack, "BillhookRare_01");
  const Engine::Vector2 rightmost = At(Backpack("WeaponTab").BackpackInventory, 5);
  Tap(rightmost);
  Frames(2);
  const ContextMenuInstance& menu = *InventoryItems().ContextMenu;
  const auto rows = menu.StatsContainer->GetAllBelow<ContextMenuStatsItem>();
  ASSERT_EQ(rows.size(), 3);
  // The comparison is with the Billhook_01 that is equipped, so a better value marks the rarer
  // weapon.
  EXPECT_EQ(rows[0]->StatDiff(), ContextMenuStatsItem::statDiffType::Better);
  const Engine::Rect area = menu.ContainerRT->ScreenArea().value();
  // The menu must end to the left of the tapped slot's centre and must not reach below the lower
  // edge of the screen.
  EXPECT_LT(area.Maximum.x, rightmost.x);
  EXPECT_GE(area.Minimum.y, 0);
}

TEST_F(BackpackScreen, TheContextMenuCountsTheShotsThatAPerkAddsAndPraisesAShorterReload) {
  Weapons().TryAdd(MakeItem("LongRifle_01"));
  const Item revolver = Give(backpack, "Revolver_01");
  // The stat is set on this one item, so a row that shows 10 proves that the item's own stats are
  // read and not just its record.
  revolver->GetGameplayStats()->InitializeStat(GameplayEffects::GameplayStat::MaximumAmmoQuantity, 10);
  Tap(At(Backpack("WeaponTab").BackpackInventory, 0));
  Frames(2);
  const auto rows = InventoryItems().ContextMenu->StatsContainer->GetAllBelow<ContextMenuStatsItem>();
  ASSERT_EQ(rows.size(), 5);
  EXPECT_EQ(rows[3]->StatValue(), 10);
  // For the reload the smaller value has to be rated as the better one.
  EXPECT_EQ(rows[4]->StatDiff(), ContextMenuStatsItem::statDiffType::Better);
}

TEST_F(BackpackScreen, SalvagingAndDestroyingAskFirst) {
  Give(backpack, "Billhook_01");
  Give(backpack, "Fibre", 4);
  const BackpackMenu& menu = Backpack("ResourceTab");
  Choose(At(menu.BackpackInventory, 0), "DestroyButton");
  // Closing the question must leave all 4 Fibre; only the second round below confirms it.
  ASSERT_TRUE(TapControl("CloseButton"));
  Shown<BackpackMenu>();
  EXPECT_EQ(Carried("Fibre"), 4);
  Choose(At(menu.BackpackInventory, 0), "DestroyButton");
  ASSERT_TRUE(TapControl("ActionButton"));
  EXPECT_EQ(Seen(Shown<BackpackMenu>().BackpackInventory), "");

  // The Billhook lies on another tab, so it wasn't in the slot that the steps above used.
  TapControl("WeaponTab");
  Choose(At(menu.BackpackInventory, 0), "SalvageButton");
  ASSERT_TRUE(TapControl("ActionButton"));
  EXPECT_EQ(Owned("Billhook_01"), 0);
  // Salvaging removes the weapon and pays back one Wood.
  EXPECT_EQ(Owned("Wood"), 1);
}

TEST_F(BackpackScreen, ARedirectionOpensTheItemsMenu) {
  const Item cap = Give(backpack, "HideCap_01");
  // The subcategory alone selects the Gear tab and opens the cap's context menu, so the button can
  // be tapped without touching a slot first.
  const auto& menu = Open<BackpackMenu>(UIManager::BackpackMenu, PushParam{{cap->SubCategory()->ID()}});
  EXPECT_EQ(menu.BackpackInventory->CurrentType(), TabsType::Gear);
  ASSERT_TRUE(TapControl("EquipButton"));
  EXPECT_TRUE(Gear().HasItem("HideCap_01"));
}

TEST_F(BackpackScreen, AChestSwapsOnlyWhatTheBackpackWouldKeep) {
  Give(backpack, "Billhook_01");
  const BackpackMenu& menu = OpenChestWith({MakeItem("Wood", 5)});
  TapControl("WeaponTab");
  // A swap would bring Wood into a weapon slot, which can't keep it, so nothing moves.
  Drag(At(menu.BackpackInventory, 0), At(menu.LootInventory, 0));
  EXPECT_EQ(Seen(menu.BackpackInventory), "Billhook_01");

  // While a chest is open a double tap sends the item to the chest's next free slot instead of
  // equipping it.
  DoubleTap(At(menu.BackpackInventory, 0));
  EXPECT_EQ(Seen(menu.LootInventory), "Wood 5, Billhook_01");
  EXPECT_TRUE(Weapons().IsEmpty());
}

TEST_F(BackpackScreen, CurrenciesGoIntoThePurseAndNeverIntoASlot) {
  Give(backpack, "Wood", 5);
  const int gems = Gems();
  const BackpackMenu& menu = OpenChestWith({MakeItem("Gem", 3), MakeItem("Food", 6), MakeItem("Stone", 2)});
  // Slot 0 of the chest holds the Gem, and a swap would put a currency into a backpack slot.
  Drag(At(menu.BackpackInventory, 0), At(menu.LootInventory, 0));
  EXPECT_EQ(Seen(menu.BackpackInventory), "Wood 5");

  int missing = 0;
  GlobalEventManager::Events().StorageIsMissing.Subscribe(hub, [&] { ++missing; });
  // The Gems go to the purse and the Stone to a slot, while the Food stays in chest slot 1 because
  // no storage takes it. The event must come once, and the button stays enabled for what is left.
  menu.LootInventory->CollectAll();
  EXPECT_EQ(Gems(), gems + 3);
  EXPECT_EQ(Seen(menu.BackpackInventory), "Wood 5, Stone 2");
  EXPECT_EQ(Seen(menu.LootInventory), "-, Food 6");
  EXPECT_EQ(missing, 1) << "His backpack isn't full: nothing of his stores food.";
  EXPECT_TRUE(menu.LootInventory->CollectAllButton->IsEnable());
}

TEST_F(BackpackScreen, AnEmptyChestOffersNothingToCollect) {
  Give(backpack, "Wood", 5);
  const BackpackMenu& menu = OpenChestWith({});
  EXPECT_FALSE(menu.LootInventory->CollectAllButton->IsEnable());
  // The button follows the contents, so an item dropped into the empty chest enables it again.
  Drag(At(menu.BackpackInventory, 0), At(menu.LootInventory, 0));
  EXPECT_TRUE(menu.LootInventory->CollectAllButton->IsEnable());
}

TEST_F(BackpackScreen, CollectingAllLeavesWhatFindsNoRoom) {
  // Only the weapon slots are full; resources and gear have room of their own.
  FillUp(Profile().Inventories.GetBackpackWeapons(), "Billhook_01");
  const BackpackMenu& menu = OpenChestWith({MakeItem("Longbow_01"), MakeItem("Wood", 5), MakeItem("HideCap_01")});
  ASSERT_TRUE(TapControl("CollectAllButton"));
  EXPECT_EQ(Seen(menu.LootInventory), "Longbow_01");
  // 5 Wood and 1 cap make 6.
  EXPECT_EQ(Carried("Wood") + Carried("HideCap_01"), 6);
  // The same menu is still on top, so leftover loot keeps the chest open.
  EXPECT_EQ(&Shown<BackpackMenu>(), &menu);
}

TEST_F(BackpackScreen, CollectingAllFillsThePurseBesideAFullBackpack) {
  // The Stone finds no slot, but the Gems need none and must not be held up by it.
  FillUp(Profile().Inventories.GetBackpackResources(), "Wood");
  const int gems = Gems();
  const BackpackMenu& menu = OpenChestWith({MakeItem("Stone", 2), MakeItem("Gem", 3)});
  ASSERT_TRUE(TapControl("CollectAllButton"));
  EXPECT_EQ(Seen(menu.LootInventory), "Stone 2");
  EXPECT_EQ(Gems(), gems + 3);
}

TEST_F(BackpackScreen, StoringAllTakesWhatTheTabShowsAndPutsNothingOn) {
  Give(backpack, "Wood", 5);
  Give(backpack, "Stone", 3);
  Give(backpack, "Longbow_01");
  Weapons().TryAdd(MakeItem("Billhook_01"));
  // The stash can take no further weapon, while its resource slots are free.
  FillUp(Profile().Inventories.GetStashWeapons(), "Billhook_01");
  const StashMenu& menu = Stash("ResourceTab");
  ASSERT_TRUE(TapControl("StoreAllButton"));
  EXPECT_EQ(Seen(menu.BackpackInventory), "");
  EXPECT_EQ(Seen(menu.StashInventory), "Wood 5, Stone 3");

  ASSERT_TRUE(TapControl("WeaponTab"));
  // The Longbow can't be stored, and it must not land in a free weapon place instead, as a double
  // tap in the backpack would do.
  ASSERT_TRUE(TapControl("StoreAllButton"));
  EXPECT_EQ(Seen(menu.BackpackInventory), "Longbow_01");
  EXPECT_EQ(&Shown<StashMenu>(), &menu);
}

TEST_F(BackpackScreen, StoringAllFillsUpTheStacksOfAFullStorehouse) {
  const auto store = Profile().Inventories.GetStashResources();
  // One open stack of Stone comes first, then full stacks of Brick until no slot is free. A full
  // stack absorbs nothing, so each Brick added takes a new slot and the loop ends.
  store->TryAdd(MakeItem("Stone"));
  while (!store->IsFull(/*checkStackable=*/false)) store->TryAdd(MakeItem("Brick", Record("Brick")->MaximumStack()));
  Give(backpack, "Wood", 5);
  Give(backpack, "Stone", 3);
  const StashMenu& menu = Stash("ResourceTab");
  ASSERT_TRUE(TapControl("StoreAllButton"));
  // The 3 Stone join the single one in the stash, but the Wood has neither a stack nor a slot
  // there and stays.
  EXPECT_EQ(Seen(menu.BackpackInventory), "Wood 5");
}

}  // namespace
}  // namespace Game
