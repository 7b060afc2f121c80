#pragma once

#include "engine/render/particles/particle_system.h"
#include "engine/scene/game_object.h"

namespace Game {

enum class ParticleState { IDLE, FOCUSED, CONSUMED };

// The four groups of particles in a marker's visual. When those of the last have played, the marker goes.
class EncounterParticleState final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> spawnParticles, idleParticles, focusParticles, consumeParticles;

  ParticleState State() const { return state_; }
  void SetState(ParticleState state);
  void SetAlpha(float alpha);
  void SetColor(Engine::Color color);  // but for its alpha

 private:
  void OnCreated() override;
  void OnEnabled() override { SetState(ParticleState::IDLE); }
  void OnDisabled() override;
  void OnConsumed(Engine::ParticleSystem&);

  std::vector<Engine::Ref<Engine::ParticleSystem>> systems_;
  ParticleState state_ = ParticleState::IDLE;
};

}  // namespace Game
