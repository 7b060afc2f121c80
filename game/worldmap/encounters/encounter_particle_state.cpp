/*
 * Switches four groups of particles on and off to match a marker's state, and tints the systems in
 * them. OnCreated gathers the systems and listens for the end of the consume particles; enabling
 * starts at IDLE, and once the consume system stops, the enclosing marker is switched off.
 */
#include "game/worldmap/encounters/encounter_particle_state.h"

#include "engine/base/colors.h"
#include "game/worldmap/encounters/encounter_component.h"

namespace Game {

static void ShowParticleGroup(const Engine::Ref<Engine::GameObject>& group, bool isShown) {
  if (group) group->SetActive(isShown);
}

void EncounterParticleState::OnCreated() {
  for (const auto& group : {spawnParticles, idleParticles, focusParticles, consumeParticles}) {
    if (!group) continue;
    const auto found = group->GetAllBelow<Engine::ParticleSystem>(Engine::GameObject::Which::All);
    systems_.insert(systems_.end(), found.begin(), found.end());
  }
  // The signal comes from the system on the group's own object; those below it are not waited for.
  if (auto* last = consumeParticles ? consumeParticles->Get<Engine::ParticleSystem>() : nullptr) {
    last->Stopped.Subscribe<&EncounterParticleState::OnConsumed>(*this);
  }
}

void EncounterParticleState::OnDisabled() {
  for (const auto& group : {spawnParticles, idleParticles, focusParticles, consumeParticles}) {
    ShowParticleGroup(group, false);
  }
}

void EncounterParticleState::SetState(ParticleState state) {
  state_ = state;
  // Switched on here and off in OnDisabled alone, so the spawn particles are left on through a
  // change of state.
  if (state == ParticleState::IDLE) ShowParticleGroup(spawnParticles, true);
  ShowParticleGroup(idleParticles, state != ParticleState::CONSUMED);
  ShowParticleGroup(focusParticles, state == ParticleState::FOCUSED);
  ShowParticleGroup(consumeParticles, state == ParticleState::CONSUMED);
}

void EncounterParticleState::OnConsumed(Engine::ParticleSystem&) {
  if (const auto* marker = Object().GetAbove<EncounterComponent>()) marker->Object().SetActive(false);
}

void EncounterParticleState::SetAlpha(float alpha) {
  for (const auto& system : systems_) system->StartColor.a = alpha;
}

void EncounterParticleState::SetColor(Engine::Color color) {
  for (const auto& system : systems_) system->StartColor = Engine::WithAlpha(color, system->StartColor.a);
}

}  // namespace Game
