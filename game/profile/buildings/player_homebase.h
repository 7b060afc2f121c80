#pragma once

#include "engine/base/vectors.h"
#include "game/core/owned_things.h"
#include "game/core/sequences/sequence.h"
#include "game/data/enumerations/inventory_type.h"
#include "game/items/inventories/category_key.h"
#include "game/items/inventories/storage_limits.h"
#include "game/profile/operations/responses.h"
#include "game/profile/profile_part.h"

namespace Engine {
class GameObject;
}

namespace Game {

struct SavedHomebase {
  ProfilePart::List<HomebaseItemInstance> Buildings;  // it holds no null
};

// Which buildings the player has. "First" is the oldest. PlayerConstruction changes them.
class PlayerHomebase : public ProfilePart, public SavedHomebase {
 public:
  using ProfilePart::ProfilePart;

  Building HQ;  // one of the Buildings
  int HQLevel() const;

  int GetBuildingLevel(CategoryData* subCategory) const;
  int GetNbrBuildingOfSubType(CategoryKey subCategory) const;
  int GetNbrBuildingOfType(CategoryKey category) const;
  bool HasBuildingAtLevel(CategoryKey subCategory, int level) const;  // or above
  Building GetBuildingByInstanceID(std::string_view instanceID) const;
  Building GetFirstFacilityOfSubCategory(CategoryKey subCategory) const;
  Building GetFirstFacilityOfSubCategory(CategoryKey subCategory, int level) const;
  Engine::GameObject* GetFirstFacilityOfSubCategoryGameObject(CategoryKey subCategory) const;
  Building GetFirstBuildingToReveal(std::string_view id) const;
  Building GetFirstBuildingToRevealByCategory(CategoryKey category) const;
  Building GetFirstBuildingToRevealBySubCategory(CategoryKey subCategory) const;
  Building GetFirstBuildingBeingReveal(std::string_view id) const;  // that has been revealed
  Building GetFirstBuildingBeingRevealByCategory(CategoryKey category) const;
  Building GetFirstBuildingBeingRevealBySubCategory(CategoryKey subCategory) const;
  Engine::Vector2 GetFirstEmptyBuildingSlot() const;  // where no building has its anchor

  // What they store
  Game::StorageLimits StorageLimits;

  void UpdateStorageLimits();
  Building GetBuildingByInventory(InventoryType type, CategoryData* inventoryCategory,
                                  CategoryData* subCategory = nullptr) const;
  std::vector<Building> GetBuildingsByInventory(InventoryType type) const;
  Sequence<Building> GetStorageBuildingsForCategory(CategoryData* subCategory) const;
  int CapacityOfBuildings(CategoryData* subCategory) const;  // for a currency

  // The builders are held by work that goes on, and by a building that only waits to be revealed.
  Building GetFirstBuildingInConstruction() const;
  ResponseStatus ValidateBuildersStatus() const;
  bool IsBuildersOver(Engine::DateTime currentTime) const;  // somewhere their timer has run out, and is still there
};

}  // namespace Game
