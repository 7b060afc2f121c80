/*
 * Plays through the shop with a test server behind it: a test opens a tab, calls a card's handler
 * or taps a control, lets frames pass, and compares what the menus show with what the profile has
 * booked. The fixture finds cards by their bundle, takes rewards and sits out the wait for the
 * server. Opening, buying and closing take time, so Settle or AwaitTop usually stands between a
 * step and the check that reads its result. Several tests hold or swallow the answer to
 * StartPurchase, to see that the wait ends and that a purchase is booked once, under its own
 * bundle.
 */
#include "engine/async/waits.h"
#include "engine/online/services/rewarded_ads.h"
#include "game/core/events/shop_event_dispatcher.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/shops/store_data.h"
#include "game/data/rows.h"
#include "game/data/tables/building_tables.h"
#include "game/data/tables/resource_tables.h"
#include "game/items/gacha/gacha.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/stock/player_stock.h"
#include "game/profile/store/player_shop.h"
#include "game/screens/contests/reward_claim.h"
#include "game/screens/gacha/bundle_preview_items_container.h"
#include "game/screens/gacha/gacha_popups.h"
#include "game/screens/gacha/reward_tiles.h"
#include "game/screens/shop/confirm_purchase_popup.h"
#include "game/screens/shop/missing_resources_popup.h"
#include "game/screens/shop/shop_bundle_list_item.h"
#include "game/screens/shop/shop_menu.h"
#include "game/screens/shop/shop_params.h"
#include "game/ui/hub/server_wait.h"
#include "game/ui/items/slots.h"
#include "game/ui/navigation/screen_params.h"
#include "game/ui/popups/global_event_manager.h"
#include "game/ui/rewards/main_popup_container.h"
#include "game/ui/time/countdowns.h"
#include "online_menu_fixture.h"

namespace Game {
namespace {

class TheShop : public OnlineMenuFixture {
 protected:
  ShopMenu& OpenShop(TabsType tab) { return Open<ShopMenu>(UIManager::ShopMenu, ShopMenuPushParam{tab}); }
  // Searches the scene afresh on each call and skips cards that have no data yet. A bundle that no
  // card offers throws, so the test ends with the bundle's name in the message.
  static ShopBundleListItem& Card(std::string_view bundle) {
    for (auto* card : Engine::Scenes::FindAll<ShopBundleListItem>()) {
      if (card->ShopItemData && card->ShopItemData->BundleID() == bundle) return *card;
    }
    throw std::runtime_error("No card offers " + std::string(bundle));
  }
  // The comma discards whether a tap hit the button, so the loop depends on one thing: the popup
  // having left the top. A tap that comes too early is simply repeated.
  static void TakeRewards() {
    AwaitTop(UIManager::RewardsPopup);
    RunUntil([] { return TapControl("ConfirmButton"), !Menus().IsTopKey(UIManager::RewardsPopup); });
    Settle();
  }
  // Runs one second past the patience, so a wait that began just before this call is over when it
  // returns. With a patience of 10 seconds that would be 44 steps of a quarter second.
  static void SitOutTheWait() {
    for (float waited = 0; waited < ServerWait::patienceSeconds + 1; waited += 0.25f) Engine::FrameLoop::Step(0.25);
  }
  // Lists the resources of type Resource that the given store lacks, each ID followed by a space;
  // an empty text means that the store covers them all. Just the guaranteed items of an offer
  // count, and they are matched by ID. The store has to exist, as its result is dereferenced.
  static std::string MaterialsNobodySells(const std::string& store) {
    std::string unsold;
    for (const ResourceData* resource : AllRows(MetaData().Resources.resourceData)) {
      const auto isIn = [resource](const auto& offer) {
        return std::ranges::any_of(offer->GuaranteeItems(),
                                   [=](const auto& item) { return item->ID() == resource->ID(); });
      };
      const bool isMaterial = resource->ItemType() == EItemType::Resource;
      if (isMaterial && std::ranges::none_of(*Profile().Shop.GetStore(store), isIn)) unsold += resource->ID() + " ";
    }
    return unsold;
  }
  // Replaces the hall instead of upgrading it, so a test can jump to a level that the building
  // table has. A shop that is already open needs a refresh to take notice.
  static void BuildHall(int level) {
    Profile().Homebase.HQ =
        HomebaseItemInstance::Create(*MetaData().Buildings.GetBuildingBySubCategory("Headquarters", level), {9, 9});
  }
  static int Gems() { return Profile().Resources.GetCurrencyAmount(MetaData().Resources.HardCurrency); }
  // Lists the tabs whose badge is active, as type and text without a separator between tabs.
  // Comparing the whole text therefore also proves that no other tab wears a badge.
  static std::string BadgesOf(const ShopMenu& shop) {
    std::string badges;
    for (const auto& tab : shop.MenuTabs->tabs) {
      const ButtonWidget& badge = *dynamic_cast<MenuTabItem&>(*tab).Widget;
      if (badge.Object().IsActiveSelf()) badges += ToText(tab->Type) + " " + badge.TagTxt->Text();
    }
    return badges;
  }
};

TEST_F(TheShop, AFreePackFromTheListIsRevealedAndThenWaitsForItsCooldown) {
  ShopMenu& shop = OpenShop(TabsType::ShopTab1);
  Card("OfferHuntersChest").OnInfoClick();  // a look at another one must not take the blame
  Settle();
  Menus().Pop();
  Settle();

  Card("OfferDailyBag").OnBuyClick();
  AwaitTop(UIManager::ConfirmPurchasePopup);
  EXPECT_FALSE(hub->ServerWaitContainer->IsActiveSelf());
  // Neither this tap nor the 3.3 seconds may close the popup. TakeRewards taps nothing until the
  // rewards are on top, so the confirmation has to give way to them by itself.
  TapControl("Blocker");
  Engine::FrameLoop::StepThrough(3.3);
  EXPECT_EQ(Menus().TopKey(), UIManager::ConfirmPurchasePopup);
  TakeRewards();
  EXPECT_EQ(Menus().Top(), &shop);

  ShopBundleListItem& bag = Card("OfferDailyBag");
  EXPECT_TRUE(bag.buyButton->IsGrayScale() && bag.RemainingTimeUI->Object().IsActive());
  EXPECT_FALSE(bag.FreeAndOfferTag->IsActiveSelf());
  // Calls the handler past the grey button: the handler itself has to refuse during the cooldown,
  // and no wait for the server may begin.
  bag.OnBuyClick();
  EXPECT_FALSE(hub->ServerWaitContainer->IsActiveSelf());
}

TEST_F(TheShop, TheConfirmationOfGemsGivesThemOnceADay) {
  OpenShop(TabsType::ShopHC);
  const int before = Gems();
  // The first round pays 5 gems. In the second the gift isn't due, so there is no rewards popup to
  // take and the amount stays at before + 5, not before + 10.
  for (const bool isDue : {true, false}) {
    Card("OfferDailyGems").OnInfoClick();
    AwaitTop(UIManager::ConfirmHCPurchasePopup);
    ASSERT_TRUE(TapControl("BuyButton"));
    isDue ? TakeRewards() : Settle();
    EXPECT_EQ(Gems(), before + 5);
  }
}

TEST_F(TheShop, TheKitOnOfferFitsTheHall) {
  // Halls 2 and 3 are the edge between two kits: the newcomer's still fits 2, the wanderer's
  // begins at 3. The hall is built before the shop opens, so each round reads its offers for the
  // new level.
  for (const auto& [hall, kit] :
       {std::pair(1, "OfferNewcomer"), {2, "OfferNewcomer"}, {3, "OfferWanderer"}, {5, "OfferWarden"}}) {
    BuildHall(hall);
    OpenShop(TabsType::ShopBundle);
    std::string shown;
    for (const auto* card : Engine::Scenes::FindAll<ShopBundleListItem>()) {
      const auto& terms = card->ShopItemData->CustomData();
      // Names are joined without a separator, so a second card with the tag would spoil the
      // comparison with the one expected kit. Cards without custom data are passed over.
      if (terms && std::ranges::count(terms->Tags, StorePromotionalTag::MostValued) > 0) shown += card->Object().Name;
    }
    EXPECT_EQ(shown, kit);
    Menus().Pop();
    Settle();
  }
}

TEST_F(TheShop, ARefusedPurchaseSaysWhyAndBooksNothing) {
  OpenShop(TabsType::ShopBundle);
  ShopBundleListItem& card = Card("OfferNewcomer");
  EXPECT_EQ(card.SalesTag->PriceOffText->Text() + ", " + card.buyButton->OldCostLabel->Text(), "50% off, 120");
  // The ID is changed under a card that is already on the screen, so its price tag has to be
  // checked before this line.
  card.ShopItemData->SetBundleID("OfferWardensCrate");  // dearer than he can pay
  card.OnInfoClick();
  AwaitTop(UIManager::ShopBundleInfoPopup);
  ASSERT_TRUE(TapControl("BuyButton"));
  AwaitTop(UIManager::GenericPopup);
  EXPECT_TRUE(Reads("Not enough gems"));
  // The count catches a menu that was pushed twice or closed along with the refusal.
  EXPECT_EQ(Menus().Count(), 3);
  // A refused purchase must not use up one of the limited purchases of an offer.
  EXPECT_TRUE(Profile().Shop.LimitedPurchaseCount.empty());
}

// No answer comes here, so the patience of ServerWait alone can end the wait. It has to end with a
// message on top, not silently.
TEST_F(TheShop, TheWaitForASwallowedAnswerEnds) {
  OpenShop(TabsType::ShopTab1);
  server_.Swallow("StartPurchase");
  Card("OfferDailyBag").OnBuyClick();
  Settle();
  EXPECT_TRUE(IsWaitingForServer());
  SitOutTheWait();
  EXPECT_FALSE(IsWaitingForServer());
  EXPECT_EQ(Menus().TopKey(), UIManager::GenericPopup);
}

TEST_F(TheShop, ALateAnswerIsBookedOnceThoughTheShopIsClosed) {
  OpenShop(TabsType::ShopTab1);
  server_.Hold("StartPurchase");
  Card("OfferDailyBag").OnBuyClick();
  SitOutTheWait();
  // The first request is still held although its wait has ended. This second press must not send
  // another one, which the count of 1 below confirms.
  Card("OfferDailyBag").OnBuyClick();
  ShopMenu::CloseShop();
  Settle();
  EXPECT_EQ(server_.Count("StartPurchase"), 1);

  // The menu that asked is closed by now, so the booking can't depend on it. The shop opened
  // afterwards shows the pack as taken.
  server_.Release("StartPurchase");
  Settle();
  OpenShop(TabsType::ShopTab1);
  EXPECT_TRUE(Card("OfferDailyBag").buyButton->IsGrayScale());
}

// The claim starts while the purchase is still unanswered. Its callback fails the test if the
// purchase's loot is handed to it; the loot has to be booked under the bundle that was bought.
TEST_F(TheShop, ALateAnswerIsNotTakenForAClaimBegunMeanwhile) {
  OpenShop(TabsType::ShopTab1);
  server_.Hold("StartPurchase");
  Card("OfferDailyBag").OnBuyClick();
  SitOutTheWait();
  RewardClaim claim;
  claim.Begin([](const RewardsLootParam&) { ADD_FAILURE() << "The claim has got the offer's loot."; });
  server_.Release("StartPurchase");
  Settle();
  EXPECT_TRUE(Profile().Shop.LastTimeGotFreePack.Contains("OfferDailyBag"));
}

// With a patience of 10 seconds the advert would end at 15 and the wait at 25, while the checks
// fall at 11, 22 and 33: waiting, waiting, over. The second check needs 2 * (patience + 1) to lie
// before 2.5 * patience, so the patience must stay above 4 seconds.
TEST_F(TheShop, TheWaitIsCountedFromTheEndOfAnAdvert) {
  Engine::RewardedAds::SetPresenter([](std::string) -> Engine::Task<Engine::ShowResult> {
    co_await Engine::Seconds{1.5f * ServerWait::patienceSeconds};
    co_return Engine::ShowResult::Finished;
  });
  OpenShop(TabsType::ShopHC);
  server_.Swallow("StartPurchase");
  const auto& offers = Profile().Shop.Stores["GemStore"];
  // The search result is dereferenced at once, so GemStore has to contain an offer that is paid
  // for with an advert.
  Card((*std::ranges::find_if(offers, &StoreData::IsAd))->BundleID()).OnBuyClick();
  for (const bool goesOn : {true, true, false}) {
    SitOutTheWait();
    EXPECT_EQ(IsWaitingForServer(), goesOn);
  }
}

TEST_F(TheShop, TheEndOfACountdownClosesTheInformationButNotTheShop) {
  ShopMenu& shop = OpenShop(TabsType::ShopTab1);
  Card("OfferDailyBag").OnInfoClick();
  AwaitTop(UIManager::ShopBundleInfoPopup);
  // Refreshes the card inside the popup, not the shop's own card for the same bundle. The test
  // doesn't wait for the countdown itself.
  Menus().Top()->Object().GetBelow<ShopBundleListItem>()->ForceRefresh();
  Settle();
  EXPECT_EQ(Menus().Top(), &shop);
}

TEST_F(TheShop, AnOfferThatEndsKeepsItsPlaceUntilTheStoreIsOpenedAnew) {
  // Reads the names in the order of the list and leaves out inactive cells, so comparing two texts
  // compares both the contents and the places.
  const auto cards = [] {
    std::string names;
    for (const Engine::GameObject* cell : Hub().MenuStack->GetMenu<ShopMenu>()->ShopList->GetAllItem()) {
      if (cell->IsActiveSelf()) names += cell->Name + " ";
    }
    return names;
  };
  ShopMenu& shop = OpenShop(TabsType::ShopBundle);
  ShopBundleListItem& first = Card("OfferNewcomer");
  const std::string before = cards();
  ASSERT_TRUE(before.starts_with("OfferNewcomer "));
  BuildHall(3);  // that one is for smaller halls, and the wanderer's now is on offer
  first.ForceRefresh();
  // The old text is still the beginning: the ended offer keeps the first place, greyed, and the
  // new ones are added behind the rest.
  EXPECT_EQ(cards(), before + "OfferWanderer OfferSmith ");
  EXPECT_TRUE(first.buyButton->IsGrayScale());
  EXPECT_FALSE(Card("OfferWanderer").buyButton->IsGrayScale());
  // Selecting the tab that is already selected counts as opening the store anew, and this time the
  // ended offer is dropped.
  shop.MenuTabs->SelectTab(TabsType::ShopBundle);
  EXPECT_EQ(cards().find("OfferNewcomer"), std::string::npos);
}

// A gift comes before an offer. The badge reads Free even with both daily packs taken, until the
// advert is marked as watched too and the shop regains the focus; then the offer's badge takes
// over.
TEST_F(TheShop, OneTabTellsOfAGiftOrElseOfAnOfferUntilItWasSeen) {
  ShopMenu& shop = OpenShop(TabsType::ShopSC);
  EXPECT_EQ(BadgesOf(shop), "ShopHC Free");
  for (const char* gift : {"OfferDailyBag", "OfferDailyGems"}) Profile().Shop.LastTimeGotFreePack[gift] = shop.CurTime;
  EXPECT_EQ(BadgesOf(shop), "ShopHC Free");
  Profile().Shop.LastTimeWatchedAd = shop.CurTime;
  shop.OnFocusIn();
  EXPECT_EQ(BadgesOf(shop), "ShopBundle Offer");

  shop.MenuTabs->SelectTab(TabsType::ShopBundle);
  // Selecting the tab doesn't remove its badge at once; the next OnFocusIn does.
  EXPECT_EQ(BadgesOf(shop), "ShopBundle Offer");
  shop.OnFocusIn();
  EXPECT_EQ(BadgesOf(shop), "");
}

TEST_F(TheShop, ABoxShowsItsThingsAtTheLevelAtWhichTheyCome) {
  constexpr int hall = 4;
  BuildHall(hall);
  const BundleContents contents(*Gacha::LoadGacha("SmithsCrate"));
  // At hall 4 the things may be of level 3 or 4. The cast to a reference throws for anything that
  // isn't a usable item, so this roll must consist of those.
  for (const RewardData& reward : contents.Rolls.front().Rewards) {
    const auto& thing = dynamic_cast<const UsableItemData&>(*reward.Item);
    EXPECT_TRUE(thing.Level() == hall - 1 || thing.Level() == hall) << thing.ID();
  }
}

TEST_F(TheShop, EveryBoxShowsItsDrawsWithChancesThatAddUp) {
  int mostDraws = 0;
  for (const char* box : {"TravellersBag", "HuntersChest", "SmithsCrate", "WardensCrate"}) {
    const auto loaded = Gacha::LoadGacha(box);  // once, for each load decides anew how often it draws
    const BundleContents contents(*loaded);
    ASSERT_FALSE(contents.Rolls.empty()) << box;
    for (const BundleContents::Roll& roll : contents.Rolls) {
      float sum = 0;
      for (const auto& [rarity, share] : roll.Shares) sum += share;
      EXPECT_NEAR(sum, 1, 1e-5) << box;
    }
    // The popup gets the same loaded box that the contents were built from, so both have the same
    // number of draws.
    auto& popup = Open<GachaInfoPopup>(UIManager::GachaInfoPopup, GachaInfoPopupPushParam{loaded});
    const int last = static_cast<int>(contents.Rolls.size()) - 1;
    mostDraws = std::max(mostDraws, last + 1);
    Engine::GameObject& draw = *popup.BundlePreview->Guaranteed.List->GetItemByDataIndex(last);
    // The layout has to be up to date before the screen area is read, or the tap could land where
    // the cell no longer is. The tap goes to the middle: edges at 100 and 160 give 130.
    Engine::Layouts::Update();
    const Engine::Rect area = Engine::RectTransform::Of(draw).ScreenArea().value();
    Tap((area.Minimum + area.Maximum) / 2.f);
    EXPECT_TRUE(draw.Get<DisplaySlot>()->Item->Selected()) << box;
    // Choosing a draw has to fill the lower list with the rewards of that draw.
    EXPECT_EQ(popup.BundlePreview->Potential.List->TotalCount(), contents.Rolls.back().Rewards.size()) << box;
  }
  EXPECT_GT(mostDraws, 1) << "the first draw is chosen without a tap";

  auto& bar = *Menus().Top()->Object().GetBelow<DropRateBars>();
  // Shares are shown with one decimal, so 0.12345 becomes 12.3, and a whole percentage such as 70
  // goes without it.
  for (const auto& [share, text] : {std::pair{1 / 3.f, "33.3 %"}, {0.12345f, "12.3 %"}, {0.7f, "70 %"}}) {
    bar.SetPercent(share);
    EXPECT_EQ(bar.RarityPercentTxt->Text(), text);
  }
}

TEST_F(TheShop, SeveralOpenedBoxesAreShownOneAfterTheOther) {
  GachaPopupContainerParam first;
  for (const char* box : {"TravellersBag", "HuntersChest"}) {
    first.gachaRewardDatas.push_back(*Gacha::DrawFromGacha(box));
  }
  Open<GachaRewardPopup>(UIManager::GachaRewardPopup, first).InputBlockerOnClick();
  for (const GachaRewardData& box : first.gachaRewardDatas) {
    // The two boxes have different contents, and the title tells which one is shown, so this also
    // checks their order.
    EXPECT_EQ(Shown<GachaRewardPopup>().mainPopupContainer->titleTxt->Text(), box.Data->TitleLocalized());
    ASSERT_TRUE(TapControl("ActionButton"));
  }
  Shown<EmptyHud>();
}

TEST_F(TheShop, WhatIsMissingLeadsToItsStoreOrIsBoughtOnceBeforeTheSecondTry) {
  int tries = 0;
  const int before = Gems();
  ResourceList cost;
  cost.SetQuantity(MetaData().Resources.GetResource("Wood"), 6);
  // This callback is the second try. It counts itself and pushes a popup, so the top of the menus
  // shows afterwards that it ran.
  GlobalEventManager::NotEnoughResources(cost, [&] { ++tries, Menus().Push(UIManager::AboutPopup); });
  auto& popup = Shown<MissingResourcesPopup>();
  ASSERT_TRUE(TapControl("ShopButton"));
  EXPECT_EQ(Shown<ShopMenu>().CurrentStoreID(), "FoodStore");
  // The shop button leads to this store, so whichever material is missing has to be for sale in
  // it.
  EXPECT_EQ(MaterialsNobodySells("FoodStore"), "");
  Menus().Pop();
  Settle();

  // Both purchases start before a frame passes, like a double tap, and their results are kept
  // until the test ends. One of them has to be ignored, so that the second try runs once.
  const auto taps = std::array{popup.buyMissingResources(), popup.buyMissingResources()};
  Settle();
  EXPECT_EQ(tries, 1);
  EXPECT_EQ(Menus().TopKey(), UIManager::AboutPopup);
  EXPECT_LT(Gems(), before);
  EXPECT_TRUE(Profile().Resources.GetMissingStashResources(cost).empty());
}

// Six wood are needed and the profile starts with none: after bringing 4 the popup asks for 2, and
// after 2 more it has nothing left to ask for and closes. The callback is empty, so closing must
// not depend on having one.
TEST_F(TheShop, WhatHeBringsBackIsNoLongerMissing) {
  ResourceList cost;
  cost.SetQuantity(MetaData().Resources.GetResource("Wood"), 6);
  GlobalEventManager::NotEnoughResources(cost, {});
  const auto goAndComeBackWith = [&](int wood) {
    Shown<MissingResourcesPopup>();
    ASSERT_TRUE(TapControl("ShopButton"));
    Shown<ShopMenu>();
    Profile().Stock.TryAddItem(InventoryType::backpack, MetaData().GetItemByID("Wood"), wood);
    Menus().Pop();
    Settle();
  };
  goAndComeBackWith(4);
  EXPECT_EQ(Shown<MissingResourcesPopup>().resourcesContainer->GetBelow<InventoryItem>()->Quantity(), 2);
  goAndComeBackWith(2);
  Shown<EmptyHud>();
}

}  // namespace
}  // namespace Game
