/*
 * Derives matrices, visibility and shader properties from one snapshot of a camera. WorldToView
 * and Projection together give the clip space from which a Frustum is built, and TellShaders
 * passes the same view on to the shaders.
 */
#include "engine/render/cameras/camera_view.h"

#include <glm/ext/matrix_clip_space.hpp>
#include <glm/ext/matrix_transform.hpp>

#include "engine/render/materials/property_block.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/game_object.h"

namespace Engine {

Vector3 CameraView::AwayAt(Vector3 point) const {
  // At the camera's own position the difference is zero and can't be normalized, so the forward
  // axis stands in.
  return IsOrthographic || point == Position ? Forward() : glm::normalize(point - Position);
}

Matrix4 CameraView::WorldToView() const {
  // translate multiplies on the right, so a point is first moved by -Position and then turned.
  return glm::translate(glm::mat4_cast(glm::conjugate(Rotation)), -Position);
}

Matrix4 CameraView::Projection() const {
  // Half the height at the near plane: with perspective, HalfHeight 1 and Near 0.3 give 0.3. Clip
  // depth runs from -1 to 1, which the planes of Frustum count on.
  const float y = HeightAt(Near) / 2, x = y * Size.Aspect();
  return IsOrthographic ? glm::orthoLH_NO(-x, x, -y, y, Near, Far) : glm::frustumLH_NO(-x, x, -y, y, Near, Far);
}

bool CameraView::IsOnStage(const GameObject& object) const {
  return !Stage || object.IsBelow(*Stage);
}

bool CameraView::Shows(const GameObject& object) const {
  return (Layers & LayerBit(object.Layer())) && IsOnStage(object);
}

void CameraView::TellShaders(PropertyBlock& block) const {
  static const PropertyId worldToClip("worldToClip"), position("cameraPosition"), ahead("cameraForward"),
      pixels("cameraPixels"), depths("cameraDepths"), time("time");
  constexpr double secondsBeforeRepeating = 3600;  // beyond that a float no longer moves smoothly
  block.SetMatrix(worldToClip, WorldToClip());
  block.SetVector(position, Position);
  block.SetVector(ahead, Forward());
  block.SetVector(pixels, Vector3(Size.AsVector(), 0));
  block.SetVector(depths, Vector3(Near, Far, IsOrthographic ? 1 : 0));
  // The remainder is taken in double before the cast, so the fraction survives; shaders see the
  // time fall back to 0 every hour.
  block.SetFloat(time, static_cast<float>(std::fmod(Time::Now(), secondsBeforeRepeating)));
}

}  // namespace Engine
