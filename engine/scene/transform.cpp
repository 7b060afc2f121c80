#include "engine/scene/transform.h"

#include "engine/scene/game_object.h"

namespace Engine {

const Transform* Transform::Parent() const {
  const GameObject* parent = owner_.Parent();
  return parent ? &parent->Transform : nullptr;
}

Vector3 Transform::ToParent(Vector3 localPoint) const {
  return LocalPosition + LocalRotation * (LocalScale * localPoint);
}

// Something flattened to nothing has lost that coordinate; it comes back as 0.
static float Unscaled(float coordinate, float scale) {
  return scale == 0 ? 0 : coordinate / scale;
}
static Vector3 Unscaled(Vector3 point, Vector3 scale) {
  return {Unscaled(point.x, scale.x), Unscaled(point.y, scale.y), Unscaled(point.z, scale.z)};
}

Vector3 Transform::FromParent(Vector3 parentPoint) const {
  return Unscaled(glm::conjugate(LocalRotation) * (parentPoint - LocalPosition), LocalScale);
}

Vector3 Transform::ToWorld(Vector3 localPoint) const {
  Vector3 point = ToParent(localPoint);
  for (const Transform* above = Parent(); above; above = above->Parent()) point = above->ToParent(point);
  return point;
}

Box Transform::ToWorld(const Box& localBox) const {
  const Vector3 first = ToWorld(localBox.min);
  Box around{first, first};
  for (int corner = 1; corner < 8; ++corner) {
    const Vector3 point =
        ToWorld({(corner & 1 ? localBox.max : localBox.min).x, (corner & 2 ? localBox.max : localBox.min).y,
                 (corner & 4 ? localBox.max : localBox.min).z});
    around = BoxAround(around, {point, point});
  }
  return around;
}

Vector3 Transform::ToLocal(Vector3 worldPoint) const {
  const Transform* above = Parent();
  return FromParent(above ? above->ToLocal(worldPoint) : worldPoint);
}

void Transform::SetPosition(Vector3 position) {
  const Transform* above = Parent();
  LocalPosition = above ? above->ToLocal(position) : position;
}

Quaternion Transform::Rotation() const {
  const Transform* above = Parent();
  return above ? above->Rotation() * LocalRotation : LocalRotation;
}

void Transform::SetRotation(Quaternion rotation) {
  const Transform* above = Parent();
  LocalRotation = above ? glm::conjugate(above->Rotation()) * rotation : rotation;
}

Vector3 Transform::Scale() const {
  const Transform* above = Parent();
  return above ? above->Scale() * LocalScale : LocalScale;
}

void Transform::SetScale(Vector3 scale) {
  const Transform* above = Parent();
  LocalScale = above ? Unscaled(scale, above->Scale()) : scale;
}

}  // namespace Engine
