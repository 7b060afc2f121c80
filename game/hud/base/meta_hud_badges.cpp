// What waits for the player behind the buttons, and the screens that open by themselves.
#include "engine/async/waits.h"
#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "game/core/async/more_async.h"
#include "game/core/owned_things.h"
#include "game/data/available_items.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/shops/store_data.h"
#include "game/data/records/shops/store_info_data.h"
#include "game/hud/base/meta_hud.h"
#include "game/hud/base/meta_hud_collapse_menu.h"
#include "game/levels/played_encounter.h"
#include "game/network/live/live_event.h"
#include "game/network/net_manager.h"
#include "game/network/seasons/net_leaderboards.h"
#include "game/network/seasons/net_seasons.h"
#include "game/network/seasons/season_views.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_places.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/store/player_shop.h"
#include "game/quests/quest_manager.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/hub/unasked_screens.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

namespace {

constexpr const char* rewardBadge = "UI_Txt_WidgetButton_Reward";

// Without a key it is hidden.
void ShowBadge(ActionButton& button, const char* key) {
  if (!key) return button.HideWidget();
  button.Widget->SetStringID(key);
  button.ShowWidget();
}

// A free offer outranks a reduced one, so it ends the search at once, while a reduced one is only
// remembered. With a reduced offer in the first store and a free one in the second, the result is
// the free badge. Null means that there is nothing to show.
const char* ShopBadge(Engine::DateTime now) {
  const char* badge = nullptr;
  for (const StoreInfoData* store : GetAvailableStores()) {
    const auto* offers = Profile().Shop.GetStore(store->ID());
    if (!offers) continue;
    for (const auto& offer : *offers) {
      if (!offer->Enabled()) continue;
      if (offer->GetMainCurrencyPrice().second == 0) {
        // A price of zero counts only for an offer with a cooldown that has run down; a free offer
        // without a cooldown gives no badge.
        if (offer->HasCooldown() && UIManager::GetRemainingCooldown(*offer, now) < 1) return "UI_Txt_WidgetButton_Free";
      } else if (offer->IsPriceOff() && UIManager::GetRemainingOfferNotification(*offer, now) < 1) {
        badge = "UI_Txt_WidgetButton_Offers";
      }
    }
  }
  return badge;
}

bool IsOpenForAFewDays(const Encounter& place) {
  if (!place->IsGeneratedAs(EncounterGenerationType::eventEncounter) || place->IsCompleted()) return false;
  const auto event = LiveEventOf(place.get());
  // An event without requirements is open at each level of the headquarters.
  return event && (!event->Requirements || event->Requirements->AllowsLevel(Profile().Homebase.HQLevel()));
}

struct SeasonOffer {
  SeasonState State = SeasonState::Error;
  Engine::DateTime Time;
};
// Kept outside the HUD, so a new MetaHud still knows of the last offer, which its own
// offeredSeason_ doesn't.
Engine::GameStatic<SeasonOffer> lastSeasonOffer;

// Who leaves it isn't asked again at each return to the base.
bool IsOfferDue(SeasonState state) {
  // After an offer at 10:00 the same state is not due at 10:14 but is at 10:15. A different state
  // is due at once.
  constexpr auto pause = std::chrono::minutes(15);
  return lastSeasonOffer->State != state || ServerClock::GetServerTime() - lastSeasonOffer->Time >= pause;
}

}  // namespace

Engine::Task<> MetaHud::CheckJournalBadge() {
  co_await Engine::Seconds{1};
  // Both are looked up after the wait, so the pointers aren't held across it. One that is missing
  // counts as having no reward.
  const QuestManager* quests = FindQuests();
  const NetManager* net = FindNet();
  const bool hasReward = (quests && std::ranges::any_of(quests->Quests(), &QuestInstance::IsReadyToClaim)) ||
                         (net && net->Leaderboards.HasWaitingRewards());
  ShowBadge(*btn_journal, hasReward ? rewardBadge : nullptr);
}

void MetaHud::CheckMapBadge() {
  ShowBadge(*btn_map, std::ranges::any_of(Profile().Places.Encounters, &IsOpenForAFewDays) ? "UI_Txt_WidgetButton_Event"
                                                                                           : nullptr);
}

void MetaHud::CheckShopBadge() {
  // The badge is worked out before the button is touched, so after an error the button keeps what
  // it showed.
  try {
    ShowBadge(*btn_shop, ShopBadge(ServerClock::GetServerTime()));
  } catch (const std::exception& error) {
    Engine::Log::Error("{0}", error.what());
  }
}

void MetaHud::UnlockSeasons() {
  // Access comes before the fetch, because ShowSeason treats a season without access as an error
  // and hides it.
  Profile().Quests.CanAccessSeason = true;
  Profile().MarkProfileAsChanged();
  if (NetManager* net = FindNet()) net->Seasons.FetchSeasonData(/*force=*/false);
}

void MetaHud::ShowSeason(std::shared_ptr<UI::SeasonData> season) {
  using enum SeasonState;
  seasonData_ = std::move(season);
  // No season and no access both become Error, which hides the container and offers nothing.
  const SeasonState state = seasonData_ && Profile().Quests.CanAccessSeason ? seasonData_->SeasonState() : Error;
  const bool takesPart = state == SeasonPlayerStarted || state == SeasonRewardsUnclaimed || state == SeasonPlayerStoped;
  ShowPart(SeasonContainer, takesPart);
  // Each fetch tells the same state until the player has taken the offer.
  const bool isOffer = state == SeasonBegin || state == SeasonEnd;
  // The exchange runs only for an offer. The first fetch with SeasonBegin finds another value and
  // may open the screen; the second finds SeasonBegin and goes on to the news and the badges.
  if (isOffer && std::exchange(offeredSeason_, state) != state && IsOfferDue(state)) {
    return MoreAsync::FireAndForgetTask(OfferSeason(state));
  }
  CheckNews();
  CheckSeasonReward();
}

Engine::Task<> MetaHud::OfferSeason(SeasonState state) {
  // The turn can come much later, so the season is looked at again after it. The time of the offer
  // is taken then too, and the pause counts from the opening of the screen.
  co_await TurnOf(Unasked::Season);
  if (!seasonData_ || seasonData_->SeasonState() != state) co_return;  // taken meanwhile
  *lastSeasonOffer = {state, ServerClock::GetServerTime()};
  Menus().Push(state == SeasonState::SeasonBegin ? MenuAddresses::SeasonStartMenu : MenuAddresses::SeasonEndMenu);
}

void MetaHud::CheckSeasonReward() {
  // Reads whether the container is active, so ShowSeason must have switched it before.
  const bool isOffered = seasonData_ && SeasonContainer->IsActiveSelf();
  const auto next = isOffered ? seasonData_->NextFreeMilestone().Tier : nullptr;
  // Reaching the points exactly is enough: with 100 required, 100 give the badge and 99 don't.
  // Without a next tier there is nothing to claim.
  const bool canClaim = next && Profile().Resources.GetCurrencyAmountBySubCategory(CategoryRoles().FactionCurrency()) >=
                                    next->pointRequieredForNext;
  ShowBadge(*btn_season, canClaim ? rewardBadge : nullptr);
  // The folded menu's button carries the badge only while the menu is closed.
  ShowBadge(*btn_collapseMenu, canClaim && !metaHudCollapseMenu->IsOpen() ? rewardBadge : nullptr);
}

void MetaHud::UnlockNews() {
  Profile().Quests.CanAccessNews = true;
  // Goes past the two hours that CheckNews waits for. ShowNews marks the profile as changed, which
  // covers the access set here as well.
  MoreAsync::FireAndForgetTask(ShowNews());
}

void MetaHud::CheckNews() {
  if (!FindQuests() || !Profile().Quests.CanAccessNews) return;
  // The age runs from the last opening of the news; at exactly two hours they aren't due yet.
  const auto age = ServerClock::GetServerTime() - Profile().Identity.Player.LastDisplayedNews;
  if (age > std::chrono::hours(2)) MoreAsync::FireAndForgetTask(ShowNews());
}

Engine::Task<> MetaHud::ShowNews() {
  // The first caller sets the mark and waits, later ones leave here. Once the turn has come the
  // mark is cleared, so the news can be asked for again.
  if (std::exchange(newsAreDue_, true)) co_return;
  co_await TurnOf(Unasked::News);
  newsAreDue_ = false;
  Profile().Identity.Player.LastDisplayedNews = ServerClock::GetServerTime();
  Profile().MarkProfileAsChanged();
  OpenNewsMenu();
}

}  // namespace Game
