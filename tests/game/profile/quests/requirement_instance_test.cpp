/*
 * Checks how a single requirement counts updates, when it is complete and how its text is filled
 * in. Each requirement is built from a table row made of JSON cells plus the type record looked up
 * by name. Tests feed it updates of an id, an encounter, a value and a flag, then read its
 * progress, count or text.
 */
#include "game/profile/quests/requirement_instance.h"

#include "game/data/tables/quest_tables.h"
#include "game/data/tables/resource_tables.h"
#include "game/profile/player_state_fixture.h"

namespace Game {
namespace {

class Requirement : public PlayerStateFixture {
 protected:
  RequirementInstance Make(const std::string& type, std::string_view cells) {
    return RequirementInstance("Quest", &Change(rows_.emplace_back(), cells),
                               Data().Quests.GetRequirementType(*Engine::ParseEnumeration<EObjectiveType>(type)));
  }

  // A deque, because requirements keep pointers to their rows and emplace_back here does not move
  // the earlier ones.
  std::deque<RequirementData> rows_;
};

TEST_F(Requirement, IsCompletedByTheLastOfItsUpdates) {
  struct Case {
    const char* type;
    const char* cells;
    std::vector<std::pair<std::string, int>> updates;
  };
  // The updates must leave the requirement open until the last one. Two Axe updates of value 0
  // make up a Count of 2, and the Bow is ignored. Well at 4 passes "at level 3" but not "equal to
  // 3". Six Wood are not enough for the last row, Stone adds nothing, and one more Wood completes
  // it.
  const Case cases[] = {
      {"None", R"({"ValueString": "Anything", "Count": 5})", {}},
      {"CraftItem", "{}", {}},
      {"CraftItem", R"({"ValueString": "Axe", "Count": 2})", {{"Axe", 0}, {"Bow", 0}, {"Axe", 0}}},
      {"BuildingAtLevel", R"({"ValueString": "Well", "ValueInt": 3})", {{"Well", 2}, {"Garden", 5}, {"Well", 4}}},
      {"BuildingEqualToLevel", R"({"ValueInt": 3})", {{"Well", 4}, {"Well", 3}}},
      {"ItemLooted", R"({"ValueString": "Wood", "ValueInt": 5, "Count": 2})", {{"Wood", 6}, {"Stone", 3}, {"Wood", 1}}},
  };
  for (const Case& example : cases) {
    RequirementInstance requirement = Make(example.type, example.cells);
    for (const auto& [id, value] : example.updates) {
      EXPECT_FALSE(requirement.IsCompleted()) << example.cells;
      requirement.UpdateRequirement(id, "", value, true);
    }
    EXPECT_TRUE(requirement.IsCompleted()) << example.cells;
  }
}

TEST_F(Requirement, CountsOnlyItsEncounterAndOnlyWhileItIsOpen) {
  RequirementInstance wood = Make("ItemLooted", R"({"ValueInt": 4, "EncounterID": "Farm"})");
  wood.UpdateRequirement("", "Mill", 9, true);
  // An update without an encounter counts, the one from Mill does not: 1 of 4 gives 0.25.
  wood.UpdateRequirement("", "", 1, true);
  EXPECT_EQ(wood.Progress(), 0.25f);
  // With the flag false these 3 are not added; otherwise 1 + 3 would complete it.
  wood.UpdateRequirement("", "Farm", 3, false);
  EXPECT_FALSE(wood.IsCompleted());
  wood.UpdateRequirement("", "Farm", 0, true);
  // The count stops at the required 4, although 7 more arrive.
  wood.UpdateRequirement("", "Farm", 7, true);
  EXPECT_EQ(wood.Count(), 4);
  wood.Reset();
  EXPECT_TRUE(wood.Count() == 0 && !wood.IsCompleted());
}

TEST_F(Requirement, FillsItsTextInOnePass) {
  const std::string wood = Data().Resources.GetResource("Wood")->Name();
  EXPECT_EQ(Make("ItemLooted", R"({"ValueString": "Wood", "ValueInt": 5})").Text(), wood + " x5");
  EXPECT_EQ(Make("ItemLooted", R"({"DefaultText": "Own"})").Text(), "Own");

  // The value looks like a placeholder itself, so a second pass over the filled text would show.
  // Names that cannot be found become question marks, unknown placeholders vanish, and unpaired
  // braces stay as they are.
  const RequirementInstance odd = Make("None", R"({"ValueString": "{ValueString}"})");
  const std::pair<const char*, const char*> texts[] = {{"", "???"},
                                                       {"a {ValueString} b", "a {ValueString} b"},
                                                       {"{ItemName}", "??? {ValueString}"},
                                                       {"{RegionName}", "??? {ValueString}"},
                                                       {"<{EnemyName}{Unknown}>", "<>"},
                                                       {"} {ValueInt} {open", "} 0 {open"}};
  for (const auto& [text, filled] : texts) EXPECT_EQ(odd.UpdateText(text, ""), filled);
}

}  // namespace
}  // namespace Game
