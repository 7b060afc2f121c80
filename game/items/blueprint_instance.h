#pragma once

#include "game/data/records/buildings/research_data.h"
#include "game/items/upgradable_instance.h"

namespace Game {

// How far the player's research of a weapon is.
class BlueprintInstance final : public CraftableItemInstance<ResearchData> {
 public:
  BlueprintInstance() = default;  // for one that is read from a document
  BlueprintInstance(ResearchData* data, const std::optional<TimerInstance>& timer) { ApplyUpgrade(data, timer); }

  bool IsUpgrading(Engine::DateTime now) const { return IsBuilding(now); }

  static void Describe(Engine::ClassDescription<BlueprintInstance>& about);
};

}  // namespace Game
