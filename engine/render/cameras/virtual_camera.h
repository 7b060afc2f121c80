#pragma once

#include <memory>

#include "engine/render/listed.h"

namespace Engine {

struct CameraPose {
  Vector3 Position{0, 0, 0};
  Quaternion Rotation = noRotation;
  float FieldOfView = 30;
};

// How a camera shakes: a sum of waves that never repeat.
struct NoiseProfile {
  struct Wave {
    float Frequency = 1;        // swings a second
    Vector3 Position{0, 0, 0};  // metres along the camera's axes
    Vector3 Rotation{0, 0, 0};  // degrees about them
  };
  std::vector<Wave> Waves;
};

class CameraNoise {
 public:
  std::shared_ptr<NoiseProfile> Profile;  // still without
  float AmplitudeGain = 0;
  float FrequencyGain = 1;

  void Reseed();
  void Advance(float seconds) { time_ += seconds * FrequencyGain; }
  CameraPose Shake(CameraPose pose) const;

 private:
  float time_ = 0;
  float seed_ = 0;
};

// A point of view that the real camera can take; a CameraDirector chooses among the active ones. It moves
// its object, after all else has moved. Without targets it stands where its object is put.
class VirtualCamera final : public Listed<VirtualCamera> {
 public:
  int Priority = 10;  // of equal ones, the one that became active last wins
  float FieldOfView = 30;

  // It keeps its own direction, and stands so that the target is in the middle of the picture.
  Ref<GameObject> Follow;
  Vector3 FollowOffset{0, 0, 0};
  float CameraDistance = 23.5f;
  float Damping = 0;  // seconds in which it catches up with a moved target

  Ref<GameObject> LookAt;  // turns the picture towards it, with the up axis of the parent as up
  CameraNoise Noise;

  void JumpWithTarget();  // which has just been put somewhere else
  void Advance(float seconds);
  CameraPose Pose() const;  // with its noise

 private:
  void OnEnabled() override;

  Vector3 Aim() const { return Follow->Transform.Position() + FollowOffset; }

  Ref<GameObject> followed_;
  Vector3 middle_{0, 0, 0}, lastAim_{0, 0, 0};
};

}  // namespace Engine
