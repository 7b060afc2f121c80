/*
 * Turns catalogue and store entries into offers, limits them in time and grants what was bought.
 * The fixture's Offer loads a store with one entry whose custom data each test chooses, so loading
 * again with other data acts like a later answer of the server. Offers and the start of their time
 * limits have to outlast a save. Bundles are granted through a separate call that needs no loaded
 * store.
 */
#include "game/data/records/shops/store_data.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/profile_part.h"
#include "game/profile/quest_book/delivered_rewards.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
#include "game/profile/store/player_shop.h"
#include "game/profile/store/store_time_limit.h"
#include "profile_fixture.h"

namespace Game {
namespace {

using Engine::Backend::CatalogItem;
using Engine::Backend::StoreItem;

class Shop : public ProfileFixture {
 protected:
  // The store has one offer.
  const ProfilePart::List<StoreData>& Offer(const std::string& customData) {
    // The bundle mixes repeats, an item that the catalogue lacks and a currency that isn't known,
    // to show which of them reach the offer.
    const CatalogItem pack{.ItemId = "Pack",
                           .Prices = {{"HC", 30}},
                           .CustomData = R"({"PurchaseMaxLimit": 3})",
                           .Bundle = {{{"Billhook", "Wood", "Billhook", "Wood", "Unlisted"}, {{"HC", 50}, {"XX", 1}}}}};
    const ProfilePart::ByID<CatalogItem> catalog{{"Pack", pack},
                                                 {"Billhook", {.ItemId = "Billhook", .ItemClass = "Weapon"}},
                                                 {"Wood", {.ItemId = "Wood", .ItemClass = "Resource"}}};
    const StoreItem entry{.ItemId = "Pack", .CustomData = customData};
    // The two spans point at local variables and are valid just during this call. The returned
    // list belongs to the shop.
    Profile().Shop.LoadStore("offers", {&pack, 1}, catalog, {&entry, 1});
    return *Profile().Shop.GetStore("offers");
  }
  static std::string ContentsOf(const StoreData& offer) {
    std::string text;
    for (const auto& item : offer.GuaranteeItems()) text += Engine::Format("{0} {1}, ", item->ID(), item->Quantity());
    return text;
  }
};

TEST_F(Shop, MakesOffersFromTheCatalogueAndSavesThem) {
  EXPECT_EQ(Profile().Shop.GetStore("offers"), nullptr);
  Offer("");
  SaveAndReload();
  const StoreData& offer = *Profile().Shop.GetStore("offers")->at(0);
  // Weapons stay apart and wood joins into one entry of two. HC becomes 50 Gem at the end, while
  // Unlisted and XX are dropped.
  EXPECT_EQ(ContentsOf(offer), "Billhook_01 1, Billhook_01 1, Wood 2, Gem 50, ");
  EXPECT_EQ(offer.GetMainCurrencyPrice().second, 30u);
  EXPECT_TRUE(offer.HasPurchaseLimit());
}

TEST_F(Shop, ATimeLimitKeepsItsStart) {
  // With this end date the offer is left out, and no time limit starts for it.
  EXPECT_TRUE(Offer(R"({"TimeLimit": "1d", "To": "2025-01-01T00:00:00Z"})").empty());
  EXPECT_TRUE(Profile().Shop.TimeLimitedPurchases.empty());

  Offer(R"({"TimeLimit": "1d"})");
  PassSeconds(100);
  SaveAndReload();
  // The new length replaces the old one, but the start remains: 2 days are 172800 seconds, of
  // which 100 have passed.
  Offer(R"({"TimeLimit": "2d"})");
  // A copy, so it can still be asked after the shop's own entry changes.
  const StoreTimeLimit limit = Profile().Shop.TimeLimitedPurchases["Pack"];
  EXPECT_EQ(limit.RemainingSeconds(), 172'700);
  PassSeconds(172'700);
  // At exactly zero seconds the offer still stands. It expires one second later, and the remaining
  // time then stays at 0 instead of going negative.
  EXPECT_FALSE(limit.IsExpired());
  PassSeconds(1);
  EXPECT_TRUE(limit.IsExpired());
  EXPECT_EQ(limit.RemainingSeconds(), 0);

  // An offer without a time limit clears the entry of the earlier one.
  Offer("{}");
  EXPECT_TRUE(Profile().Shop.TimeLimitedPurchases.empty());
}

TEST(StoreTimeLimit, ReadsOneNumberAndItsUnit) {
  // Reading stops after the first unit, so 3h30m gives three hours. The unit's case doesn't
  // matter. A missing unit, a sign or a leading letter gives 0, as does a number too large for an
  // int. 99999999 does fit, but times 86400 it doesn't, so the result stops at INT_MAX.
  for (const auto& [text, seconds] : {std::pair("90m", 5'400),
                                      {"2D", 172'800},
                                      {"3h30m", 10'800},
                                      {"7s", 7},
                                      {"15", 0},
                                      {"m15", 0},
                                      {"", 0},
                                      {"-5m", 0},
                                      {"9999999999s", 0},
                                      {"99999999d", INT_MAX}}) {
    EXPECT_EQ(StoreTimeLimit::LimitToSeconds(text), seconds) << text;
  }
}

TEST_F(Shop, GrantsAllOfABundleButItsBoxes) {
  LootList bought;
  for (const char* id : {"Wood", "TravellersBag", "Billhook_01"}) bought.AddItem(Data().GetItemByID(id), 2);
  const DeliveredRewards rewards = Profile().Shop.HandleStoreBundlePopUp(bought);
  EXPECT_TRUE(rewards.IsStored);
  // The two billhooks come as separate instances, the wood as one stackable entry. The bag appears
  // in neither list.
  EXPECT_EQ(rewards.LootInstances.size(), 2u);
  EXPECT_EQ(rewards.StackableLoots.size(), 1u);
  EXPECT_EQ(Profile().Resources.GetQuantityByItemID("Wood"), 2);
  EXPECT_FALSE(Profile().Inventories.HasItem("TravellersBag"));
}

}  // namespace
}  // namespace Game
