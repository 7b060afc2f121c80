#include "game/items/gacha/reward_popups.h"

#include "game/core/global_components_accessor.h"

namespace Game {

IRewardPopups& RewardPopups() {
  static IRewardPopups nothingShown;
  IRewardPopups* screens = GlobalComponentsAccessor::GetGlobalComponent<IRewardPopups>();
  return screens ? *screens : nothingShown;
}

}  // namespace Game
