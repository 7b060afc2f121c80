/*
 * Checks tags, their registry, and the collections and requirements built on them. A tag is a
 * dotted name with a hash; it matches itself and the names above it, and the other classes build
 * on that rule. The registry is reached through static functions, so what a test registers or
 * allows isn't tied to an object of that test.
 */
#include "game/effects/tags/gameplay_tags.h"

#include <gtest/gtest.h>

#include "game/core/log/slog.h"
#include "game/data/records/items/category_data.h"
#include "game/data/records/items/item_data.h"
#include "game/effects/tags/gameplay_tag_requirements.h"
#include "log_lines.h"

namespace Game::GameplayEffects {
namespace {

GameplayTag Tag(std::string_view name) {
  return GameplayTag(name);
}

TEST(GameplayTag, HashesTheSameOnEveryDevice) {
  // The number is pinned because contexts are sent with hashes in place of names: another hash
  // function would make peers disagree about tags.
  EXPECT_EQ(Tag("abc").UniqueHash(), 1099313834);
  EXPECT_NE(Tag("Cue"), Tag("cue"));
  EXPECT_EQ(Tag("Cue.Audio"), Tag("Cue.Audio"));
  // A tag with an empty name is still a tag, unlike one without a name.
  EXPECT_NE(Tag(""), GameplayTag());
}

TEST(GameplayTag, MatchesItselfAndWhatStandsAboveIt) {
  // The other name must end where a dot follows, so PQ isn't below P. Empty parts count too: P.
  // stands above P..Q.
  for (const auto& [tag, other, matches] : std::initializer_list<std::tuple<const char*, const char*, bool>>{
           {"P.Q", "P", true},
           {"P.Q", "P.Q", true},
           {"P.Q", "P.R", false},
           {"P.Q", "P.Q.R", false},
           {"P", "P.Q", false},
           {"PQ", "P", false},
           {"P..Q", "P.", true},
       }) {
    EXPECT_EQ(Tag(tag).Matches(Tag(other)), matches) << tag << " against " << other;
  }
  EXPECT_FALSE(Tag("P").Matches(GameplayTag()));
}

TEST(GameplayTags, KnowWhatWasRegisteredAndReportTheRest) {
  LogLines log;

  GameplayTags::RegisterTag("Status.Burning.Badly");
  // Registering a name registers its parents as well, so no complaint is logged here.
  EXPECT_EQ(GameplayTags::RequestTag("Status.Burning").Name(), "Status.Burning");
  EXPECT_EQ(GameplayTags::FindTag(Tag("Cue.Visual").UniqueHash()).Name(), "Cue.Visual");
  EXPECT_TRUE(log.lines.empty());

  // An unknown name still yields a usable tag, but it is logged and not registered, so its hash
  // can't be resolved afterwards.
  EXPECT_EQ(GameplayTags::RequestTag("Status.Frozen"), Tag("Status.Frozen"));
  EXPECT_EQ(log.lines, std::vector<std::string>{"Status.Frozen wasn't found."});
  EXPECT_FALSE(GameplayTags::FindTag(Tag("Status.Frozen").UniqueHash()));

  GameplayTags::AllowTagCreation();
  GameplayTags::RequestTag("Status.Frozen");
  // Permission lasts until it is taken back; without this line, later requests for unknown names
  // could register them.
  GameplayTags::DisallowTagCreation();
  EXPECT_TRUE(GameplayTags::IsRegistered(Tag("Status.Frozen")));
}

TEST(GameplayTags, GrowBelowRegisteredParentsOnly) {
  GameplayTags::RegisterTag("Event.Broken");
  const auto isRegistered = [](std::string_view name) { return GameplayTags::IsRegistered(Tag(name)); };

  EXPECT_EQ(GameplayTags::RequestDynamicTag("Event.Broken", "Weapon.Bow"), Tag("Event.Broken.Weapon.Bow"));
  EXPECT_TRUE(isRegistered("Event.Broken.Weapon.Bow"));
  // A blank suffix gives the parent itself. An unregistered parent is returned unchanged, and
  // nothing is registered below it.
  EXPECT_EQ(GameplayTags::RequestDynamicTag("Event.Broken", " "), Tag("Event.Broken"));
  EXPECT_EQ(GameplayTags::RequestDynamicTag("Event.Lost", "Weapon"), Tag("Event.Lost"));
  EXPECT_FALSE(isRegistered("Event.Lost.Weapon"));

  CategoryData weapon, bow;
  weapon.SetID("Weapon");
  bow.SetID("Bow");
  BaseItemData item;
  item.SetCategory(&weapon);
  item.SetSubCategory(&bow);
  // Category and subcategory form the suffix, in this order.
  EXPECT_EQ(GameplayTags::RequestDynamicTag("Event.Broken", item), Tag("Event.Broken.Weapon.Bow"));
  EXPECT_EQ(GameplayTags::RequestDynamicTag("Event.Lost", item), Tag("Event.Lost"));
}

TEST(GameplayTagCollection, HasWhatStandsAboveItsTags) {
  const GameplayTagCollection tags{Tag("P.Q"), Tag("S"), Tag("P.Q")};
  SLog::SetPrettyLogging(false);
  EXPECT_EQ(ToText(tags), "[P.Q, S]");
  EXPECT_TRUE(tags.HasTag(Tag("P")));
  EXPECT_FALSE(tags.HasTagExact(Tag("P")));
  EXPECT_FALSE(tags.HasTag(Tag("P.Q.R")));
  EXPECT_TRUE(tags.HasAll({Tag("P"), Tag("S")}));
  EXPECT_FALSE(tags.HasAll({Tag("P"), Tag("T")}));
  EXPECT_TRUE(tags.HasAny({Tag("T"), Tag("P")}));
  // No tags at all are trivially all there, but none of them can be found, so HasAll and HasAny
  // differ on an empty collection.
  EXPECT_TRUE(tags.HasAll(GameplayTagCollection::Empty));
  EXPECT_FALSE(tags.HasAny(GameplayTagCollection::Empty));
}

// Add and remove return how many applications are left. Taking back a tag that isn't there gives 0
// and leaves no debt, and Length() counts tags, not applications.
TEST(GameplayTagApplications, KeepATagUntilAllHaveTakenItBack) {
  GameplayTagApplications tags;
  EXPECT_EQ(tags.RemoveTag(Tag("P")), 0);
  EXPECT_EQ(tags.AddTag(Tag("P")), 1);
  EXPECT_EQ(tags.AddTag(Tag("P")), 2);
  EXPECT_EQ(tags.Length(), 1);
  EXPECT_EQ(tags.RemoveTag(Tag("P")), 1);
  EXPECT_TRUE(tags.HasTag(Tag("P")));
  EXPECT_EQ(tags.RemoveTag(Tag("P")), 0);
  EXPECT_FALSE(tags.HasTag(Tag("P")));
  tags.AddTag(Tag("P"));
  tags.Clear();
  // Clear() forgets the counts too; otherwise this would continue from the old one.
  EXPECT_EQ(tags.AddTag(Tag("P")), 1);
}

TEST(GameplayTagRequirements, AreMetByTagsBelowThem) {
  const GameplayTagRequirements requirements{{Tag("P")}, {Tag("P.Q")}};
  EXPECT_TRUE(requirements.RequirementsMet({Tag("P.R")}));
  // P.R meets the required P, but P.Q.S lies below the ignored P.Q, and one ignored tag is enough
  // to fail.
  EXPECT_FALSE(requirements.RequirementsMet({Tag("P.R"), Tag("P.Q.S")}));
  EXPECT_FALSE(requirements.RequirementsMet({Tag("R")}));
  EXPECT_TRUE(GameplayTagRequirements::Empty.RequirementsMet(GameplayTagCollection::Empty));
  SLog::SetPrettyLogging(false);
  EXPECT_EQ(ToText(requirements), "[r:P, i:P.Q]");

  EXPECT_TRUE(requirements.ContainsTag(Tag("P.Q")));  // granting it can change the answer
  EXPECT_FALSE(requirements.ContainsTag(Tag("R")));
}

}  // namespace
}  // namespace Game::GameplayEffects
