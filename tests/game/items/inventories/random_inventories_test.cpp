/*
 * Runs 20,000 random steps on six inventories and checks after each that no unit was lost or
 * doubled. The methods that bring in or take out units book them by ID in units_, and UnitsHeld
 * counts the slots anew for comparison. Listeners on all inventories call Meddle, which starts
 * further moves or steps in the middle of a running one and sometimes throws. The books therefore
 * agree with the slots only between outermost steps, which is where the test compares them.
 */
#include <map>
#include <stdexcept>

#include "engine/base/random.h"
#include "game/core/owned_things.h"
#include "game/items/inventories/equipped_gear_inventory.h"
#include "game/items/inventories/equipped_weapon_inventory.h"
#include "game/items/queues/building_queues.h"
#include "inventory_fixture.h"

namespace Game {
namespace {

// Does anything at random with a few inventories, and again whatever comes to mind while they tell of it.
class RandomInventories : public InventoryFixture {
 protected:
  using InventoryPointer = std::shared_ptr<InventoryBase>;

  RandomInventories() {
    Ship("Clothes", R"([
        {"ID": "Helmet", "Category": "Gear", "Level": 50, "GearSlot": "Head", "IsEquippable": true},
        {"ID": "Vest", "Category": "Gear", "Level": 50, "GearSlot": "Chest", "IsEquippable": true}])");
    Initialized().GetTable<GearData>("Clothes");
    inventories_ = {std::make_shared<Inventory>(true),
                    std::make_shared<Inventory>(9, 9),
                    std::make_shared<Inventory>(4, 4),
                    std::make_shared<EquippedWeaponInventory>(metaData_->GetCategory("Weapon"), 3, 3),
                    std::make_shared<EquippedGearInventory>(metaData_->GetCategory("Gear"), 3, 3),
                    queue_};
    // Without stacking, units have to be spread over slots, which takes other paths than the
    // merging of the rest.
    inventories_[2]->IsStackable = false;
    for (const auto& inventory : inventories_) {
      for (auto* event : {&inventory->onItemDestroyed, &inventory->onItemDropped, &inventory->onItemUsed,
                          &inventory->onItemEquipped, &inventory->onItemUnequipped}) {
        event->Subscribe(listener_, [this](const auto& item) { Meddle(item); });
      }
      inventory->onItemInsert.Subscribe(listener_, [this](const auto& item, const auto&) { Meddle(item); });
      inventory->onItemAddQuantity.Subscribe(listener_, [this](const auto& item, int) { Meddle(item); });
      inventory->onItemRemoveQuantity.Subscribe(listener_, [this](const auto& item, int) { Meddle(item); });
    }
  }

  // Range leaves out its upper end, so adding 1 makes both min and max possible.
  int Pick(int min, int max) { return random_.Range(min, max + 1); }
  const InventoryPointer& AnyInventory() {
    return inventories_[static_cast<size_t>(Pick(0, static_cast<int>(inventories_.size()) - 1))];
  }
  // Often enough one that doesn't exist.
  int AnySlot(const InventoryBase& inventory) { return Pick(-1, inventory.CurrentMaximumCapacity()); }
  const char* AnyItem() {
    constexpr std::array items{"Wood", "Bandage", "Arrow", "Axe", "Bat_01", "Helmet", "Vest"};
    return items[static_cast<size_t>(Pick(0, items.size() - 1))];
  }

  // Acts in one of three calls and at most three levels deep, since every move it makes can bring
  // it back here. Half of the time it sends away the very item that is being told of, which is the
  // hardest case for the inventory in the middle of a change. The item may have no inventory any
  // more; Trade takes a null and returns false.
  void Meddle(const Item& item) {
    if (depth_ == 3 || Pick(0, 2) > 0) return;
    ++depth_;
    if (Pick(0, 1) == 0) {
      InventoryBase::Trade(item->Inventory(), item->Index(), AnyInventory(), -1, item->Quantity());
    } else {
      Step();
    }
    // Counted down before the throw below, or each failure would use up a level for good and the
    // meddling would soon stop.
    --depth_;
    if (Pick(0, 9) == 0) throw std::runtime_error("Listeners fail, too");
  }

  void Step() {
    const InventoryPointer inventory = AnyInventory();
    // Keeps the inventories that can grow from filling up without end.
    if (inventory->CurrentCapacity() > 15) return Empty(*inventory);
    const int slot = AnySlot(*inventory);
    const Item item = inventory->GetItemAt(slot);
    // Adding, moving and trading have two numbers each and so come twice as often as the rest.
    // Moving, trading and collecting only shift units between the inventories, so nothing is
    // booked for them.
    switch (Pick(0, 11)) {
      case 0:
      case 1:
        return Add(*inventory);
      case 2:
      case 3:
        inventory->MoveTo(slot, AnySlot(*inventory), Pick(-25, 25));
        return;
      case 4:
      case 5: {
        const InventoryPointer other = AnyInventory();
        InventoryBase::Trade(inventory, slot, other, AnySlot(*other), Pick(-25, 25));
        return;
      }
      case 6:
        return Remove(*inventory, *Record(AnyItem()), Pick(0, 30));
      case 7:
        // Includes -1, which stands for the whole stack, and 0.
        if (item) Remove(*inventory, *item, Pick(-1, item->Quantity()));
        return;
      case 8:
        // Booked before the drop, because listeners may change or move the item during it. DropAt
        // is called for empty slots and slots that don't exist, too.
        if (item) Lose(item->ID(), item->Quantity());
        inventory->DropAt(slot);
        return;
      case 9:
        if (!item || item->ID() != "Bandage") return;
        Lose("Bandage", 1);
        inventory->UseAt(slot);
        return;
      case 10:
        if (inventory != queue_) queue_->Collect(inventory);
        return;
      case 11:
        return Queue(item);
    }
  }
  void Add(InventoryBase& inventory) {
    // Goes from 0 to well above a stack of 20 Wood, so that one item may need several slots or
    // leave something over.
    const auto item = Make(AnyItem(), Pick(0, 45));
    item->SetIsMovable(true);
    // Booked before TryAdd, which may merge the item into other stacks and change its quantity.
    // What didn't fit is taken off again afterwards.
    units_[item->ID()] += item->Quantity();
    for (const auto& leftover : inventory.TryAdd(item)) Lose(leftover->ID(), leftover->Quantity());
  }
  // An item from a slot is already in the books and only changes its place. A new one is booked
  // only if the queue takes it, with the quantity read beforehand, and a negative loss adds it.
  void Queue(const Item& item) {
    if (item) {
      queue_->Enqueue(item);
      return;
    }
    const auto made = Make(AnyItem(), Pick(1, 45));
    const int quantity = made->Quantity();
    if (queue_->Enqueue(made)) Lose(made->ID(), -quantity);
  }
  void Remove(InventoryBase& inventory, const IInventoryItem& item, int quantity) {
    const std::string id = item.ID();
    int held = 0;
    // Removal reaches all stacks with the same ID, so the loss is limited by their sum: with 5 and
    // 7 Wood held, asking for 30 takes 12.
    for (const auto& stack : inventory.GetAllItems()) held += stack->ID() == id ? stack->Quantity() : 0;
    Lose(id, std::min(held, quantity == -1 ? item.Quantity() : quantity));
    inventory.TryRemoveItem(item, quantity);
  }
  void Empty(InventoryBase& inventory) {
    for (const auto& stack : inventory.GetAllItems()) Lose(stack->ID(), stack->Quantity());
    inventory.Empty();
  }
  void Lose(const std::string& id, int quantity) { units_[id] -= quantity; }

  std::map<std::string, int> UnitsHeld() const {
    std::map<std::string, int> held;
    // An ID stays in units_ when its last unit is gone, so it needs an entry of 0 here for the
    // maps to be equal.
    for (const auto& [id, units] : units_) held[id] = 0;
    for (const auto& inventory : inventories_) {
      for (int slot = 0; slot < inventory->CurrentMaximumCapacity(); ++slot) {
        const auto item = inventory->GetItemAt(slot);
        if (!item) continue;
        EXPECT_TRUE(item->Quantity() > 0 && item->Index() == slot && item->Inventory() == inventory);
        held[item->ID()] += item->Quantity();
      }
    }
    return held;
  }

  std::shared_ptr<InventoryQueue> queue_ = std::make_shared<TransformQueue>(nullptr, 4, 4);
  std::vector<InventoryPointer> inventories_;
  std::map<std::string, int> units_;  // that went in and didn't come out
  Engine::Random random_;
  int depth_ = 0;
  Engine::Referable listener_;
};

TEST_F(RandomInventories, NeitherLoseNorDoubleAnything) {
  for (int step = 0; step < 20'000; ++step) {
    Step();
    ASSERT_EQ(UnitsHeld(), units_) << "after step " << step;
    // The checks of the slots in UnitsHeld don't end the test by themselves; this stops at the
    // first step that breaks one.
    ASSERT_FALSE(HasFailure()) << "after step " << step;
  }
}

}  // namespace
}  // namespace Game
