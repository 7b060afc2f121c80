#pragma once

#include <string>
#include <vector>

#include "engine/base/handle.h"
#include "game/data/values/loot_list.h"

namespace Game {

struct GachaRewardData;

// How the screens show what was drawn. The texts are translated.
class IRewardPopups : public virtual Engine::Referable {
 public:
  virtual void ShowRewards(const LootList& /*loot*/, const std::vector<GachaRewardData>& /*openedBoxes*/) {}
  virtual void ShowGachaReward(const GachaRewardData& /*reward*/) {}
  virtual void ShowFailure(const std::string& /*title*/, const std::string& /*text*/) {}
  virtual void ShowServerWait() {}  // nothing can be touched until it is hidden
  virtual void HideServerWait() {}
};

// Those of the UI. Until there is one, nothing is shown.
IRewardPopups& RewardPopups();

}  // namespace Game
