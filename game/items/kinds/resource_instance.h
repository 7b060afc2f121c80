#pragma once

#include "game/core/owned_things.h"
#include "game/items/usable_item_instance.h"

namespace Game {

// A material, or something that a quest asks for.
class ResourceInstance : public UsableItemInstance {
 public:
  static void Describe(Engine::ClassDescription<ResourceInstance>& about);

 private:
  Item MakeForClone() const override { return std::make_shared<ResourceInstance>(); }
};

}  // namespace Game
