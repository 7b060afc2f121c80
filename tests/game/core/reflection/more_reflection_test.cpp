/*
 * Checks how described classes are searched, how their members are read and written, and how types
 * are turned into names and IDs. House, Lit and Tower form a small family with a base, an
 * interface and a nested class, and the described objects below make them known to the reflection.
 * Members found through MoreReflection are used on objects seen as their base, so the real class
 * has to be worked out each time. TypeID keeps a register of enabled types, and conversions in
 * both directions fail until a type is in it.
 */
#include "game/core/reflection/more_reflection.h"

#include <gtest/gtest.h>

#include "engine/reflect/description.h"
#include "game/core/reflection/hash_sum.h"
#include "game/core/reflection/type_id.h"

namespace Game {
namespace {

struct House {
  // A virtual function is what lets the real class be found behind a House reference.
  virtual ~House() = default;
  int width = 1;
  std::string name;
  static void Describe(Engine::ClassDescription<House>& about) {
    about.Field<&House::width>("Width").Field<&House::name>("Name");
  }
};
struct Lit {
  virtual ~Lit() = default;
  virtual int Lamps() const = 0;
  static void Describe(Engine::ClassDescription<Lit>&) {}
};
struct Tower : House, Lit {
  int height = 3;
  // Described under the same name as the field in House, so that Tower has two members called
  // "Width".
  int Width() const { return 8; }
  // Has a getter alone, which makes it the member that cannot be set. It uses the inherited field,
  // not Width().
  int Area() const { return width * width; }
  int Lamps() const override { return 2; }
  static void Describe(Engine::ClassDescription<Tower>& about) {
    about.Base<House>().Interface<Lit>();
    about.Property<&Tower::Width>("Width").Field<&Tower::height>("Height").Property<&Tower::Area>("Area");
  }
  struct Roof {
    static void Describe(Engine::ClassDescription<Roof>& about) { about.Outer<Tower>(); }
  };
};

const Engine::Described<House> house("Test.House");
const Engine::Described<Lit> lit("Test.Lit");
const Engine::Described<Tower> tower("Test.Tower");
const Engine::Described<Tower::Roof> roof("Test.Tower.Roof");

using MoreReflection::Members;

TEST(MoreReflection, ListsInheritedMembersFirst) {
  const auto namesOf = [](const Engine::Class& type, Members which) {
    std::string names;
    for (const FieldOrPropertyInfo& member : MoreReflection::GetFieldsOrProperties(type, which)) {
      names += std::string(member.Name()) + " ";
    }
    return names;
  };
  const Engine::Class& type = *Engine::ClassOf<Tower>();
  // Members of the base come first, and within a class they go by name, not in the order of
  // Describe. "Width" appears twice, once from each class.
  EXPECT_EQ(namesOf(type, Members::All), "Name Width Area Height Width ");
  EXPECT_EQ(namesOf(type, Members::DeclaredOnly), "Area Height Width ");

  // With two members of the same name the inherited field is found, as it comes first in the list.
  // DeclaredOnly leaves House out and finds the property of Tower.
  const FieldOrPropertyInfo inherited = *MoreReflection::GetFieldOrProperty(type, "Width");
  EXPECT_TRUE(inherited.IsField());
  EXPECT_EQ(&inherited.DeclaringType(), Engine::ClassOf<House>());
  EXPECT_TRUE(MoreReflection::GetFieldOrProperty(type, "Width", Members::DeclaredOnly)->IsProperty());
  EXPECT_EQ(MoreReflection::GetFieldOrProperty(type, "Depth"), std::nullopt);

  std::string line;
  for (const Engine::Class* about : MoreReflection::GetInheritance(type)) line += std::string(about->Name()) + " ";
  // The chain runs from the class up to its base. The interface Lit is not part of it.
  EXPECT_EQ(line, "Test.Tower Test.House ");
}

TEST(MoreReflection, ReadsAndWritesMembersOfTheRightObjects) {
  Tower object;
  House& seen = object;
  const Engine::Class& type = *Engine::ClassOf<Tower>();
  const FieldOrPropertyInfo height = *MoreReflection::GetFieldOrProperty(type, "Height");
  const FieldOrPropertyInfo area = *MoreReflection::GetFieldOrProperty(type, "Area");
  EXPECT_TRUE(height.SetValue(seen, 5));
  EXPECT_EQ(object.height, 5);
  EXPECT_FALSE(area.Settable());
  // Setting a member that has no setter is answered with false, not with an exception.
  EXPECT_FALSE(area.SetValue(seen, 5));
  EXPECT_EQ(area.GetValue(seen).To<int>(), 1);
  // A plain House has no height. The object is checked before the member is touched, and the wrong
  // class throws.
  EXPECT_THROW(height.GetValue(House()), std::invalid_argument);

  // The two expression classes must behave like the plain member they are built from, including
  // the refusals. The text "6" is converted to the type of the field.
  FieldOrPropertyInfo_FieldExpression built(height);
  FieldOrPropertyInfo_PropertyExpression builtArea(area);
  EXPECT_TRUE(built.SetValue(seen, "6"));
  EXPECT_EQ(built.GetValue(seen).To<int>(), 6);
  EXPECT_FALSE(builtArea.SetValue(seen, 5));
  EXPECT_EQ(builtArea.GetValue(seen).To<int>(), 1);
  EXPECT_THROW(built.GetValue(House()), std::invalid_argument);
}

TEST(MoreReflection, KnowsNumbersAndNamesOfTypes) {
  struct Case {
    const Engine::Type& type;
    std::string_view name;
    bool isIntegral, isFloatingPoint;
  };
  // A name consists of namespace, dot and type, so built-in types begin with a bare dot. A nested
  // class follows a plus sign. For a template the number after the backquote counts the arguments,
  // and each argument stands in brackets of its own; the allocator of a vector is not listed. Note
  // that bool counts neither as integral nor as numeric.
  const Case cases[] = {
      {Engine::TypeOf<int>(), ".int", true, false},
      {Engine::TypeOf<uint8_t>(), ".unsigned char", true, false},
      {Engine::TypeOf<double>(), ".double", false, true},
      {Engine::TypeOf<bool>(), ".bool", false, false},
      {Engine::TypeOf<std::string>(), "std.string", false, false},
      {Engine::TypeOf<Tower>(), "Test.Tower", false, false},
      {Engine::TypeOf<Tower::Roof>(), "Test.Tower+Roof", false, false},
      {Engine::TypeOf<std::vector<int>>(), "std.vector`1[[.int]]", false, false},
      {Engine::TypeOf<Engine::OrderedMap<std::string, std::optional<Tower>>>(),
       "Engine.OrderedMap`2[[std.string],[std.optional`1[[Test.Tower]]]]", false, false},
  };
  for (const Case& c : cases) {
    EXPECT_EQ(MoreReflection::GetShortAssemblyQualifiedName(c.type), c.name);
    EXPECT_EQ(MoreReflection::IsIntegral(c.type), c.isIntegral) << c.name;
    EXPECT_EQ(MoreReflection::IsFloatingPoint(c.type), c.isFloatingPoint) << c.name;
    EXPECT_EQ(MoreReflection::IsNumeric(c.type), c.isIntegral || c.isFloatingPoint) << c.name;
  }
}

TEST(TypeID, StandsForEnabledTypesOnly) {
  const Engine::Type& type = Engine::TypeOf<Tower>();
  // The flag decides how failure is reported: false gives Null or a null pointer, true throws.
  // These checks have to run before EnableType below.
  EXPECT_EQ(TypeID::FromType(type, false), TypeID::Null);
  EXPECT_THROW(TypeID::FromType(type, true), std::logic_error);

  // The ID is the hash of the described name, so renaming a class changes its ID.
  const TypeID expected = TypeID::FromValue(HashSum::ComputeHash("Test.Tower").Value());
  EXPECT_EQ(TypeID::GetType(expected, false), nullptr);
  EXPECT_THROW(TypeID::GetType(expected, true), std::logic_error);
  // The dependencies bring in the base House, the nested Roof and the interface Lit, which the
  // last three checks look for.
  TypeID::EnableType(type, /*dependencies=*/true);
  EXPECT_EQ(TypeID::FromType(type, true), expected);
  EXPECT_EQ(TypeID::GetType(expected, true), &type);
  EXPECT_NE(TypeID::FromType(Engine::TypeOf<House>(), false), TypeID::Null);
  EXPECT_NE(TypeID::FromType(Engine::TypeOf<Tower::Roof>(), false), TypeID::Null);
  EXPECT_NE(TypeID::FromType(Engine::ClassOf<Lit>()->ValueType(), false), TypeID::Null);
}

TEST(TypeID, NamesListsByTheirElements) {
  using Towers = std::vector<Tower>;
  TypeID::EnableAssembly();
  // Called twice on purpose: enabling again what is already enabled must not throw.
  TypeID::EnableAssembly();
  const Engine::Type& towers = Engine::TypeOf<Towers>();
  EXPECT_EQ(TypeID::FromType(towers, false), TypeID::Null) << "no list was enabled yet";
  TypeID::EnableType(Engine::TypeOf<std::vector<int>>());

  // Enabling the list of int was enough for the list of Tower, because the ID joins that of the
  // list template with that of the element.
  const TypeID list = TypeID::FromType(towers, true);
  EXPECT_EQ(list.Arguments, std::vector{TypeID::FromType(Engine::TypeOf<Tower>(), true)});
  EXPECT_TRUE(list.IsConstructedGenericType() && list.IsGenericType());
  EXPECT_EQ(TypeID::GetType(list.GetGenericTypeDefinition().MakeGenericType(*list.Arguments), true), &towers);
  // The arguments are known here but nothing is enabled under the value 1, so there is no type to
  // find.
  EXPECT_EQ(TypeID::GetType(TypeID::FromValue(1, list.Arguments), false), nullptr);

  EXPECT_THROW(list.MakeGenericType({}), std::logic_error);
  // An empty argument list is not the same as none: the first marks a template still to be filled
  // in, the second a plain type. Comparing IDs must keep them apart.
  const TypeID withoutAny = TypeID::FromValue(1, std::vector<TypeID>());
  EXPECT_NE(withoutAny, TypeID::FromValue(1));
  EXPECT_EQ(withoutAny.MakeGenericType({TypeID::Null}).Arguments->size(), 1u);
}

// "Aa" gives 65 * 31 + 97 = 2112 and "BB" gives 66 * 31 + 66 = 2112, so both would claim the same
// ID.
struct Aa {};
struct BB {};  // the same hash

TEST(TypeID, IsGivenOnce) {
  TypeID::EnableType(Engine::TypeOf<Aa>());
  EXPECT_THROW(TypeID::EnableType(Engine::TypeOf<BB>()), std::logic_error);
  // The refused type must not be left half registered, and the first one must still be found under
  // its ID.
  EXPECT_EQ(TypeID::FromType(Engine::TypeOf<BB>(), false), TypeID::Null);
  EXPECT_EQ(TypeID::GetType(TypeID::FromType(Engine::TypeOf<Aa>(), true), true), &Engine::TypeOf<Aa>());
}

}  // namespace
}  // namespace Game
