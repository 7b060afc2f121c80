#pragma once

#include "engine/gpu/pixels.h"
#include "engine/render/cameras/frustum.h"
#include "engine/scene/layer_mask.h"

namespace Engine {

class GameObject;
class PropertyBlock;

// What a camera looks at in one moment.
struct CameraView {
  Vector3 Position{0, 0, 0};
  Quaternion Rotation = noRotation;
  bool IsOrthographic = false;
  float HalfHeight = 1;  // in metres; with perspective, one metre away
  float Near = 0.3f, Far = 1000;
  PixelSize Size{};
  LayerMask Layers = 0;
  const GameObject* Stage = nullptr;

  Vector3 Forward() const { return Rotation * forward; }
  float DepthOf(Vector3 point) const { return glm::dot(point - Position, Forward()); }
  float HeightAt(float depth) const { return 2 * HalfHeight * (IsOrthographic ? 1 : depth); }  // of all it sees there
  Vector3 AwayAt(Vector3 point) const;                                                         // the line of sight

  Matrix4 WorldToView() const;
  Matrix4 Projection() const;
  Matrix4 WorldToClip() const { return Projection() * WorldToView(); }

  bool IsOnStage(const GameObject& object) const;
  bool Shows(const GameObject& object) const;  // by its layer and the stage, wherever it is
  void TellShaders(PropertyBlock& block) const;
  friend bool operator==(const CameraView&, const CameraView&) = default;
};

}  // namespace Engine
