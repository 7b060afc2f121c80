#pragma once

#include "game/data/records/overridable_data.h"

namespace Game {

class ILootableItem;

// Something that a new player begins with.
class StartupListData : public OverridableData {
 public:
  ILootableItem* Resource() const { return resource_; }
  int Quantity() const { return quantity_; }

  static void Describe(Engine::ClassDescription<StartupListData>& about);

 private:
  ILootableItem* resource_ = nullptr;
  int quantity_ = 0;
};

}  // namespace Game
