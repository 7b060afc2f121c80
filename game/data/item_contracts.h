/*
 * Splits what can be asked of an item into small interfaces, so that code depends only on the part
 * it needs. IInventoryItem joins identity, menu texts and equipping, and adds stacking, durability
 * and its place in an inventory; ILootableItem extends that with a prefab. The inheritance is
 * virtual because several paths lead to IOverridableData, and an object must hold that base only
 * once.
 */
#pragma once

#include <memory>

#include "game/data/enumerations/item_type.h"
#include "game/data/enumerations/rarity.h"
#include "game/data/records/overridable_data.h"
#include "game/data/values/resource_path.h"
#include "game/data/values/timer_duration.h"

namespace Game {

// The interfaces use these classes only through pointers, references and shared_ptr, so
// declarations are enough and their headers need not be included.
class CategoryData;
class InventoryBase;
class ResourceList;

// What static records and owned items both answer, so that inventories, rewards and menus handle either.

class IBaseItemData : public virtual IOverridableData {
 public:
  virtual CategoryData* Category() const = 0;
  virtual CategoryData* SubCategory() const = 0;
};

class IMenuItem : public virtual Engine::Referable {
 public:
  virtual std::string Name() const = 0;
  virtual std::string Description() const = 0;
  virtual std::string Overview() const = 0;
  virtual std::string Location() const = 0;
  virtual ResourcePath Image() const = 0;
};

class IUpgradableItem : public virtual IOverridableData {
 public:
  virtual bool IsUpgradable() const = 0;
  virtual int Level() const = 0;
  virtual int MaxItemLevel() const = 0;
  virtual int HQLevel() const = 0;
  virtual int PlayerLevel() const = 0;
  virtual int RequiredXP() const = 0;
  // The type is written with its namespace because the method's own name hides the enumeration
  // inside the class.
  virtual Game::Rarity Rarity() const = 0;
  virtual CategoryData* UpgradeRecipeSubCategory() const = 0;
};

class ICraftableItem : public virtual IOverridableData {
 public:
  virtual bool IsCraftable() const = 0;
  // Returned by reference, so an implementation needs a list that outlives the call, also when
  // there is nothing to craft.
  virtual const ResourceList& Recipe() const = 0;
  virtual TimerDuration CraftingTime() const = 0;
  virtual int InstantCost() const = 0;
  // The caller passes the time, so several items can be judged by the same moment.
  virtual bool IsBuilding(Engine::DateTime currentTime) const = 0;
};

class IEquippableItem : public virtual IOverridableData {
 public:
  virtual bool IsEquipped() const = 0;
  virtual bool IsEquippable() const = 0;
};

class IInventoryItem : public virtual IBaseItemData, public virtual IMenuItem, public virtual IEquippableItem {
 public:
  virtual EItemType ItemType() const = 0;
  virtual bool IsMovable() const = 0;
  virtual void SetIsMovable(bool movable) = 0;
  virtual bool IsDroppable() const = 0;
  virtual bool IsDestroyable() const = 0;
  virtual bool IsStackable() const = 0;
  virtual bool IsBreakable() const = 0;
  virtual bool IsRepairable() const = 0;
  // IUpgradableItem declares the same method. A class that derives from both interfaces answers
  // both with one override.
  virtual bool IsUpgradable() const = 0;
  virtual bool IsRecyclable() const = 0;
  virtual int Priority() const = 0;
  virtual void SetPriority(int priority) = 0;
  virtual int MaximumStack() const = 0;
  virtual int Quantity() const = 0;
  virtual int MaximumDurability() const = 0;
  virtual int DurabilityLostByHit() const = 0;
  virtual int Durability() const = 0;
  virtual float RemainingDurabilityInPurcent() const = 0;
  virtual int DurabilityThreshold() const = 0;
  virtual Game::Rarity Rarity() const = 0;
  virtual int Index() const = 0;
  // The shared_ptr keeps the inventory alive for as long as the caller holds the result.
  virtual std::shared_ptr<InventoryBase> Inventory() const = 0;
  virtual bool IsNew() const = 0;
  virtual void SetIsNew(bool isNew) = 0;
};

class ISpawnableItem : public virtual IOverridableData {
 public:
  // An implementation must return a string that it stores; a reference to a temporary would
  // dangle.
  virtual const std::string& SpawnPrefab() const = 0;
  virtual void SetSpawnPrefab(const std::string& prefab) = 0;
};

class ILootableItem : public virtual IInventoryItem {
 public:
  virtual const std::string& CollectiblePrefab() const = 0;
  virtual void SetCollectiblePrefab(const std::string& prefab) = 0;
};

// What gives experience, once it is built or researched.
class IXPValue : public virtual Engine::Referable {
 public:
  virtual int XPGain() const = 0;
};

class IDamageableItem : public virtual Engine::Referable {
 public:
  virtual int Health() const = 0;
};

}  // namespace Game
