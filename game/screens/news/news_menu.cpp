/*
 * Shows the news that concern the player as a strip of thumbnails, with the selected one at large.
 * OnPush asks the network for news, and the answer calls Setup, which filters and sorts them and
 * gives the list its count. The list then calls back to fill its cells and to report selections,
 * and these callbacks find their news by index in liveEvents_. Selecting a piece also stores the
 * link that the button follows.
 */
#include "game/screens/news/news_menu.h"

#include "engine/async/waits.h"
#include "engine/device/browser.h"
#include "game/core/async/more_async.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/news_event.h"
#include "game/data/player_facts.h"
#include "game/network/live/net_live_content.h"
#include "game/network/net_manager.h"
#include "game/profile/clock/server_clock.h"
#include "game/screens/news/news_thumbs_list_item.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/lists/list_scrolling.h"
#include "game/ui/navigation/redirection_manager.h"

namespace Game {

// ShowLockedEvent lets news through whatever the player's level. Other news need requirements with
// a level range of at least two values that admits his headquarters level; without requirements
// they stay hidden.
static bool IsNewsForThePlayer(const NewsEvent& news) {
  if (!news.Enabled || !news.IsActive(ServerClock::GetServerTime())) return false;
  const std::optional<EventRequirements>& wanted = news.Requirements;
  return news.ShowLockedEvent ||
         (wanted && wanted->LevelRange.size() >= 2 && wanted->AllowsLevel(PlayerFacts().HQLevel()));
}

void NewsMenu::RegisterBaseListeners() {
  PromoList->OnItemData.Subscribe<&NewsMenu::PromoList_OnItemData>(*this, WhileStacked);
  PromoList->OnItemSelect.Subscribe<&NewsMenu::PromoList_OnItemSelect>(*this, WhileStacked);
  PromoList->OnItemDeselect.Subscribe<&NewsMenu::PromoList_OnItemDeselect>(*this, WhileStacked);
  if (NetManager* net = FindNet()) net->LiveContent.OnNewsFetched.Subscribe<&NewsMenu::Setup>(*this, WhileStacked);
}

void NewsMenu::OnPush(const MenuArgument&) {
  Menu::OnPush({});
  if (liveEvents_.empty()) ShowNoNewsAvailable();  // the answer may never come
  if (NetManager* net = FindNet()) net->LiveContent.FetchNews();
}

void NewsMenu::Setup() {
  liveEvents_ = Net().LiveContent.NewsEvents();
  std::erase_if(liveEvents_, [](const auto& news) { return !news || !IsNewsForThePlayer(*news); });
  // Highest priority first; news of equal priority keep the order in which they came.
  std::ranges::stable_sort(liveEvents_, std::greater(), &NewsEvent::PriorityOrder);
  // The cell callbacks index liveEvents_, so it must be filtered and sorted before the list learns
  // the count.
  PromoList->SetTotalCount(static_cast<int>(liveEvents_.size()));
  if (liveEvents_.empty()) return ShowNoNewsAvailable();

  NewsMenuAlreadyShown = true;
  Arrows->SetActive(liveEvents_.size() > 1);
  Strip().SetEnabled(liveEvents_.size() > 6);
  MoreAsync::FireAndForgetTask(SelectFirst());
}

void NewsMenu::ShowNoNewsAvailable() {
  titleTxt->SetText("");
  descriptionTxt->SetText(LocalizationManager::Localize("UI_Txt_NoNews"));
  MainImage->Clear();
  GotoBtn->Object().SetActive(false);
  Arrows->SetActive(false);
}

// Another answer may replace the news during the wait, so emptiness is checked again afterwards.
Engine::Task<> NewsMenu::SelectFirst() {
  co_await Engine::EndOfFrame{};
  if (!liveEvents_.empty()) PromoList->SetSelectedIndex(0);
}

void NewsMenu::SelectNeighbour(int step) {
  const int count = PromoList->TotalCount();
  if (count == 0) return;
  // Adding count keeps the remainder from going negative: of 5 news, a step of -1 from 0 gives 4,
  // and a step of 1 from 4 gives 0. With nothing selected, either direction starts at the first.
  const int index = PromoList->SelectedIndex() < 0 ? 0 : (PromoList->SelectedIndex() + step + count) % count;
  PromoList->SetSelectedIndex(index);
  // Setup leaves scrolling off for up to six news, and then there is nothing to bring into view.
  if (!Strip().IsEnabled()) return;
  Engine::Transform& content = Strip().Content().Object().Transform;
  const Engine::Vector2 place =
      ScrollRectExtensions::GetSnapToPositionToBringChildIntoView(Strip(), *PromoList->GetItemByDataIndex(index));
  content.SetLocalPosition({place.x, content.LocalPosition().y, 0});
}

void NewsMenu::PromoList_OnItemData(const ListEventData& cell) {
  const NewsEvent& news = *liveEvents_.at(static_cast<size_t>(cell.ItemIndex));
  cell.Cell->Name = news.ID;
  auto& thumbnail = *cell.Cell->Get<NewsThumbsListItem>();
  // The mark is taken from the list's index whenever a cell is filled, so it doesn't depend on
  // what the cell showed before.
  thumbnail.SetIsSelected(cell.ItemIndex == PromoList->SelectedIndex());
  thumbnail.SetIsLocked(PlayerFacts().HQLevel() < news.PlayerLevelRequired);
  thumbnail.SetData(news);
}

void NewsMenu::PromoList_OnItemSelect(const ListEventData& cell) {
  const NewsEvent& news = *liveEvents_.at(static_cast<size_t>(cell.ItemIndex));
  auto& thumbnail = *cell.Cell->Get<NewsThumbsListItem>();
  thumbnail.SetIsSelected(true);
  MainImage->Show(news.Image, {.IgnoresCache = true});
  titleTxt->SetText(LocalizationManager::Localize(news.Title));
  descriptionTxt->SetText(LocalizationManager::Localize(news.Description));

  gotoLink_ = news.Redirection;
  // Relies on the lock that PromoList_OnItemData put on this cell. Locked news can be read, but
  // their link isn't offered.
  GotoBtn->Object().SetActive(!gotoLink_.empty() && !thumbnail.IsLocked());
  GotoBtn->ButtonLabel->SetText(
      LocalizationManager::Localize(news.ButtonLabel.empty() ? "UI_Btn_Look" : news.ButtonLabel));
}

void NewsMenu::PromoList_OnItemDeselect(const ListEventData& cell) {
  // The event may come without a cell, and then there is no mark to remove.
  if (cell.Cell) cell.Cell->Get<NewsThumbsListItem>()->SetIsSelected(false);
}

void NewsMenu::Goto_btn_TouchTap() {
  // This test comes first because a full web address may contain "www" as well and would otherwise
  // get a second scheme in front. Both tests search the whole string, so the name of a place in
  // the game must contain neither word.
  if (gotoLink_.find("http") != std::string::npos) {
    Engine::Browser::Open(gotoLink_);
  } else if (gotoLink_.find("www") != std::string::npos) {
    Engine::Browser::Open("https://" + gotoLink_);
  } else if (!gotoLink_.empty()) {
    RedirectionManager::Goto(gotoLink_);
  }
}

}  // namespace Game
