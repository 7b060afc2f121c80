#pragma once

#include <stdexcept>

#include "engine/base/text.h"
#include "game/data/enumerations/inventory_type.h"

namespace Game {

// Something was to be added to or taken from an inventory that the profile doesn't keep.
struct UnexpectedInventoryType : std::logic_error {
  explicit UnexpectedInventoryType(InventoryType type)
      : std::logic_error(Engine::Format("Unexpected inventory type operation: '{0}'", type)) {}
};

}  // namespace Game
