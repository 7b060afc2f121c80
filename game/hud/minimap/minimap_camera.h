#pragma once

#include <memory>

#include "engine/base/vectors.h"
#include "engine/scene/component.h"

namespace Engine {
class Camera;
class RenderTexture;
}  // namespace Engine

namespace Game {

class IndoorRoom;

// Travels over the player, and photographs the land from above. That costs as much as a frame, so one wide picture
// serves until he comes near its edge. A room has a picture of its own, which it fills.
class MinimapCamera final : public Engine::Component {
 public:
  Engine::Ref<Engine::Camera> Lens;  // orthographic, with a square target; it is switched on for one drawing
  float Reach = 18;                  // metres from the middle of the map to its rim

  // Places are (x, z) of the world.
  Engine::Vector2 Centre() const;
  std::shared_ptr<Engine::RenderTexture> Picture() const;  // transparent until the first is taken
  Engine::Vector2 PlaceInPicture(Engine::Vector2 place) const;

  void Retake() { isStale_ = true; }

 private:
  void OnCreated() override;
  void OnLateFrame() override;
  void LookInto(const IndoorRoom* room);
  void OnWorldDrawn(Engine::Camera& camera);

  Engine::Vector2 Place() const;

  Engine::Ref<const IndoorRoom> room_;  // that the player is in
  float reachOutside_ = 0, widthOutside_ = 0;
  Engine::Vector2 takenAt_{0, 0};
  bool isStale_ = true;
};

// Holds a dot of the map at its rim while its target is beyond.
class StayInsideCamera final : public Engine::Component {
 public:
  Engine::Ref<Game::MinimapCamera> MinimapCamera;  // it holds nothing without one
  float marge = 2;                                 // metres

  Engine::Vector2 Held(Engine::Vector2 fromCentre) const;
};

}  // namespace Game
