#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/online/backend/records.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"
#include "game/data/records/quests/leaderboard_data.h"
#include "game/screens/contests/contest_parts.h"
#include "game/screens/contests/reward_claim.h"

namespace Game {

class ActionButton;
class MilestoneItem;
class ProgressBar;
class RemotePicture;
class RewardGachaContainer;

// The journal's page for an event in which all players raise one score, and claim the rewards of its milestones.
class CommunityEventContainer final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> TitleTxt, DescTxt, TotalScore;
  Engine::Ref<RemotePicture> BgImage;
  Engine::Ref<RemainingTimeUI> TimeBox;
  Engine::Ref<ActionButton> BtnLeaderboard, BtnGoToObjective, ClaimButton;

  Engine::Ref<Game::ProgressBar> ProgressBar;
  std::vector<Engine::Ref<MilestoneItem>> Markers;  // for all milestones but the last
  Engine::Ref<Engine::Image> DotEnd;
  Engine::Color ColorDefault, ColorCompleted;

  // The last milestone
  Engine::Ref<Engine::TextLabel> GachaLabel, LastMilestoneValue;
  Engine::Ref<Engine::GameObject> GachaClaimableBg, GachaClaimedFg, GachaLockedIco, GachaClaimedIco;
  Engine::Ref<RewardGachaContainer> BundleItem;

  void SetData(LeaderboardEvent data);  // and asks how far the event has come
  void ClickClaim();
  void ClickGoToLeaderboard();
  void ClickGoToObjective();

 private:
  void Listen();  // from its first event on
  void OnDestroyed() override;
  const std::vector<Claim>& Claims() const { return data_.Prize->Claims; }
  bool IsClaimed(const Claim& claim) const;

  void Fetch();
  void OnFetchPlayerScore(const std::string& leaderboardName,
                          const std::vector<Engine::Backend::LeaderboardEntry>& entries);
  void OnFetchClaimedMilestones(const std::vector<std::string>& claimed);
  void OnFetchFailed();
  void TryRefreshData();
  void RefreshData();
  void ShowTopReward(const Claim& top);

  void ShowClaimed(RewardsLootParam loot, bool isTopReward);
  void OnClaimMilestone(bool success);

  LeaderboardEvent data_;
  ServerWait fetch_;
  RewardClaim claim_;
  std::vector<std::string> claimedMilestones_;
  std::string claimableMilestoneID_;
  int score_ = 0;
  bool hasScore_ = false, hasClaimedMilestones_ = false;
  BundledBox topReward_;
};

}  // namespace Game
