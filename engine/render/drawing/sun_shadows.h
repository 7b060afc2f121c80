#pragma once

#include "engine/gpu/render_texture.h"
#include "engine/render/drawing/draw_list.h"
#include "engine/render/lights/light.h"

namespace Engine {

// The sun's shadows in one picture. The map is fitted to the room that the camera shares with what it sees, which
// from above is a small part of all that it could see.
class SunShadows {
 public:
  // Draws the map, tells the block how to read it, and answers the variant of lit shaders that does.
  ShaderVariant Draw(const Light* sun, const CameraView& view, std::span<const SeenRenderer> seen,
                     PropertyBlock& block);

 private:
  void FitCascades(const CameraView& view, const Box& receiving);
  std::optional<Box> CascadeFor(CameraView slice, const Box& receiving);
  void DrawCascade(size_t number, const Light& sun, const CameraView& view, const Matrix4& worldToClip);
  Matrix4 WorldToClip(const Box& cascade) const;
  void TellShaders(PropertyBlock& block) const;

  Quaternion worldToSun_ = noRotation;
  int mapSize_ = 0;
  float lowestReceiver_ = 0;
  std::vector<Box> cascades_;  // in the sun's space, the nearest to the camera first
  std::shared_ptr<RenderTexture> map_;
  std::vector<Vector3> corners_;
  std::vector<SeenRenderer> casters_;
  DrawList list_;
  PropertyBlock block_;
};

}  // namespace Engine
