#pragma once

#include "game/core/owned_things.h"
#include "game/items/kinds/item_kind_contracts.h"
#include "game/items/usable_item_instance.h"

namespace Game {

namespace GameplayEffects {
class AmmoGameplayStats;
class AmmoWeaponGameplayStats;
class ToolGameplayStats;
class WeaponGameplayStats;
}  // namespace GameplayEffects

// A weapon that needs no ammunition, and what all weapons have in common.
class WeaponInstance : public UsableItemInstance, public virtual IWeaponItem {
 public:
  WeaponInstance() : WeaponInstance(EWeaponType::Weapon) {}

  EWeaponType WeaponType() const override { return weaponType_; }
  GameplayEffects::WeaponGameplayStats* WeaponStats() const;  // none without a record of a weapon
  bool UnlimitedUse = false;                                  // it neither wears nor runs out
  bool Use() override;

  static void Describe(Engine::ClassDescription<WeaponInstance>& about);

 protected:
  explicit WeaponInstance(EWeaponType weaponType) : weaponType_(weaponType) {}
  ItemStats MakeStats(const UsableItemData& data) const override;
  std::vector<std::string> GetDefaultPerksIds() const override;

 private:
  Item MakeForClone() const override { return std::make_shared<WeaponInstance>(); }

  EWeaponType weaponType_;
};

std::string ToText(const WeaponInstance& weapon);

// A weapon and the slot that it belongs to.
struct WeaponSlotInstance {
  std::shared_ptr<WeaponInstance> Weapon;
  int Index = -1;

  static void Describe(Engine::ClassDescription<WeaponSlotInstance>& about);
};

// A harvesting tool. Trees and stones wear it.
class ToolInstance : public WeaponInstance {
 public:
  GameplayEffects::ToolGameplayStats* ToolStats() const;

  static void Describe(Engine::ClassDescription<ToolInstance>& about);

 private:
  ItemStats MakeStats(const UsableItemData& data) const override;
  Item MakeForClone() const override { return std::make_shared<ToolInstance>(); }
};

// Ammunition. Its clones are plain weapons.
class AmmoInstance : public WeaponInstance, public virtual IAmmoItem {
 public:
  AmmoInstance() : AmmoInstance(EWeaponType::Ammo) {}

  int AmmoQuantity() const override { return ammoQuantity_; }
  GameplayEffects::AmmoGameplayStats* AmmoStats() const;

  static void Describe(Engine::ClassDescription<AmmoInstance>& about);

 protected:
  explicit AmmoInstance(EWeaponType weaponType) : WeaponInstance(weaponType) {}
  void Construct(UsableItemData& data, int quantity, const std::optional<TimerInstance>& timer,
                 const std::string& itemInstanceID) override;
  ItemStats MakeStats(const UsableItemData& data) const override;

  int ammoQuantity_ = 0;
};

// A weapon with a magazine, which is full whenever the weapon comes into the game.
class AmmoWeaponInstance : public AmmoInstance, public virtual IAmmoWeaponItem {
 public:
  AmmoWeaponInstance() : AmmoInstance(EWeaponType::AmmoWeapon) {}

  GameplayEffects::AmmoWeaponGameplayStats* AmmoWeaponStats() const;
  int MaximumAmmoQuantity() const override;
  float RemainingAmmoInPurcent() const override;
  bool CanReload() const override { return ammoQuantity_ < MaximumAmmoQuantity(); }
  bool NeedsReload() const override { return ammoQuantity_ < 1; }
  void Reload() { ammoQuantity_ = MaximumAmmoQuantity(); }
  // The amount's sign doesn't count. False, and nothing changes, when the rounds don't fit or aren't there.
  bool AddAmmo(int amount);
  int TryAddAmmo(int amount);  // fills the magazine up and answers the rest
  bool RemoveAmmo(int amount);

  bool Use() override;
  using AmmoInstance::Upgrade;
  void Upgrade(MetaDataManagerComponent& metaData, int level, const std::optional<TimerInstance>& timer) override;

  static void Describe(Engine::ClassDescription<AmmoWeaponInstance>& about);

 private:
  void Construct(UsableItemData& data, int quantity, const std::optional<TimerInstance>& timer,
                 const std::string& itemInstanceID) override;
  void InitializeData(MetaDataManagerComponent& metaData) override;
  ItemStats MakeStats(const UsableItemData& data) const override;
  Item MakeForClone() const override { return std::make_shared<AmmoWeaponInstance>(); }
};

}  // namespace Game
