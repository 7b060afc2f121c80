#pragma once

#include "game/presentation/character_effects/ground_effect.h"

namespace Game {

enum class Foot;

// Leaves an effect at each step. That has to destroy itself.
class FootVFX final : public GroundEffect {
 public:
  void OnStop() override;

 private:
  std::optional<std::string> TemplateOf(const EncounterInstance& encounter) const override;
  void Listen() override;
  void OnFootEvent(Foot foot);
};

}  // namespace Game
