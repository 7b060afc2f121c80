/*
 * Tells the default shop from the HCStore and the ResourceStore.
 */
#pragma once

#include "engine/base/enumeration.h"

namespace Game {

GAME_ENUM(ShopType, Default, HCStore, ResourceStore)

}  // namespace Game
