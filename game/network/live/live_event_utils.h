#pragma once

#include <span>

#include "game/core/owned_things.h"
#include "game/network/live/live_event.h"

namespace Engine {
class GameObject;
}

namespace Game {

class ItemFactoryManager;
class PlayerProfileComponent;

// Whether the player may take part in a live event.
struct EventRequirementsResult {
  bool Success = true;
  // For each rule that isn't kept, an item of its kind, with false.
  Engine::OrderedMap<Item, bool> RequiredItemsChecks;
  std::string RequirementMessage = "UI_Txt_Requirement_MustHave";  // of the last rule that was looked at
};

// How a live event changes what a chest gives. The chests of the levels answer.
class ILootChest : public virtual Engine::Referable {
 public:
  virtual void SetLootTableName(const std::string& name) = 0;
};

// The rules of live events.
class LiveEventUtils {
 public:
  // Enabled, within its dates, and with its quests completed. One whose dates can't be read is not.
  static bool IsEventActive(const LiveEvent& liveEvent, const PlayerProfileComponent& playerProfile,
                            Engine::DateTime curTime);
  static EventRequirementsResult CheckRequirements(const LiveEvent* evt, const PlayerProfileComponent& profile,
                                                   const ItemFactoryManager& itemFactoryManager);
  static void SetLootOverridesInGame(Engine::GameObject& lootParent,
                                     std::span<const CustomLiveEncounterData::ChestLootOverride> lootOverrides,
                                     bool includeParent);
};

}  // namespace Game
