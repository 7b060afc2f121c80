/*
 * Builds the game data for a gacha and opens it for the tests. LoadEgg writes the records as JSON
 * and loads them together with the rows a test passes in; OpenEggs then draws and turns the loot
 * into text. Whatever goes into the records, such as matchPlayerLevel_, must be set before
 * LoadEgg.
 */
#pragma once

#include "game/data/tables/draw_tables.h"
#include "game/items/gacha/gacha.h"
#include "game/items/gacha/gacha_group.h"
#include "game/items/loot/loot_fixture.h"

namespace Game {

// A gacha "Egg", which draws from the one loot table of "EggLoot".
class GachaFixture : public LootFixture {
 protected:
  void LoadEgg(GachaType type, RowTexts rows, int draws = 1) {
    // Equal minimum and maximum quantities fix the number of draws in an opening, so only the
    // choice of rows is left to chance.
    const std::string egg = Engine::PrintJson({{"MetaID", "EggLoot"},
                                               {"TableID", "Yolk"},
                                               {"Weight", -1},
                                               {"MinimumQuantity", draws},
                                               {"MaximumQuantity", draws}});
    Ship("GachaData", Engine::PrintJson(Engine::Json::array({{{"ID", "Egg"},
                                                              {"MetaID", "EggLoot"},
                                                              {"Type", ToText(type)},
                                                              {"MatchPlayerLevel", matchPlayerLevel_},
                                                              {"Title", "Egg_Title"}}})));
    Load({egg.c_str()}, rows);
  }
  void LoadItems(Database& database) override {
    LootFixture::LoadItems(database);
    metaData_->Draws.GachaData = database.GetTable<GachaData>("GachaData");
  }

  // What so many openings give, one after the other: "Wood, , Gem, Wood"
  std::string OpenEggs(int count) const {
    std::vector<std::string> openings;
    for (int i = 0; i < count; ++i) {
      std::vector<std::string> ids;
      const LootList loot = Gacha::DrawFromGacha("Egg")->LootList;
      for (const auto& [item, quantity] : loot) ids.push_back(item->ID());
      // Items of one opening are joined by a plus and quantities are left out, as in "Gem+Gold".
      // An opening without loot leaves an empty text between the commas.
      openings.push_back(Engine::Join(ids, "+"));
    }
    return Engine::Join(openings, ", ");
  }

  bool matchPlayerLevel_ = false;
};

}  // namespace Game
