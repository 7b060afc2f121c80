/*
 * Reads and writes a member through a number instead of its name, and looks up the attributes
 * attached to it. Barrel plays the class with fast access: it hands out a token for "Pints" and
 * later receives that token split into two parts. FastAccess does the splitting and remembers the
 * token, so Barrel counts how often it is asked.
 */
#include <gtest/gtest.h>

#include "engine/reflect/description.h"
#include "game/core/reflection/fast_access.h"

namespace Game {
namespace {

struct Barrel : IFastAccess {
  int pints = 0;
  mutable int tokensAsked = 0;

  int32_t GetFastToken(const FastTokenKey& key) const override {
    ++tokensAsked;
    // The level sits above the lower 24 bits and the token within them. -2 * 2^24 + 7 therefore
    // has to come back as level -2 and token 7. Another member gets 0.
    return key.TypeName == "Test.Barrel" && key.MemberName == "Pints" ? -2 * (1 << 24) + 7 : 0;
  }
  Engine::Value GetFastValue(int32_t token, int32_t level) const override {
    // A wrong split ends in -1 here and is ignored by the setter, so the test would notice it.
    return token == 7 && level == -2 ? pints : -1;
  }
  void SetFastValue(int32_t token, int32_t level, const Engine::Value& value) override {
    if (token == 7 && level == -2) pints = *value.To<int>();
  }

  static void Describe(Engine::ClassDescription<Barrel>& about) {
    about.Field<&Barrel::pints>("Pints").With("Unit", "pint").With("Tag", "wet").With("Tag", "heavy");
  }
};
const Engine::Described<Barrel> barrelClass("Test.Barrel");

FieldOrPropertyInfo PintsOfABarrel() {
  return {*Engine::ClassOf<Barrel>(), *Engine::ClassOf<Barrel>()->FindMember("Pints")};
}

TEST(FastAccess, SplitsATokenThatItAsksForOnce) {
  Barrel barrel;
  FastAccess::SetFastValue(barrel, FastAccess::GetFastToken(barrel, PintsOfABarrel()), 36);
  EXPECT_EQ(FastAccess::GetFastValue(barrel, FastAccess::GetFastToken(barrel, PintsOfABarrel())).To<int>(), 36);
  // Two lookups have been made by now, but the second was answered from memory.
  EXPECT_EQ(barrel.tokensAsked, 1);

  const FieldOrPropertyInfo_FastField byNumber(PintsOfABarrel(), FastAccess::GetFastToken(barrel, PintsOfABarrel()));
  byNumber.SetValue(barrel, 40);
  EXPECT_EQ(byNumber.GetValue(barrel).To<int>(), 40);
  struct Bucket {
    virtual ~Bucket() = default;
  } bucket;
  // Bucket does not implement IFastAccess. Writing to it is ignored and reading gives an empty
  // value, without an exception.
  byNumber.SetValue(bucket, 9);
  EXPECT_TRUE(byNumber.GetValue(bucket).IsNone());
}

TEST(FieldOrPropertyInfo, KnowsTheAttributesOfItsMember) {
  EXPECT_EQ(PintsOfABarrel().GetCustomAttribute("Unit"), "pint");
  EXPECT_EQ(PintsOfABarrel().GetCustomAttribute("Colour"), std::nullopt);
  EXPECT_EQ(PintsOfABarrel().GetCustomAttributes("Tag"), (std::vector<std::string_view>{"wet", "heavy"}));
  // HasAttribute looks at the values, and "heavy" is the second one under "Tag".
  // HasAttributeOfType looks at the names, where there is no "heavy".
  EXPECT_TRUE(PintsOfABarrel().HasAttribute("heavy"));
  EXPECT_FALSE(PintsOfABarrel().HasAttributeOfType("heavy"));
}

}  // namespace
}  // namespace Game
