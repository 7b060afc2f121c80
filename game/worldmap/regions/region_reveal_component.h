#pragma once

#include "engine/render/materials/material.h"
#include "engine/scene/component.h"
#include "game/data/enumerations/world_map_enumerations.h"

namespace Game {

// Tints the overlay of a region, the renderer beside it: by the region's state, its selection and the camera's gaze.
class RegionRevealComponent final : public Engine::Component {
 public:
  Engine::Color highlightColor{1, 0.92156863f, 0.015686275f, 1};

  void SetState(RegionState state);
  void SetSelected(bool selected, RegionState state);
  void Highlight(bool active);  // a region that can be bought always is

 private:
  using Material = std::shared_ptr<Engine::Material>;

  void OnCreated() override;
  Engine::Task<> LoadMaterials();
  bool Wear(const Material& material);  // false while it isn't loaded
  void Tint(Engine::Color color);

  Material authoredMaterial_, selectedMaterial_, unavailableMaterial_;
  Engine::Color defaultColor_{0.18f, 0.18f, 0.18f, 0.5f};
  bool selected_ = false;
  RegionState state_ = RegionState::unavailable;
};

}  // namespace Game
