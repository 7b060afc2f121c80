#pragma once

#include <memory>

#include "engine/scene/scene.h"

namespace Engine {
class ParticleSystem;
}

namespace Game {

class WeaponComponent;

// One effect of the weapon on its object, at the moment at which its holder's attack goes off: a flash, a trail as far
// as the target, or something on the target.
class WeaponVFX : public Engine::Component {
 public:
  std::shared_ptr<const Engine::Template> VFXTemplate;
  bool OnTarget = false;  // a new one each time, which has to remove itself
  Engine::Vector3 VFXTargetOffset{0, 1, 0};
  Engine::Ref<Engine::GameObject> Bone;  // where it starts; else at the holder
  bool isOnMuzzle = false;               // it moves with the bone
  bool isTrail = false;
  int particleCount = 1;  // of a trail

  void OnStop();  // it no longer follows the weapon

 private:
  void OnCreated() override;
  void OnDestroyed() override;
  void OnActivate(bool activated);
  std::vector<Engine::Event<>*> AttackMoments() const;
  void OnAttack();
  void PlayOnTarget();
  void PlayAt(const Engine::Transform& origin);
  void EmitTrail(Engine::Vector3 from);
  void CreateInstance();

  Engine::Ref<WeaponComponent> weaponComponent_;
  Engine::Ref<Engine::GameObject> instance_;  // made once
  Engine::Ref<Engine::ParticleSystem> particleSystem_;
  bool isListening_ = false;
};

}  // namespace Game
