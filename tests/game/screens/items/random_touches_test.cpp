/*
 * Plays 250 random gestures on each item screen and checks after each one that no item has
 * vanished or doubled. Count adds up the units in all the places where the fixture's items can
 * lie, and expected_ holds what that sum should be. Handlers for destroying, crafting, recycling
 * and queueing correct expected_ as the game reports them, so KeepTheBooks has to run before the
 * first gesture. Gesture picks its points from the controls on screen, with a seeded generator.
 */
#include <map>
#include <random>

#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/tables/recipe_tables.h"
#include "game/items/inventories/inventory.h"
#include "game/items/queues/inventory_queue_timer.h"
#include "game/profile/buildings/queue_buildings.h"
#include "game/profile/buildings/rodiv_building_instance.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/quest_book/player_inbox.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_stock.h"
#include "item_screens_fixture.h"
#include "log_lines.h"

namespace Game {
namespace {

using Books = std::map<std::string, int>;  // units by subcategory, which an upgrade doesn't change

// Two fingers tap, drag and linger at random on a real screen. After every gesture all that the player has must be what
// there was, but for what the game has announced as made, paid or given up.
class RandomTouches : public ItemScreens,
                      public testing::WithParamInterface<const char*>,
                      public Event::IPlayerInventoryEventHandler {
 protected:
  RandomTouches() {
    Place("Headquarters_1");
    for (const char* id : {"Wood", "Stone", "Fibre", "Hide", "Plank", "IronBar"}) {
      Give(backpack, id, 17);
      Give(stash, id, 130);
      Profile().Inventories.lostInventory->TryAdd(MakeItem(id, 7));
    }
    for (const char* id : {"Billhook_01", "Longbow_01", "Revolver_01", "Shotgun_01", "HideCap_01", "PaddedHood_01",
                           "HideJerkin_01", "HideBreeches_01"}) {
      Give(backpack, id);
      // The copies in the stash are worn, which gives the gunsmith something to repair.
      WearDown(Give(stash, id), 5);
    }
    Weapons().TryAdd(MakeItem("Billhook_01"));
    Gear().TryAdd(MakeItem("PaddedCoat_01"));
    SetGems(10000);
    Event::PlayerInventoryEventDispatcher::Register(*this);
  }

  // Units may be negative, as for a price that was paid. Billhook_01 and Billhook_02 share an
  // entry, so an upgrade changes no total.
  static void Enter(Books& books, const IInventoryItem& item, int units) { books[item.SubCategory()->ID()] += units; }
  static void Enter(Books& books, const ResourceList& resources, int sign) {
    for (const auto& [resource, quantity] : resources) Enter(books, *resource, sign * quantity);
  }

  Books Count() const {
    // Starting from the known keys at zero keeps an entry for something that was used up. Without
    // it the map would lack that key and differ from an expected count of 0.
    Books books = expected_;
    for (auto& entry : books) entry.second = 0;
    // The station's items are taken from rodivInventory while it exists and from
    // PreRecoveryInventory otherwise, never from both, or they would count twice.
    const auto chosen = station_->rodivInventory ? station_->rodivInventory : station_->PreRecoveryInventory;
    // An item may wait in the inbox, a chest or a queue as well as in a slot. A place left out
    // here would look like a loss as soon as a gesture moved something there.
    for (const Items& items :
         {Profile().Equipment.GetNonEquippedItems(), Profile().Equipment.GetEquippedItems(),
          Items(Profile().Inbox.InboxInventoryMessages), Profile().Inventories.lostInventory->GetAllItems(),
          chosen->GetAllItems(), chest_.Inventory()->GetAllItems(), gunsmith_->Queue()->GetAllItems(),
          sawpit_->Queue()->GetAllItems(), workbench_->Queue()->GetAllItems()}) {
      for (const Item& item : items) Enter(books, *item, item->Quantity());
    }
    return books;
  }

  void KeepTheBooks() {
    // The present stock is the starting point, and from here on only the handlers change it.
    expected_ = Count();
    // A stack that was destroyed has nothing left to count.
    Profile().Inventories.OnGainOrLoss.Subscribe(*this, [this](const std::string&, int change) { change_ = change; });
    // This relies on the gain or loss being reported before the destruction. The change is
    // negative for a loss, so entering it lowers the expected count.
    Profile().Stock.onBackpackDestroyItem.Subscribe(*this, [this](Item item) { Enter(expected_, *item, change_); });
    gunsmith_->Queue()->OnItemEnqueue.Subscribe(*this, [this](const Item&) {
      // The newest entry stands at the end of the queue, and its timer tells a repair from an
      // upgrade. The item itself is still counted in the queue, so only the price is entered.
      const Item item = gunsmith_->Queue()->GetAllItems().back();
      const bool isRepair = item->Timer()->Type == TimerType::Repairing;
      Enter(expected_,
            isRepair ? gunsmith_->GetRepairCost(*item) : Data().Recipes.GetUpgradeItemData(*item)->RecipeResources(),
            -1);
    });
    // The product is counted in the queue from the moment it is ordered, so price and output are
    // both entered now and not at the end.
    sawpit_->Queue()->OnItemEnqueue.Subscribe(*this, [this](const Item& product) {
      for (const TransformationData* recipe : Data().Recipes.GetTransformationData(sawpit_.get())) {
        // Sawpit_1 works at level 1, so recipes of other levels are passed over, as are those
        // whose first output isn't this product.
        if (recipe->BuildingLevel() != 1 || recipe->Output().begin()->first != product->Data()) continue;
        Enter(expected_, recipe->Recipe(), -1);
        Enter(expected_, recipe->Output(), 1);
      }
    });
  }
  void PlayerInventoryEventHandler_OnCraftItem(Item item) override {
    // Its output was entered when it was queued, and a second entry would double it.
    if (item->ItemType() == EItemType::Resource) return;  // a transformation has ended
    // The crafted units come in and the recipe's resources go out.
    Enter(expected_, *item, item->Quantity());
    Enter(expected_, item->Data()->Recipe(), -1);
  }
  void PlayerInventoryEventHandler_OnRecycleItem(Item item) override {
    // One unit is given up for the resources that the recycling pays back.
    Enter(expected_, *item, -1);
    Enter(expected_, *PlayerStock::GetRecycleCost(*item), 1);
  }

  // Gives 0 to limit - 1. The limit must not be 0, which SomePoint ensures by looking for controls
  // first.
  int Below(size_t limit) { return static_cast<int>(chance_() % limit); }

  // Mostly where there is something to touch, and rather on items and buttons than on empty slots.
  Engine::Vector2 SomePoint(const std::vector<Engine::SeenControl>& controls) {
    // Up to 20 controls are tried. Dull ones, such as empty slots or the back button that would
    // leave the screen, are accepted about once in 25 times.
    for (int attempt = 0; attempt < 20 && !controls.empty(); ++attempt) {
      const Engine::SeenControl& control = controls[static_cast<size_t>(Below(controls.size()))];
      const auto* slot = control.Object ? control.Object->GetAbove<BaseSlot>() : nullptr;
      const bool isDull = !control.IsControl || control.Name == "BackButton" || (slot && !slot->ItemIsDisplayed());
      if (!isDull || Below(25) == 0) return (control.ScreenRect.Minimum + control.ScreenRect.Maximum) / 2.f;
    }
    // With no control found, any point of a 1280 by 720 screen will do.
    return {Below(1280), Below(720)};
  }

  void Gesture() {
    const auto controls = Engine::SeenControls();
    const Engine::Vector2 point = SomePoint(controls);
    // Kinds 0 to 2 tap once, 3 and 4 tap twice, since 3 / 3 and 4 / 3 are both 1, and 5 to 7 drag.
    const int kind = Below(8);
    if (kind < 5) {
      for (int tap = 0; tap <= kind / 3; ++tap) Tap(point);
    } else {
      BeginDrag(point);
      MoveTo(SomePoint(controls));
      // Kind 7 lets a second finger touch and lift while the first still holds its drag.
      if (kind == 7) Press(SomePoint(controls), /*finger=*/1), Release(/*finger=*/1);
      Release();
    }
    // About once in 20 gestures ten minutes pass, so that queued work can end. Half of the
    // gestures are followed by the next one without a pause, which lets taps run together.
    if (Below(20) == 0) PassSeconds(600);
    if (Below(2) == 0) Engine::FrameLoop::Step(0.2);
  }

  void OpenTheScreen() {
    const std::string address = GetParam();
    // This name is no screen's address: it stands for the backpack menu opened on the chest.
    if (address == "UI/Chest") return void(Open<Menu>(UIManager::BackpackMenu, &chest_));
    BuildingPushParam param;
    // Screens other than these two get the gunsmith as their building.
    param.buildingInstance = address == UIManager::TransformMenu            ? Building(sawpit_)
                             : address == MenuAddresses::WeaponCraftingMenu ? Building(workbench_)
                                                                            : gunsmith_;
    Open<Menu>(address, param);
  }

  template <class Kind>
  static std::shared_ptr<Kind> Placed(const char* id) {
    // The result is null if the placed building is of another class than Kind.
    return std::dynamic_pointer_cast<Kind>(Place(id));
  }

  std::shared_ptr<RepairUpgradeBuildingInstance> gunsmith_ = Placed<RepairUpgradeBuildingInstance>("Gunsmith_2");
  std::shared_ptr<TransformBuildingInstance> sawpit_ = Placed<TransformBuildingInstance>("Sawpit_1");
  std::shared_ptr<CraftBuildingInstance> workbench_ = Placed<CraftBuildingInstance>("Workbench_2");
  std::shared_ptr<RodivBuildingInstance> station_ = Placed<RodivBuildingInstance>("RecoveryStation_1");
  // The chest holds a resource, a weapon and a piece of gear, so each of these kinds can be moved
  // out of it.
  ChestComponent& chest_ = ChestWith({MakeItem("Wood", 9), MakeItem("Revolver_01"), MakeItem("HideCap_01")});
  Books expected_;
  int change_ = 0;  // the latest that somebody has asked for
  // The fixed seed repeats the same gestures in every run, so a failure can be reproduced.
  std::mt19937 chance_{7};
};

TEST_P(RandomTouches, LoseNothingAndDoubleNothing) {
  PlayerInventories& inventories = Profile().Inventories;
  KeepTheBooks();
  std::vector<std::string> errors;
  // Error lines are gathered during the whole run and compared at the end, where a failure prints
  // their texts.
  Engine::Log::Written().Subscribe(*this, [&](Engine::LogLevel level, const std::string& text) {
    const bool isOfTheShop = text.starts_with("Store ID");  // which has no backend here
    if (level == Engine::LogLevel::Error && !isOfTheShop) errors.push_back(text);
  });
  int changes = 0;
  const auto countChange = [&](auto&&...) { ++changes; };
  for (const auto& inventory : std::vector<std::shared_ptr<InventoryBase>>{
           inventories.GetBackpackWeapons(), inventories.GetBackpackResources(), inventories.GetBackpackGears(),
           inventories.GetBackpackTools(), inventories.GetBackpackConsumbles(), inventories.EquippedWeapons,
           gunsmith_->Queue(), sawpit_->Queue(), workbench_->Queue(), station_->PreRecoveryInventory}) {
    inventory->onItemInsert.Subscribe(*this, countChange);
  }

  for (int gesture = 0; gesture < 250; ++gesture) {
    // The screen is opened again when just one menu is left, and in any case at gestures 0, 40, 80
    // and so on, so that a popup or a side path can't hold the rest of the run.
    if (Menus().Count() == 1 || gesture % 40 == 0) OpenTheScreen();
    Gesture();
    // The first mismatch ends the test, since each later count would carry the same error along.
    ASSERT_EQ(Count(), expected_) << "after gesture " << gesture;
  }
  EXPECT_EQ(errors, std::vector<std::string>());
  EXPECT_GT(changes, 0);  // or the fingers have hit nothing
}

// The name of each run is its address without the first three characters, so "UI/Chest" becomes
// "Chest". GoogleTest accepts no slash in such a name.
INSTANTIATE_TEST_SUITE_P(OnEveryScreen, RandomTouches,
                         testing::Values(UIManager::BackpackMenu, "UI/Chest", UIManager::StashMenu,
                                         UIManager::CraftingMenu, MenuAddresses::WeaponCraftingMenu,
                                         UIManager::UpgradeItemMenu, UIManager::TransformMenu, UIManager::RodivMenu),
                         [](const auto& screen) { return std::string(screen.param + 3); });

}  // namespace
}  // namespace Game
