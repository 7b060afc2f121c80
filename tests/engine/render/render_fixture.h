/*
 * Gives rendering tests a scene with one camera, helpers that put objects into it, and comparisons
 * that allow for rounding. A test places things with Put() or PutMesh(), calls Draw() to take a
 * picture, and asks At() for the pixel at a point of the world. At() works with the last picture
 * but with the present camera, so Draw() has to come again after the camera or the scene changes.
 */
#pragma once

#include <algorithm>

#include <gtest/gtest.h>

#include "engine/device/screen.h"
#include "engine/gpu/display.h"
#include "engine/render/cameras/camera.h"
#include "engine/render/lights/light.h"
#include "engine/render/renderers/mesh_renderer.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"

using namespace Engine;

// Holds each channel, alpha included, to the tolerance by itself. The channels become signed ints
// so that a difference may be negative before abs.
inline testing::AssertionResult IsAbout(Pixel seen, Pixel expected, int tolerance = 2) {
  const glm::ivec4 a(seen.r, seen.g, seen.b, seen.a), b(expected.r, expected.g, expected.b, expected.a);
  if (glm::all(glm::lessThanEqual(glm::abs(a - b), glm::ivec4(tolerance)))) return testing::AssertionSuccess();
  return testing::AssertionFailure() << "the pixel is " << a.r << ", " << a.g << ", " << a.b << ", " << a.a;
}

inline testing::AssertionResult IsAt(Vector3 point, Vector3 expected, float tolerance = 1e-3f) {
  if (glm::distance(point, expected) <= tolerance) return testing::AssertionSuccess();
  return testing::AssertionFailure() << "the point is " << point.x << ", " << point.y << ", " << point.z;
}

// A small screen, and a camera that looks along z at a square of 10 metres around the origin, before black.
class RenderFixture : public testing::Test {
 protected:
  static constexpr Pixel black{0, 0, 0, 255}, white{255, 255, 255, 255};
  static constexpr Pixel red{255, 0, 0, 255}, green{0, 255, 0, 255}, blue{0, 0, 255, 255};

  // 100 pixels for 10 metres make a pixel 0.1 metres wide. Fog and vignette get alpha 0, so that
  // plain colours arrive unchanged and can be compared exactly.
  RenderFixture() {
    Screen::Set({.Width = 100, .Height = 100});
    camera.Object().Tag = "MainCamera";
    camera.IsOrthographic = true;
    camera.Background = Color{0, 0, 0, 1};
    Atmosphere::OfWorld().Fog.a = Atmosphere::OfWorld().Vignette.a = 0;
  }

  template <class T>
  static T& Put(Vector3 position = Vector3(0), Vector3 angles = Vector3(0)) {
    // The object is placed before the component is added, so the component finds its transform
    // ready. The scene keeps the object; callers get only a reference.
    GameObject& object = Scenes::Active().Add("Thing");
    object.Transform.SetPosition(position);
    object.Transform.SetRotation(FromAngles(angles));
    return object.Add<T>();
  }

  static MeshRenderer& PutMesh(std::shared_ptr<Mesh> mesh, std::string_view shader, Vector3 position = Vector3(0),
                               Color tint = {}) {
    auto& renderer = Put<MeshRenderer>(position);
    renderer.SetMesh(std::move(mesh));
    // Shared by all that use the same shader name. Tint belongs to the renderer, so it can differ
    // without a material of its own.
    renderer.SetSharedMaterial(Material::Shared(shader));
    renderer.Tint = tint;
    return renderer;
  }

  // Keeps x to the right in the picture, with z pointing up.
  void LookDown() {
    camera.Object().Transform.SetPosition({0, 10, 0});
    camera.Object().Transform.SetRotation(FromAngles({90, 0, 0}));
  }

  void Draw() { picture = Display::TakePicture(); }
  Pixel At(Vector3 point) const {
    // Cuts the fractions off, which gives the pixel that contains the point. The point must be in
    // view.
    const glm::ivec2 place(camera.WorldToScreen(point));
    return picture.At(place.x, place.y);
  }

  Camera& camera = Put<Camera>({0, 0, -10});
  Picture picture;
};
