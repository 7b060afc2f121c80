#pragma once

#include "table_fixture.h"

namespace Game {

// A column of a table, and how its record answers for it.
template <class T>
struct Column {
  const char* name;
  std::string (*read)(const T& record);
};
template <class Value>
std::string TextOf(const Value& value) {
  using Engine::ToText;
  return ToText(value);
}
#define COLUMN(Record, name) {#name, [](const Record& record) { return TextOf(record.name()); }}

// Calls a macro for each of up to 256 arguments.
#define EACH(macro, Record, ...) __VA_OPT__(EACH_4(EACH_STEP(macro, Record, __VA_ARGS__)))
#define EACH_STEP(macro, Record, first, ...) \
  macro(Record, first) __VA_OPT__(, EACH_AGAIN EACH_PARENS(macro, Record, __VA_ARGS__))
#define EACH_AGAIN() EACH_STEP
#define EACH_PARENS ()
#define EACH_4(...) EACH_3(EACH_3(EACH_3(EACH_3(__VA_ARGS__))))
#define EACH_3(...) EACH_2(EACH_2(EACH_2(EACH_2(__VA_ARGS__))))
#define EACH_2(...) EACH_1(EACH_1(EACH_1(EACH_1(__VA_ARGS__))))
#define EACH_1(...) EACH_0(EACH_0(EACH_0(EACH_0(__VA_ARGS__))))
#define EACH_0(...) __VA_ARGS__

// Numbers and texts that the record hands out as its row has them: each reads a value of its own.
#define EXPECT_COLUMNS(Record, ...) ExpectColumns<Record>({EACH(COLUMN, Record, __VA_ARGS__)})

class RecordFixture : public TableFixture {
 protected:
  // The one row of a table.
  template <class T>
  const T& Read(const std::string& row) {
    const std::string table = "Table" + std::to_string(++tables_);
    Ship(table, "[" + row + "]");
    return *(*Initialized().GetTable<T>(table))[0];
  }
  template <class T>
  void ExpectColumns(const std::vector<Column<T>>& columns) {
    Engine::Json row = Engine::Json::object();
    for (size_t place = 0; place < columns.size(); ++place) row[columns[place].name] = std::to_string(place + 1);
    const T& record = Read<T>(Engine::PrintJson(row));
    for (size_t place = 0; place < columns.size(); ++place) {
      EXPECT_EQ(columns[place].read(record), std::to_string(place + 1)) << columns[place].name;
    }
  }

 private:
  int tables_ = 0;
};

}  // namespace Game
