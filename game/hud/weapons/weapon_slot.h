#pragma once

#include <memory>

#include "engine/base/subscriptions.h"
#include "game/hud/weapons/slot_parts.h"
#include "game/ui/items/slots.h"

namespace Game {

class EntityWeaponManagerComponent;
class WeaponComponent;
class WeaponInstance;
struct EquipableEventArgs;

namespace UI {

// One weapon that the character carries. While it is the selected one, it shows its rounds, its reload and its wear.
class WeaponSlot final : public BaseSlot, public Engine::IClickHandler {
 public:
  Engine::Ref<Clip> clip;
  Engine::Ref<Engine::Image> reloadBg;  // grows upwards
  Engine::Ref<FlashSlot> flash;
  Engine::Ref<SlotBreak> slotBreak;

  int SelectedIndex = 0;  // its place in a wheel
  int DataIndex = 0;      // that of its weapon among the manager's
  std::shared_ptr<Game::WeaponInstance> WeaponInstance;
  Engine::Ref<Game::WeaponComponent> WeaponComponent;

  Engine::Event<WeaponSlot&> OnClick, OnWeaponBroken;

  void Init(EntityWeaponManagerComponent& weaponManager);
  void AddListeners();
  void RemoveListeners() { listeners_.End(); }
  void ShowWeapon(std::shared_ptr<Game::WeaponInstance> weapon);
  bool IsWeapon(const Game::WeaponInstance* instance) const { return instance == WeaponInstance.get(); }

  void SetIsSelected(bool selected) override;
  void Reload(float seconds);
  void ActivateBrokenSlot();  // when its weapon is broken
  void DeactivateBrokenSlot();

  void OnPointerClick(const Engine::PointerEvent&) override { OnClick.Raise(*this); }

 private:
  void OnCreated() override {}
  void OnFrame() override;
  void PlaySelectAnimation();
  void CheckFlash();
  void UpdateBulletCount();
  void ShowReload(float share) const;
  bool IsAbout(const EquipableEventArgs& args) const;
  void OnBulletCountChanged(const EquipableEventArgs& args);
  void OnDurabilityChanged(const EquipableEventArgs& args);
  void OnReloadTriggered(const EquipableEventArgs& args);
  void OnReloadCancelled(const EquipableEventArgs& args);

  Engine::Ref<EntityWeaponManagerComponent> weaponManager_;
  Engine::Subscriptions listeners_;
  float reloadTime_ = 0, reloadCounter_ = 0;
};

// What a tap on a slot asks of the weapons, whatever the slot is part of.
void TakeWeapon(EntityWeaponManagerComponent& weaponManager, Game::WeaponComponent& weapon, bool sounds);
void ReloadSelectedWeapon(EntityWeaponManagerComponent& weaponManager);  // a tool is put away for it

}  // namespace UI

}  // namespace Game
