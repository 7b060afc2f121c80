#pragma once

#include <optional>

#include "game/core/async/deferred_action.h"
#include "game/core/owned_things.h"
#include "game/data/enumerations/target_class.h"
#include "game/items/slot_inventory/weapon_holder.h"
#include "game/weapons/behaviours/weapon_slot.h"
#include "game/weapons/managers/weapon_manager_base_component.h"

namespace Engine {
class NetworkView;
}

namespace Game {

class CategoryData;
class CategoryInventory;
class EntityBaseComponent;
class ITargetable;
class Inventory;
class InventoryBase;
class ToolInstance;
class WeaponData;
struct TargetEventArgs;

GAME_ENUM(WeaponState, Added, Destroyed, Changed)

struct EquipableEventArgs {
  Game::WeaponComponent* WeaponComponent = nullptr;
};

// The weapons and tools of one who fights or gathers: which of them is in the hand, their use and reload, and what the
// other peers must know of that. It lies on the entity's object, whose children with a weapon are its first weapons.
//
// One weapon and one tool are *selected*; one of the two is *in the hand*. Inventories tell it of changes in the middle
// of its own operations, which then enter themselves: the order of their steps matters.
class EntityWeaponManagerComponent : public WeaponManagerBaseComponent, public IWeaponHolder {
 public:
  using ToolItem = std::shared_ptr<ToolInstance>;

  Engine::Ref<EntityBaseComponent> Entity;        // unless it is set, the one on or above its object
  Engine::Ref<Engine::GameObject> primaryWeapon;  // that it begins with; else the first child
  DeferredAction DeferredSynchSwitchWeapon{"SynchSwitchWeapon"};

  // Of what is in the hand
  Engine::Event<const EquipableEventArgs&> BulletCountChanged, DurabilityChanged, ReloadTriggered, ReloadCancelled;
  Engine::Event<const EquipableEventArgs&> OnWeaponHit;
  // Of the weapons
  Engine::Event<const EquipableEventArgs&> OnWeaponAdded, OnWeaponRemoved;
  Engine::Event<> OnEquipWeapon;
  Engine::Event<Item> OnCurrentWeaponChange;          // behind OnEquipWeapon
  Engine::Event<Item> OnWeaponChange;                 // the selected one may be another, or none
  Engine::Event<WeaponComponent*> ChangeWeaponsDone;  // in its place, where UpdateWeapon was told to keep quiet
  Engine::Event<WeaponState> UpdateListTriggered;
  Engine::Event<> OnWeaponsLoaded;

  // Loading and adding: entity_weapon_manager_loading.cpp
  virtual Engine::Task<> LoadWeapons();  // may be repeated
  bool IsLoaded() const { return isLoaded_; }
  AddedWeapon AddEquippable(WeaponItem equipableInstance) override;
  void RemoveEquippable(const IInventoryItem* instance) override;
  AddedWeapon AddWeapon(WeaponItem equipableInstance);
  AddedWeapon AddWeapon(WeaponItem equipableInstance, WeaponSlot weaponSlot);  // and switches to it
  AddedWeapon AddTools(ToolItem equipableInstance);
  virtual WeaponItem CreateWeaponInstance(const WeaponComponent& weaponComponent);  // by its WeaponID
  WeaponData* GetWeaponDataFor(const WeaponComponent& weapon, std::optional<int> atLevel = {}) const;
  void LevelUpWeapons(int newLevel);  // those too that are yet to come

  // What it has: entity_weapon_manager_component.cpp
  const WeaponList& Tools() const { return tools_; }
  WeaponComponent* GetCurrentWeapon() const;                        // the weapon or tool in the hand
  WeaponComponent* GetCurrentWeaponComponent() const;               // the selected weapon, also while a tool is out
  WeaponComponent* GetCurrentToolComponent() const;                 // the selected tool
  WeaponComponent* GetMainWeapon(const ITargetable* target) const;  // the selected one, if it reaches the target
  WeaponComponent* GetInteractTools(const ITargetable* target) const;
  TargetClass TargetedClasses() const;
  bool HasAxe() const;
  bool HasPickaxe() const;
  int GetNumAvailableWeapon() const;                       // those that aren't broken
  WeaponComponent* GetAvailableWeaponAt(int index) const;  // among all, the broken ones too
  int GetIndexOfAvailableWeapon(const WeaponComponent* weapon) const;
  int GetNumAvailableItem() const;
  WeaponComponent* GetAvailableItemAt(int index) const;  // among the tools that aren't broken

  // What it is doing
  bool IsAttacking() const;
  bool Reloading() const;
  bool CanAttack() const;
  bool IsCurrentWeaponAttacking() const;  // a burst doesn't count
  bool IsCurrentItemAttacking() const;
  bool IsAnyWeaponAttacking() const { return IsCurrentWeaponAttacking() || IsCurrentItemAttacking(); }
  virtual bool IsChangingAiming() const { return false; }

  // Switching: entity_weapon_manager_switching.cpp. Refusals are silent.
  // To a weapon at the end of what the hand is doing, unless another switch comes before that. Peers follow.
  void SwitchWeapon(WeaponComponent* weapon, WeaponSlot slotType, bool shouldThrowEvent);
  virtual bool EquipWeapon(WeaponComponent* weapon);
  void UnequipWeapon();
  virtual bool EquipTool(WeaponComponent* tool);
  bool EquipTool(const ToolItem& tool);
  void UnequipTool();
  void AimTo(ITargetable* target);  // puts a tool away
  ITargetable* AimedTarget() const;
  Engine::Task<> SynchSwitchWeapon(int slotType, std::string weaponID, bool shouldThrowEvent);
  int SwitchesOfPeer() const { return switchesOfPeer_; }  // that this copy has heard of

  // Using: entity_weapon_manager_use.cpp
  bool UseWeapon() { return UseWeapon(GetCurrentWeaponComponent()); }
  bool UseWeapon(WeaponComponent* weapon);  // an empty one is reloaded instead
  bool UseTool(WeaponComponent* tool);
  bool ReloadWeapon();  // peers follow
  void CancelReload(WeaponComponent* weapon);
  void StopWeapon();
  void StopAllWeapons();

  // Following the inventories: entity_weapon_manager_inventories.cpp
  void UpdateWeapon(WeaponItem newWeapon, bool shouldInvokeEvent) override;  // on the owner only
  void UpdateTool(ToolItem toolInstance);
  void DeleteWeapon(Item instance);
  void BrokenWeapon(Item instance);
  void DeleteTool(Item instance);
  void RemoveItem(WeaponComponent& weapon);
  Engine::Task<> SyncWeapons(std::shared_ptr<Inventory> inventory);  // makes the list anew
  Engine::Task<> SyncTools(std::shared_ptr<Inventory> inventory);
  void UnregisterAll();  // nothing is selected or in the hand

 protected:
  EntityWeaponManagerComponent() = default;
  void OnCreated() override;
  virtual Engine::Task<> InitializeWeapons();
  void FinishLoading();
  bool IsOwner() const;  // as it is without a room
  static WeaponItem CreatePunch(int level);
  static WeaponItem Unlimited(WeaponItem item);  // the same item, which from now on never wears out

  // Each lets go of the inventory before.
  void SetWeaponsInventory(std::shared_ptr<CategoryInventory> inventory);  // only the owner follows it
  void SetToolsInventory(std::shared_ptr<CategoryInventory> inventory);
  const std::shared_ptr<CategoryInventory>& WeaponsInventory() const { return weaponsInventory_; }
  WeaponComponent* LastUsableWeapon() const;
  // Keeps the weapons whose items stay, destroys the others and adds those that are missing, in the items' order.
  Engine::Task<> RebuildList(WeaponSlot slot, Items items);
  Engine::Task<> FollowPeerAgain();  // on a copy whose lists were made anew

 private:
  Engine::Task<> PrepareWeaponList();
  void AdoptTemplateWeapons(CategoryInventory& inventory);
  void PutInPlace(WeaponComponent& weapon);
  WeaponList& ListOf(WeaponSlot slot) { return slot == WeaponSlot::Primary ? weapons_ : tools_; }
  AddedWeapon AddOnce(WeaponItem item, WeaponSlot slot);
  AddedWeapon AddToList(WeaponItem item, WeaponSlot slot);
  void AppendWeapon(WeaponComponent& weapon);
  void LevelUp(WeaponComponent& weapon) const;
  static WeaponItem CreateItem(WeaponData* record);
  bool HasToolOf(const CategoryData* subCategory) const;

  void SetCurrentEquipWeaponComponent(WeaponComponent* weapon);
  void ApplyOwnerEffects(const WeaponComponent& weapon);
  Engine::Task<> TakeAwaitedWeapon();
  Engine::Task<> SyncSwitchWeapon_Internal(WeaponSlot slotType, std::string weaponID, bool shouldThrowEvent);
  WeaponComponent* FindWeaponOfPeer(const std::string& weaponID) const;
  void OnHitEvent(const TargetEventArgs& e);

  bool IsHandBusy(bool (WeaponComponent::*isReady)() const) const;
  void CompleteWeaponUse();
  void CompleteToolUse();
  bool TriggerWeapon(WeaponComponent* weapon);

  Engine::Task<> TakeWeapon(WeaponItem newWeapon, bool shouldInvokeEvent);
  void RaiseWeaponChange();
  void SwitchToEquippedOr(WeaponComponent* otherwise);
  void Discard(WeaponComponent& weapon);  // out of the hand, the lists and the scene
  void OnWeaponEquipped(Item weaponInstance);
  void OnNewWeapon(Item weaponInstance, std::shared_ptr<InventoryBase> previousInventory);
  void OnWeaponDurabilityChanged(Item weaponInstance);
  void OnWeaponUsed(Item usableItemInstance);
  void OnToolEquipped(Item toolInstance);
  void OnNewTool(Item toolInstance, std::shared_ptr<InventoryBase> previousInventory);

  Engine::Ref<Engine::NetworkView> view_;
  WeaponList tools_;
  Engine::Ref<WeaponComponent> weaponComponentEquipped_;
  Engine::Ref<WeaponComponent> toolComponentEquipped_;
  Engine::Ref<WeaponComponent> currentEquipWeaponComponent_;
  std::shared_ptr<CategoryInventory> weaponsInventory_;
  std::shared_ptr<CategoryInventory> toolsInventory_;     // of players only
  WeaponList templateWeapons_;                            // that came with the entity's object
  std::vector<std::pair<WeaponItem, AddedWeapon>> adds_;  // whose templates are still loading
  Engine::Ref<ITargetable> currentTarget_;
  Engine::Ref<WeaponComponent> awaitedWeapon_;  // until the hand is free for it
  std::optional<Engine::Task<>> waitForHand_;
  std::string weaponOfPeer_;  // on a copy: what its owner has taken last
  int switchesOfPeer_ = 0;
  std::optional<int> level_;  // of the weapons, when the entity has one for them
  bool isLoaded_ = false;
};

}  // namespace Game
