#pragma once

#include <functional>
#include <optional>

#include "engine/base/event.h"
#include "game/core/owned_things.h"
#include "game/items/timer_instance.h"
#include "game/profile/operations/responses.h"
#include "game/profile/profile_part.h"

namespace Engine {
class Value;
}

namespace Game {

class BaseItemData;
class CategoryData;
class CraftableItemData;
class PlayerHomebase;
class PlayerInventories;
class PlayerResources;
class PlayerStock;
class UsableItemData;

struct SavedCrafting {
  ProfilePart::List<BlueprintInstance> Blueprints;
  std::vector<std::string> NewCraftingItemsIDs;  // not yet seen in the crafting screens
};

// Making things and raising blueprints, for materials, hard currency or time.
class PlayerCrafting : public ProfilePart, public SavedCrafting {
 public:
  PlayerCrafting(ProfileChanges& changes, const PlayerHomebase& homebase, PlayerInventories& inventories,
                 PlayerResources& resources, PlayerStock& stock);

  // What it has in common with building
  ResponseStatus ValidateCraftingRequirements(const CraftableItemData& item) const;
  ResponseStatus ValidatePrice(const CraftableItemData& item, bool instant) const;  // its recipe, or its instant cost
  void ChargePrice(const CraftableItemData& item, bool instant);
  ResponseStatus ValidateSkip(const std::optional<TimerInstance>& timer, Engine::DateTime currentTime) const;
  // Charges the SkipPrice, which it answers, and tells listeners and analytics. The caller ends the timer.
  int PayForSkip(std::optional<TimerInstance> timer, Engine::DateTime currentTime, const Engine::Value& subject,
                 const BaseItemData* record);

  // Items. The taker takes a crafted item in place of the backpack, in the moment in which it is paid, and answers what
  // it refuses.
  using CraftedItemTaker = std::function<Items(const Item&)>;
  ResponseStatus ValidateCraftItem(const UsableItemData* item, bool instant, bool craftFromBackpackOnly) const;
  Item ApplyCraftItem(UsableItemData& item, const std::string& itemInstanceID, bool instant, bool craftFromBackpackOnly,
                      const CraftedItemTaker& taker = {});
  Engine::Task<CraftUsableItemInstanceResponse> CraftItemRequest(Token token, UsableItemData* item,
                                                                 std::string itemInstanceID, bool instant,
                                                                 bool craftFromBackpackOnly,
                                                                 CraftedItemTaker taker = {});
  Engine::Task<CraftUsableItemInstanceResponse> CraftItemTask(Token token, UsableItemData* item,
                                                              std::string itemInstanceID, bool instant,
                                                              bool craftFromBackpackOnly, CraftedItemTaker taker = {});

  ResponseStatus ValidateSkipCraftItem(const Item& item, Engine::DateTime currentTime) const;
  void ApplySkipCraftItem(Item item, Engine::DateTime currentTime);
  Engine::Task<DateTimeServerResponse> SkipCraftItemRequest(Token token, Item item);
  Engine::Task<DateTimeServerResponse> SkipCraftItemTask(Token token, const Item& item);

  void RegisterNewCraftingItems(const HomebaseItemInstance& building);  // that its level makes available
  Engine::Task<ServerResponse> ConfirmNewCraftItemSeenRequest(Token token, std::string itemID);
  Engine::Task<ServerResponse> ConfirmNewCraftItemSeenTask(Token token, const std::string& itemID);

  // Blueprints of weapons, one at a time
  Engine::Event<Blueprint> ResearchCompleted;

  void InitializeBlueprints();
  int GetWeaponUnlockLevel(CategoryData* subCategory) const;  // that its blueprint has reached
  Blueprint GetFirstWeaponUpgrading() const;

  ResponseStatus ValidateUpgradeItem(const Blueprint& blueprint, bool instant) const;
  Blueprint ApplyUpgradeItem(Blueprint blueprint, bool instant, Engine::DateTime startTime = {});
  Engine::Task<DateTimeServerResponse> UpgradeItemRequest(Token token, std::string researchID, bool instant);
  Engine::Task<ServerResponse> UpgradeItemTask(Token token, const Blueprint& blueprint, bool instant);

  ResponseStatus ValidateSkipUpgradeItem(const Blueprint& blueprint, Engine::DateTime currentTime) const;
  void ApplySkipUpgradeItem(Blueprint blueprint, Engine::DateTime currentTime);
  Engine::Task<DateTimeServerResponse> SkipUpgradeItemRequest(Token token, std::string instanceID);
  Engine::Task<DateTimeServerResponse> SkipUpgradeItemTask(Token token, const Blueprint& blueprint);

 private:
  void ChargeCraft(const UsableItemData& item, bool instant, bool craftFromBackpackOnly);

  const PlayerHomebase& homebase_;
  PlayerInventories& inventories_;
  PlayerResources& resources_;
  PlayerStock& stock_;
};

}  // namespace Game
