#pragma once

#include "engine/scene/game_object.h"

namespace Game {

class CharacterComponent;
struct TargetEventArgs;

// Beside a weapon: whom that hits walks towards a point, until he is near it or the attack ends. The weapon then uses
// up no ammunition and no durability, so it is for enemies only.
class WeaponDraggerModuleComponent : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> Target;
  float Speed = 1;
  float DistanceFromTarget = 2;

  void StartDrag(CharacterComponent* character);
  void StopDrag();
  void SetDestination();

 private:
  void OnCreated() override;
  void OnFrame() override;
  void Weapon_OnHitTriggered(const TargetEventArgs& hit);

  Engine::Ref<CharacterComponent> characterToDrag_;
};

}  // namespace Game
