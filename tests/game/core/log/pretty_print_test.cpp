/*
 * Compares the text that SLog::P makes of many kinds of values with the exact colour markup
 * expected. The colour and the wording come from the class of the value: a registered PrettyColor,
 * a ToText function or a built-in rule, with the bare class name where nothing else applies. The
 * small classes at the top supply one case each.
 */
#include "game/core/log/pretty_print.h"

#include <gtest/gtest.h>

#include "engine/reflect/description.h"
#include "engine/scene/scene.h"
#include "game/core/log/slog.h"

namespace Game {
namespace {

std::string Number(std::string_view text) {
  return "<color='#95ed64'>" + std::string(text) + "</color>";
}

struct Animal {
  virtual ~Animal() = default;
  static void Describe(Engine::ClassDescription<Animal>&) {}
};
struct Wolf : Animal {
  static void Describe(Engine::ClassDescription<Wolf>& about) { about.Base<Animal>(); }
};
std::string ToText(const Animal&) {
  return "an animal";
}
struct Stone {};

const Engine::Described<Animal> describedAnimal("Test.Animal");
const Engine::Described<Wolf> describedWolf("Test.Wolf");
// Registered for Animal alone. Wolf has no colour of its own and gets this one through the base
// named in its description.
const PrettyColor<Animal> animalColor("#123456");

TEST(PrettyPrint, ColoursValuesByTheirClass) {
  EXPECT_EQ(SLog::P(1.5f), Number("1.5"));
  // A value is printed as it is, so braces inside it are not taken for placeholders.
  EXPECT_EQ(SLog::P("{wood}"), Number("{wood}"));
  EXPECT_EQ(SLog::P(Engine::Vector3(1, 2, 3)), Number("(1.0, 2.0, 3.0)"));
  EXPECT_EQ(SLog::P(LogCat::Quest), "Quest");
  EXPECT_EQ(SLog::P(Stone()), "Stone");
  EXPECT_EQ(SLog::P(typeid(Stone)), "<color='#bd64ed'>Stone</color>");
  EXPECT_EQ(SLog::P(std::runtime_error("too late")), "<color='#bd64ed'>runtime_error</color>: too late");
  EXPECT_EQ(SLog::P(Engine::Scenes::Active().Add("Camp")), "<color='#64daed'>Camp</color>");
  // The type argument picks the colour and the argument gives the text. Stone has no colour, so
  // the 7 stays bare and does not get the colour of numbers either.
  EXPECT_EQ(SLog::P<Animal>("wolf"), "<color='#123456'>wolf</color>");
  EXPECT_EQ(SLog::P<Stone>(7), "7");
}

TEST(PrettyPrint, TakesTheColourOfTheNearestBaseFromTheRealClass) {
  // The pointer is declared for Animal but holds a Wolf, so the colour search starts at the real
  // class and climbs.
  const std::shared_ptr<Animal> animal = std::make_shared<Wolf>();
  EXPECT_EQ(SLog::P(animal), "<color='#123456'>an animal</color>");
}

TEST(PrettyPrint, ShowsListsByTheirElementsAndBytesByTheirNumber) {
  EXPECT_EQ(SLog::P(std::vector{1, 2}), "[" + Number("1") + "," + Number("2") + "]");
  // A map entry appears as a pair in brackets of its own, with a space after its comma, unlike the
  // elements of a list.
  EXPECT_EQ(SLog::P(std::map<std::string, Stone>{{"a", {}}}), "[[" + Number("a") + ", Stone]]");
  EXPECT_EQ(SLog::P(std::vector<uint8_t>{7, 8, 9}), "[" + Number("3") + " bytes]");
}

struct Door {
  std::function<void()> Opening() const {
    return [] {};
  }
};

TEST(PrettyPrint, ShowsWhereACallbackComesFrom) {
  // A callback has no name, so the function that made its lambda is shown. Just that part is
  // compared.
  EXPECT_NE(SLog::P(Door().Opening()).find("Door::Opening()"), std::string::npos) << SLog::P(Door().Opening());
}

TEST(PrettyPrint, ShowsNothingAsNull) {
  const Engine::Ref<Engine::GameObject> nobody;
  const std::string null = "<color='red'>(null)</color>";
  EXPECT_EQ(SLog::P(nullptr), null);
  EXPECT_EQ(SLog::P(nobody), null);
  EXPECT_EQ(SLog::P(std::function<void()>()), null);
  EXPECT_EQ(SLog::P(std::vector<std::shared_ptr<Stone>>(1)), "[" + null + "]");
  // From here on the markup is off, which strips the colour from null as well as from numbers.
  SLog::SetPrettyLogging(false);
  EXPECT_EQ(SLog::P(std::weak_ptr<Stone>()), "(null)");
  EXPECT_EQ(SLog::P(3), "3");
}

}  // namespace
}  // namespace Game
