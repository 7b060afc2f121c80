/*
 * Lists the kinds of shop bundle that a purchase event reports.
 */
#pragma once

#include "engine/base/enumeration.h"

namespace Game {

GAME_ENUM(EShopBundleType, Regular, Free, Limited, Ad)

}  // namespace Game
