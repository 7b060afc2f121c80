#pragma once

#include <LinearMath/btTransform.h>

#include "engine/base/vectors.h"

// The headers of this folder are for the physics room alone.
namespace Engine {

inline btVector3 ToBullet(Vector3 vector) {
  return {vector.x, vector.y, vector.z};
}
inline btQuaternion ToBullet(Quaternion rotation) {
  return {rotation.x, rotation.y, rotation.z, rotation.w};
}
inline Vector3 FromBullet(const btVector3& vector) {
  return {vector.x(), vector.y(), vector.z()};
}
inline Quaternion FromBullet(const btQuaternion& rotation) {
  return {rotation.w(), rotation.x(), rotation.y(), rotation.z()};
}

}  // namespace Engine
