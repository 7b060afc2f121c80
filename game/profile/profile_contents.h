#pragma once

#include "game/core/sequences/sequence.h"
#include "game/data/enumerations/inventory_type.h"
#include "game/data/player_facts.h"
#include "game/items/inventories/category_key.h"
#include "game/profile/operations/responses.h"
#include "game/profile/save/saved_profile.h"

namespace Engine {
class GameObject;
}

namespace Game {

class HomebaseItemData;
class IInventoryItem;
class ResourceData;
class UsableItemData;
class WeaponInstance;

// What can be asked about the player's belongings and buildings. Nothing here changes them: PlayerProfileComponent
// does. Each section has its files profile_contents_….cpp in the folder that its title names.
class ProfileContents : public SavedProfile, public IPlayerFacts {
 public:
  using Item = std::shared_ptr<UsableItemInstance>;
  using Items = std::vector<Item>;
  using InventoryPointer = std::shared_ptr<CategoryInventory>;
  using Building = std::shared_ptr<HomebaseItemInstance>;
  using Blueprint = std::shared_ptr<BlueprintInstance>;

  bool UseStashBuilding = true;  // without one there is no stash
  std::shared_ptr<WeaponInstance> PunchWeapon;
  Building HQ;  // one of the Buildings

  // Inventories: stock/. Backpack and stash have one for each category that they take; for others the answer is none.
  InventoryPointer GetBackpackByCategory(CategoryKey category) const;
  InventoryPointer GetBackpackTools() const;
  InventoryPointer GetBackpackWeapons() const;
  InventoryPointer GetBackpackConsumbles() const;
  InventoryPointer GetBackpackResources() const;
  InventoryPointer GetBackpackGears() const;
  InventoryPointer GetBackpackQuestItems() const;
  InventoryPointer GetStashByCategory(CategoryKey category) const;
  InventoryPointer GetStashTools() const;
  InventoryPointer GetStashWeapons() const;
  InventoryPointer GetStashConsumbles() const;
  InventoryPointer GetStashResources() const;
  InventoryPointer GetStashGears() const;
  InventoryPointer GetStashQuestItems() const;
  std::shared_ptr<EquippedWeaponInventory> GetPlayerEquippedInventoryWeapons() const { return EquippedWeapons; }
  std::shared_ptr<EquippedGearInventory> GetPlayerEquippedInventoryGears() const { return EquippedGears; }

  bool IsStashAvailble() const;  // says so in the log when it isn't; it is full then
  bool IsBackpackFull(const IInventoryItem& item) const;
  bool IsStashFull(const IInventoryItem& item) const;
  bool IsBackpackFull(const Items& items) const;  // these pass over items of a category without an inventory
  bool IsStashFull(const Items& items) const;

  // Items: stock/. The backpack includes what is equipped. Only the Has… pass over a stash that isn't available.
  Item GetBackpackItemByID(std::string_view itemID) const;
  Item GetStashItemByID(std::string_view itemID) const;
  Item GetItemInBackpackOrStashByID(std::string_view itemID) const;
  Item GetEquippedItemByID(std::string_view itemID) const;
  Item GetBackpackItemByInstanceID(std::string_view instanceID) const;
  Item GetStashItemByInstanceID(std::string_view instanceID) const;
  Item GetItemFromCategory(CategoryKey category, std::string_view instanceID) const;  // that the player can act on
  bool HasItemInBackpack(std::string_view itemID) const;
  bool HasItemInBackpack(const IInventoryItem* item) const;  // that very object
  bool HasItemInBackpackBySubCategory(std::string_view subCategoryID) const;
  bool HasItemInStash(std::string_view itemID) const;
  bool HasItemInStash(const IInventoryItem* item) const;
  bool HasItem(std::string_view itemID) const { return HasItemInBackpack(itemID) || HasItemInStash(itemID); }
  bool HasItem(const IInventoryItem* item) const { return HasItemInBackpack(item) || HasItemInStash(item); }

  // Quantities: stock/. Currencies lie in neither backpack nor stash, and are counted once by all of these. What is
  // equipped is never counted. The GetQuantityBy… pass over a stash that isn't available.
  int GetBackpackResourceQuantity(ResourceData* resource) const;
  int GetStashResourceQuantity(ResourceData* resource) const;
  int GetStashResourceQuantity(CategoryData* category) const;  // or the subcategory of a currency
  int GetResourceQuantityFromBackpackAndStash(ResourceData* resource) const;
  int GetQuantityByCategory(CategoryData* category) const;
  int GetQuantityByCategory(std::string_view categoryID) const;
  int GetQuantityBySubCategory(CategoryData* subCategory) const;
  int GetQuantityBySubCategory(std::string_view subCategoryID) const;
  int GetQuantityByItem(UsableItemData* item) const;
  int GetQuantityByItem(const UsableItemInstance& item) const;
  int GetQuantityByItemID(const std::string& itemID) const;
  int GetCurrencyAmount(ResourceData* currency) const { return Currencies.Quantity(currency); }
  int GetCurrencyAmountByCategory(CategoryKey category) const;
  int GetCurrencyAmountByCategoryID(std::string_view id) const { return GetCurrencyAmountByCategory(id); }
  int GetCurrencyAmountBySubCategory(CategoryKey subCategory) const;
  int GetCurrencyAmountBySubCategoryID(std::string_view id) const { return GetCurrencyAmountBySubCategory(id); }
  bool HasItemBeenCollected(std::string_view itemID) const;  // the player has been shown it

  // Costs: stock/. These count the stash whether it is available or not, and payments take from it likewise.
  bool HasEnoughResource(ResourceData* resource, int cost) const;  // only these two know the cheat
  bool HasEnoughResources(const ResourceList& costs) const;
  int GetAmountOfMissingResource(ResourceData* resource, int cost) const;
  ResourceList GetMissingResources(const ResourceList& costs) const;
  bool HasBackpackEnoughResource(ResourceData* resource, int cost) const;
  bool HasBackpackEnoughResources(const ResourceList& costs) const;
  int GetBackpackAmountOfMissingResource(ResourceData* resource, int cost) const;
  ResourceList GetBackpackMissingResources(const ResourceList& costs) const;
  ResourceList GetMissingBackpackResources(const ResourceList& costs) const;  // the same
  bool HasStashEnoughResource(ResourceData* resource, int cost) const;
  bool HasStashEnoughResources(const ResourceList& costs) const;
  int GetStashAmountOfMissingResource(ResourceData* resource, int cost) const;
  ResourceList GetStashMissingResources(const ResourceList& costs) const;
  ResourceList GetMissingStashResources(const ResourceList& costs) const;  // the same
  ResponseStatus ValidateCost(const ResourceList& cost) const;             // or NotEnoughResources
  ResponseStatus ValidateHardCurrency(int price) const;                    // or NotEnoughHardCurrency

  // Weapons and gear: equipment/
  Items GetEquippedWeapons() const;  // of EquippedWeapons
  Items GetEquippedGears() const;    // these three of the backpack
  Items GetEquippedTools() const;
  Items GetEquippedConsumable() const;
  Items GetEquippedItems() const;                         // all that lies in EquippedWeapons and EquippedGears
  Items GetNonEquippedItems() const;                      // all that lies in the stash and the backpack
  Item GetWeaponByInstanceID(std::string_view id) const;  // these four of the backpack
  Item GetGearByInstanceID(std::string_view id) const;
  Item GetToolByInstanceID(std::string_view id) const;
  Item GetConsumableByInstanceID(std::string_view id) const;
  List<WeaponInstance> GetWeaponsWithPunch() const;           // the bare hands, then the backpack's finished weapons
  List<WeaponInstance> GetAvailableWeaponsWithPunch() const;  // without the broken ones
  int GetWeaponUnlockLevel(CategoryData* subCategory) const override;  // that its blueprint has reached
  Blueprint GetFirstWeaponUpgrading() const;

  // Buildings: buildings/. "First" is the oldest.
  int HQLevel() const override;
  int GetBuildingLevel(CategoryData* subCategory) const override;
  int GetBuildingCount(CategoryData* subCategory) const override { return GetNbrBuildingOfSubType(subCategory); }
  const IOwnedBuilding* FindBuilding(CategoryData* subCategory) const override;
  bool UnlocksAllBuildings() const override;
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
  Building GetBuildingByInventory(InventoryType type, CategoryData* inventoryCategory,
                                  CategoryData* subCategory = nullptr) const;
  std::vector<Building> GetBuildingsByInventory(InventoryType type) const;
  Engine::Vector2 GetFirstEmptyBuildingSlot() const;  // where no building has its anchor
  Sequence<Building> GetStorageBuildingsForCategory(CategoryData* subCategory) const;
  int GetStorageCapacity(CategoryData* subCategory) const override;  // for a currency

  // The builders are held by work that goes on, and by a building that only waits to be revealed.
  Building GetFirstBuildingInConstruction() const;
  ResponseStatus ValidateBuildersStatus() const;
  bool IsBuildersOver(Engine::DateTime currentTime) const;  // somewhere their timer has run out, and is still there
};

}  // namespace Game
