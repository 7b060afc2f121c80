/*
 * Fills one thumbnail of the news strip from its record: title, required level, time left and
 * picture. SetData touches neither the lock nor the selection, which the menu sets separately.
 */
#include "game/screens/news/news_thumbs_list_item.h"

#include "game/core/dates/date_time_extentions.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/news_event.h"
#include "game/profile/clock/server_clock.h"
#include "game/ui/time/string_utilities.h"

namespace Game {

void NewsThumbsListItem::SetData(const NewsEvent& news) {
  SetPlayerLevelRequiered(news.PlayerLevelRequired);
  SetTitle(LocalizationManager::Localize(news.ThumbnailTitle));
  // A default end date means that the news have no end, so the timer is hidden.
  TimerUIGameObject->SetActive(news.To != Engine::DateTime());
  // Worked out from the server's clock when the cell is filled; nothing here counts it down
  // afterwards.
  SetTimeleft(DateTimeExtentions::RemainingTimeInSeconds(news.To, ServerClock::GetServerTime()));
  SetImagePath(news.ThumbnailImage);
}

void NewsThumbsListItem::SetIsLocked(bool isLocked) {
  lockState->SetActive(isLocked);
  regularState->SetActive(!isLocked);
}

void NewsThumbsListItem::SetTimeleft(int seconds) {
  timeleftTxt->SetText(StringUtilities::GetShortCountdown(seconds));
}

void NewsThumbsListItem::SetPlayerLevelRequiered(int level) {
  lockedTxt->SetText(LocalizationManager::LocalizeWithVar("UI_Txt_EventUnlockAt", level));
}

void NewsThumbsListItem::SetImagePath(const std::string& file) {
  thumbnailImg->Show(file, {.IsLocalized = false});
}

}  // namespace Game
