/*
 * Times how long 5,000 rows of JSON take to become records, against parsing the same text alone.
 * The measured side parses too, so a ratio of 1 would mean that filling the records costs nothing,
 * and the limit of 2 lets it cost as much as the parsing. Row tells the serializer through
 * Describe which key belongs to which member.
 */
#include "comparison.h"
#include "engine/base/vectors.h"
#include "engine/json/serializer.h"
#include "engine/reflect/description.h"

namespace {

GAME_ENUM(Quality, Poor, Fine, Rare)

struct Row {
  virtual ~Row() = default;
  std::string id;
  std::string name;
  int level = 0;
  int maximumStack = 1;
  float price = 0;
  double weight = 0;
  bool enabled = false;
  Quality quality = Quality::Poor;
  Engine::DateTime released;
  std::vector<std::string> tags;
  Engine::OrderedMap<std::string, int> costs;
  Engine::Vector3 place{0, 0, 0};

  static void Describe(Engine::ClassDescription<Row>& about) {
    // The names must match the keys that GenerateRows writes, or a member would keep its default
    // and the work measured would shrink.
    about.Field<&Row::id>("ID")
        .Field<&Row::name>("Name")
        .Field<&Row::level>("Level")
        .Field<&Row::maximumStack>("MaximumStack")
        .Field<&Row::price>("Price")
        .Field<&Row::weight>("Weight")
        .Field<&Row::enabled>("Enabled")
        .Field<&Row::quality>("Quality")
        .Field<&Row::released>("Released")
        .Field<&Row::tags>("Tags")
        .Field<&Row::costs>("Costs")
        .Field<&Row::place>("Place");
  }
};
const Engine::Described<Row> rowClass("Benchmark.Row");

std::string GenerateRows(int count) {
  Engine::Json rows = Engine::Json::array();
  for (int i = 0; i < count; ++i) {
    // Some values come in another form than their member has: MaximumStack is text for an int, and
    // Weight a whole number for a double. Row 10 gets the level 10, the stack "3", the price 2.5
    // and the quality Fine.
    rows.push_back({{"ID", Engine::Format("Item_{0}", i)},
                    {"Name", Engine::Format("The long name of item {0}", i)},
                    {"Level", i % 50},
                    {"MaximumStack", Engine::ToText(i % 7)},
                    {"Price", i * 0.25},
                    {"Weight", i},
                    {"Enabled", i % 2 == 0},
                    {"Quality", i % 3 ? "Fine" : "Rare"},
                    {"Released", "2026-12-26T06:03:06Z"},
                    {"Tags", {"Wood", "Sharp", "Old"}},
                    {"Costs", {{"Wood", i % 9}, {"Stone", 3}}},
                    {"Place", {{"x", 1.5}, {"y", 2}, {"z", -3.25}}}});
  }
  return Engine::PrintJson(rows);
}

// For a type that the rows don't have: it only has to be asked.
class OtherConverter : public Engine::ConverterFor<std::vector<double>> {
  Reading Read(const Engine::Json&, std::vector<double>&, Engine::Serializer&) override { return Reading::Declined; }
};

void ReadRows(benchmark::State& state) {
  const std::string text = GenerateRows(5'000);
  Engine::Serializer serializer;
  // Registered once, outside the timed part, so the reading bears only the cost of passing them
  // over.
  for (int i = 0; i < 10; ++i) serializer.Register(std::make_unique<OtherConverter>());  // as many as tables have
  Compare(
      state, 2,
      [&] {
        const auto rows = serializer.Read<std::vector<std::shared_ptr<Row>>>(Engine::ParseJson(text));
        // Uses the last row, so that the compiler can't drop the reading as unused.
        benchmark::DoNotOptimize(rows.back()->place);
      },
      [&] { benchmark::DoNotOptimize(Engine::ParseJson(text).size()); });
}
BENCHMARK(ReadRows)->Name("5,000 table rows into records, against parsing their text alone")->MinTime(2);

}  // namespace
