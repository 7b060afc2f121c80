/*
 * Turns short texts into filled inventories and back, so that tests can state and compare whole
 * layouts as strings. With cuts a text into slots and fills them through ItemOf, and SlotsOf reads
 * the slots back through ToText in the same notation. InventoryLog subscribes to the events of an
 * inventory and appends one line for each, in the order in which they arrive, until Take hands the
 * lines over and clears them.
 */
#pragma once

#include "game/core/owned_things.h"
#include "game/items/inventories/inventory_base.h"
#include "game/items/item_fixture.h"

namespace Game {

// Inventories are written as their slots: "Wood 15, -, Bat_01 1".
class InventoryFixture : public ItemFixture {
 protected:
  // Needs a space in the text: "Wood 15" gives the ID "Wood" and parses " 15", while "Wood" alone
  // makes substr throw.
  Item ItemOf(std::string_view slot) const {
    const size_t space = slot.find(' ');
    const auto item = Make(std::string(slot.substr(0, space)).c_str(), Engine::Parse<int>(slot.substr(space)).value());
    // Trade refuses an item that isn't movable, so each one is made movable here.
    item->SetIsMovable(true);
    return item;
  }
  template <class Kind = InventoryBase, class... Category>
  std::shared_ptr<Kind> With(std::string_view slots, Category... category) const {
    const std::vector<std::string_view> parts = Engine::Split(slots, ',');
    const int size = static_cast<int>(parts.size());
    // The number of parts sets the size, so "Wood 8, -" makes two slots. A category, if there is
    // one, goes first.
    const auto inventory = std::make_shared<Kind>(category..., size, size);
    for (size_t i = 0; i < parts.size(); ++i) {
      const std::string_view slot = Engine::Trim(parts[i]);
      if (slot != "-") inventory->InsertItemAt(ItemOf(slot), static_cast<int>(i));
    }
    return inventory;
  }

  static std::string ToText(const Item& item) {
    return item ? Engine::Format("{0} {1}", item->ID(), item->Quantity()) : "-";
  }
  static std::string ToText(const Items& items) {
    std::string text;
    // Looking for an empty text is enough to place the commas, because even a missing item adds
    // "-".
    for (const auto& item : items) text += (text.empty() ? "" : ", ") + ToText(item);
    return text;
  }
  static std::string SlotsOf(const InventoryBase& inventory) {
    Items slots;
    for (int i = 0; i < inventory.CurrentMaximumCapacity(); ++i) {
      const auto item = inventory.GetItemAt(i);
      // Each item must know the slot and the inventory that it lies in; checking it here covers
      // every test that compares layouts.
      EXPECT_TRUE(!item || (item->Index() == i && item->Inventory().get() == &inventory)) << "in slot " << i;
      slots.push_back(item);
    }
    return ToText(slots);
  }
};

// Writes down what inventories tell.
struct InventoryLog : Engine::Referable {
  std::string lines;

  void Follow(InventoryBase& inventory, const std::string& name) {
    // Holds its own copy of the name, since the events come long after Follow has returned.
    const auto write = [this, name](const char* event, const Item& item, const std::string& more = "") {
      lines += Engine::Format("{0} {1} {2}{3}\n", name, event, item->ID(), more);
    };
    const auto follow = [&](Engine::Event<Item>& event, const char* verb) {
      event.Subscribe(*this, [write, verb](const Item& item) { write(verb, item); });
    };
    follow(inventory.onItemEquipped, "equipped");
    follow(inventory.onItemUnequipped, "unequipped");
    follow(inventory.onItemUsed, "used");
    follow(inventory.onItemDestroyed, "lost");
    follow(inventory.onItemDropped, "dropped");
    follow(inventory.onItemRepaired, "repaired");
    follow(inventory.onItemBroken, "broke");
    follow(inventory.onItemDurabilityChanged, "wore");
    inventory.onItemInsert.Subscribe(
        *this, [write](const auto& item, const auto& source) { write("got", item, source ? " from another" : ""); });
    inventory.onItemRemoveQuantity.Subscribe(
        *this, [write](const auto& item, int quantity) { write("gave", item, " " + std::to_string(quantity)); });
    inventory.onItemAddQuantity.Subscribe(
        *this, [write](const auto& item, int quantity) { write("filled", item, " " + std::to_string(quantity)); });
  }
  // What came since it was last asked.
  std::string Take() { return std::exchange(lines, ""); }
};

}  // namespace Game
