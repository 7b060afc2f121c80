/*
 * Looks up the UI's popups and falls back on one shared object that does nothing, so callers
 * needn't check for null.
 */
#include "game/items/gacha/reward_popups.h"

#include "game/core/global_components_accessor.h"

namespace Game {

IRewardPopups& RewardPopups() {
  static IRewardPopups nothingShown;
  return GlobalComponentsAccessor::GetGlobalComponentOr(nothingShown);
}

}  // namespace Game
