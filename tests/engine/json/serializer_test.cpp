/*
 * Checks how plain members, containers, enumerations and properties travel between objects and
 * JSON. Machine carries a member of each kind and serves most tests: some read a document into a
 * new one, others fill or write one whose values were set before. Settings change single rules,
 * such as whether nulls are written or texts become numbers. The last test fixes the wording of
 * errors, which begin with the path to the value that didn't fit.
 */
#include "engine/json/serializer.h"

#include <limits>

#include <gtest/gtest.h>

#include "engine/base/vectors.h"
#include "engine/reflect/description.h"

namespace Engine {
namespace {

// Fine follows Poor and is 2, while 3 and 4 have no name. The tests use that gap for values that
// can only be written as numbers.
GAME_ENUM(Grade, Poor = 1, Fine, Rare = 5)

struct Part {
  // The defaults show whether an entry was made anew or filled: a new part has the count 1 again.
  std::string name = "part";
  int count = 1;
  friend bool operator==(const Part&, const Part&) = default;
  static void Describe(ClassDescription<Part>& about) { about.Field<&Part::name>("Name").Field<&Part::count>("Count"); }
};
const Described<Part> part("Test.Part");

// One member of every kind.
struct Machine {
  bool isOn = false;
  int32_t level = 7;
  uint8_t small = 0;
  uint64_t large = 0;
  float speed = 0;
  double exact = 0;
  std::string label = "none";
  Grade grade = Grade::Poor;
  DateTime built;
  std::optional<int> limit;
  std::vector<int> numbers;
  // Not empty from the start and marked as Replaced below, so that a read which appended would
  // show up as a longer list.
  std::vector<float> weights = {50, 50};
  std::map<std::string, Part> parts;
  OrderedMap<Grade, int> grades;
  std::map<int, std::vector<std::string>> shelves;
  Vector3 place{0, 0, 0};
  // Takes whatever JSON stands there, without a described type.
  Json extra;

  int Heat() const { return heat_; }
  // Limits only upwards, at 100. A value that arrives as 400 and ends as 100 proves that the
  // setter was used and not the field.
  void SetHeat(int heat) { heat_ = std::min(heat, 100); }
  // Has no setter: it is written, and a document that contains it can still be read.
  int Doubled() const { return level * 2; }

  static void Describe(ClassDescription<Machine>& about) {
    // The two properties are described first on purpose, since the written text must have them
    // after all the fields.
    about.Property<&Machine::Heat, &Machine::SetHeat>("Heat")
        .Property<&Machine::Doubled>("Doubled")
        .Field<&Machine::isOn>("IsOn")
        .Field<&Machine::level>("Level")
        .Field<&Machine::small>("Small")
        .Field<&Machine::large>("Large")
        .Field<&Machine::speed>("Speed")
        .Field<&Machine::exact>("Exact")
        .Field<&Machine::label>("Label")
        .Field<&Machine::grade>("Grade")
        .Field<&Machine::built>("Built")
        .Field<&Machine::limit>("Limit")
        .Field<&Machine::numbers>("Numbers")
        .Field<&Machine::weights>("Weights")
        .Replaced()
        .Field<&Machine::parts>("Parts")
        .Field<&Machine::grades>("Grades")
        .Field<&Machine::shelves>("Shelves")
        .Field<&Machine::place>("Place")
        .Field<&Machine::extra>("Extra");
  }

 private:
  int heat_ = 0;
};
const Described<Machine> machine("Test.Machine");

// Written exactly as the serializer prints it, so that text can be compared with text. Doubled
// follows from Level, -3 * 2 = -6. Rare stands before Poor although its number is higher, because
// OrderedMap keeps the order of insertion. Limit is 0, which must not be taken for an absent
// value.
const std::string fullMachine =
    R"({"IsOn":true,"Level":-3,"Small":255,"Large":18446744073709551615,"Speed":0.1,"Exact":1e+300,"Label":"",)"
    R"("Grade":"Rare","Built":"2026-12-26T06:03:06.5Z","Limit":0,"Numbers":[1,2],"Weights":[1.5,2.5,3.0],)"
    R"("Parts":{"a":{"Name":"x","Count":2}},"Grades":{"Rare":4,"Poor":1},"Shelves":{"-7":["u","v"]},)"
    R"("Place":{"x":1.0,"y":2.0,"z":3.0},"Extra":{"free":[null]},"Heat":40,"Doubled":-6})";

TEST(Serializer, ReadsWhatItWrites) {
  Serializer serializer;
  Machine read = serializer.Read<Machine>(ParseJson(fullMachine));
  EXPECT_EQ(read.speed, 0.1f);
  EXPECT_EQ(read.large, std::numeric_limits<uint64_t>::max());
  EXPECT_EQ(read.built, DateOf(2026, 12, 26, 6, 3, 6) + std::chrono::milliseconds(500));
  EXPECT_EQ(read.parts["a"], (Part{"x", 2}));
  EXPECT_EQ(PrintJson(serializer.Write(read)), fullMachine) << "data members first, in declared order";
}

TEST(Serializer, WritesTheLargestNumbersSoThatTheyReadBack) {
  Serializer serializer;
  Machine extreme;
  // A printed limit that was rounded up, even slightly, would be out of range when read back, as
  // 1e39 is for a float. The digits must therefore lead to the very same number.
  extreme.speed = std::numeric_limits<float>::max();
  extreme.exact = std::numeric_limits<double>::lowest();
  const Machine read = serializer.Read<Machine>(ParseJson(PrintJson(serializer.Write(extreme))));
  EXPECT_EQ(read.speed, extreme.speed);
  EXPECT_EQ(read.exact, extreme.exact);
}

TEST(Serializer, LeavesOutWhatHasNoValue) {
  Machine machine;
  // JSON has no form for NaN or infinity, so they count as having no value. A member can then be
  // left out, but a list entry becomes null, or the entries behind it would move.
  machine.speed = std::numeric_limits<float>::quiet_NaN();
  machine.weights = {1, std::numeric_limits<float>::infinity()};
  const Json sparse = Serializer().Write(machine);
  EXPECT_FALSE(sparse.contains("Limit"));
  EXPECT_FALSE(sparse.contains("Speed"));
  EXPECT_TRUE(sparse.contains("IsOn"));
  EXPECT_EQ(PrintJson(sparse["Weights"]), "[1.0,null]") << "a list keeps its length";
  // With writesNull the same members appear as null instead of being left out.
  const Json full = Serializer(Serializer::Settings{.writesNull = true}).Write(machine);
  EXPECT_TRUE(full.at("Limit").is_null());
  EXPECT_TRUE(full.at("Speed").is_null());
}

TEST(Serializer, FillsWhatIsThereAlready) {
  Machine machine;
  machine.numbers = {1};
  // The old counts of 9 differ from the default of 1. Entry a therefore shows that it was made
  // anew, and b that keys which the document doesn't mention are kept.
  machine.parts = {{"a", {"old", 9}}, {"b", {"kept", 9}}};
  machine.limit = 4;
  Serializer().Fill(ParseJson(R"({"Numbers": [2], "Weights": [3], "Parts": {"a": {"Name": "new"}}, "Place": {"y": 5},
                                  "Level": null, "Limit": null, "Label": null, "Heat": 400, "Unknown": {"x": []}})"),
                    machine);
  EXPECT_EQ(machine.numbers, (std::vector{1, 2})) << "lists receive the entries";
  EXPECT_EQ(machine.weights, (std::vector{3.f})) << "unless they are to be replaced";
  EXPECT_EQ(machine.parts["a"], (Part{"new", 1})) << "a map's entry is a new one";
  EXPECT_EQ(machine.parts["b"], (Part{"kept", 9}));
  EXPECT_EQ(machine.place, (Vector3{0, 5, 0}));
  EXPECT_EQ(machine.Heat(), 100) << "the writer must see the value";
  // A null in the document changes nothing, not even for the optional, which keeps its 4 instead
  // of becoming empty. The unknown member is passed over as well.
  EXPECT_EQ(machine.level, 7);
  EXPECT_EQ(machine.limit, 4);
  EXPECT_EQ(machine.label, "none");
}

TEST(Serializer, ConvertsPlainValuesWhereThatIsAllowed) {
  // Each value has another kind than its member: texts become a bool and numbers, spaces around 12
  // are ignored, a number becomes a text, true becomes 1, and 5 is looked up as Rare.
  const Json texts = ParseJson(R"({"IsOn": "True", "Level": " 12 ", "Speed": "1.5e2", "Label": 2.5, "Heat": true,
                                   "Grade": 5, "Exact": 3, "Limit": "8"})");
  const Machine read = Serializer().Read<Machine>(texts);
  EXPECT_TRUE(read.isOn);
  EXPECT_EQ(read.level, 12);
  EXPECT_EQ(read.speed, 150);
  EXPECT_EQ(read.label, "2.5");
  EXPECT_EQ(read.Heat(), 1);
  EXPECT_EQ(read.grade, Grade::Rare);
  EXPECT_EQ(read.exact, 3);
  EXPECT_EQ(read.limit, 8);
  EXPECT_EQ(Serializer().Read<Machine>(ParseJson(R"({"Level": 2.5, "Small": 3.5})")).level, 2) << "halves to even";

  // The setting concerns values only. An object's keys can't be anything but texts in JSON, so
  // "12" must still become the number 12 as a key of Shelves.
  Serializer strict(Serializer::Settings{.convertsPlainValues = false});
  EXPECT_THROW(strict.Read<Machine>(ParseJson(R"({"Level": "12"})")), JsonError);
  EXPECT_EQ(strict.Read<Machine>(ParseJson(R"({"Shelves": {"12": []}})")).shelves.count(12), 1u)
      << "keys are always texts";
}

TEST(Serializer, KnowsEnumerationsByNameAndByNumber) {
  Serializer numbers(Serializer::Settings{.writesEnumerationNumbers = true});
  Machine machine;
  // No name belongs to 3, so even the default settings write the number.
  machine.grade = static_cast<Grade>(3);
  machine.grades = {{Grade::Fine, 1}, {static_cast<Grade>(9), 2}};
  EXPECT_EQ(Serializer().Write(machine)["Grade"], 3) << "a value without a name";
  const Json written = numbers.Write(machine);
  EXPECT_EQ(PrintJson(written["Grades"]), R"({"2":1,"9":2})");
  // The default serializer must also understand what the other settings wrote: the key "2" becomes
  // Fine again, and "9" stays a value without a name.
  EXPECT_EQ(Serializer().Read<Machine>(written).grades, machine.grades);

  // An unknown name raises no error, unlike a number that is out of range: the member keeps its
  // default, and a map entry with such a key is dropped.
  const Machine read = Serializer().Read<Machine>(ParseJson(R"({"Grade": "Golden", "Grades": {"Golden": 1}})"));
  EXPECT_EQ(read.grade, Grade::Poor) << "an unknown name changes nothing";
  EXPECT_TRUE(read.grades.empty());
}

// Saved() marks the member named just before it, so Secret alone takes part. The setter reports a
// failure if it is ever called, which catches a reader that assigns Summary.
struct Diary {
  std::string open = "a";
  std::string secret = "b";
  std::string Summary() const { return open + secret; }
  void SetSummary(const std::string&) { ADD_FAILURE() << "it is not marked"; }
  static void Describe(ClassDescription<Diary>& about) {
    about.SavesOnlyMarked()
        .Field<&Diary::open>("Open")
        .Field<&Diary::secret>("Secret")
        .Saved()
        .Property<&Diary::Summary, &Diary::SetSummary>("Summary");
  }
};
const Described<Diary> diary("Test.Diary");

TEST(Serializer, TouchesOnlyMarkedMembersWhereAClassAsksForIt) {
  Diary diary;
  Serializer serializer;
  EXPECT_EQ(PrintJson(serializer.Write(diary)), R"({"Secret":"b"})");
  serializer.Fill(ParseJson(R"({"Open": "x", "Secret": "y", "Summary": "z"})"), diary);
  // Open kept its "a" and Secret took the "y".
  EXPECT_EQ(diary.Summary(), "ay");
}

// What a file service knows of the objects that it saves.
struct ISaved {
  virtual ~ISaved() = default;
};
struct Version : ISaved {
  int minor = 0;
  static void Describe(ClassDescription<Version>& about) { about.Interface<ISaved>().Field<&Version::minor>("Minor"); }
};
const Described<Version> version("Test.Version");

TEST(Serializer, TreatsAnObjectAsWhatItReallyIs) {
  Version version;
  ISaved& saved = version;
  Serializer serializer(Serializer::Settings{.writesReferences = true});
  // Minor is unknown to ISaved, so this works only if the description of Version is used, although
  // the caller passes the interface.
  serializer.Fill(ParseJson(R"({"Minor": 12})"), saved);
  EXPECT_EQ(version.minor, 12);
  EXPECT_EQ(PrintJson(serializer.Write(saved)), R"({"$id":"1","Minor":12})");
}

TEST(Serializer, NamesTheWayToWhatDoesNotFit) {
  // Indices stand in brackets, and members and map keys follow a dot. At the root there is no
  // path, so the last message begins with the expectation itself. 3000000000 is beyond the
  // 2147483647 of an int, and 1e39 beyond the range of a float. "NaN" is refused although other
  // texts may become numbers.
  const struct {
    const char *text, *message;
  } cases[] = {
      {R"([{}, {"Level": "many"}])", "[1].Level: expected int, found \"many\""},
      {R"([{"Level": 3000000000}])", "[0].Level: expected int, found 3000000000"},
      {R"([{"Level": 18446744073709551615}])", "[0].Level: expected int, found 18446744073709551615"},
      {R"([{"Level": 1e300}])", "[0].Level: expected int, found 1e+300"},
      {R"([{"Small": -1}])", "[0].Small: expected unsigned char, found -1"},
      {R"([{"Speed": 1e39}])", "[0].Speed: expected float, found 1e+39"},
      {R"([{"Speed": "NaN"}])", "[0].Speed: expected float, found \"NaN\""},
      {R"([{"Label": {}}])", "[0].Label: expected a text, found an object"},
      {R"([{"Built": "yesterday"}])", "[0].Built: expected a date, found \"yesterday\""},
      {R"([{"Grade": 5000000000}])", "[0].Grade: expected Grade, found 5000000000"},
      {R"([{"Heat": []}])", "[0].Heat: expected int, found a list"},
      {R"([{"Numbers": [1, [2]]}])", "[0].Numbers[1]: expected int, found a list"},
      {R"([{"Parts": {"a": {"Count": "x"}}}])", "[0].Parts.a.Count: expected int, found \"x\""},
      {R"([{"Shelves": {"top": []}}])", "[0].Shelves.top: expected int, found \"top\""},
      {R"([7])", "[0]: expected Test.Machine, found 7"},
      {R"({})", "expected a list, found an object"},
  };
  for (const auto& [text, message] : cases) {
    try {
      Serializer().Read<std::vector<Machine>>(ParseJson(text));
      ADD_FAILURE() << text << " must not be read";
    } catch (const JsonError& error) {
      EXPECT_STREQ(error.what(), message);
    }
  }
}

}  // namespace
}  // namespace Engine
