/*
 * Checks the balance of the shipped tables: dearer or rarer weapons must perform better, mending
 * must cost less than making anew, and no chain of trades may yield a profit. Unlike goods are
 * made comparable by turning them into gems. The weapon tests do this with the values in the
 * resource table. The market tests instead feed crafting, salvage and shop deals as deeds into a
 * Market, which lowers its prices until no deed gives more than it takes. Loot enters these sums
 * as an average over many draws, and other items as what their salvage yields.
 */
#include <map>

#include "engine/device/assets.h"
#include "game/core/owned_things.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/buildings/research_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/records/shops/gacha_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/rows.h"
#include "game/data/tables/building_tables.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/price_tables.h"
#include "game/data/tables/recipe_tables.h"
#include "game/data/tables/resource_tables.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/effects/stats/weapon_strength.h"
#include "game/items/loot/loot_table_group.h"
#include "game/items/loot/loot_tables.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/stock/item_stacks.h"
#include "game/profile/stock/player_stock.h"
#include "server/documents/documents.h"
#include "shipped_tables.h"

namespace Game {
namespace {

// What is worth making, keeping and wanting.
class ShippedWorth : public ShippedTables {
 protected:
  // Salvage is reckoned from an instance, not from a record, so a throwaway one is created and
  // broken first. The result stands for the least favourable condition of the item.
  static Item Broken(UsableItemData* record) {
    const auto item = CreateItem(record);
    item->Break();
    return item;
  }
  // An item without a recycle cost yields an empty list, which GemsFor and GoodsOf then count as
  // nothing.
  static ResourceList SalvageOf(UsableItemData* record) {
    return PlayerStock::GetRecycleCost(*Broken(record)).value_or(ResourceList());
  }
  // Adds quantity times HCValue for each resource: 10 pieces at 0.5 and 4 at 2 come to 5 + 8 = 13
  // gems. An empty list is worth 0.
  static float GemsFor(const ResourceList& resources) {
    float gems = 0;
    for (const auto& [resource, quantity] : resources) gems += resource->HCValue() * static_cast<float>(quantity);
    return gems;
  }
  // Fists are dropped by their subcategory, then the category must fall under Weapon. The vector
  // holds plain pointers to the records and owns none of them.
  std::vector<WeaponData*> Weapons() const {
    std::vector<WeaponData*> weapons;
    for (WeaponData* weapon : Data().Items.GetWeaponsData()) {
      const bool isFist = IsCategory(Data().CategoryDefinitions->Punch(), weapon->SubCategory());
      if (!isFist && IsCategory(Data().CategoryDefinitions->Weapon(), weapon->Category())) weapons.push_back(weapon);
    }
    return weapons;
  }
};

TEST_F(ShippedWorth, ADearerOrRarerWeaponIsBetterAtSomething) {
  const auto harm = [](const WeaponData& weapon) {
    return GameplayEffects::DamagePerSecond(GameplayEffects::AmmoWeaponGameplayStats(weapon));
  };
  const auto reach = [](const WeaponData& weapon) {
    return GameplayEffects::BestRange(GameplayEffects::AmmoWeaponGameplayStats(weapon));
  };
  // Takes every ordered pair, so each weapon stands once on either side. A weapon paired with
  // itself passes through unharmed, since all the conditions below ask for strictly more.
  for (const WeaponData* better : Weapons()) {
    for (const WeaponData* lesser : Weapons()) {
      if (better->Level() != lesser->Level()) continue;
      const bool hitsHarder = harm(*better) > harm(*lesser);
      // A lesser weapon without a recipe would cost 0 gems and make any craftable one look dearer,
      // so it is left out. Being dearer may be justified by more damage per second or by more than
      // one and a half times the range.
      if (!lesser->Recipe().empty() && GemsFor(better->Recipe()) > GemsFor(lesser->Recipe())) {
        EXPECT_TRUE(hitsHarder || reach(*better) > 1.5f * reach(*lesser)) << *better << "is dearer than " << *lesser;
      }
      if (better->Rarity() <= lesser->Rarity()) continue;
      // Within one subcategory the rarer weapon must win in both respects; a longer reach doesn't
      // make up for weaker hits.
      if (better->SubCategory() == lesser->SubCategory()) {
        EXPECT_TRUE(hitsHarder && reach(*better) > reach(*lesser)) << *better << "is a rarer " << *lesser;
      }
      // Across subcategories rarity promises something only when the gap is wide: Epic or above
      // against Common. Range isn't asked for here, as the kinds of weapon differ.
      if (better->Rarity() >= Rarity::Epic && lesser->Rarity() == Rarity::Common) {
        EXPECT_TRUE(hitsHarder) << *better << "is much rarer than " << *lesser;
      }
    }
  }
}

TEST_F(ShippedWorth, WeaponsOfOneRarityGrowAlike) {
  std::map<std::pair<Rarity, int>, std::pair<float, float>> growths;  // the least and the greatest
  for (const WeaponData* weapon : Weapons()) {
    // The last two characters of the ID are taken as its place in a series, so an ID ending in
    // "03" is measured against the one ending in "01". Each series therefore needs a first weapon,
    // whose own growth is 1.
    const std::string first = weapon->ID().substr(0, weapon->ID().size() - 2) + "01";
    const float growth = weapon->Damage() / Data().Items.GetWeapon(first)->Damage();
    // For a new pair of rarity and level this stores growth as both ends of the range. For a known
    // pair it changes nothing, and the next line widens the range instead.
    const auto [known, isNew] = growths.try_emplace({weapon->Rarity(), weapon->Level()}, growth, growth);
    known->second = {std::min(known->second.first, growth), std::max(known->second.second, growth)};
    // The spread may stay below 5%: with a least growth of 1.20, the greatest must be under 1.26.
    // The weapon named is the one that was being added, not necessarily the odd one out.
    EXPECT_LT(known->second.second, 1.05f * known->second.first) << *weapon;
  }
}

TEST_F(ShippedWorth, TheSmithyAndTheArmouryWorkOnWhatTheirCardsName) {
  const auto expectLevel = [&](CategoryData* building, int buildingLevel, int itemLevel,
                               const OverridableData& recipe) {
    for (const HomebaseItemData* row : Data().Buildings.GetBuildingDataBySubCategory(building)) {
      // Both comparisons must agree, so this checks two directions at once. If a recipe needs
      // building level 2 for an item of level 5, the row of level 1 must name a maximum below 5,
      // and the rows from level 2 on one of at least 5.
      EXPECT_EQ(buildingLevel <= row->Level(), itemLevel <= row->MaxItemLevel()) << recipe << *row;
    }
  };
  const CategoryDefinitionData& roles = *Data().CategoryDefinitions;
  for (const auto* row : *Data().Recipes.UpgradeData)
    expectLevel(roles.Gunsmith(), row->BuildingLevel(), row->Level(), *row);
  for (const auto* row : *Data().Recipes.researchData)
    expectLevel(roles.Armory(), row->ArmoryLevel(), row->Level(), *row);
  for (const auto* row : *Data().Recipes.repairData)
    expectLevel(roles.Gunsmith(), row->BuildingLevel(), row->Level(), *row);
}

TEST_F(ShippedWorth, TheSmithyIsCheaperThanANewWeapon) {
  for (WeaponData* weapon : Weapons()) {
    if (weapon->Recipe().empty()) continue;
    const auto item = Broken(weapon);
    // Whoever makes a new weapon can still salvage the broken one, so that yield is taken off the
    // price of the recipe. Mending has to beat this lower sum.
    const float anew = GemsFor(weapon->Recipe()) - GemsFor(SalvageOf(weapon));
    // The result is dereferenced at once: each weapon with a recipe needs repair data as well.
    // Upgrade data, further down, may be absent.
    const RepairData& repair = *Data().Recipes.GetRepairData(*item);
    ResourceList mending;
    // Resources and quantities are two lists joined by position. The at() makes a quantity list
    // that is too short throw instead of reading past its end. The maximum is used, so the dearest
    // repair is the one compared.
    for (size_t place = 0; place < repair.RecipeResources().size(); ++place) {
      mending.SetQuantity(Data().Resources.GetResource(repair.RecipeResources()[place]),
                          repair.RecipeQuantityMax().at(place));
    }
    EXPECT_LT(GemsFor(mending), anew) << *weapon;
    if (const UpgradeData* upgrade = Data().Recipes.GetUpgradeItemData(*item)) {
      EXPECT_LT(GemsFor(upgrade->RecipeResources()), anew) << *weapon;
    }
  }
}

// What all goods are worth in gems. That begins at the shop's prices, and falls wherever a deed gives more than it
// takes. It comes to rest, unless there is a loop of deeds that pays.
class Market {
 public:
  using Goods = std::map<std::string, double>;

  // The gem is set last, so it is worth 1 whatever the table says. All other prices are measured
  // in it.
  explicit Market(MetaDataManagerComponent& data) {
    for (const ResourceData* resource : data.Resources.GetResources()) prices_[resource->ID()] = resource->HCValue();
    prices_[gem] = 1;
  }

  void Offer(std::string deed, Goods taken, Goods given) {
    deeds_.push_back({std::move(deed), std::move(taken), std::move(given)});
  }
  // Goods without a price make at() throw, so an unknown ID can't slip through as worth nothing.
  double Worth(const Goods& goods) const {
    double gems = 0;
    for (const auto& [id, quantity] : goods) gems += quantity * prices_.at(id);
    return gems;
  }
  // A deed that pays over and over, or nothing.
  std::string FindLoop() {
    // The placeholder lets the first round begin. Each round clears it and notes a deed that still
    // pays; a round without one ends the search. Prices that are still falling after 300 rounds
    // count as a loop, and the last paying deed is returned.
    std::string paying = "?";
    for (int round = 0; round < 300 && !paying.empty(); ++round) {
      paying.clear();
      for (const Deed& deed : deeds_) {
        const double taken = Worth(deed.Taken), given = Worth(deed.Given);
        // The margin of one in a million keeps rounding errors from passing for a profit, which
        // would cost further rounds.
        if (given <= taken * 1.000001) continue;
        paying = deed.Name;
        const double gems = deed.Given.contains(gem) ? deed.Given.at(gem) : 0;
        // The price of a gem is fixed, so when the gems alone cover what was taken, cheaper goods
        // can't remove the profit. This also catches a deed that takes nothing and gives something
        // of worth, and it keeps the divisor below above zero.
        if (taken <= gems) return paying;
        for (const auto& [id, quantity] : deed.Given) {
          // Scales the other goods until both sides balance. If a deed takes 10 and gives 4 gems
          // plus goods worth 12, the factor is (10 - 4) / (16 - 4) = 0.5; the goods fall to 6, and
          // 4 + 6 is 10 again. Lower prices can make other deeds pay, hence the rounds.
          if (id != gem) prices_[id] *= (taken - gems) / (given - gems);
        }
      }
    }
    return paying;
  }

  // Must match the ID of the hard currency, or gems found in bundles and loot would be priced as
  // some other good.
  static constexpr const char* gem = "Gem";

 private:
  struct Deed {
    std::string Name;
    Goods Taken, Given;
  };

  Goods prices_;
  std::vector<Deed> deeds_;
};

class ShippedMarket : public ShippedWorth {
 protected:
  using Goods = Market::Goods;

  static Goods GoodsOf(const ResourceList& resources, double share = 1) {
    Goods goods;
    for (const auto& [resource, quantity] : resources) goods[resource->ID()] += quantity * share;
    return goods;
  }
  static Goods Sum(Goods goods, const Goods& more) {
    for (const auto& [id, quantity] : more) goods[id] += quantity;
    return goods;
  }
  // Of other things, what is left of them when they are taken apart; of a box, what it holds on average.
  Goods GoodsOf(ILootableItem& item, double quantity) const {
    // The order settles what a thing counts as: a resource is itself, a box is opened, other
    // usable items are salvaged. Whatever is none of these is worth nothing. A box inside a box
    // leads back here through GoodsOfLoot, so boxes must not contain themselves.
    if (auto* resource = dynamic_cast<ResourceData*>(&item)) return {{resource->ID(), quantity}};
    if (const auto* box = dynamic_cast<GachaData*>(&item)) return GoodsOfLoot(box->ID(), quantity);
    auto* thing = dynamic_cast<UsableItemData*>(&item);
    return thing ? GoodsOf(SalvageOf(thing), quantity) : Goods();
  }
  Goods GoodsOfLoot(const std::string& id, double quantity = 1) const {
    // Each draw adds its 300th part: 6 pieces in half of the draws give 150 * 6 / 300 = 3. Fewer
    // draws would make the average, and the tests that rest on it, less steady.
    constexpr int draws = 300;
    Goods goods;
    const auto loot = Data().Loot.LoadTable(id);
    for (int draw = 0; draw < draws; ++draw) {
      for (const auto& [item, count] : loot->GetRewards(-1, -1)) {
        goods = Sum(std::move(goods), GoodsOf(*item, count * quantity / draws));
      }
    }
    return goods;
  }

  void Work() {
    for (const TransformationData* change : *Data().Recipes.TransformationData) {
      market_.Offer("change with " + change->ID(), GoodsOf(change->Recipe()), GoodsOf(change->Output()));
    }
    for (UsableItemData* item : *Data().Items.EquipementData) {
      const auto* made = dynamic_cast<const WeaponData*>(item);
      const Goods salvage = GoodsOf(SalvageOf(item));
      if (made && !made->Recipe().empty()) {
        // The product is salvaged as a broken one, so this deed covers making a weapon, wearing it
        // out and taking it apart.
        market_.Offer("make and salvage " + item->ID(), GoodsOf(made->Recipe()), salvage);
      }
      const auto instance = CreateItem(item);
      // This instance has not been broken, so its yield is that of a sound item, in contrast to
      // the salvage above.
      const Goods whenNew = GoodsOf(PlayerStock::GetRecycleCost(*instance).value_or(ResourceList()));
      if (Data().Recipes.GetRepairData(*instance)) market_.Offer("mend and salvage " + item->ID(), salvage, whenNew);
      if (const UpgradeData* upgrade = Data().Recipes.GetUpgradeItemData(*instance)) {
        // The old item is given up along with the resources, so its salvage belongs to what is
        // taken. The next item is counted as broken too, which keeps both sides alike.
        market_.Offer("better and salvage " + item->ID(), Sum(GoodsOf(upgrade->RecipeResources()), salvage),
                      GoodsOf(SalvageOf(instance->NextData())));
      }
    }
  }
  void Buy() {
    for (ResourceData* resource : Data().Resources.GetResources()) {
      // The price needn't grow evenly with the quantity, so each from 1 to 20 is a deed of its own
      // and a cheap step among them can't hide. Gems are passed over, being the means of payment.
      for (int quantity = 1; resource != Data().Resources.HardCurrency && quantity <= 20; ++quantity) {
        ResourceList missing;
        missing.SetQuantity(resource, quantity);
        const double gems = Data().Prices.GetMissingResourcesCost(missing);
        market_.Offer("buy " + resource->ID(), {{Market::gem, gems}}, GoodsOf(missing));
      }
    }
    const Server::Documents documents(Server::DocumentFiles::Read(Engine::Assets::Folder()));
    for (const auto& offer : *documents.Shop.FindStore(Server::Shop::allOffers)) {
      const auto isRationedBy = [&](const char* rule) { return offer.CustomData.find(rule) != std::string::npos; };
      // An offer with a cooldown or a purchase limit can't be repeated at will, so it can't drive
      // an endless loop. The rules are looked up as plain text in CustomData, without parsing it.
      if (isRationedBy("Cooldown") || isRationedBy("PurchaseMaxLimit")) continue;
      const auto& bundle = documents.Shop.Catalogue().Find(offer.ItemId)->Bundle;
      Goods bought;
      for (const std::string& id : bundle->ItemIds) {
        // An ID that names no lootable item adds nothing. One that is listed twice is counted
        // twice.
        if (auto* item = Data().Database.GetObjectAs<ILootableItem>(id)) bought = Sum(bought, GoodsOf(*item, 1));
      }
      for (const auto& [code, amount] : bundle->Currencies) {
        if (const ResourceData* currency = CurrencyOf(code)) bought[currency->ID()] += amount;
      }
      // An offer without a price in "HC" is entered as free. If it holds anything of worth,
      // FindLoop reports it by this name.
      market_.Offer("open " + offer.ItemId, {{Market::gem, offer.Prices.ValueOr("HC", 0)}}, bought);
    }
  }
  // Codes other than these two give null, and the caller skips them.
  const ResourceData* CurrencyOf(const std::string& code) const {
    return code == "HC" ? Data().Resources.HardCurrency : code == "SC" ? Data().Resources.GetResource("Food") : nullptr;
  }

  // Filled while the fixture is constructed, so Data() has to be ready before any SetUp of this
  // class could run. Each test begins with fresh prices and no deeds.
  Market market_{Data()};
};

// Time counts for nothing here, so who skips it can only lose.
TEST_F(ShippedMarket, NoLoopOfDeedsPays) {
  Work();
  Buy();
  EXPECT_EQ(market_.FindLoop(), "");
  // A negative cost would hand out gems for skipping, a profit that the market doesn't see because
  // timers aren't among its deeds.
  for (const int seconds : {1, 60, 3600}) EXPECT_GE(Data().Prices.SkipTimerHCCost(seconds), 0);
}

TEST_F(ShippedMarket, TheOldKnotPaysNoMoreThanADaysErrands) {
  // No deeds were offered here, so Worth uses the starting prices. If an errand averages 10 gems,
  // the feast must stay below 30 and each further visit below 5.
  const double feast = market_.Worth(GoodsOfLoot("KnotReward"));
  const double errand = market_.Worth(GoodsOfLoot("DailyReward"));
  EXPECT_LT(feast, 3 * errand);
  EXPECT_LT(market_.Worth(GoodsOfLoot("OldKnotLoot")), errand / 2) << "every further time";
}

}  // namespace
}  // namespace Game
