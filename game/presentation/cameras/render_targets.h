// What brings the picture of a camera into a menu. Render textures are found in the catalogue, by their names.
// Waiting: for screen designers.
#pragma once

#include <memory>
#include <string>

#include "engine/scene/component.h"

namespace Engine {
class RenderTexture;
}

namespace Game {

// Shows one in the raw image of its object.
class LoadRenderTexture final : public Engine::Component {
 public:
  std::string textureName;

 private:
  void OnEnabled() override;

  std::shared_ptr<Engine::RenderTexture> texture_;
};

// While it is active, the camera of its object draws into one.
class SetRenderTarget final : public Engine::Component {
 public:
  std::string textureName;

 private:
  void OnEnabled() override;
  void OnDisabled() override;

  std::shared_ptr<Engine::RenderTexture> texture_;
};

// Lets the camera of its object draw once in every frame, whether the screen is drawn or not.
class ForceRender final : public Engine::Component {
 public:
  std::shared_ptr<Engine::RenderTexture> renderTexture;

 private:
  void OnCreated() override;
  void OnLateFrame() override;
};

}  // namespace Game
