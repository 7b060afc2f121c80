/*
 * Turns the foot events of a character's animator into effects that are placed by position and
 * rotation rather than under the foot, so a step does not drag its effect along.
 */
#include "game/presentation/character_effects/foot_vfx.h"

#include "game/characters/animation/character_animator_component.h"
#include "game/characters/character/character_component.h"
#include "game/profile/map/encounter_instance.h"
#include "game/weapons/visuals/visual_anchors_component.h"

namespace Game {

std::optional<std::string> FootVFX::TemplateOf(const EncounterInstance& encounter) const {
  return encounter.FootStepWeathers();
}

void FootVFX::Listen() {
  if (auto* animator = character_->CharacterAnimator()) animator->OnFootEvent.Subscribe<&FootVFX::OnFootEvent>(*this);
}

void FootVFX::OnStop() {
  // Init calls this before it has looked up a character, so there may be none yet.
  auto* animator = character_ ? character_->CharacterAnimator() : nullptr;
  if (animator) animator->OnFootEvent.Unsubscribe<&FootVFX::OnFootEvent>(*this);
}

void FootVFX::OnFootEvent(Foot foot) {
  // The prefab arrives some time after Listen, and steps before that leave nothing.
  if (!prefabVFX_ || !IsOutside() || !Anchors()) return;
  const Engine::Ref<Engine::GameObject> sole = foot == Foot::Left ? Anchors()->LeftFoot : Anchors()->RightFoot;
  if (sole) Engine::Instantiate(*prefabVFX_, sole->Transform.Position(), sole->Transform.Rotation());
}

}  // namespace Game
