#pragma once

#include "engine/gpu/render_texture.h"
#include "engine/render/drawing/draw_list.h"
#include "engine/render/lights/light.h"

namespace Engine {

// The sun's shadows in one picture. The map is fitted to the room that the camera shares with what it sees, which
// from above is a small part of all that it could see. What has stood still for a while is drawn into a map of its own,
// which begins the next ones until something in it changes.
class SunShadows {
 public:
  // Draws the map, tells the block how to read it, and answers the variant of lit shaders that does.
  ShaderVariant Draw(const Light* sun, const CameraView& view, std::span<const SeenRenderer> seen,
                     PropertyBlock& block);

 private:
  struct Caster {
    size_t Cascade;
    Engine::Renderer* Renderer;
    int64_t ChangedAt;
    uint32_t Submeshes;
    bool IsSoonSeen;  // its shadow is, or would be if the camera moved a little
    bool IsSeen;
    bool IsSameAs(const Caster& other) const {
      return std::tie(Cascade, Renderer, ChangedAt, Submeshes) ==
             std::tie(other.Cascade, other.Renderer, other.ChangedAt, other.Submeshes);
    }
  };

  void FitCascades(const CameraView& view, const Box& receiving);
  std::optional<Box> CascadeFor(CameraView slice, const Box& receiving) const;
  void ListCasters(const Light& sun, const CameraView& view);
  void DrawMap(const CameraView& view);
  void DrawShadows(std::span<const Caster> casters, bool Caster::* which, const CameraView& view);
  Matrix4 WorldToClip(const Box& cascade) const;
  void TellShaders(PropertyBlock& block) const;

  Quaternion worldToSun_ = noRotation;
  int mapSize_ = 0;
  float lowestReceiver_ = 0;
  std::vector<Box> cascades_;  // in the sun's space, the nearest to the camera first
  std::vector<Box> cascadesBefore_;
  std::shared_ptr<RenderTexture> map_;
  std::vector<SeenRenderer> found_;
  std::vector<Caster> moving_, still_, stillBefore_;
  std::shared_ptr<RenderTexture> mapOfStill_;
  bool isMapOfStillGood_ = false;
  DrawList list_;
  PropertyBlock block_;
};

}  // namespace Engine
