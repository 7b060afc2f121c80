/*
 * Loads a character's template by name and puts it below the character in place of the old look.
 * CreateVisualCharacter removes the old one, waits for the asset, places the new one and gathers
 * its renderers, animator and anchors, then fits the flashlight to those anchors and raises
 * CharacterVisualLoaded. Hide and Show work on the gathered Meshes.
 */
#include "game/weapons/visuals/visual_character_loader_component.h"

#include "engine/animation/animator.h"
#include "engine/animation/constraints.h"
#include "engine/render/renderers/skinned_renderer.h"
#include "engine/scene/scene.h"
#include "game/characters/animation/animator_event.h"
#include "game/core/log/slog.h"
#include "game/loading/asset_loader.h"

namespace Game {

Engine::Task<> VisualCharacterLoaderComponent::CreateVisualCharacter() {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  if (loadingVisual_) co_return;
  // The flag covers the wait below, during which a second call could come in and place a second
  // visual.
  loadingVisual_ = true;
  // The old look goes before the wait, so there is none while the new one loads, nor after a load
  // that fails; CharacterVisualLoaded isn't raised then.
  RemoveVisual();
  const auto look = co_await AssetLoader::GetAsync<Engine::Template>(prefabName);
  loadingVisual_ = false;
  if (!look) co_return;
  PlaceVisual(*look);
  FitFlashlight();
  CharacterVisualLoaded.Raise();
}

void VisualCharacterLoaderComponent::RemoveVisual() {
  if (Visual) Engine::DestroyNow(*Visual);
  // The flashlight hangs below the character, not below the Visual, so it has to be destroyed by
  // itself.
  if (flashlight_) Engine::DestroyNow(*flashlight_);
  Meshes.clear();
}

void VisualCharacterLoaderComponent::PlaceVisual(const Engine::Template& look) {
  const Engine::Transform& place = Object().Transform;
  Visual = Engine::Instantiate(look, place.Position() + visualOffset, place.Rotation(), &Object());
  Visual->Transform.SetLocalScale(Engine::Vector3(rigScale));
  for (auto* mesh : Visual->GetAllBelow<Engine::MeshRenderer>()) {
    // Skinned renderers are left out, so Hide and Show don't touch them.
    if (!dynamic_cast<Engine::SkinnedRenderer*>(mesh)) Meshes.emplace_back(mesh);
  }
  Animator = Visual->GetBelow<Engine::Animator>(Engine::GameObject::Which::All);
  AnimatorEvents = Visual->GetBelow<AnimatorEvent>(Engine::GameObject::Which::All);
  // Looked for on the root alone, unlike the animator.
  Anchors = Visual->Get<VisualAnchorsComponent>();
}

void VisualCharacterLoaderComponent::FitFlashlight() {
  // Needs the Anchors that PlaceVisual has just found.
  if (!Flashlight || !Anchors || !Anchors->FlashlightBone) return;
  flashlight_ = Engine::Instantiate(*Flashlight, &Object());
  flashlight_->Transform.SetPosition(Anchors->FlashlightBone->Transform.Position());
  // The place comes from the flashlight bone, but the direction from the head.
  flashlight_->Add<Engine::PositionConstraint>().Sources = {{Anchors->FlashlightBone}};
  auto& gaze = flashlight_->Add<Engine::RotationConstraint>();
  gaze.Sources = {{Anchors->Head}};
  gaze.Offset = {-90, 0, 0};
}

void VisualCharacterLoaderComponent::Hide() {
  // Without a Visual the state stays shown, so a call made before the load has no later effect.
  if (!isHidden_ && Visual) SetHidden(true);
}

void VisualCharacterLoaderComponent::Show() {
  if (isHidden_) SetHidden(false);
}

void VisualCharacterLoaderComponent::SetHidden(bool hidden) {
  isHidden_ = hidden;
  for (const auto& mesh : Meshes) {
    if (mesh) mesh->SetEnabled(!hidden);
  }
}

}  // namespace Game
