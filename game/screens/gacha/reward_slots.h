#pragma once

#include <memory>
#include <vector>

#include "engine/scene/game_object.h"
#include "game/data/enumerations/item_type.h"

namespace Engine {
class Template;
}

namespace Game {

class IInventoryItem;

// A row of rewards that the player hasn't got yet. Each Show replaces all its slots.
struct RewardSlots {
  Engine::Ref<Engine::GameObject> Row;
  std::shared_ptr<const Engine::Template> SlotTemplate;  // of a DisplaySlot

  void ShowKinds(const std::vector<IInventoryItem*>& items, int slotsForNone) const;  // without quantities
  void AddSign(EItemType kind) const;                                                 // of something that will be drawn
  void ShowStacks(const std::vector<std::shared_ptr<IInventoryItem>>& items, int slotsForNone) const;
};

}  // namespace Game
