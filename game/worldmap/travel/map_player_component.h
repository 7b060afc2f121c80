#pragma once

#include "engine/navigation/globe/path_follower.h"
#include "engine/scene/game_object.h"

namespace Game {

class MapRegionComponent;

// The player's avatar on the globe. It knows its region through a trigger, and is told what lies around it.
class MapPlayerComponent final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> directionArrow;  // shown while it walks
  Engine::Ref<Engine::GameObject> WorldMap;
  Engine::Ref<MapRegionComponent> CurrentRegion;  // that it entered last
  float VisibilityRadius = 2;

  Engine::Event<Engine::GameObject&> VisibleObjectAdded, VisibleObjectRemoved;

  Engine::PathFollower& AIComponent() const { return *Engine::Ref(Object().Get<Engine::PathFollower>()); }
  void SetWalking(bool walking);

  const std::vector<Engine::Ref<Engine::GameObject>>& SurrondingObjects() const { return surroundingObjects_; }
  bool IsNear(const Engine::GameObject& object) const;  // it is one of those
  void AddGameObject(Engine::GameObject& object);
  void RemoveGameObject(Engine::GameObject& object);
  void Debug_ChangeVisibilityRadius(float radius);

 private:
  void OnContactBegan(const Engine::Contact& contact) override;
  // Who turns back on a border enters nothing anew.
  void OnContactStayed(const Engine::Contact& contact) override { OnContactBegan(contact); }

  std::vector<Engine::Ref<Engine::GameObject>> surroundingObjects_;
};

}  // namespace Game
