/*
 * Checks how single cells turn into typed values and how some values are written to saves and read
 * back. One serializer holds the converters for table cells, which are mostly texts, and the other
 * holds two converters for saved forms. The fixture first loads two resources, because amounts
 * name resources and are checked against those rows. The tests then separate three outcomes: a
 * converted value, a quiet or logged fallback, and an exception.
 */
#include <map>

#include "engine/json/serializer.h"
#include "game/data/cells/saved_forms.h"
#include "game/data/cells/table_converters.h"
#include "game/data/enumerations/rarity.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/resource_tables.h"
#include "game/data/values/grid_occupancy.h"
#include "game/data/values/typed_collections.h"
#include "log_lines.h"
#include "table_fixture.h"

namespace Game {
namespace {

class Cells : public TableFixture {
 protected:
  // Ship has to come before Initialized() for the table to be found, and the dictionary is filled
  // from its rows because Resource() looks rows up by their ID.
  Cells() {
    Ship("ResourceData", R"([{"ID": "Wood"}, {"ID": "Stone"}])");
    metaData_->Resources.resourceData = Initialized().GetTable<ResourceData>("ResourceData");
    for (ResourceData* row : *metaData_->Resources.resourceData)
      metaData_->Resources.resourceDataDictionary.Add(row->ID(), row);
    RegisterTableConverters(tables_);
    saves_.Register(std::make_unique<ResourceDictionaryConverter>());
    saves_.Register(std::make_unique<Vec3Conv>());
  }
  template <class T>
  T Read(const std::string& token) {
    // The token is parsed as JSON, so a test can pass numbers and objects. ReadText wraps its
    // argument as a JSON text instead and needs no quotes.
    return tables_.Read<T>(Engine::ParseJson(token));
  }
  template <class T>
  T ReadText(const std::string& cell) {
    return tables_.Read<T>(Engine::Json(cell));
  }
  ResourceData* Resource(const char* id) { return metaData_->Resources.GetResource(id); }

  Engine::Serializer tables_;
  Engine::Serializer saves_;
};

TEST_F(Cells, ListsAndMapsConvertEveryPiece) {
  EXPECT_EQ(ReadText<std::vector<int>>("3, 7 ,-11"), (std::vector{3, 7, -11}));
  // Texts keep their spaces and the empty piece after the last comma, whereas numbers are trimmed.
  EXPECT_EQ(ReadText<std::vector<std::string>>("3, 7 ,"), (std::vector<std::string>{"3", " 7 ", ""}));
  EXPECT_EQ(ReadText<std::vector<Rarity>>("Epic,Rare"), (std::vector{Rarity::Epic, Rarity::Rare}));
  // In "2:8:9" the third part is ignored, which leaves 2 with 8.
  EXPECT_EQ((ReadText<std::map<int, int>>("1:5,2:8:9")), (std::map<int, int>{{1, 5}, {2, 8}}));
  // An empty piece is no number, and 3000000000 is above the largest int, 2147483647.
  for (const char* broken : {"", "1,,2", "1.5", "3000000000", "1,many"}) {
    EXPECT_THROW(ReadText<std::vector<int>>(broken), Engine::JsonError) << broken;
  }
  // A key that comes twice is an error here, not a replacement.
  for (const char* broken : {"", "1", "1:5,1:6", "1:"}) {
    EXPECT_THROW((ReadText<std::map<int, int>>(broken)), Engine::JsonError) << broken;
  }
  EXPECT_THROW(ReadText<std::vector<Rarity>>("Epic,epic"), Engine::JsonError);
}

TEST_F(Cells, EnumerationsWithoutANameAreTheirSmallestMember) {
  // Each case starts from Epic, which shows whether Fill wrote anything: an empty text and a
  // number give None, while the misspelt "rare" leaves Epic standing. In a list such a name
  // throws.
  const std::pair<const char*, Rarity> cells[] = {
      {R"("Rare")", Rarity::Rare}, {R"("")", Rarity::None}, {"3", Rarity::None}, {R"("rare")", Rarity::Epic}};
  for (const auto& [token, expected] : cells) {
    Rarity rarity = Rarity::Epic;
    tables_.Fill(Engine::ParseJson(token), rarity);
    EXPECT_EQ(rarity, expected) << token;
  }
}

TEST_F(Cells, DurationsNameTheirUnitsInOrder) {
  // Units must go from large to small. The first cell is 604800 + 172800 + 10800 + 240 + 5 =
  // 788645. A number without a unit at the end is dropped, so "1h30" is 3600, a wrong order gives
  // 0, and 9999 weeks stop at the largest int.
  const std::pair<const char*, int> cells[] = {
      {"1w2d3h4m5s", 788645}, {"1d12h", 129600}, {" 45 s", 45}, {"-5m", -300}, {"", 0},   {"90", 0},
      {"1h30", 3600},         {"30m1h", 0},      {"4m1h", 0},   {"d5h", 0},    {"1H", 0}, {"9999w", 2147483647},
  };
  for (const auto& [cell, seconds] : cells) EXPECT_EQ(ReadText<TimerDuration>(cell), TimerDuration(seconds)) << cell;
  // The object form takes a text or a number of seconds under "Value". A bare number throws,
  // although the text "90" is read as 0.
  EXPECT_EQ(Read<TimerDuration>(R"({"Value": "1h"})"), TimerDuration(3600));
  EXPECT_EQ(Read<TimerDuration>(R"({"Value": 3600})"), TimerDuration(3600));
  EXPECT_EQ(Read<TimerDuration>(R"({"Other": 5})"), TimerDuration());
  EXPECT_THROW(Read<TimerDuration>("90"), Engine::JsonError);
}

TEST_F(Cells, VectorsPathsAndGrids) {
  EXPECT_EQ(ReadText<Engine::Vector2>("1.5, 2"), Engine::Vector2(1.5f, 2));
  EXPECT_EQ(ReadText<Engine::Vector3>("1,2,-3"), Engine::Vector3(1, 2, -3));
  EXPECT_THROW(ReadText<Engine::Vector3>("1.5,2"), Engine::JsonError);
  EXPECT_EQ(ReadText<ResourcePath>("UI/Axe").stringValue, "UI/Axe");
  EXPECT_EQ(Read<ResourcePath>(R"({"stringValue": "UI/Axe", "other": 1})").stringValue, "UI/Axe");
  EXPECT_EQ(Read<ResourcePath>("5").stringValue, "");
  EXPECT_EQ(ReadText<GridOccupancy>("[[true,true],[true,false]]").Grid,
            (std::vector<std::vector<bool>>{{true, true}, {true, false}}));
  EXPECT_ANY_THROW(ReadText<GridOccupancy>("true"));
}

TEST_F(Cells, AmountsSkipWhatTheyCanNotPlace) {
  ResourceList wood;
  wood.SetQuantity(Resource("Wood"), 5);
  // Wood ends at 5 and not 6, as a later amount replaces an earlier one. The unknown name, "Stone"
  // without an amount and " Stone" with its leading space are dropped.
  EXPECT_EQ(ReadText<ResourceList>("Wood:1,Unknown:3,Stone, Stone:4,Wood:5"), wood);
  EXPECT_THROW(ReadText<ResourceList>("Wood:some"), Engine::JsonError);
  EXPECT_EQ(ReadText<CategoryList>("Tools:2,:7,Tools,Tools:5"), (CategoryList{{metaData_->GetCategory("Tools"), 5}}));
  CategoryData* tools = metaData_->GetExistingCategory("Tools");
  // A list of categories keeps duplicates and drops empty pieces.
  EXPECT_EQ(ReadText<ListCategory>("Tools,,Tools"), (ListCategory{tools, tools}));
}

TEST_F(Cells, SavedAmountsReplaceThoseThatWereThere) {
  LogLines log;
  CurrencyList purse;
  purse.SetQuantity(Resource("Stone"), 7);
  // Fill empties the purse first, so Stone is gone afterwards. 2.5 is cut to 2, and the unknown
  // "Removed" costs one line in the log.
  saves_.Fill(Engine::ParseJson(R"({"Wood": 2.5, "Removed": 9})"), purse);
  EXPECT_EQ(Engine::PrintJson(saves_.Write(purse)), R"({"Wood":2})");
  EXPECT_EQ(log.lines.size(), 1u) << "an update of the data has removed a resource";
  EXPECT_THROW(saves_.Fill(Engine::ParseJson("[5]"), purse), Engine::JsonError);
}

TEST_F(Cells, SavedPositionsAreTextsOfTwoDecimals) {
  EXPECT_EQ(Engine::PrintJson(saves_.Write(Engine::Vector3(1, -2.346f, 0))), R"({"x":"1.00","y":"-2.35","z":"0.00"})");
  LogLines log;
  EXPECT_EQ(saves_.Read<Engine::Vector3>(Engine::ParseJson(R"({"x": 1, "z": "2.5"})")), Engine::Vector3(1, 0, 2.5f));
  EXPECT_TRUE(log.lines.empty());
  // One unreadable coordinate discards the whole position, even the good x, and is logged. A
  // missing one, as above, is quietly 0.
  EXPECT_EQ(saves_.Read<Engine::Vector3>(Engine::ParseJson(R"({"x": 1, "y": "far"})")), Engine::Vector3(0, 0, 0));
  EXPECT_FALSE(log.lines.empty());
}

}  // namespace
}  // namespace Game
