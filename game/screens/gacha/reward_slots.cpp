/*
 * Builds a row of reward slots from a template. ShowKinds and ShowStacks empty the row and add a
 * slot for each item, or a given number of blank ones when there are no items. AddSign only
 * appends, so it has to come after them.
 */
#include "game/screens/gacha/reward_slots.h"

#include "engine/scene/scene.h"
#include "game/data/item_contracts.h"
#include "game/ui/items/slots.h"
#include "game/ui/rewards/reward_cells.h"

namespace Game {

// The children must be gone at once, as the loop ends only when the row has none.
static void LeaveEmptySlots(const RewardSlots& slots, int count) {
  while (!slots.Row->Children().empty()) Engine::DestroyNow(*slots.Row->Children().back());
  for (int slot = 0; slot < count; ++slot) Engine::Instantiate(*slots.SlotTemplate, slots.Row.Get());
}

static DisplaySlot& AddComingReward(const RewardSlots& slots) {
  DisplaySlot& slot = AddRewardSlot(*slots.SlotTemplate, *slots.Row);
  slot.Item->IsPotentialLoot = true;
  return slot;
}

void RewardSlots::ShowKinds(const std::vector<IInventoryItem*>& items, int slotsForNone) const {
  LeaveEmptySlots(*this, items.empty() ? slotsForNone : 0);
  for (IInventoryItem* item : items) ShowRecord(AddComingReward(*this), *item, 0);
}

// After ShowKinds with no items and 2 blank slots, this makes a third slot.
void RewardSlots::AddSign(EItemType kind) const {
  AddComingReward(*this).Item->SetGeneric(kind, 0);
}

void RewardSlots::ShowStacks(const std::vector<std::shared_ptr<IInventoryItem>>& items, int slotsForNone) const {
  LeaveEmptySlots(*this, items.empty() ? slotsForNone : 0);
  for (const auto& item : items) ShowReward(AddComingReward(*this), *item, item->Quantity());
}

}  // namespace Game
