// Two other ways to choose a weapon, with the slots of the weapon box. Whoever shows one tells it when to load.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/scene.h"
#include "engine/ui/controls/scroll_snap.h"
#include "engine/ui/controls/virtual_list.h"
#include "game/hud/weapons/weapon_slot.h"

namespace Game::UI {

// A strip with a page for each weapon of the encounter that isn't broken.
// Waiting: for screen designers.
class WeaponWheel final : public Engine::Component {
 public:
  std::shared_ptr<const Engine::Template> weaponSlotPrefab;
  Engine::Ref<Engine::ScrollSnap> scrollSnap;

  void ReloadWheel();
  void Clear();
  void LoadList();
  void SelectSlot(int index);
  void Deselect();

 private:
  void AddWeapon(int slotIndex, std::shared_ptr<WeaponInstance> weapon);
  void OnSlotClick(WeaponSlot& slot);
  void OnSlotDestroyed(WeaponSlot& slot);

  std::vector<Engine::Ref<WeaponSlot>> slots_;
  Engine::Ref<WeaponSlot> selected_;
  Engine::Ref<EntityWeaponManagerComponent> weaponManager_;
};

// A list without an end, in which the character's weapons come round again and again.
// Waiting: for screen designers.
class WeaponWheelLoop final : public Engine::Component {
 public:
  Engine::Ref<Engine::VirtualList> mLoopListView;  // it snaps

  WeaponSlot* SelectedSlot() const { return selectedSlot_.Get(); }

  void ReloadWheel();
  void Clear() { selectedSlot_ = nullptr; }
  void LoadList();
  void ScrollEnabled(bool enabled) const { mLoopListView->Scroller().SetEnabled(enabled); }
  void SelectSlot(WeaponSlot& slot, bool hasClicked);
  void Deselect();

 private:
  Engine::GameObject* OnGetItemByIndex(int index);
  Engine::Routine SelectEquippedWeapon();
  std::vector<WeaponSlot*> ShownSlots() const;
  void OnSnapChanged();
  void OnSlotClick(WeaponSlot& slot);

  Engine::Ref<WeaponSlot> selectedSlot_;
  Engine::Ref<EntityWeaponManagerComponent> weaponManager_;
  std::vector<std::shared_ptr<WeaponInstance>> weaponInstances_;
};

}  // namespace Game::UI
