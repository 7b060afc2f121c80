/*
 * Switches the renderers and the light of a lamp together, as the lighting profile demands.
 * Enabling collects them, adapts to the quality level, makes everything dark and then follows the
 * profile of the scene if there is one. Follow either starts the flicker routine or turns the lamp
 * off, which also stops a flicker under way.
 */
#include "game/presentation/flash_light_component.h"

#include "engine/async/waits.h"
#include "engine/render/lights/light.h"
#include "engine/render/renderers/renderer.h"
#include "engine/scene/scene.h"
#include "game/characters/health/health_component.h"
#include "game/characters/player/player_component.h"
#include "game/presentation/lighting_data.h"
#include "game/presentation/lighting_manager.h"
#include "game/presentation/quality/quality_manager.h"

namespace Game {

void FlashLightComponent::OnEnabled() {
  // The list is kept over later enablings, so renderers that are added below afterwards are not
  // switched.
  if (renderers_.empty()) {
    for (auto* renderer : Object().GetAllBelow<Engine::Renderer>()) renderers_.emplace_back(renderer);
  }
  if (!lightComponent) lightComponent = Object().GetBelow<Engine::Light>();
  if (auto* quality = FindQuality()) {
    quality->OnQualityChanged.Subscribe<&FlashLightComponent::QualityChanged>(*this, listeners_);
    QualityChanged(quality->Quality());
  }
  // The scene may have left the renderers on, and a lamp without a profile to follow should begin
  // dark.
  TurnOff();
  const auto* lighting = Engine::Scenes::FindFirst<LightingManager>();
  if (lighting && lighting->lightingData) Follow(*lighting->lightingData);
}

void FlashLightComponent::OnDisabled() {
  TurnOff();
  listeners_.End();
}

bool FlashLightComponent::IsPlayer() const {
  return Object().GetAbove<PlayerComponent>() != nullptr;
}

void FlashLightComponent::Follow(const LightingData& profile) {
  (IsPlayer() ? profile.PlayerHeadlight : profile.Lights) ? Flicker() : TurnOff();
}

void FlashLightComponent::TurnOn() {
  if (!StayOff) Switch(true);
}

// A flicker that went on would leave it lit in daylight.
void FlashLightComponent::TurnOff() {
  StopRoutines();
  Switch(false);
}

void FlashLightComponent::Flicker() {
  const auto* player = Object().GetAbove<PlayerComponent>();
  // A lamp with no player above it, or with a player that has no health component, goes on to
  // flicker.
  if (player && player->Health() && !player->Health()->Alive()) return;
  StopRoutines();
  (void)StartRoutine(FlickerOn());
}

Engine::Routine FlashLightComponent::FlickerOn() {
  constexpr double beat = 0.05;
  // Three blinks of 0.05 seconds on and 0.05 off take 0.3 seconds before the lamp stays lit. With
  // StayOff set, TurnOn does nothing and the whole routine passes in the dark.
  for (int blink = 0; blink < 3; ++blink) {
    TurnOn();
    co_await Engine::Seconds{beat};
    Switch(false);
    co_await Engine::Seconds{beat};
  }
  TurnOn();
}

void FlashLightComponent::Switch(bool isOn) {
  if (renderers_.empty()) return;
  for (const Engine::Ref<Engine::Renderer>& renderer : renderers_) {
    if (renderer) renderer->SetEnabled(isOn);
  }
  if (lightComponent) lightComponent->SetEnabled(isOn);
}

void FlashLightComponent::QualityChanged(QualityLevel level) {
  if (level <= QualityLevel::LOW && lightComponent && !IsPlayer()) lightComponent->IsPerVertex = true;
}

}  // namespace Game
