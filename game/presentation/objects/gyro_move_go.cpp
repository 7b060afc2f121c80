/*
 * Turns the gyroscope on at the start, then adds the device's turning rate to the object's
 * rotation in each frame, within narrow bounds.
 */
#include "game/presentation/objects/gyro_move_go.h"

#include <algorithm>

#include "engine/input/input.h"
#include "engine/scene/game_object.h"

namespace Game {

Engine::Quaternion GyroMoveGO::FromGyroscope(Engine::Quaternion attitude) {
  return {-attitude.w, attitude.x, attitude.y, -attitude.z};
}

void GyroMoveGO::OnStarted() {
  Engine::Input::SetGyroscopeEnabled(true);
}

void GyroMoveGO::OnFrame() {
  // Bounds a quaternion component, not an angle: 0.02 is the sine of half the turn, so about 2.3
  // degrees.
  constexpr float mostTilt = 0.02f;
  const Engine::Vector3 turn = Engine::Input::RotationRate() * rotationSpeed;
  Engine::Quaternion rotation = Object().Transform.Rotation() * Engine::FromAngles({turn.x, -turn.y, 0});
  rotation.x = std::clamp(rotation.x, -mostTilt, mostTilt);
  rotation.y = std::clamp(rotation.y, -mostTilt, mostTilt);
  Object().Transform.SetRotation(rotation);
}

}  // namespace Game
