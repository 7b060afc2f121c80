/*
 * Keeps one instance of the particle system ready from the moment its prefab has loaded, and lets
 * the sprint events of the character start and stop it.
 */
#include "game/presentation/character_effects/sprint_vfx.h"

#include "engine/render/particles/particle_system.h"
#include "game/characters/character/character_component.h"
#include "game/profile/map/encounter_instance.h"
#include "game/weapons/visuals/visual_anchors_component.h"

namespace Game {

std::optional<std::string> SprintVFX::TemplateOf(const EncounterInstance& encounter) const {
  return encounter.SprintWeathers();
}

void SprintVFX::Listen() {
  character_->OnSprintEvent.Subscribe<&SprintVFX::OnSprintEvent>(*this);
}

void SprintVFX::OnStop() {
  if (character_) character_->OnSprintEvent.Unsubscribe<&SprintVFX::OnSprintEvent>(*this);
}

void SprintVFX::OnLoaded() {
  // A second Init loads again, so the instance from the earlier template has to go, even if no new
  // one follows.
  if (sprintVFX_) Engine::Destroy(*sprintVFX_);
  sprintVFX_ = nullptr;
  // The parent is chosen once, at this moment: the anchors if the visual character is there
  // already, otherwise the component's own object.
  if (prefabVFX_) sprintVFX_ = Engine::Instantiate(*prefabVFX_, Anchors() ? &Anchors()->Object() : &Object());
}

void SprintVFX::OnSprintEvent(bool isSprinting) {
  auto* particles = sprintVFX_ && IsOutside() ? sprintVFX_->Get<Engine::ParticleSystem>() : nullptr;
  if (particles) isSprinting ? particles->Play() : particles->StopEmitting();
}

}  // namespace Game
