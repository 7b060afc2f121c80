// The one word on a tab that tells of something free, or of an offer that the player hasn't seen today.
#include "game/data/records/shops/store_data.h"
#include "game/data/records/shops/store_info_data.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/store/player_shop.h"
#include "game/screens/shop/offers.h"
#include "game/screens/shop/shop_menu.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/hub/ui_manager.h"

namespace Game {

// Does nothing without a tab, as when no news was found.
static void ShowBadge(MenuTabItem* tab, std::string key) {
  if (!tab) return;
  tab->Widget->SetStringID(std::move(key));
  tab->ShowWidget();
}

// A later store overwrites an earlier one: if the first and third of three stores have news, the
// third's tab is returned, with the first fitting offer in it.
ShopMenu::Announcement ShopMenu::FindLastStoreWith(const std::function<bool(const StoreData&)>& isNews) const {
  Announcement found;
  for (const StoreInfoData* store : allStores_) {
    const auto* offers = Profile().Shop.Stores.Find(store->ID());
    if (!offers) continue;
    const auto offer = std::ranges::find_if(
        *offers, [&](const auto& each) { return Offers::IsMeantForPlayer(*each) && isNews(*each); });
    if (offer != offers->end()) found = {*offer, dynamic_cast<MenuTabItem*>(MenuTabs->getTabByType(store->TabType()))};
  }
  return found;
}

void ShopMenu::ShowTabBadges() {
  for (const Engine::Ref<TabItem>& tab : MenuTabs->tabs) {
    if (auto* item = dynamic_cast<MenuTabItem*>(tab.Get())) item->HideWidget();
  }
  // Cleared before the gift is looked for, so that a gift's badge leaves no offer for
  // MarkOfferSeen to record.
  unseenOffer_ = {};

  // A gift costs nothing, has a cooldown and has under a second of it left.
  const Announcement gift = FindLastStoreWith([this](const StoreData& offer) {
    return offer.GetMainCurrencyPrice().second == 0 && offer.HasCooldown() &&
           UIManager::GetRemainingCooldown(offer, CurTime) < 1;
  });
  if (gift.Offer) return ShowBadge(gift.Tab.Get(), "UI_Txt_WidgetButton_Free");

  unseenOffer_ = FindLastStoreWith([this](const StoreData& offer) {
    return offer.GetMainCurrencyPrice().second != 0 && offer.IsPriceOff() &&
           UIManager::GetRemainingOfferNotification(offer, CurTime) < 1;
  });
  ShowBadge(unseenOffer_.Tab.Get(), "UI_Txt_WidgetButton_Offers");
}

// Counts the offer as seen once its tab is the selected one. The exchange empties unseenOffer_, so
// the time is written once until ShowTabBadges finds an offer again.
void ShopMenu::MarkOfferSeen() {
  const TabItem* selected = MenuTabs->SelectedTab();
  if (!unseenOffer_.Tab || !selected || selected->Type != unseenOffer_.Tab->Type) return;
  Profile().Shop.LastTimeSawOffer[std::exchange(unseenOffer_, {}).Offer->BundleID()] = ServerClock::GetServerTime();
  Profile().MarkProfileAsChanged(0);
}

}  // namespace Game
