#pragma once

#include <span>

#include "engine/ui/text/text_label.h"

namespace Game {

struct Claim;
class DisplaySlot;

// The scores of a community event's milestones, which the backend writes as texts.
namespace Milestones {
// How full the bar is, from 0 to 1. Each milestone has the same length of it, whatever its range.
float Progress(std::span<const Claim> claims, int score);
}  // namespace Milestones

// A mark on the bar of a community event, with the reward that waits there.
class MilestoneItem final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> BgReadyToCollect, FgClaimed, ClaimedIco, LockedIco;
  Engine::Ref<Engine::TextLabel> MilestoneScore, RewardLabel;
  Engine::Ref<DisplaySlot> RewardItem;  // may be none

  bool IsClaimed = false;
  int PlayerScore = 0;
  void Setup(const Claim& data);  // by IsClaimed and PlayerScore, which are set before

 private:
  void ShowFirstItemOf(const std::string& bundleId) const;
};

}  // namespace Game
