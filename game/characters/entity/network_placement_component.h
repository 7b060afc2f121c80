#pragma once

#include <optional>

#include "engine/online/rooms/network_view.h"

namespace Game {

class CharacterComponent;

// Keeps the copies of a character where its owner has it. Whatever a copy does by itself, it makes up the difference
// until the next news. A template adds it before the character, whose part of the stream is of no fixed length.
class NetworkPlacementComponent : public Engine::Component, public Engine::INetworkObserver {
 private:
  void OnCreated() override;
  void OnFrame() override;
  void OnSerializeState(Engine::StateStream& stream) override;
  void Follow(Engine::Vector3 position, float heading);
  void ShowPace(float speed);

  Engine::Ref<CharacterComponent> character_;
  std::optional<Engine::Vector3> lastPosition_;
  Engine::Vector3 gap_{0, 0, 0};
  Engine::Quaternion rotation_ = Engine::noRotation;
  float secondsLeft_ = 0;
  bool isShownWalking_ = false;
};

}  // namespace Game
