#pragma once

#include <functional>
#include <optional>

#include "content/kit/paint.h"
#include "engine/gpu/sprite.h"
#include "engine/scene/game_object.h"
#include "engine/scene/layer_mask.h"

namespace Engine {
class Camera;
}

namespace Game::Kit {

// A camera with the studio's lights, which sees nothing but what is below the stage and on those layers.
Engine::Camera& AddStudioCamera(Engine::GameObject& stage, Engine::LayerMask layers);

// How something is looked at for its picture.
struct Shot {
  Vector3 From{-0.35f, 0.45f, 1};  // the way to the camera: models face along z
  float Roll = 0;                  // degrees by which it leans to the right
  Engine::PixelSize Size{192, 192};

  struct Cutout {
    Vector3 Middle;
    float Height;
  };
  std::optional<Cutout> Frame{};  // without one, the meshes are fitted to the picture as they were built
};

// Enters a sprite into the catalogue that is taken of a model when it is first asked for, and kept: drawn at three
// times the size, in the studio's light, with an outline. Without a graphics context it is empty.
//
//   static const Kit::PictureOfModel wellPicture("2d/Buildings/Well", "Well");
class PictureOfModel {
 public:
  using Arrangement = std::function<void(Engine::GameObject& stage)>;

  PictureOfModel(std::string address, std::string model, const Shot& shot = {});
  PictureOfModel(std::string address, Arrangement arrange, const Shot& shot = {});  // animators show their first pose
};

}  // namespace Game::Kit
