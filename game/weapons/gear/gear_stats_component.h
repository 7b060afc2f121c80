#pragma once

#include "engine/scene/component.h"

namespace Game {

class GearData;
class UsableItemInstance;

// Marks an object as the model of a piece of gear, and finds its record.
// Waiting: for level designers.
class GearStatsComponent : public Engine::Component {
 public:
  std::string ID;
  GearData* Data = nullptr;
  Engine::Event<> OnStatsChanged;  // a record was found

  void Initiliaze(std::string id, int level);
  void ReloadStats(int level, const UsableItemInstance* instance);  // without an item, by the ID
};

}  // namespace Game
