#pragma once

#include "engine/online/rooms/network_view.h"
#include "game/core/async/deferred_action.h"
#include "game/core/owned_things.h"
#include "game/items/inventories/category_inventory.h"

namespace Game {

class CharacterAnimatorComponent;
class CharacterComponent;
class CharacterGearCombinerComponent;
class GearInstance;
class WeaponComponent;
struct EquipableEventArgs;

// The gear that a character wears in a level: its effects on the character and its weapons, its look, and what the
// other players of a room see of it. It refuses everything until it is initialised.
class CharacterGearManagerComponent : public Engine::Component {
 public:
  DeferredAction DeferredSyncEquip{"SyncEquip"};  // holds a copy's changes back until it has the items

  // Once the character has its visual, and again when a copy's backpack has been replaced.
  Engine::Task<> Initialize();
  bool IsInitialized() const { return isInitialized_; }
  Engine::Task<> UpdateInventory();  // follows the backpack's gear from now on, and wears what is equipped there

  // What was worn in the slot comes off. An item that is no gear is refused.
  Engine::Task<bool> Equip(Item item);
  Engine::Task<bool> Equip(std::string gearID);
  Engine::Task<bool> Equip(Items gears);
  Engine::Task<bool> Equip(std::vector<std::string> gearsID);
  bool Unequip(Item item);
  bool Unequip(std::string_view gearID);
  void Unequip(const Items& gears);
  void Unequip(const std::vector<std::string>& gearIDs);

  const std::vector<std::shared_ptr<GearInstance>>& Gears() const { return gears_; }  // whose effects are at work

 protected:
  virtual Engine::Task<> InitializeInventory();
  bool IsWorn(const Item& item) const;

  Engine::Ref<CharacterComponent> character_;
  std::shared_ptr<CategoryInventory> gearInventory_;

 private:
  using Gear = std::shared_ptr<GearInstance>;

  void OnCreated() override;
  void OnFrame() override;
  void OnDestroyed() override;

  void OnUnequip(Item item);
  void PutOn(const Gear& gear);
  void TakeOff(Gear gear);
  Item FindGear(std::string_view gearID) const;
  std::vector<WeaponComponent*> Weapons() const;
  void WeaponManager_OnWeaponAdded(const EquipableEventArgs& added);
  void WeaponManager_OnWeaponRemoved(const EquipableEventArgs& removed);

  template <auto Method>
  void TellOthers(const std::string& argument) {
    if (view_ && view_->IsMine()) view_->Call<Method>(Engine::CallTarget::OthersBuffered, argument);
  }
  void SyncEquip(const std::string& gearID);
  Engine::Task<> SyncEquipInternal(std::string gearID);
  void SyncUnequip(const std::string& gearSlotID);
  Engine::Task<> SyncUnequipInternal(std::string gearSlotID);

  Engine::Ref<Engine::NetworkView> view_;
  Engine::Ref<CharacterGearCombinerComponent> combiner_;
  Engine::Ref<CharacterAnimatorComponent> animator_;
  std::vector<Gear> gears_;
  bool isInitialized_ = false;
};

}  // namespace Game
