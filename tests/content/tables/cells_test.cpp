/*
 * Reads the shipped table assets once more as raw JSON and holds what was written in the cells
 * against the classes that the rows are loaded into. One walk, ForEachCell, pairs a cell's text
 * with the reflected member of its column and hands both to a visitor, which a test supplies. The
 * visitors look names up through FindNames, search unchecked columns for texts, or test how a
 * value is spelt. The last test compares loaded items instead and needs no walk.
 */
#include <regex>

#include "engine/base/text.h"
#include "engine/device/assets.h"
#include "engine/json/json.h"
#include "game/data/records/items/item_data.h"
#include "game/data/tables/presentation_tables.h"
#include "game/data/values/resource_list.h"
#include "game/data/values/timer_duration.h"
#include "game/effects/tags/gameplay_tag_requirements.h"
#include "log_lines.h"
#include "names.h"
#include "shipped_tables.h"

namespace Game {
namespace {

// A cell as a designer wrote it.
struct Cell {
  std::string Place;  // where a fault in it is mended
  std::string Text;
  const Engine::Class& RowClass;
  const Engine::Member& Column;
};

// Bases are built in the order listed, so LogLines exists before ShippedTables does.
class ShippedCells : private LogLines, public ShippedTables {
 protected:
  using LogLines::lines;

  // ASSERT_TRUE leaves just the function it stands in: a table that nothing reads ends the whole
  // walk, an unknown column only that of its own table.
  void ForEachCell(const std::function<void(const Cell&)>& visit) const {
    Data().Presentation.GetTasksTable();  // the one table that the load leaves for later
    for (const Engine::TextAsset& text : Engine::Assets::All("tables")) {
      if (text.Name.ends_with("Scaling")) continue;  // numbers alone
      const TableBase* table = Data().Database.FindCachedTable(text.Name);
      ASSERT_TRUE(table) << "Nothing reads the table \"" << text.Name << "\"";
      ForEachCell(text.Name, Engine::ParseJson(text.Text), *Engine::FindClass(table->RowClass()), visit);
    }
  }

 private:
  static void ForEachCell(const std::string& table, const Engine::Json& rows, const Engine::Class& rowClass,
                          const std::function<void(const Cell&)>& visit) {
    for (size_t row = 0; row < rows.size(); ++row) {
      for (const auto& [column, value] : rows[row].items()) {
        const std::string place =
            Engine::Format("Table \"{0}\", row {1} ({2}): {3}: ", table, row + 1, rows[row].value("ID", ""), column);
        const Engine::Member* member = rowClass.FindMember(column);
        ASSERT_TRUE(member && member->isRead) << place << "there is no such column";
        // Values other than strings are passed as JSON spells them, so the number 5 arrives as
        // "5".
        visit({place, value.is_string() ? value.get<std::string>() : value.dump(), rowClass, *member});
      }
    }
  }
};

// "Wood:5" names Wood, "require:Status.Dead" the status.
std::string NameIn(std::string_view piece, const Engine::Member& column) {
  // A piece without a colon is both first and last part, so either choice gives the whole of it.
  const std::vector<std::string_view> parts = Engine::Split(piece, ':');
  const bool isLast = column.type().Info() == typeid(GameplayEffects::GameplayTagRequirements);
  return std::string(Engine::Trim(isLast ? parts.back() : parts.front()));
}

TEST_F(ShippedCells, NameOnlyWhatExists) {
  ForEachCell([&](const Cell& cell) {
    const Names* names = FindNames(cell.RowClass, cell.Column);
    if (!names) return;
    // A single name is a list of one piece. "Wood:5, Stone:3" gives "Wood:5" and " Stone:3", whose
    // blank NameIn trims.
    for (const std::string_view piece : Engine::Split(cell.Text, ',')) {
      const std::string name = NameIn(piece, cell.Column);
      if (!names->Exist(Data(), name)) ADD_FAILURE() << cell.Place << "\"" << name << "\" is no " << names->What;
    }
  });
}

// Else a key that is misspelt there would pass, and the player would read it.
TEST_F(ShippedCells, HoldTextsOnlyWhereTheirNamesAreChecked) {
  ForEachCell([&](const Cell& cell) {
    const bool isPlain = cell.Column.name != "ID" && cell.Column.type().Info() == typeid(std::string);
    if (!isPlain || FindNames(cell.RowClass, cell.Column) || cell.Text.find('_') == std::string::npos) return;
    EXPECT_FALSE(IsTranslated(Data(), cell.Text)) << cell.Place << "enter this column of texts in names.cpp";
  });
}

TEST_F(ShippedCells, HoldNothingThatTheGameOverlooks) {
  // The order of units is fixed: 1d12h matches, 12h1d doesn't. An empty text would match too, but
  // EXPECT_NE below reports it.
  static const std::regex duration("(\\d+w)?(\\d+d)?(\\d+h)?(\\d+m)?(\\d+s)?");
  // Blanks aren't allowed here, so "Wood:5, Stone:3" fails.
  static const std::regex quantities("\\w+:\\d+(,\\w+:\\d+)*");
  ForEachCell([&](const Cell& cell) {
    const Engine::Type& type = cell.Column.type();
    const std::string& text = cell.Text;
    EXPECT_NE(text, "") << cell.Place << "leave the cell out instead";
    if (type.Kind() == Engine::TypeKind::Enumeration) {
      const Engine::EnumerationNames& names = static_cast<const Engine::EnumerationType&>(type).Names();
      EXPECT_TRUE(names.ValueOf(text)) << cell.Place << "\"" << text << "\" is no " << names.Name();
    }
    if (type.Info() == typeid(TimerDuration)) {
      EXPECT_TRUE(std::regex_match(text, duration)) << cell.Place << "\"" << text << "\" is no duration such as 1d12h";
    }
    if (type.Info() == typeid(ResourceList)) {
      EXPECT_TRUE(std::regex_match(text, quantities))
          << cell.Place << "\"" << text << "\" is no list such as Wood:5,Stone:3";
    }
  });
  EXPECT_EQ(lines, std::vector<std::string>()) << "while the tables were read";
}

// Items are found by identifier among all rows of all tables; the one that was read last wins.
TEST_F(ShippedCells, GiveEachItemAnIdentifierOfItsOwn) {
  // Pointers are compared: of two rows with one identifier, the lookup returns one and the other
  // fails.
  for (const UsableItemData* item : Data().Database.GetObjectsOfType<UsableItemData>()) {
    EXPECT_EQ(Data().GetItemByID(item->ID()), item) << *item << "another row has this identifier as well";
  }
}

}  // namespace
}  // namespace Game
