/*
 * Keeps the local placement of a transform and a cached world placement in step. A setter changes
 * a local value and marks this transform and those below it stale, which tells the watchers. The
 * next read of a world value runs Refresh, which brings the parents up to date first. The world
 * setters only translate their argument into the parent's terms and hand it to the local ones.
 */
#include "engine/scene/transform.h"

#include "engine/scene/game_object.h"

namespace Engine {

// Something flattened to nothing has lost that coordinate; it comes back as 0.
static float Unscaled(float coordinate, float scale) {
  return scale == 0 ? 0 : coordinate / scale;
}
static Vector3 Unscaled(Vector3 point, Vector3 scale) {
  return {Unscaled(point.x, scale.x), Unscaled(point.y, scale.y), Unscaled(point.z, scale.z)};
}

void Transform::SetPosition(Vector3 position) {
  const Transform* above = Parent();
  SetLocalPosition(above ? above->ToLocal(position) : position);
}

void Transform::SetRotation(Quaternion rotation) {
  const Transform* above = Parent();
  SetLocalRotation(above ? glm::conjugate(above->Rotation()) * rotation : rotation);
}

void Transform::SetScale(Vector3 scale) {
  const Transform* above = Parent();
  SetLocalScale(above ? Unscaled(scale, above->Scale()) : scale);
}

Box Transform::ToWorld(const Box& localBox) const {
  const Matrix4& matrix = Matrix();
  const Vector3 half = localBox.Size() * 0.5f;
  // Each column is where a local axis ends up, and its absolute value tells how far that half
  // extent reaches. Halves of 1, 2 and 0 turned by 90 degrees about z reach 2, 1 and 0.
  const Vector3 reach = glm::abs(matrix[0] * half.x) + glm::abs(matrix[1] * half.y) + glm::abs(matrix[2] * half.z);
  const Vector3 center = ToWorld(localBox.Center());
  return {center - reach, center + reach};
}

// Undoes the placements from the root downwards, each in reverse order: move, turn, scale. With a
// local position of 10 and a scale of 2, a parent's 14 becomes 2.
Vector3 Transform::ToLocal(Vector3 worldPoint) const {
  const Transform* above = Parent();
  const Vector3 inParent = above ? above->ToLocal(worldPoint) : worldPoint;
  return Unscaled(glm::conjugate(localRotation_) * (inParent - localPosition_), localScale_);
}

void Transform::Watch(TransformWatcher& watcher) const {
  InWorld();  // a stale placement would keep the next change to itself
  watchers_.Add(watcher);
}

void Transform::MarkStale() {
  // Whoever refreshes a child refreshes its parents too, so below a stale transform nothing is
  // fresh and the walk can end here.
  if (isStale_) return;
  isStale_ = true;
  for (TransformWatcher* watcher = watchers_.Front(); watcher; watcher = watchers_.After(*watcher)) watcher->OnMoved();
  for (const auto& child : owner_.Children()) child->Transform.MarkStale();
}

void Transform::Refresh() const {
  const glm::mat3 axes = glm::mat3_cast(localRotation_);
  inWorld_.matrix = {Vector4(axes[0] * localScale_.x, 0), Vector4(axes[1] * localScale_.y, 0),
                     Vector4(axes[2] * localScale_.z, 0), Vector4(localPosition_, 1)};
  inWorld_.rotation = localRotation_;
  inWorld_.scale = localScale_;
  if (const Transform* parent = Parent()) {
    const Placement& above = parent->InWorld();
    inWorld_.matrix = above.matrix * inWorld_.matrix;
    inWorld_.rotation = above.rotation * localRotation_;
    inWorld_.scale *= above.scale;
  }
  // Counts refreshes, not changes: three setters before one read raise it by one.
  ++inWorld_.version;
  isStale_ = false;
}

const Transform* Transform::Parent() const {
  const GameObject* parent = owner_.Parent();
  return parent ? &parent->Transform : nullptr;
}

}  // namespace Engine
