#include <map>
#include <regex>
#include <set>

#include "engine/base/text.h"
#include "game/data/records/item_data.h"
#include "game/data/values/resource_list.h"
#include "game/data/values/timer_duration.h"
#include "game/data/values/typed_collections.h"
#include "game/effects/gameplay_effect.h"
#include "game/effects/gameplay_tag_requirements.h"
#include "log_lines.h"
#include "names.h"
#include "shipped_tables.h"

namespace Game {
namespace {

class ShippedCells : private LogLines, public ShippedTables {
 protected:
  using LogLines::lines;

  void ForEachKnownCell(const std::function<void(const Cell&)>& visit) const {
    ForEachCell([&](const Cell& cell) {
      if (cell.Member()) visit(cell);
    });
  }
};

// The names in a cell, by the type that the cell is read into; none when the type says nothing about them.
const Names* FindNamesOfType(const std::type_info& type) {
  static const std::map<std::type_index, const Names*> types{
      {typeid(ResourceList), &Resources},
      {typeid(ResourceData*), &Resources},
      {typeid(ILootableItem*), &Items},
      {typeid(GameplayEffects::GameplayEffectList), &Effects},
      {typeid(GameplayEffects::GameplayTag), &Tags},
      {typeid(std::vector<GameplayEffects::GameplayTag>), &Tags},
      {typeid(GameplayEffects::GameplayTagCollection), &Tags},
      {typeid(GameplayEffects::GameplayTagRequirements), &Tags},
  };
  const auto found = types.find(type);
  return found == types.end() ? nullptr : found->second;
}

// "Wood:5" names Wood, "require:Status.Dead" the status.
std::string NameIn(std::string_view piece, const std::type_info& type) {
  const std::vector<std::string_view> parts = Engine::Split(piece, ':');
  const bool isLast = type == typeid(GameplayEffects::GameplayTagRequirements);
  return std::string(Engine::Trim(isLast ? parts.back() : parts.front()));
}

bool IsCategory(const std::type_info& type) {
  return type == typeid(CategoryData*) || type == typeid(ListCategory) || type == typeid(CategoryList);
}

TEST_F(ShippedCells, NameOnlyWhatExists) {
  ForEachCell([&](const Cell& cell) {
    const Engine::Member* member = cell.Member();
    ASSERT_TRUE(member && member->isRead) << cell << "there is no such column";
    const std::type_info& type = member->type().Info();
    const Names* names = member->shown ? &TranslatedTexts : FindNamesOfType(type);
    if (!names) names = FindNamesOfColumn(cell.RowClass.ShortName(), cell.Column);
    if (!names) return;
    for (const std::string_view piece : Engine::Split(cell.Text, ',')) {
      const std::string name = NameIn(piece, type);
      EXPECT_TRUE(names->Exist(Data(), name)) << cell << "\"" << name << "\" is no " << names->What;
    }
  });
}

TEST_F(ShippedCells, HoldNothingThatTheGameOverlooks) {
  static const std::regex duration("(\\d+w)?(\\d+d)?(\\d+h)?(\\d+m)?(\\d+s)?");
  static const std::regex quantities("\\w+:\\d+(,\\w+:\\d+)*");
  ForEachKnownCell([&](const Cell& cell) {
    const Engine::Type& type = cell.Member()->type();
    const std::string& text = cell.Text;
    EXPECT_NE(text, "") << cell << "leave the cell out instead";
    if (type.Kind() == Engine::TypeKind::Enumeration) {
      const Engine::EnumerationNames& names = static_cast<const Engine::EnumerationType&>(type).Names();
      EXPECT_TRUE(names.ValueOf(text)) << cell << "\"" << text << "\" is no " << names.Name();
    }
    if (type.Info() == typeid(TimerDuration)) {
      EXPECT_TRUE(std::regex_match(text, duration)) << cell << "\"" << text << "\" is no duration such as 1d12h";
    }
    if (type.Info() == typeid(ResourceList)) {
      EXPECT_TRUE(std::regex_match(text, quantities)) << cell << "\"" << text << "\" is no list such as Wood:5,Stone:3";
    }
  });
  EXPECT_EQ(lines, std::vector<std::string>()) << "while the tables were read";
}

// A category comes into being where it is first named. A misspelt one shows by what it lacks: a name that players read,
// or things that are filed under it.
TEST_F(ShippedCells, SpeakOfCategoriesInUse) {
  enum Kind { OfThings, OfRecipes, WantedRecipes, Others };
  const auto kindOf = [](const Cell& cell) {
    if (cell.Column.ends_with("RecipeSubCategory")) return WantedRecipes;
    if (cell.Column != "Category" && cell.Column != "SubCategory") return Others;
    if (cell.RowClass.FindMember("Name")) return OfThings;
    return cell.RowClass.IsA<BaseItemData>() ? OfRecipes : Others;
  };
  std::map<Kind, std::set<std::string>> inUse{{OfThings, {"Bundle"}}};  // what the backend sells together
  const auto forEachCategory = [&](const auto& visit) {
    ForEachKnownCell([&](const Cell& cell) {
      if (!IsCategory(cell.Member()->type().Info())) return;
      for (const std::string_view piece : Engine::Split(cell.Text, ',')) visit(cell, NameIn(piece, typeid(void)));
    });
  };
  forEachCategory([&](const Cell& cell, const std::string& name) { inUse[kindOf(cell)].insert(name); });
  std::set<std::pair<Kind, std::string>> seen;
  forEachCategory([&](const Cell& cell, const std::string& name) {
    if (!seen.emplace(kindOf(cell), name).second) return;
    switch (kindOf(cell)) {
      case OfThings:
        EXPECT_TRUE(IsTranslated(name)) << cell << "the category \"" << name << "\" has no text";
        break;
      case WantedRecipes:
        EXPECT_TRUE(inUse[OfRecipes].contains(name)) << cell << "no recipe is filed under it";
        break;
      case OfRecipes:
        if (inUse[WantedRecipes].contains(name)) break;
        [[fallthrough]];
      case Others:
        EXPECT_TRUE(inUse[OfThings].contains(name)) << cell << "nothing is filed under \"" << name << "\"";
    }
  });
}

// Items are found by identifier among all rows of all tables; the one that was read last wins.
TEST_F(ShippedCells, GiveEachItemAnIdentifierOfItsOwn) {
  for (const UsableItemData* item : Data().Database.GetObjectsOfType<UsableItemData>()) {
    EXPECT_EQ(Data().GetItemByID(item->ID()), item) << *item << "another row has this identifier as well";
  }
}

}  // namespace
}  // namespace Game
