#pragma once

#include "engine/scene/component.h"
#include "game/effects/effect_context_network.h"

namespace Game {

// Tells the effects that travel to other players which objects of the room they are about.
class RoomViews : public Engine::Component, public GameplayEffects::INetworkViews {
 public:
  int GetViewID(const Engine::GameObject& object) const override;
  Engine::GameObject* FindObject(int viewID) const override;
};

}  // namespace Game
