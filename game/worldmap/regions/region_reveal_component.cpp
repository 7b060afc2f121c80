/*
 * Gives a region's overlay its material and tint according to state, selection and whether the
 * region is the current one. Two of the materials load in the background after creation, so any
 * method may run before they are there. Wear then keeps the present material and returns false,
 * which SetSelected answers with a plain tint.
 */
#include "game/worldmap/regions/region_reveal_component.h"

#include "engine/render/renderers/renderer.h"
#include "engine/scene/game_object.h"
#include "game/core/async/more_async.h"
#include "game/loading/asset_loader.h"

namespace Game {

void RegionRevealComponent::OnCreated() {
  authoredMaterial_ = Engine::Ref(Object().Get<Engine::Renderer>())->SharedMaterial();
  // Read before anything is tinted, since Highlight returns to this colour.
  defaultColor_ = authoredMaterial_->GetColor("_TintColor");
  Wear(authoredMaterial_);
  MoreAsync::FireAndForgetTask(LoadMaterials());
}

Engine::Task<> RegionRevealComponent::LoadMaterials() {
  unavailableMaterial_ = co_await AssetLoader::GetAsync<Engine::Material>("ENV_World_RegionSelection_B_01");
  selectedMaterial_ = co_await AssetLoader::GetAsync<Engine::Material>("ENV_World_RegionSelection_A_01");
}

void RegionRevealComponent::SetState(RegionState state) {
  state_ = state;
  // While the region is selected it keeps the look of the selection, and SetSelected restores the
  // authored one afterwards.
  if (state == RegionState::unlocked && !selected_) Wear(authoredMaterial_);  // it glowed while it was for sale
  if (state != RegionState::locked) return;
  Wear(selectedMaterial_);
  // Tinting follows Wear, because a freshly worn copy would lose an earlier tint.
  Tint(highlightColor);
}

void RegionRevealComponent::SetSelected(bool selected, RegionState state) {
  selected_ = selected;
  state_ = state;
  if (!selected) {
    Wear(state == RegionState::locked ? selectedMaterial_ : authoredMaterial_);
  } else if (state == RegionState::unavailable) {
    if (!Wear(unavailableMaterial_)) Tint({1, 0, 0.02f, 0.3f});
  } else if (!Wear(selectedMaterial_)) {
    Tint({1, 0.6f, 0, 0.3f});
  }
}

void RegionRevealComponent::Highlight(bool active) {
  // A locked region keeps the highlight whichever region is current, and a selected one keeps the
  // colour of its selection.
  if (state_ == RegionState::locked) {
    Tint(highlightColor);
  } else if (!selected_) {
    Tint(active ? highlightColor : defaultColor_);
  }
}

// A copy, since it may be tinted.
bool RegionRevealComponent::Wear(const Material& material) {
  if (material) Object().Get<Engine::Renderer>()->SetSharedMaterial(std::make_shared<Engine::Material>(*material));
  return material != nullptr;
}

void RegionRevealComponent::Tint(Engine::Color color) {
  // This changes the copy that Wear put on, so the authored and loaded materials keep their
  // colours.
  Object().Get<Engine::Renderer>()->SharedMaterial()->SetColor("_TintColor", color);
}

}  // namespace Game
