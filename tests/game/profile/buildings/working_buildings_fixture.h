/*
 * Turns the test itself into the listener for item and timer events and into the building's visual
 * object. Events become short lines in heard_, visual states lines in shown_, and tests compare
 * these lists with the expected order.
 */
#pragma once

#include "game/core/events/player_inventory_event_dispatcher.h"
#include "game/core/events/timer_event_dispatcher.h"
#include "game/core/owned_things.h"
#include "game/items/inventories/category_inventory.h"
#include "game/profile/player_state_fixture.h"
#include "game/profile/stock/player_inventories.h"

namespace Game {

// Notes what the game hears of items and skips, and what the building's object shows.
class WorkingBuildingsFixture : public PlayerStateFixture,
                                public Event::IPlayerInventoryEventHandler,
                                public Event::ITimerEventHandler,
                                public IBuildingVisuals {
 protected:
  WorkingBuildingsFixture() {
    Profile().Inventories.GetBackpackWeapons()->Empty();  // of the starter pack
    Event::PlayerInventoryEventDispatcher::Register(*this);
    Event::TimerEventDispatcher::Register(*this);
  }

  // TryAdd returns what found no room, so an empty result means success. The entry is read back
  // from the inventory, where a newly added one is last, so that tests work on the item the
  // backpack really holds.
  static Item InBackpack(const std::string& id) {
    const Item item = MakeItem(id);
    const auto backpack = Profile().Inventories.GetBackpackByCategory(item->Category());
    EXPECT_TRUE(backpack->TryAdd(item).empty());
    return backpack->GetAllItems().back();
  }
  // Adds until something is handed back. The item's category picks the inventory, so the other
  // kinds keep their room.
  static void FillBackpackWith(const std::string& id) {
    const Item item = MakeItem(id);
    while (Profile().Inventories.GetBackpackByCategory(item->Category())->TryAdd(item).empty()) {
    }
  }
  // Reading also clears, so a call whose result is ignored drops the notes of the preparation.
  Lines Heard() { return std::exchange(heard_, {}); }

  // Kept apart from heard_ and not cleared by Heard, so it holds the states of the whole test.
  Lines shown_;

 private:
  // The ID is read when the event arrives, so a finished upgrade is noted under its new ID.
  void Hear(const std::string& what, const Item& item) { heard_.push_back(what + " " + item->ID()); }
  void PlayerInventoryEventHandler_OnRepairItem(Item item) override { Hear("repaired", item); }
  void PlayerInventoryEventHandler_OnUpgradeItem(Item item) override { Hear("upgraded", item); }
  void PlayerInventoryEventHandler_OnTransformItem(Item item) override { Hear("transformed", item); }
  void PlayerInventoryEventHandler_OnRecoverItem(Item item) override { Hear("recovering", item); }
  void PlayerInventoryEventHandler_OnCollectItem(Item item) override { Hear("collected", item); }
  // Notes the number of entries, one for each unit: 3 wood and 1 stone give "spent 4".
  void PlayerInventoryEventHandler_OnItemSpent(Items items) override {
    heard_.push_back(Engine::Format("spent {0}", items.size()));
  }
  void TimerEventHandler_OnTimerSkip(TimerType type, int cost, Engine::Value) override {
    heard_.push_back(Engine::Format("skipped {0} for {1}", type, cost));
  }
  void StartBuildingInActionVFX() override { shown_.push_back("working"); }
  void PlayReadyVFX() override { shown_.push_back("ready"); }
  void PlayRevealInUseVFX() override { shown_.push_back("idle"); }

  Lines heard_;
};

}  // namespace Game
