#pragma once

#include "engine/scene/component.h"
#include "game/core/events/player_party_spawner_event_dispatcher.h"

namespace Engine {
class BoxCollider;
}

namespace Game {

class CharacterComponent;

// Slides an object along an exit, level with the local player, and shows it only while he is near.
// Waiting: for level designers.
class FollowCharacterComponent final : public Engine::Component, public Event::IPlayerPartySpawnerEventHandler {
 public:
  Engine::Ref<CharacterComponent> Player;
  Engine::Ref<Engine::GameObject> followerObject;
  Engine::Ref<Engine::BoxCollider> reference;  // the exit's; the follower moves along its longer side
  float distanceToshow = 0;

  void PlayerPartySpawnerEventHandler_OnUpdateLocalPlayer(Engine::GameObject* player) override;

 private:
  void OnCreated() override { Event::PlayerPartySpawnerEventDispatcher::Register(*this); }
  void OnStarted() override;
  void OnFrame() override;
};

}  // namespace Game
