#pragma once

#include <memory>

#include "engine/scene/game_object.h"

namespace Game {

class CharacterAnimatorComponent;
class EntityWeaponManagerComponent;
class UsableItemInstance;
class WeaponComponent;

// Lets a second figure, which is shown apart from the level, hold what the main character holds. It does so through the
// weapon manager on its own object.
// Waiting: for screen designers.
class WeaponManagerMimicComponent : public Engine::Component {
 public:
  using Item = std::shared_ptr<UsableItemInstance>;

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
