/*
 * Passes the ground effects of the played encounter's weather to the characters present.
 * AddFootSteps reaches only those found at the time of the call, and starts their effects anew on
 * each call.
 */
#include "game/levels/weather_instanciation_component.h"

#include "engine/scene/scene.h"
#include "game/characters/character/character_component.h"
#include "game/levels/played_encounter.h"
#include "game/presentation/character_effects/foot_vfx.h"
#include "game/presentation/character_effects/sprint_vfx.h"
#include "game/profile/map/encounter_instance.h"

namespace Game {

void WeatherInstanciationComponent::Init() {
  const auto encounter = PlayedEncounter();
  if (!encounter) return;
  footStepWeathers = encounter->FootStepWeathers();
  sprintWeathers = encounter->SprintWeathers();
  AddFootSteps();
}

static void GiveGroundEffect(GroundEffect* effect, const std::optional<std::string>& address) {
  if (!effect) return;
  // Without an address the effect keeps its own template, but is still initialized.
  if (address) effect->VFXTemplate = *address;
  effect->Init();
}

void WeatherInstanciationComponent::AddFootSteps() const {
  for (const CharacterComponent* character : Engine::Scenes::FindAll<CharacterComponent>()) {
    auto* steps = character->Object().Get<FootVFX>();
    // A character without FootVFX gets no sprint effect either.
    if (!steps) continue;
    GiveGroundEffect(steps, footStepWeathers);
    GiveGroundEffect(character->Object().Get<SprintVFX>(), sprintWeathers);
  }
}

}  // namespace Game
