#include "game/data/records/characters/character_data.h"
#include "game/data/records/items/category_data.h"
#include "game/data/tables/character_tables.h"
#include "game/data/tables/effect_tables.h"
#include "game/effects/events/gameplay_event_data.h"
#include "game/effects/gameplay_damage_data.h"
#include "game/effects/tags/gameplay_tags.h"
#include "table_fixture.h"

namespace Game {
namespace {

class MoreLookups : public TableFixture {};

TEST_F(MoreLookups, ThePlayerIsACharacterToo) {
  EXPECT_EQ(metaData_->Characters.GetPlayerLevelData(1), nullptr) << "before the load";
  // Wolf_01 has the category and level of Wolf_1 but is disabled, so a lookup that forgot to skip
  // disabled rows would find it first.
  Ship("CharacterData", R"([{"ID": "Wolf_01", "SubCategory": "Wolf", "Level": "1", "Enabled": "False"},
                            {"ID": "Wolf_1", "SubCategory": "Wolf", "Level": "1"},
                            {"ID": "Bear_2", "SubCategory": "Bear", "Level": "2"}])");
  Ship("PlayerData", R"([{"ID": "Player_1", "Level": "1"}, {"ID": "Player_2", "Level": "2"}])");
  metaData_->Characters.characterData = Initialized().GetTable<CharacterData>("CharacterData");
  metaData_->Characters.playerData = metaData_->Database.GetTable<PlayerData>("PlayerData");
  CategoryData* wolf = metaData_->GetCategory("Wolf");
  // Identifiers of characters are compared without regard to case.
  EXPECT_EQ(metaData_->Characters.GetCharacter("wOLF_1"), (*metaData_->Characters.characterData)[1]);
  EXPECT_EQ(metaData_->Characters.GetCharacter("Wolf_01"), nullptr) << "it is disabled";
  // The last argument lets the player stand in where no character fits. Player_1 has level 1 as
  // well, but the wolf goes first; at level 2 there is no wolf, so the result is Player_2 or null.
  EXPECT_EQ(metaData_->Characters.GetCharacterByCategory(wolf, 1, true)->ID(), "Wolf_1");
  EXPECT_EQ(metaData_->Characters.GetCharacterByCategory(wolf, 2, true)->ID(), "Player_2");
  EXPECT_EQ(metaData_->Characters.GetCharacterByCategory(wolf, 2, false), nullptr);
}

TEST_F(MoreLookups, EventsAndDamageAreFoundByTheTagsAboveThem) {
  const auto fire = GameplayEffects::GameplayTags::RegisterTag("Damage.Fire");
  const auto ember = GameplayEffects::GameplayTags::RegisterTag("Damage.Fire.Ember");
  const auto won = GameplayEffects::GameplayTags::RegisterTag("Won");
  GameplayEffects::GameplayTags::RegisterTag("Damage");
  Ship("GameplayEvents", R"([{"ID": "Damage"}, {"ID": "Damage.Fire"}])");
  Ship("GameplayDamageData", R"([{"ID": "1", "GameplayTag": "Damage"}, {"ID": "2", "GameplayTag": "Damage.Fire"},
                                 {"ID": "3", "GameplayTag": "Damage"}, {"ID": "4"}])");
  metaData_->Effects.gameplayEventData = Initialized().GetTable<GameplayEventData>("GameplayEvents");
  metaData_->Effects.gameplayDamageData = metaData_->Database.GetTable<GameplayDamageData>("GameplayDamageData");

  EXPECT_EQ(metaData_->Effects.FindGameplayEvent(fire)->ID(), "Damage.Fire") << "its own comes before one above it";
  // Ember has no event of its own. Of the two above it the earlier row wins, not the nearer tag.
  EXPECT_EQ(metaData_->Effects.FindGameplayEvent(ember)->ID(), "Damage") << "the first one above it";
  EXPECT_EQ(metaData_->Effects.FindGameplayEvent(won), nullptr);
  // With true the tag has to match exactly, which leaves row 2. With false rows 1, 2 and 3 all
  // match fire, and the last of them is taken. An empty tag finds nothing, although row 4 has no
  // tag either.
  EXPECT_EQ(metaData_->Effects.GetGameplayDamageDataByTag(fire, true)->ID(), "2");
  EXPECT_EQ(metaData_->Effects.GetGameplayDamageDataByTag(fire, false)->ID(), "3") << "the last one";
  EXPECT_EQ(metaData_->Effects.GetGameplayDamageDataByTag({}, false), nullptr);
}

TEST_F(MoreLookups, ComponentsNameCategories) {
  CategoryDataConverter named;
  EXPECT_EQ(named.Category(), nullptr);
  named.SetValueString("Wolf");
  EXPECT_EQ(named.Category(), metaData_->GetExistingCategory("Wolf"));
  // Without this check the line before would also pass if both sides were null.
  EXPECT_NE(named.Category(), nullptr);
  named.SetValueString("");
  EXPECT_EQ(named.Category(), nullptr);
}

}  // namespace
}  // namespace Game
