#pragma once

#include <functional>

#include "engine/base/event.h"
#include "game/core/owned_things.h"
#include "game/data/enumerations/inventory_type.h"
#include "game/profile/operations/responses.h"

namespace Game {

class HomebaseItemData;
class IInventoryItem;
class InventoryBase;
class ResourceData;
class ResourceList;

// What the screens of the base, the map and the HUD tell each other, and the popups with which they all react.
class GlobalEventManager {
 public:
  struct AllEvents {
    Engine::Event<Building> BuildingRevealed, BuildingCreated, BuildingBuildTimerComplete;
    Engine::Event<HomebaseItemData&> StartBuildingCreation;
    Engine::Event<Building> StartBuildingUpgrade, BuildingUpgradeTimerSkipped, ResourceCollectedFromScavenger;
    Engine::Event<> StorageIsFull, WaterStorageIsFull, WeaponSlotIsFull, BackPackIsFull, SwitchToHomebase;
    Engine::Event<> StorageIsMissing;  // for a currency whose building he doesn't have yet
    Engine::Event<std::shared_ptr<InventoryBase>> InventoryIsFull;
    Engine::Event<Item> CraftItemTimerSkipped, CraftItemTimerComplete;
    Engine::Event<Blueprint> ResearchTimerSkipped, WeaponResearchStarted, ResearchItemTimerComplete;
    Engine::Event<bool> BuildingPlacementMode, ShowMetaHUD;
    Engine::Event<const Engine::OrderedMap<std::string, int>&> WaterColleted;  // by resource
    Engine::Event<const ResourceData&, int> ResourceCollected;
    Engine::Event<const IInventoryItem&> ItemCollected;
  };
  static AllEvents& Events();

  // Offers to end a wait for hard currency
  static void SkipTimerRequest(const Item& item, InventoryType queueType, const Building& building);
  static void SkipTimerRequest(const Building& building);
  static void SkipCraftTimerRequest(const Item& item);
  static void SkipResearchTimerSkipped(const Blueprint& blueprint);

  // Why an operation of the profile was refused, and what would help
  static void BuildStructureRequestFailedEvent(ResponseStatus status);
  static void UpgradeWeaponFailedEvent(ResponseStatus status);
  static void ShowGenericError(ResponseStatus status);
  static void NotEnoughHardCurrency();
  static void NotEnoughResources(const ResourceList& resourcesCost, std::function<void()> callBackOnSuccess);
};

}  // namespace Game
