#pragma once

#include "game/characters/entity/entity_base_component.h"
#include "game/weapons/behaviours/weapon_component.h"

namespace Game {

// Takes a weapon out of sight while its holder needs the hand for something else.
class HiddenWeapon {
 public:
  void Hide(EntityBaseComponent& holder) {
    holder_ = holder;
    weapon_ = holder.HeldWeapon();
    if (weapon_) weapon_->Object().SetActive(false);
  }
  // One that was put away meanwhile stays away.
  void Show() const {
    if (holder_ && weapon_ && weapon_ == holder_->HeldWeapon()) weapon_->Object().SetActive(true);
  }
  WeaponComponent* Weapon() const { return weapon_.Get(); }

 private:
  Engine::Ref<EntityBaseComponent> holder_;
  Engine::Ref<WeaponComponent> weapon_;
};

}  // namespace Game
