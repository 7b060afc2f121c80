#pragma once

#include "game/presentation/character_effects/ground_effect.h"

namespace Game {

// Plays a particle system while its character sprints. Indoors it hears neither the beginning nor the end of that.
class SprintVFX final : public GroundEffect {
 public:
  void OnStop() override;

 private:
  std::optional<std::string> TemplateOf(const EncounterInstance& encounter) const override;
  void Listen() override;
  void OnLoaded() override;
  void OnSprintEvent(bool isSprinting);

  Engine::Ref<Engine::GameObject> sprintVFX_;
};

}  // namespace Game
