/*
 * Tests the descriptions by which classes are found, made, read and written by name. Each
 * described class lists its bases and members in Describe, and a static Described object makes it
 * known under a name; ClassOf and FindClass then lead to a Class, whose members work on a pointer
 * to the object and accept texts as values. Enumerations get their names from GAME_ENUM.
 */
#include "engine/reflect/description.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

GAME_ENUM(Wood, None, Oak = 3, Pine)

struct ICarried {
  virtual ~ICarried() = default;
  virtual float Weight() const = 0;
};

struct Thing {
  virtual ~Thing() = default;
  std::string id = "?";
  static void Describe(ClassDescription<Thing>& about) { about.Field<&Thing::id>("ID").Saved(); }
};

struct Log : Thing, ICarried {
  Wood wood = Wood::None;
  int length = 1;
  std::vector<Log> branches;

  float Weight() const override { return static_cast<float>(length) * 2; }
  int Length() const { return length; }
  void SetLength(int value) { length = std::max(value, 1); }

  static void Describe(ClassDescription<Log>& about) {
    about.Base<Thing>()
        .Interface<ICarried>()
        .Field<&Log::wood>("Wood")
        .Property<&Log::Length, &Log::SetLength>("Length")
        .Property<&Log::Weight>("Weight")
        .Field<&Log::branches>("Branches");
  }
};
struct Stone : Thing {
  static void Describe(ClassDescription<Stone>& about) { about.Base<Thing>(); }
};

// These are initialized in the order written, derived classes before their base Thing, so a
// description can't count on its base being registered first.
const Described<Log> log("Test.Log");
const Described<Stone> stone("Test.Stone");
const Described<Thing> thing("Test.Thing");

TEST(Description, IsFoundByNameOnlyUnderTheExpectedBase) {
  EXPECT_EQ(FindClass<Thing>("Test.Log"), ClassOf<Log>());
  EXPECT_EQ(FindClass<ICarried>("Log"), ClassOf<Log>());
  EXPECT_EQ(FindClass<ICarried>("Stone"), nullptr);
  EXPECT_EQ(FindClass<Thing>("Pebble"), nullptr);
  const std::shared_ptr<ICarried> made = FindClass<ICarried>("Log")->MakeAs<ICarried>();
  // The length 1 of a fresh Log times 2; a wrong conversion of the pointer to this second base
  // would break the virtual call.
  EXPECT_EQ(made->Weight(), 2);
  const Thing& seen = dynamic_cast<Thing&>(*made);
  EXPECT_EQ(ClassOf(seen), ClassOf<Log>());
}

TEST(Description, ReadsAndWritesMembersByName) {
  Log object;
  const Class& about = *ClassOf<Log>();
  ASSERT_EQ(about.Members().size(), 5u);
  EXPECT_EQ(about.Members().front().name, "ID");
  EXPECT_TRUE(about.FindMember("ID")->Set(&object, "trunk"));
  EXPECT_TRUE(about.FindMember("Wood")->Set(&object, "Pine"));
  // The text goes through SetLength, which raises -4 to 1; writing the field directly would skip
  // that rule. Weight has no setter and must refuse.
  EXPECT_TRUE(about.FindMember("Length")->Set(&object, "-4"));
  EXPECT_FALSE(about.FindMember("Weight")->Set(&object, 3));
  EXPECT_FALSE(about.FindMember("Wood")->Set(&object, "Plastic"));
  EXPECT_EQ(object.id, "trunk");
  EXPECT_EQ(object.wood, Wood::Pine);
  EXPECT_EQ(object.length, 1) << "the writer must see the value";
  EXPECT_EQ(ToText(about.FindMember("Weight")->Get(&object)), "2");
}

struct Wagon {
  struct Wheel {
    int spokes = 8;
    static void Describe(ClassDescription<Wheel>& about) { about.Outer<Wagon>().Field<&Wheel::spokes>("Spokes"); }
  };
  Wheel wheel;
  // Fields puts the members of wheel among Wagon's own, while Wheel names Wagon as its outer
  // class. Each description thus refers to the other, and neither may wait for the other to be
  // finished.
  static void Describe(ClassDescription<Wagon>& about) { about.Fields<&Wagon::wheel>(); }
};
const Described<Wagon> wagon("Test.Wagon");
const Described<Wagon::Wheel> wheel("Test.Wagon.Wheel");

TEST(Description, MayNameAClassThatIsMadeOfIt) {
  EXPECT_EQ(ClassOf<Wagon::Wheel>()->Outer(), ClassOf<Wagon>());
  EXPECT_NE(ClassOf<Wagon>()->FindMember("Spokes"), nullptr);
}

struct Bark {
  int rings = 0;
};
struct Twig : Bark {
  static void Describe(ClassDescription<Twig>& about) { about.Base<Bark>(); }
};

TEST(Description, NamesABaseThatHasNone) {
  // Local to the test and outside the try: registering Twig must not throw yet, as the missing
  // base is only reported when ClassOf asks for the description.
  static const Described<Twig> twig("Test.Twig");
  try {
    ClassOf<Twig>();
    ADD_FAILURE() << "a base without description was accepted";
  } catch (const std::logic_error& error) {
    EXPECT_NE(std::string(error.what()).find("Bark isn't described"), std::string::npos) << error.what();
  }
}

TEST(Enumeration, KnowsItsNames) {
  EXPECT_EQ(static_cast<int>(Wood::Pine), 4);
  EXPECT_EQ(ToText(Wood::Oak), "Oak");
  EXPECT_EQ(ToText(static_cast<Wood>(9)), "9");
  EXPECT_EQ(ParseEnumeration<Wood>("Pine"), Wood::Pine);
  EXPECT_EQ(ParseEnumeration<Wood>("pine"), std::nullopt);
}

}  // namespace
}  // namespace Engine
