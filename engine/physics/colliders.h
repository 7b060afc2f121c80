#pragma once

#include "engine/physics/triangle_mesh.h"
#include "engine/scene/game_object.h"

namespace Engine {

class PhysicsBody;

// The room that an object takes. It follows its object, and the object's layer decides whom it meets.
// A trigger only senses: it is in contact with the solid colliders inside it, and rays pass through it.
class Collider : public Component {
 public:
  ~Collider() override;

  bool IsTrigger() const { return isTrigger_; }
  void SetTrigger(bool isTrigger) { Change(isTrigger_, isTrigger); }
  Vector3 Center() const { return center_; }
  void SetCenter(Vector3 center) { Change(center_, center); }

  Box Bounds() const;                          // in the world; all zero while the collider is off
  bool BoundsMeet(const Box& worldBox) const;  // to touch is enough

 protected:
  Collider();
  template <class T>
  void Change(T& member, T value) {
    if (member == value) return;
    member = std::move(value);
    Reshape();
  }

 private:
  friend class PhysicsWorld;
  friend class RigidBody;

  virtual Box BoundsWhileOn() const = 0;
  void Reshape();
  void OnEnabled() override;
  void OnDisabled() override;
  void OnLayerChanged() override { Reshape(); }

  Vector3 center_{0, 0, 0};
  bool isTrigger_ = false;
  std::unique_ptr<PhysicsBody> body_;  // while it is on
};

class BoxCollider : public Collider {
 public:
  Vector3 Size() const { return size_; }
  void SetSize(Vector3 size) { Change(size_, size); }
  void FitTo(const Box& worldBox);  // exact as long as the object is turned by right angles only

 private:
  Box BoundsWhileOn() const override;
  Vector3 size_{1, 1, 1};
};

// Stays round: it grows with the largest of its object's scales.
class SphereCollider : public Collider {
 public:
  float Radius() const { return radius_; }
  void SetRadius(float radius) { Change(radius_, radius); }
  float WorldRadius() const;
  Vector3 ClosestPoint(Vector3 point) const;  // a point inside is its own

 private:
  Box BoundsWhileOn() const override;
  float radius_ = 0.5f;
};

// Stands along its object's up axis. The height includes both caps.
class CapsuleCollider : public Collider {
 public:
  float Radius() const { return radius_; }
  void SetRadius(float radius) { Change(radius_, radius); }
  float Height() const { return height_; }
  void SetHeight(float height) { Change(height_, height); }
  float WorldRadius() const;
  float WorldHeight() const;

 private:
  Box BoundsWhileOn() const override;
  float radius_ = 0.5f;
  float height_ = 2;
};

// A surface without an inside, hit from the front only. No rigid body can have it for its shape.
class MeshCollider : public Collider {
 public:
  const std::shared_ptr<const TriangleMesh>& Mesh() const { return mesh_; }
  void SetMesh(std::shared_ptr<const TriangleMesh> mesh) { Change(mesh_, std::move(mesh)); }
  Box MeshBounds() const;  // in the mesh's own coordinates

 private:
  Box BoundsWhileOn() const override;
  std::shared_ptr<const TriangleMesh> mesh_;
};

}  // namespace Engine
