#pragma once

#include "engine/scene/game_object.h"
#include "game/core/owned_things.h"

namespace Game {

class CharacterAnimatorComponent;
class EntityWeaponManagerComponent;
class WeaponComponent;

// Lets a second figure, which is shown apart from the level, hold what the main character holds. It does so through the
// weapon manager on its own object.
// Waiting: for screen designers.
class WeaponManagerMimicComponent : public Engine::Component {
 public:
  void InitPlayerWeaponManager();  // when the level is ready
  void UpdateWeapons(Item weaponInstance);
  void UpdateCurrentWeapon(Item weaponInstance);

 private:
  void OnStarted() override;
  void RenderingWeapon(WeaponComponent* weaponComp);

  Engine::Ref<EntityWeaponManagerComponent> weaponManager_;
  Engine::Ref<CharacterAnimatorComponent> characterAnimator_;
};

}  // namespace Game
