#pragma once

#include <deque>
#include <vector>

#include "engine/render/cameras/camera_view.h"
#include "engine/render/lights/atmosphere.h"
#include "engine/render/lights/light.h"
#include "engine/render/materials/property_block.h"

namespace Engine {

// The lights that count in one picture, as shaders read them.
class CameraLights {
 public:
  void Gather(const CameraView& view, const Atmosphere& atmosphere);

  const Light* Sun() const { return sun_; }  // may be none
  const PropertyBlock& OnLayer(int layer);   // one block for all layers that the same lights reach
  bool NeedsPixels(const Box& bounds, int layer) const;

 private:
  void ChooseSun();
  void ChooseLamps();
  void TellAtmosphere(PropertyBlock& block) const;
  void TellSun(uint32_t reaching, PropertyBlock& block) const;
  void TellLamps(uint32_t reaching, PropertyBlock& block) const;
  bool Counts(const Light& light) const;

  struct LightSet {
    uint32_t reaching;  // a bit for each lamp, then one for the sun
    PropertyBlock block;
  };

  CameraView view_;
  Atmosphere atmosphere_;
  const Light* sun_ = nullptr;
  std::vector<const Light*> lamps_;
  std::deque<LightSet> sets_;
  std::array<const PropertyBlock*, 32> blockOfLayer_{};
};

}  // namespace Engine
