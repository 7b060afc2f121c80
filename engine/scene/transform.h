#pragma once

#include <cstdint>

#include "engine/base/box.h"
#include "engine/base/linked_list.h"
#include "engine/base/vectors.h"

namespace Engine {

class GameObject;

// For systems that must not walk what stands still. It stops watching when it is destroyed, or with Leave.
class TransformWatcher : public Link {
 public:
  // The placement in the world has changed, also through a parent. Told in the middle of the change, so only note it;
  // and told once, until somebody reads that placement again.
  virtual void OnMoved() = 0;

 protected:
  ~TransformWatcher() = default;
};

// Where an object is, how it is turned and how large, within its parent and in the world.
class Transform {
 public:
  explicit Transform(const GameObject& owner) : owner_(owner) {}

  Vector3 LocalPosition() const { return localPosition_; }
  void SetLocalPosition(Vector3 position) { Change(localPosition_, position); }
  Quaternion LocalRotation() const { return localRotation_; }
  void SetLocalRotation(Quaternion rotation) { Change(localRotation_, rotation); }
  Vector3 LocalScale() const { return localScale_; }
  void SetLocalScale(Vector3 scale) { Change(localScale_, scale); }

  Vector3 Position() const { return Matrix()[3]; }
  void SetPosition(Vector3 position);
  Quaternion Rotation() const { return InWorld().rotation; }
  void SetRotation(Quaternion rotation);
  Vector3 Scale() const { return InWorld().scale; }  // exact as long as no turned object has an uneven parent
  void SetScale(Vector3 scale);

  Vector3 Forward() const { return Rotation() * forward; }
  Vector3 Right() const { return Rotation() * right; }
  Vector3 Up() const { return Rotation() * up; }
  void LookAt(Vector3 point, Vector3 upwards = up) { SetRotation(LookAlong(point - Position(), upwards)); }

  const Matrix4& Matrix() const { return InWorld().matrix; }  // from local points to the world
  Vector3 ToWorld(Vector3 localPoint) const { return Matrix() * Vector4(localPoint, 1); }
  Box ToWorld(const Box& localBox) const;  // the smallest one that holds it
  Vector3 ToLocal(Vector3 worldPoint) const;

  // Grows whenever the placement in the world has changed. Never 0.
  uint64_t Version() const { return InWorld().version; }
  void Watch(TransformWatcher& watcher) const;

 private:
  friend class GameObject;

  struct Placement {
    Matrix4 matrix{1};
    Quaternion rotation = noRotation;
    Vector3 scale{1, 1, 1};
    uint64_t version = 0;
  };
  const Placement& InWorld() const {
    if (isStale_) Refresh();
    return inWorld_;
  }
  template <class T>
  void Change(T& member, const T& value) {
    if (member == value) return;
    member = value;
    MarkStale();
  }
  void MarkStale();
  void Refresh() const;
  const Transform* Parent() const;

  const GameObject& owner_;
  Vector3 localPosition_{0, 0, 0};
  Quaternion localRotation_ = noRotation;
  Vector3 localScale_{1, 1, 1};
  mutable bool isStale_ = true;  // then all below are, too
  mutable Placement inWorld_;
  mutable LinkedList<TransformWatcher> watchers_;
};

}  // namespace Engine
