/*
 * Holds the values of one base building at one level in private fields and hands them out through
 * plain getters. Many getters fulfil the interfaces in the class heading, so code for weapons,
 * production or storage can work with the interface alone. The getters neither compute nor check
 * anything, so a field that was not filled comes back as its default. Besides Describe,
 * SetSpawnPrefab is the one public way to change a value. The interfaces are virtual bases: one
 * that is inherited along several paths exists once in the object, and going from an interface
 * back to this class takes dynamic_cast, as static_cast can't cross a virtual base.
 */
#pragma once

#include "game/data/building_contracts.h"
#include "game/data/enumerations/inventory_type.h"
#include "game/data/records/items/item_data.h"
#include "game/data/values/grid_occupancy.h"
#include "game/data/values/typed_collections.h"
#include "game/data/weapon_contracts.h"

namespace Game {

// A building of the homebase at one level.
class HomebaseItemData : public CraftableItemData,
                         public virtual ISpawnableItem,
                         public virtual IPlacableItem,
                         public virtual IXPValue,
                         public virtual IDamageableItem,
                         public virtual IRange,
                         public virtual IAmmo,
                         public virtual IDamage,
                         public virtual IProductionStation,
                         public virtual IStorageStation {
 public:
  // On the grid
  int CellWidth() const override { return cellWidth_; }
  int CellDepth() const override { return cellDepth_; }
  // Returns a reference into the record, as do the getters for texts and lists below. It is valid
  // only while the record lives, so copy the value to keep it longer.
  const GridOccupancy& GridOccupation() const override { return gridOccupation_; }
  int Layer() const override { return layer_; }            // layer 2 holds the free-form wall pieces
  bool FixedStructure() const { return fixedStructure_; }  // can't be moved in edit mode
  const std::string& SpawnPrefab() const override { return spawnPrefab_; }
  // Replaces the text inside the record, so a reference taken earlier from SpawnPrefab reads the
  // new prefab too. A caller that needs the former one afterwards must copy it first.
  void SetSpawnPrefab(const std::string& prefab) override { spawnPrefab_ = prefab; }
  int AnimationID() const { return animationID_; }

  int Special() const { return special_; }  // what the headquarters need, besides HQLevel, to reach this level
  int XPGain() const override { return xpGain_; }
  int Health() const override { return health_; }

  // As a weapon that defends the base
  float AimingTime() const override { return aimingTime_; }
  // The override marks let the compiler compare each getter with the interfaces: if a name or a
  // const changes on one side only, the build fails instead of gaining an unrelated second
  // function.
  float Range() const override { return range_; }
  float OptimalRange() const override { return optimalRange_; }
  float AutoTargetRange() const override { return autoTargetRange_; }
  float AoeRange() const override { return aoeRange_; }
  float EffectiveAngle() const override { return effectiveAngle_; }
  float AggroMultiplierWeapon() const override { return aggroMultiplierWeapon_; }
  float ReloadTime() const override { return reloadTime_; }
  float BulletSpeed() const override { return bulletSpeed_; }
  int MaximumAmmoQuantity() const override { return maximumAmmoQuantity_; }
  int AmmoQuantity() const override { return ammoQuantity_; }
  float Damage() const override { return damage_; }
  float ZoneDamage() const override { return zoneDamage_; }
  float MinDamage() const override { return minDamage_; }
  float AoeAttack() const override { return aoeAttack_; }
  float AttackSpeed() const override { return attackSpeed_; }
  float DelayAttack() const override { return delayAttack_; }

  // Production
  int ProductionEarlyCollect() const override { return productionEarlyCollect_; }  // the least to collect early
  const ResourceList& ProductionResourcesCapacity() const override { return productionResourcesCapacity_; }
  const ResourceList& HourlyProductionResources() const override { return hourlyProductionResources_; }
  const std::string& SFX_Collect() const { return sfxCollect_; }
  const ResourcePath& ScavengerPortrait() const { return scavengerPortrait_; }
  bool RefillOnReveal() const { return refillOnReveal_; }  // begins with a full store

  // Storage
  const CategoryList& ResourceCapacity() const override { return resourceCapacity_; }  // room that it adds to the base
  // Within the class, this method's name hides the enumeration of the same name. The type
  // therefore has to be written Game::InventoryType, here and at the field.
  Game::InventoryType InventoryType() const { return inventoryType_; }                 // that it holds
  const ListCategory& InventoryCategory() const { return inventoryCategory_; }         // what fits in there

  // Menus. A header without a colour keeps that of the menu.
  bool ActionAccessible() const { return actionAccessible_; }  // its function button can be used
  const std::string& ContextualIcon() const { return contextualIcon_; }
  const ResourcePath& MenuHeaderFunctionImg() const { return menuHeaderFunctionImg_; }
  const std::string& MenuHeaderFunctionColor() const { return menuHeaderFunctionColor_; }
  const ResourcePath& MenuHeaderUpgradeImg() const { return menuHeaderUpgradeImg_; }
  const std::string& MenuHeaderUpgradeColor() const { return menuHeaderUpgradeColor_; }

  // Being a member, it may take the addresses of the private fields, which is how the sibling
  // records tie each field to a column name.
  static void Describe(Engine::ClassDescription<HomebaseItemData>& about);

 private:
  // Numbers and flags need their initialisers, since C++ would otherwise leave them indeterminate
  // in a default-constructed record. The std::string members start empty without one.
  int cellWidth_ = 0;
  int cellDepth_ = 0;
  GridOccupancy gridOccupation_;
  int layer_ = 0;
  bool fixedStructure_ = false;
  std::string spawnPrefab_;
  int animationID_ = 0;

  int special_ = 0;
  int xpGain_ = 0;
  int health_ = 0;

  float aimingTime_ = 0;
  float range_ = 0;
  float optimalRange_ = 0;
  float autoTargetRange_ = 0;
  float aoeRange_ = 0;
  float effectiveAngle_ = 0;
  float aggroMultiplierWeapon_ = 0;
  float reloadTime_ = 0;
  float bulletSpeed_ = 0;
  int maximumAmmoQuantity_ = 0;
  int ammoQuantity_ = 0;
  float damage_ = 0;
  float zoneDamage_ = 0;
  float minDamage_ = 0;
  float aoeAttack_ = 0;
  float attackSpeed_ = 0;
  float delayAttack_ = 0;

  int productionEarlyCollect_ = 0;
  ResourceList productionResourcesCapacity_;
  ResourceList hourlyProductionResources_;
  std::string sfxCollect_;
  ResourcePath scavengerPortrait_;
  bool refillOnReveal_ = false;

  CategoryList resourceCapacity_;
  // Begins as none, so a record that was given no inventory type can be told from one that was.
  Game::InventoryType inventoryType_ = Game::InventoryType::none;
  ListCategory inventoryCategory_;

  bool actionAccessible_ = false;
  std::string contextualIcon_;
  ResourcePath menuHeaderFunctionImg_;
  std::string menuHeaderFunctionColor_;
  ResourcePath menuHeaderUpgradeImg_;
  std::string menuHeaderUpgradeColor_;
};

}  // namespace Game
