#pragma once

#include <vector>

#include "game/hud/weapons/weapon_slot.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"

namespace Game::UI {

// The row of the character's weapons. A tap selects one, or reloads it when it is selected already.
class WeaponBox final : public Engine::Component {
 public:
  std::vector<Engine::Ref<WeaponSlot>> WeaponSlots;
  Engine::Ref<Engine::CanvasGroup> canvasGroup;
  float weaponBrokenRemoveDelay = 1;  // seconds for which a destroyed weapon stays in the row

  Engine::Event<const WeaponSlot&> SelectionChanged;  // or was shown anew

  void Init(EntityWeaponManagerComponent& weaponManager);
  void RefreshData();
  void Destroy();  // lets go of the weapons

 private:
  void OnEnabled() override { RefreshData(); }
  void OnFrame() override;
  void OnUpdateList(WeaponState state);
  void HideBrokenSlot();
  void OnWeaponSlotClick(WeaponSlot& slot);
  void SelectSlot(WeaponSlot& slot);

  Engine::Ref<EntityWeaponManagerComponent> weaponManager_;
  Engine::Subscriptions listeners_;
  Engine::Ref<WeaponSlot> selectedSlot_, brokenSlot_;
  bool isAnimating_ = false;  // the row stands as it was until the broken slot has been seen
};

}  // namespace Game::UI
