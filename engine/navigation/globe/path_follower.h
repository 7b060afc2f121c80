#pragma once

#include "engine/navigation/globe/path_seeker.h"

namespace Engine {

// Goes along the paths that the seeker of its object finds, exactly and at an even speed.
class PathFollower : public Component {
 public:
  struct Placement {
    Vector3 Position;
    Quaternion Rotation;
  };

  Vector3 Destination{0, 0, 0};
  float Speed = 3;
  bool MovesByItself = true;  // else its owner asks for each step and places the object

  void SearchPath();  // from the feet to the destination
  bool HasPath() const { return !points_.empty(); }
  float RemainingDistance() const { return length_ - walked_; }
  Vector3 FeetPosition() const;

  // Gets on along the path by that much time, without touching the object.
  Placement Advance(float seconds);
  void Place(const Placement& placement);
  void Teleport(Vector3 position);  // and forgets the path

 protected:
  void OnCreated() override;
  void OnFrame() override;

 private:
  void Follow(const SurfacePath& path);

  std::vector<Vector3> points_;
  float length_ = 0, walked_ = 0;
};

}  // namespace Engine
