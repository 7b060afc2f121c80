/*
 * Shows a community event with its milestones, the player's progress and a button that claims one
 * milestone at a time. SetData stores the event and calls Fetch, which draws what is known and
 * asks for the score and the claimed milestones. The two answers may come in either order, and
 * claiming stays disabled until both are in. After a claim, closing the reward popup leads back to
 * Fetch, so the display follows the server again.
 */
#include "game/screens/contests/community_event_container.h"

#include <algorithm>

#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/network/seasons/net_leaderboards.h"
#include "game/screens/contests/milestone_item.h"
#include "game/screens/gacha/reward_tiles.h"
#include "game/screens/shop/shop_params.h"
#include "game/ui/bars/progress_bar.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/navigation/redirection_manager.h"

namespace Game {

void CommunityEventContainer::Listen() {
  using Self = CommunityEventContainer;
  NetLeaderboards& leaderboards = Net().Leaderboards;
  leaderboards.OnLeaderboardFetched.Subscribe<&Self::OnFetchPlayerScore>(*this);
  leaderboards.OnLeaderboardFetchFailed.Subscribe<&Self::OnFetchFailed>(*this);
  leaderboards.OnGetLeaderboardMilestoneSucceeded.Subscribe<&Self::OnFetchClaimedMilestones>(*this);
  leaderboards.OnGetLeaderboardMilestoneFailed.Subscribe<&Self::OnFetchFailed>(*this);
  leaderboards.OnClaimMilestone.Subscribe<&Self::OnClaimMilestone>(*this);
}

void CommunityEventContainer::SetData(LeaderboardEvent data) {
  BtnLeaderboard->ButtonLabel->SetText(LocalizationManager::Localize("UI_Menu_Leaderboard"));
  ClaimButton->ButtonLabel->SetText(LocalizationManager::Localize("UI_Btn_ClaimReward"));
  // Data without claims is ignored and the earlier event stays. The rest relies on this:
  // RefreshData takes the last claim, and the handlers use data_.Prize unchecked.
  if (!data.Prize || data.Prize->Claims.empty()) return;
  // data_ has no prize until the first event is accepted, so the handlers are subscribed just
  // once. The check has to come before data_ is replaced.
  if (!data_.Prize) Listen();
  // Score and claims belong to one event. If the same event is set again they are kept, and the
  // display doesn't drop to 0 while the answers are awaited.
  if (data.ID != data_.ID) {
    score_ = 0;
    claimedMilestones_.clear();
    BgImage->Clear();
  }
  data_ = std::move(data);
  TitleTxt->SetText(LocalizationManager::Localize(data_.Title));
  DescTxt->SetText(LocalizationManager::Localize(data_.Description));
  BgImage->Show(data_.Image);
  ShowTimeLeft(*TimeBox, data_);
  Fetch();
}

void CommunityEventContainer::OnDestroyed() {
  // The callbacks of a claim hold a bare pointer to this container, so both waits end with it.
  fetch_.End();
  claim_.End();
}

bool CommunityEventContainer::IsClaimed(const Claim& claim) const {
  return std::ranges::count(claimedMilestones_, claim.ID) > 0;
}

void CommunityEventContainer::Fetch() {
  // With both flags down, the redraw below leaves the claim button disabled.
  hasScore_ = hasClaimedMilestones_ = false;
  RefreshData();  // what is known so far stays in sight when no answer comes

  NetManager& net = Net();
  // The wait begins before the requests, because OnFetchFailed ignores a failure when nothing is
  // awaited.
  fetch_.Begin(&ShowNetworkError);
  net.Leaderboards.FetchLeaderboard(data_.Prize->CommonBoard(), 0, 1);
  net.Leaderboards.GetPlayerLeaderboardMilestones(data_.ID);
}

void CommunityEventContainer::OnFetchPlayerScore(const std::string& leaderboardName,
                                                 const std::vector<Backend::LeaderboardEntry>& entries) {
  // The event also reports boards that others have asked for.
  if (leaderboardName != data_.Prize->CommonBoard()) return;
  hasScore_ = true;
  // No entry still counts as an answer; the score stays as it was, which is 0 for a new event.
  if (!entries.empty()) score_ = entries.front().Value;
  TryRefreshData();
}

void CommunityEventContainer::OnFetchClaimedMilestones(const std::vector<std::string>& claimed) {
  hasClaimedMilestones_ = true;
  claimedMilestones_ = claimed;
  TryRefreshData();
}

void CommunityEventContainer::OnFetchFailed() {
  // Both requests can fail. The first failure ends the wait, so the error is shown once.
  if (!fetch_.IsWaiting()) return;
  fetch_.End();
  ShowNetworkError();
}

void CommunityEventContainer::TryRefreshData() {
  if (!hasScore_ || !hasClaimedMilestones_) return;
  RefreshData();
  fetch_.End();
}

void CommunityEventContainer::RefreshData() {
  // The last claim is the top reward and gets no marker. With 4 claims, markers 0 to 2 show the
  // first three, further markers are hidden, and the fourth goes to ShowTopReward.
  const std::vector<Claim>& claims = Claims();
  for (size_t index = 0; index < Markers.size(); ++index) {
    MilestoneItem& marker = *Markers[index];
    marker.Object().SetActive(index + 1 < claims.size());
    if (index + 1 >= claims.size()) continue;
    marker.PlayerScore = score_;
    marker.IsClaimed = IsClaimed(claims[index]);
    marker.Setup(claims[index]);
  }
  ShowTopReward(claims.back());

  const float progress = Milestones::Progress(claims, score_);
  ProgressBar->SetAmount(progress);
  DotEnd->Color = progress == 1 ? ColorCompleted : ColorDefault;

  // Takes the first unclaimed milestone within reach. With thresholds 100, 200 and 500, a score of
  // 250 and the first one claimed, that is the one at 200.
  const auto claimable = std::ranges::find_if(
      claims, [this](const Claim& claim) { return !IsClaimed(claim) && claim.Threshold() <= score_; });
  claimableMilestoneID_ = hasScore_ && hasClaimedMilestones_ && claimable != claims.end() ? claimable->ID : "";
  ClaimButton->SetIsEnable(!claimableMilestoneID_.empty());
}

void CommunityEventContainer::ShowTopReward(const Claim& top) {
  const int threshold = top.Threshold();
  const std::string goal = LocalizationManager::LocalizeNumber(threshold);
  // Capped at the goal: a score of 700 for a threshold of 500 reads 500 / 500.
  const std::string reached = LocalizationManager::LocalizeNumber(std::min(score_, threshold));
  TotalScore->SetText("<color=#ffc600>" + reached + "</color> / " + goal);
  GachaLabel->SetText(LocalizationManager::Localize("UI_Title_Top_Reward"));
  LastMilestoneValue->SetText(goal);

  // The top reward is either claimed, locked or claimable, and the marks below follow from that.
  const bool isClaimed = IsClaimed(top);
  GachaClaimedIco->SetActive(isClaimed);
  GachaClaimedFg->SetActive(isClaimed);
  GachaLockedIco->SetActive(!isClaimed && score_ < threshold);
  GachaClaimableBg->SetActive(!isClaimed && score_ >= threshold);

  // Kept in a member because ShowClaimed needs its image and group for the popup.
  topReward_ = BundledBox::Of(top.ItemId);
  ShowPart(BundleItem, topReward_.Group != nullptr);
  ShowPart(BundleItem->InfoButton, !isClaimed);
  if (topReward_.Group) BundleItem->Setup(topReward_.Image, topReward_.Group);
}

void CommunityEventContainer::ClickClaim() {
  if (claimableMilestoneID_.empty() || !claim_.CanBegin()) return;
  // Decided now, since a refresh may change claimableMilestoneID_ before the loot arrives.
  const bool isTopReward = claimableMilestoneID_ == Claims().back().ID;
  claim_.Begin([this, isTopReward](RewardsLootParam loot) { ShowClaimed(std::move(loot), isTopReward); },
               [this] { Fetch(); });
  Net().Leaderboards.StartClaimLeaderboardMilestone(data_.ID, claimableMilestoneID_);
}

void CommunityEventContainer::ShowClaimed(RewardsLootParam loot, bool isTopReward) {
  // The popup may outlive this container, hence the checked reference. After the top reward the
  // menus above the journal are closed before the new fetch.
  loot.CallBack = [self = Engine::Ref(this), isTopReward] {
    if (!self) return;
    if (isTopReward) Menus().PopAllAbove(UIManager::JournalMenu);
    self->Fetch();
  };
  if (!isTopReward) return Menus().Push(UIManager::RewardsPopup, loot);
  Menus().Push(
      UIManager::ConfirmPurchasePopup,
      ConfirmPurchaseData{.OverrideImage = topReward_.Image, .GachaGroup = topReward_.Group, .LootData = loot});
}

void CommunityEventContainer::OnClaimMilestone(bool success) {
  claim_.End();
  // A success shows nothing here; the loot reaches ShowClaimed through the callback given to
  // claim_.
  if (!success) ShowNetworkError();
}

void CommunityEventContainer::ClickGoToLeaderboard() {
  Menus().Pop();
  Menus().Push(UIManager::LeaderboardMenu, data_.ID);
}

void CommunityEventContainer::ClickGoToObjective() {
  // Passed as a copy, because data_ may go with the container.
  RedirectionManager::Goto(std::string(data_.Redirection));  // that may close the journal
}

}  // namespace Game
