// What happens when the particles of the system on the same object hit something, or have all gone.
#pragma once

#include <memory>
#include <vector>

#include "engine/render/particles/particle_system.h"
#include "engine/scene/scene.h"

namespace Game {

// Puts an effect on all that the ObjectsFinder beside it finds around a point, and may push that away.
// Waiting: for level designers.
class ParticleSystemAoeAffector final : public Engine::Component {
 public:
  enum class EffectsMode { Collision, Start };  // around each hit, or once around itself

  std::shared_ptr<const Engine::Template> AoeFx;
  float Delay = 0.1f;
  bool PushObject = false;
  float PushDelay = 0, PushDistance = 0;
  EffectsMode Mode = EffectsMode::Collision;

  void PlayEffects(Engine::Vector3 point);

 private:
  using Targets = std::vector<Engine::Ref<Engine::GameObject>>;

  void OnStarted() override;
  Engine::Routine Push(Targets targets, Engine::Vector3 from);
  Engine::Routine Spawn(Targets targets);
};

// Shows one and the same effect at each hit. At the very first it stands at the emitter.
// Waiting: for level designers.
class ParticleSystemCollisionInstancer final : public Engine::Component {
 public:
  enum class HitOffsetMode { ObjectNormal, Emitter };

  std::shared_ptr<const Engine::Template> HitFx;  // with a particle system at its root
  HitOffsetMode HitOffset = HitOffsetMode::ObjectNormal;
  float HitOffsetValue = 0;
  bool AttachToCollider = false;

 private:
  void OnStarted() override;
  void OnCollided(const Engine::ParticleCollision& hit);
  void CreateInstance();
  void MoveInstanceTo(const Engine::ParticleCollision& hit);

  Engine::Ref<Engine::GameObject> instanceFx_;
};

// Waiting: for level designers.
class ParticleOnStopCallback final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> objectToDeactivate;

 private:
  void OnCreated() override;
};

Engine::GameObject& RootOf(Engine::GameObject& object);

}  // namespace Game
