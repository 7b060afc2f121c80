#pragma once

#include "engine/base/box.h"
#include "engine/base/vectors.h"

namespace Engine {

class GameObject;

// Where an object is, how it is turned and how large, within its parent and in the world.
class Transform {
 public:
  explicit Transform(const GameObject& owner) : owner_(owner) {}

  Vector3 LocalPosition{0, 0, 0};
  Quaternion LocalRotation = noRotation;
  Vector3 LocalScale{1, 1, 1};

  Vector3 Position() const { return ToWorld({0, 0, 0}); }
  void SetPosition(Vector3 position);
  Quaternion Rotation() const;
  void SetRotation(Quaternion rotation);
  Vector3 Scale() const;  // of the whole way up; exact as long as no turned object has an uneven parent
  void SetScale(Vector3 scale);

  Vector3 Forward() const { return Rotation() * forward; }
  Vector3 Right() const { return Rotation() * right; }
  Vector3 Up() const { return Rotation() * up; }
  void LookAt(Vector3 point, Vector3 upwards = up) { SetRotation(LookAlong(point - Position(), upwards)); }

  Vector3 ToWorld(Vector3 localPoint) const;
  Box ToWorld(const Box& localBox) const;  // the smallest one that holds it
  Vector3 ToLocal(Vector3 worldPoint) const;

 private:
  const Transform* Parent() const;
  Vector3 ToParent(Vector3 localPoint) const;
  Vector3 FromParent(Vector3 parentPoint) const;

  const GameObject& owner_;
};

}  // namespace Engine
