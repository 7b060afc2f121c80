/*
 * Checks two ways to copy a graph of described objects: ObjectCopier works in memory,
 * SerializationHelper goes through bytes. The classes at the top describe members of many kinds,
 * and the shared tests run both ways over the same graph to compare values, sharing and ownership.
 * The later tests deal with the bytes alone: the exact layout, damaged input, and hand-made
 * records that are well formed but describe an impossible graph.
 */
#include <gtest/gtest.h>

#include "engine/base/vectors.h"
#include "engine/reflect/description.h"
#include "game/core/serialization/object_copier.h"
#include "game/core/serialization/object_records.h"
#include "game/core/serialization/serialization_helper.h"
#include "game/data/enumerations/rarity.h"

namespace Game {
namespace {

// Swords hold it by value, so in a graph it is a part and not an object with an owner of its own.
struct Blade {
  float length = 0;
  std::vector<std::string> marks;
  static void Describe(Engine::ClassDescription<Blade>& about) {
    about.Attribute("Serializable").Field<&Blade::length>("Length").Field<&Blade::marks>("Marks");
  }
};

struct Owner;
struct MetalData;

// One member for each kind the copiers must handle: plain values, a part, an optional, lists, a
// map, owning and weak pointers, a pointer to a static record and a property. A new kind of member
// belongs here, in MakeSword and in ExpectEqualValues.
struct Sword {
  virtual ~Sword() = default;
  std::string name;
  Game::Rarity rarity = Rarity::None;
  Blade blade;
  std::optional<int> price;
  // The default isn't empty: a reader that appended to it would end up with three spares instead
  // of the two of MakeSword, and the size check would fail.
  std::vector<Blade> spares{Blade{9, {}}};
  Engine::OrderedMap<std::string, int> gems;
  Engine::DateTime forged;
  Engine::Vector3 place{0, 0, 0};
  std::shared_ptr<Sword> twin;
  std::vector<std::shared_ptr<Sword>> copies;
  // Points without owning, which is what allows a graph to refer back to an object further up.
  std::weak_ptr<Sword> model;
  // Not owned either. A clone points at the same record, and bytes can't carry it.
  const MetalData* metal = nullptr;
  int uses = 0;  // nobody describes it

  // The level is private and described as a property, so copying it goes through these two
  // functions.
  int Level() const { return level_; }
  void SetLevel(int level) { level_ = level; }

  static void Describe(Engine::ClassDescription<Sword>& about) {
    about.Attribute("Serializable")
        .Field<&Sword::name>("Name")
        .Field<&Sword::rarity>("Rarity")
        .Field<&Sword::blade>("Blade")
        .Field<&Sword::price>("Price")
        .Field<&Sword::spares>("Spares")
        .Field<&Sword::gems>("Gems")
        .Field<&Sword::forged>("Forged")
        .Field<&Sword::place>("Place")
        .Field<&Sword::twin>("Twin")
        .Field<&Sword::copies>("Copies")
        .Field<&Sword::model>("Model")
        .Field<&Sword::metal>("Metal")
        .Property<&Sword::Level, &Sword::SetLevel>("Level");
  }

 private:
  int level_ = 1;
};

struct MagicSword : Sword {
  int magic = 0;
  static void Describe(Engine::ClassDescription<MagicSword>& about) {
    about.Attribute("Serializable").Base<Sword>().Field<&MagicSword::magic>("Magic");
  }
};
// It describes its base but lacks the mark itself. The mark of Sword doesn't carry over, and so a
// graph with a CursedSword is refused.
struct CursedSword : Sword {
  static void Describe(Engine::ClassDescription<CursedSword>& about) { about.Base<Sword>(); }
};
struct MetalData {
  static void Describe(Engine::ClassDescription<MetalData>&) {}
};

// Crates contain crates by value, so records can describe parts nested to whatever depth; the last
// test relies on it.
struct Crate {
  std::vector<Crate> crates;
  static void Describe(Engine::ClassDescription<Crate>& about) {
    about.Attribute("Serializable").Field<&Crate::crates>("Crates");
  }
};

// Records name their class by these strings. The expected bytes and the hand-made records below
// spell them out, so a renaming has to reach those as well.
const Engine::Described<Crate> crate("Test.Crate");
const Engine::Described<Blade> blade("Test.Blade");
const Engine::Described<Sword> sword("Test.Sword");
const Engine::Described<MagicSword> magicSword("Test.MagicSword");
const Engine::Described<CursedSword> cursedSword("Test.CursedSword");
const Engine::Described<MetalData> metalData("Test.MetalData");

// The values differ from the defaults, so a member that was skipped shows up. The price is 0 and
// not absent, which a copier must keep apart, and one mark is an empty text.
std::shared_ptr<Sword> MakeSword() {
  auto made = std::make_shared<Sword>();
  made->name = "Ä sharp one";
  made->rarity = Rarity::Epic;
  made->blade = {1.5f, {"lion", ""}};
  made->price = 0;
  made->spares = {{2, {"a"}}, {3, {}}};
  made->gems = {{"ruby", 2}, {"amber", 1}};
  made->forged = Engine::DateOf(2026, 3, 1, 12);
  made->place = {1, 2, 3};
  made->uses = 5;
  made->SetLevel(4);
  return made;
}

// Leaves out the pointers, whose targets differ between graphs, and uses, which isn't copied. It
// reads the first spare, so both swords need at least one.
void ExpectEqualValues(const Sword& a, const Sword& b) {
  EXPECT_EQ(a.name, b.name);
  EXPECT_EQ(a.rarity, b.rarity);
  EXPECT_EQ(a.blade.length, b.blade.length);
  EXPECT_EQ(a.blade.marks, b.blade.marks);
  EXPECT_EQ(a.price, b.price);
  // A failed ASSERT leaves this function but not the test that called it.
  ASSERT_EQ(a.spares.size(), b.spares.size());
  EXPECT_EQ(a.spares[0].marks, b.spares[0].marks);
  EXPECT_EQ(a.gems, b.gems);
  EXPECT_EQ(a.forged, b.forged);
  EXPECT_EQ(a.place, b.place);
  EXPECT_EQ(a.Level(), b.Level());
}

// Both ways lead to a new graph of the same shape.
using Way = std::shared_ptr<Sword> (*)(const std::shared_ptr<Sword>&);
// Lambdas without captures turn into plain function pointers, so both ways fit into one constant
// array.
constexpr Way ways[] = {
    [](const std::shared_ptr<Sword>& source) { return ObjectCopier::Clone(source.get()); },
    [](const std::shared_ptr<Sword>& source) {
      return SerializationHelper::Deserialize<Sword>(SerializationHelper::Serialize(source));
    },
};

TEST(Serialization, KeepsValuesAndTheShapeOfTheGraph) {
  const std::shared_ptr<Sword> source = MakeSword(), friends = MakeSword(), outsider = MakeSword();
  // The friend is reached twice, as twin and as a copy, and points back at the source through a
  // weak pointer. The outsider is reached through a weak pointer alone, so its copy would have no
  // owner, and model comes out empty.
  source->twin = friends;
  source->copies = {friends, nullptr};
  friends->model = source;
  source->model = outsider;
  for (const Way way : ways) {
    const std::shared_ptr<Sword> copy = way(source);
    ASSERT_NE(copy, nullptr);
    EXPECT_NE(copy, source);
    ExpectEqualValues(*copy, *source);
    ExpectEqualValues(*copy->twin, *friends);
    EXPECT_NE(copy->twin, friends);
    EXPECT_EQ(copy->copies, (std::vector<std::shared_ptr<Sword>>{copy->twin, nullptr})) << "shared objects stay shared";
    EXPECT_EQ(copy->twin->model.lock(), copy);
    EXPECT_EQ(copy->model.lock(), nullptr) << "nobody in the graph owns it";
    EXPECT_EQ(copy->uses, 0);

    // The lists are separate as well: emptying the one in the copy leaves both spares in the
    // source.
    copy->spares.clear();
    EXPECT_EQ(source->spares.size(), 2u);
  }
}

TEST(Serialization, RefusesWhatIsNotMarked) {
  for (const Way way : ways) {
    const std::shared_ptr<Sword> source = MakeSword();
    // The root is fine here; one unmarked object further down is enough to refuse the whole graph.
    source->twin = std::make_shared<CursedSword>();
    EXPECT_THROW(way(source), SerializationError);
  }
  // The mark is checked before the pointer, so even null throws for an unmarked class. Null of a
  // marked class clones to null and serializes to no bytes.
  const MetalData* nothing = nullptr;
  EXPECT_THROW(ObjectCopier::Clone(nothing), std::invalid_argument);
  EXPECT_EQ(ObjectCopier::Clone<Sword>(nullptr), nullptr);
  EXPECT_TRUE(SerializationHelper::Serialize(std::shared_ptr<Sword>()).empty());
}

TEST(ObjectCopier, KeepsTheClassAndPointsAtTheSameStaticRecords) {
  const MetalData iron;
  MagicSword source;
  source.magic = 7;
  source.metal = &iron;
  // The template argument is the base class, yet the copy is made from the class the object really
  // has; otherwise magic would be lost.
  const std::shared_ptr<Sword> copy = ObjectCopier::Clone<Sword>(&source);
  ASSERT_NE(std::dynamic_pointer_cast<MagicSword>(copy), nullptr);
  EXPECT_EQ(std::dynamic_pointer_cast<MagicSword>(copy)->magic, 7);
  EXPECT_EQ(copy->metal, &iron);
  // The same object can't become bytes because its metal is set; the swords that serialize in the
  // other tests leave that pointer null.
  EXPECT_THROW(SerializationHelper::Serialize(std::make_shared<MagicSword>(source)), SerializationError);
}

TEST(SerializationHelper, FollowsThePublishedFormat) {
  const auto source = std::make_shared<Blade>(Blade{1, {"x"}});
  const std::vector<uint8_t> bytes = SerializationHelper::Serialize(source);
  // The pieces contain zero bytes, so each length is given; without it the text would end at the
  // first zero. A changed piece needs a new count: 1 + 4 + 1 + 10 + 4 + 1 + 6 + 1 + 5 = 33 for the
  // one with the class. A hex escape also swallows hex digits that follow it: "\x0ATest" works
  // because T is none.
  const std::string expected =
      std::string("\0\1\0\0\0\xFF\xFF\xFF\xFF\1\0\0\0\0\0\0\0", 17)  // header: begins with record 1, version 1.0
      + std::string("\x0C\3\0\0\0\4Game", 10)                        // library 3
      + std::string("\5\1\0\0\0\x0ATest.Blade\2\0\0\0\6Length\5Marks", 33) +
      std::string("\0\2\x0B\3\0\0\0", 7)            // a number and something else; the number is a float; of library 3
      + std::string("\0\0\x80\x3F\x09\2\0\0\0", 9)  // 1.0 and a reference to record 2
      + std::string("\x10\2\0\0\0\1\0\0\0", 9)      // a list of one
      + std::string("\6\4\0\0\0\1x\x0B", 8);        // its text, and the end
  EXPECT_EQ(std::string(bytes.begin(), bytes.end()), expected);
}

// Writing accepts a derived class, reading doesn't: twin is declared as a Sword, and a record of a
// MagicSword is refused there although that class is described and marked. Nor does a Sword pass
// for a Blade at the root.
TEST(SerializationHelper, MakesOnlyWhatTheRegisteredClassIsDeclaredToHold) {
  auto holder = std::make_shared<Sword>();
  holder->twin = std::make_shared<MagicSword>();
  const std::vector<uint8_t> derived = SerializationHelper::Serialize(holder);
  EXPECT_THROW(SerializationHelper::Deserialize<Sword>(derived), SerializationError);
  EXPECT_THROW(SerializationHelper::Deserialize<Blade>(SerializationHelper::Serialize(MakeSword())),
               SerializationError);
}

TEST(SerializationHelper, SurvivesWhatPeersMaySend) {
  const std::vector<uint8_t> bytes = SerializationHelper::Serialize(MakeSword());
  // Each shorter beginning must be refused, from no bytes at all up to all but the last one.
  for (size_t length = 0; length < bytes.size(); ++length) {
    EXPECT_THROW(SerializationHelper::Deserialize<Sword>(std::span(bytes).first(length)), SerializationError);
  }
  for (size_t place = 0; place < bytes.size(); ++place) {
    // Flips the lowest bit, the highest bit or all eight. A changed letter in a name may still
    // read well, so success is allowed, but an exception of another type escapes the catch and
    // fails the test.
    for (const int change : {1, 0x80, 0xFF}) {
      std::vector<uint8_t> broken = bytes;
      broken[place] ^= static_cast<uint8_t>(change);
      try {
        SerializationHelper::Deserialize<Sword>(broken);  // may still make sense
      } catch (const SerializationError&) {
      }
    }
  }
}

ObjectRecord Record(std::string className, std::string member, Engine::Value value) {
  return {std::move(className), {std::move(member)}, {std::move(value)}};
}
// A list is a record without a class name and without member names. A map is such a list too, with
// keys and values in turn.
ObjectRecord List(std::vector<Engine::Value> values) {
  return {"", {}, std::move(values)};
}

TEST(SerializationHelper, RefusesGraphsThatMakeNoSense) {
  std::vector<ObjectRecord> longChain;
  // References count records from 1, so record 1, made with i = 0, points at 2. The last of the
  // 50,001 swords has no twin: the chain does end, but it is too deep to be accepted.
  for (int i = 0; i < 50'000; ++i) longChain.push_back(Record("Test.Sword", "Twin", ObjectReference{i + 2}));
  longChain.push_back({"Test.Sword", {}, {}});

  // Reading starts at the first record, and each case breaks one rule. The number out of range,
  // 2^40, doesn't fit the int of Level. The key without a value is a map list of odd length. The
  // part of two objects is one list used for both Spares and Copies. The last cases concern
  // ownership: a circle through twin would keep itself alive, whereas the weak model in the test
  // above may point back.
  const std::pair<std::string, std::vector<ObjectRecord>> cases[] = {
      {"no record at all", {}},
      {"a list for an object", {List({})}},
      {"a part as the whole", {Record("Test.Blade", "Length", 1.0f)}},
      {"an unknown member", {Record("Test.Sword", "Weight", 1)}},
      {"a text for a number", {Record("Test.Sword", "Level", "4")}},
      {"a number out of range", {Record("Test.Sword", "Level", int64_t{1} << 40)}},
      {"nothing for a value", {Record("Test.Sword", "Level", {})}},
      {"a reference to nowhere", {Record("Test.Sword", "Twin", ObjectReference{3})}},
      {"a part that is an object too", {Record("Test.Sword", "Blade", ObjectReference{1})}},
      {"an object of another class", {Record("Test.Sword", "Twin", ObjectReference{2}), {"Test.Blade", {}, {}}}},
      {"a key without a value", {Record("Test.Sword", "Gems", ObjectReference{2}), List({"ruby"})}},
      {"a static record", {Record("Test.Sword", "Metal", ObjectReference{1})}},
      {"a part of two objects",
       {{"Test.Sword", {"Spares", "Copies"}, {ObjectReference{2}, ObjectReference{2}}}, List({})}},
      {"an object that owns itself", {Record("Test.Sword", "Twin", ObjectReference{1})}},
      {"two that own each other",
       {Record("Test.Sword", "Twin", ObjectReference{2}), Record("Test.Sword", "Twin", ObjectReference{1})}},
      {"a chain that never ends", longChain},
  };
  for (const auto& [fault, records] : cases) {
    EXPECT_THROW(SerializationHelper::Deserialize<Sword>(WriteObjectRecords(records)), SerializationError) << fault;
  }

  // Crates and lists alternate: crate 1 refers to list 2, list 2 to crate 3, and so on up to crate
  // 101. That makes 51 crates inside one another, which is too deep for parts held by value.
  std::vector<ObjectRecord> crateInCrate;
  for (int i = 0; i < 100; i += 2) {
    crateInCrate.push_back(Record("Test.Crate", "Crates", ObjectReference{i + 2}));
    crateInCrate.push_back(List({ObjectReference{i + 3}}));
  }
  crateInCrate.push_back({"Test.Crate", {}, {}});
  EXPECT_THROW(SerializationHelper::Deserialize<Crate>(WriteObjectRecords(crateInCrate)), SerializationError);
  // Ten records leave five crates and five lists. The last list pointed at crate 11, which is
  // gone, so an empty one replaces it. Five levels are accepted, which shows that the depth was at
  // fault before.
  crateInCrate.resize(10);
  crateInCrate.back() = List({});
  EXPECT_EQ(SerializationHelper::Deserialize<Crate>(WriteObjectRecords(crateInCrate))->crates.size(), 1u);
}

}  // namespace
}  // namespace Game
