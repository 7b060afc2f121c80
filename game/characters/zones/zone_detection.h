#pragma once

#include "engine/scene/game_object.h"

namespace Game {

class BuildingComponent;

// Tells who enters and leaves the trigger on its object.
class ZoneDetection : public Engine::Component {
 public:
  Engine::Ref<BuildingComponent> buildingCmp;  // to which a tap on the zone belongs; may be none

  Engine::Event<ZoneDetection&, Engine::GameObject&> OnEnterTrigger, OnExitTrigger;

 private:
  void OnContactBegan(const Engine::Contact& contact) override { OnEnterTrigger.Raise(*this, contact.Other); }
  void OnContactEnded(const Engine::Contact& contact) override { OnExitTrigger.Raise(*this, contact.Other); }
};

}  // namespace Game
