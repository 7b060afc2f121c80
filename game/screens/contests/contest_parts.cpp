/*
 * Puts an event's icon, label and remaining time on the screen, and finds the loot box behind a
 * prize's identifier. The time left is reckoned from the server's clock to the event's end.
 * BundledBox::Of looks the bundle up in the backend's catalogue and runs its items through
 * LoadBox, which gives a null pointer for a table that is no box.
 */
#include "game/screens/contests/contest_parts.h"

#include "game/core/dates/date_time_extentions.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/quests/leaderboard_data.h"
#include "game/items/gacha/gacha_group.h"
#include "game/items/loot/loot_tables.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/network/store/net_catalog.h"
#include "game/profile/clock/server_clock.h"
#include "game/ui/tabs/tab_item.h"
#include "game/ui/time/countdowns.h"

namespace Game {

void ShowEventOnTab(TabItem& tab, const LeaderboardEvent& event) {
  tab.Object().SetActive(true);
  // Tabs of another type are shown too, but keep their own icon and label.
  if (auto* item = dynamic_cast<MenuTabItem*>(&tab)) {
    item->SetImage(event.TabIcon);
    item->SetLabel(LocalizationManager::Localize(event.TabLabel));
  }
}

void ShowTimeLeft(RemainingTimeUI& time, const LeaderboardEvent& event) {
  time.Setup(DateTimeExtentions::RemainingTimeInSeconds(event.To, ServerClock::GetServerTime()), "",
             /*showLongFormat=*/false);
}

std::shared_ptr<GachaGroup> LoadBox(const std::string& tableId) {
  return std::dynamic_pointer_cast<GachaGroup>(MetaData().Loot.LoadTable(tableId));
}

BundledBox BundledBox::Of(const std::string& catalogItemId) {
  const NetManager* net = FindNet();
  const Backend::CatalogItem* item = net ? net->Catalog.CatalogItems().Find(catalogItemId) : nullptr;
  if (!item || !item->Bundle) return {};
  BundledBox found{.Group = nullptr, .Image = item->ImageUrl};
  for (const std::string& id : item->Bundle->ItemIds) {
    // An item that is no box leaves the earlier find in place: plain, A, plain, B ends with B.
    if (auto box = LoadBox(id)) found.Group = std::move(box);
  }
  return found;
}

}  // namespace Game
