/*
 * Checks that each item operation calls the one handler method that belongs to it. The test walks
 * over the names of the enumeration and compares each with the word that the listener noted. An
 * operation that gets no method of its own would therefore fail here.
 */
#include "game/core/events/player_inventory_event_dispatcher.h"

#include <gtest/gtest.h>

#include "engine/scene/scene.h"

namespace Game::Event {
namespace {

struct InventoryListener : IPlayerInventoryEventHandler {
  std::vector<std::string> heard;
  void PlayerInventoryEventHandler_OnCraftItem(Item) override { heard.push_back("Craft"); }
  // The word noted must match the enumerator, not the method's spelling, because the loop compares
  // it with the enumerator's name.
  void PlayerInventoryEventHandler_OnDestoryItem(Item) override { heard.push_back("Destroy"); }
  void PlayerInventoryEventHandler_OnDropItem(Item) override { heard.push_back("Drop"); }
  void PlayerInventoryEventHandler_OnRepairItem(Item) override { heard.push_back("Repair"); }
  void PlayerInventoryEventHandler_OnTransformItem(Item) override { heard.push_back("Transform"); }
  void PlayerInventoryEventHandler_OnUpgradeItem(Item) override { heard.push_back("Upgrade"); }
  void PlayerInventoryEventHandler_OnCollectItem(Item) override { heard.push_back("Collect"); }
  void PlayerInventoryEventHandler_OnRecycleItem(Item) override { heard.push_back("Recycle"); }
  void PlayerInventoryEventHandler_OnRecoverItem(Item) override { heard.push_back("Recover"); }
  void PlayerInventoryEventHandler_OnTransferItem(Item) override { heard.push_back("Transfer"); }
};

TEST(PlayerInventoryEvents, EachOperationReachesItsOwnMethodAlone) {
  Engine::Scenes::Active().Add("Dispatchers").Add<PlayerInventoryEventDispatcher>();
  // The operation matters only when there is a handler to call: the same call throws below, once a
  // listener has registered.
  PlayerInventoryEventDispatcher::RaiseItemOperation(ItemOperation::None, nullptr);  // nobody listens, nobody objects

  InventoryListener listener;
  PlayerInventoryEventDispatcher::Register(listener);
  for (const auto& [name, value] : Engine::NamesOf<ItemOperation>().Members()) {
    // None has no method and would throw, so it is tested apart below.
    if (name == "None") continue;
    listener.heard.clear();
    PlayerInventoryEventDispatcher::RaiseItemOperation(static_cast<ItemOperation>(value), nullptr);
    // The list was cleared for this round, so a single entry also shows that no other method was
    // called.
    EXPECT_EQ(listener.heard, std::vector<std::string>{std::string(name)});
  }

  listener.heard.clear();
  // Caught by hand because the text is checked too: it must give the operation by name, not by
  // number.
  try {
    PlayerInventoryEventDispatcher::RaiseItemOperation(ItemOperation::None, nullptr);
    ADD_FAILURE() << "an operation without a method was raised";
  } catch (const std::out_of_range& error) {
    EXPECT_STREQ(error.what(), "RaiseItemOperation - Operation:[None] doest not exist !");
  }
  // The error must come before any handler has been called.
  EXPECT_TRUE(listener.heard.empty());
}

}  // namespace
}  // namespace Game::Event
