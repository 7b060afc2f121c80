// The small ways in which scenes steer their cameras.
#pragma once

#include "engine/render/cameras/camera_director.h"
#include "engine/render/cameras/virtual_camera.h"

namespace Game {

// Each of these does nothing without a camera.
// Waiting: for level designers.
class CameraHelperComponent final : public Engine::Component {
 public:
  Engine::Ref<Engine::VirtualCamera> camera;

  void SetFollow(Engine::GameObject* target);
  void SetLookAt(Engine::GameObject* target);
  void SetFollowDistance(float distance);
  void SetFollowDistanceOverTime(float distance, float time);  // it stops with the last frame before that time

 private:
  Engine::Routine Glide(float distance, float time);
};

// Steps a camera back as two objects move apart.
// Waiting: for level designers.
class CameraDistanceInterpolationComponent final : public Engine::Component {
 public:
  struct DistanceCamData {
    float DistanceBetweenObjects = 10;
    float CameraDistance = 10;
  };

  Engine::Ref<Engine::VirtualCamera> camera;
  Engine::Ref<Engine::GameObject> target, origin;
  DistanceCamData MinProximityData, MaxProximityData;

  void SetTarget(Engine::GameObject* object) { target = object; }
  void SetOrigin(Engine::GameObject* object) { origin = object; }
  void SetFollowDistance(float distance);

 private:
  void OnFrame() override { ComputeCameraDistance(); }
  void ComputeCameraDistance();
};

// Says how the main camera passes from one virtual camera to the next.
// Waiting: for level designers.
class CameraBlendHelperComponent final : public Engine::Component {
 public:
  void ChangeTransition(Engine::BlendStyle transitionStyle, float time);
};

// Keeps the forward axis of its object on the main camera.
class FaceCamera final : public Engine::Component {
  void OnFrame() override;
};

}  // namespace Game
