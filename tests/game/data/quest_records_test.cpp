#include "engine/json/serializer.h"
#include "game/data/records/characters/appearance_data.h"
#include "game/data/records/characters/speech_data.h"
#include "game/data/records/quests/dialog_data.h"
#include "game/data/records/quests/fsm_quest_data.h"
#include "game/data/records/quests/quest_data.h"
#include "game/data/records/quests/season_data.h"
#include "game/data/records/settings_data.h"
#include "game/data/tables/character_tables.h"
#include "game/data/tables/presentation_tables.h"
#include "game/data/tables/quest_tables.h"
#include "game/effects/tags/gameplay_tags.h"
#include "record_columns.h"

namespace Game {
namespace {

class QuestRecords : public RecordFixture {};

TEST_F(QuestRecords, HaveTheirColumns) {
  EXPECT_COLUMNS(QuestData, Priority, InvokeOnStart, DialogDisplayedToClaim, InvokeOnComplete, DelayBeforeAdvance,
                 CallToAction, ClaimButtonText, ObjectiveButtonText, Title, Description, Image, ListImage, Icon,
                 QuestLevel, GiverID, Version, RewardOnComplete);
  EXPECT_COLUMNS(SystemQuestData, NbrOfDailyPool, NbrOfInfiniteRepeatable, NbrOfWeeklyPool);
  EXPECT_COLUMNS(RequirementData, ValueInt, ValueString, Count, DefaultText, Highlight, EncounterID, Probability,
                 HQLevel, QuestID);
  EXPECT_COLUMNS(RequirementTypeData, Text, Redirection, CheckIfCompleteMethod);
  EXPECT_COLUMNS(DialogLineData, Image, FirstName, LastName, Text, SFXAction);
  EXPECT_COLUMNS(SpeechCueData, CooldownTime, Duration, Text);
  EXPECT_COLUMNS(MinimapData, Color, Icon);
  EXPECT_COLUMNS(TextfieldLimit, PlayerNameLimit, ChatInputLimit, SearchPlayerIDLimit);
}

TEST_F(QuestRecords, AreReadFromTheirTables) {
  Ship("MetaQuestData", R"([
      {"ID": "First", "Category": "Onboarding", "SubCategory": "Weekly", "ListImage": "UI/Quest", "ExpireTimer": "1d",
       "InvokeOnStartParams": "a,b", "AutoClaimOnTimerExpire": "False"},
      {"ID": "Plain"}])");
  Ship("RequirementTypeData", R"([{"Type": "CraftItem", "CompareMethod": "cumulateAndCompare"}])");
  Table<QuestData>& quests = *Initialized().GetTable<QuestData>("MetaQuestData");
  const QuestData& first = *quests[0];
  EXPECT_EQ(first.Category(), EQuestCategory::Onboarding);
  EXPECT_EQ(first.SubCategory(), EQuestSubCategory::Weekly);
  EXPECT_EQ(first.ListImage(), ResourcePath("UI/Quest"));
  EXPECT_EQ(first.ExpireTimer(), TimerDuration(86400));
  EXPECT_EQ(first.InvokeOnStartParams(), (std::vector<std::string>{"a", "b"}));
  EXPECT_FALSE(first.AutoClaimOnTimerExpire());
  EXPECT_TRUE(quests[1]->AutoClaimOnTimerExpire());

  metaData_->Quests.requirementTypeData = metaData_->Database.GetTable<RequirementTypeData>("RequirementTypeData");
  const RequirementTypeData* crafting = metaData_->Quests.GetRequirementType(EObjectiveType::CraftItem);
  ASSERT_NE(crafting, nullptr);
  EXPECT_EQ(crafting->ID(), "CraftItem") << "named after its type";
  EXPECT_EQ(metaData_->Database.GetObjectAs<RequirementTypeData>("CraftItem"), crafting);
}

TEST_F(QuestRecords, ShowAHintOnceForEachRequirementOfALevel) {
  Ship("MetaQuestData", R"([{"ID": "Off", "Enabled": "False"}, {"ID": "Other"}])");
  Ship("MetaRequirements", R"([{"ID": "1", "HQLevel": "3", "ShowInfo": "True"}, {"ID": "2", "HQLevel": "3"}])");
  Database& database = Initialized();
  metaData_->Quests.questData = database.GetTable<QuestData>("MetaQuestData");
  const Table<RequirementData>& rows = *database.GetTable<RequirementData>("MetaRequirements");
  QuestData* off = (*metaData_->Quests.questData)[0];
  off->SetRequirementData({rows[0], rows[1], rows[0]});
  EXPECT_EQ(metaData_->Quests.GetGrimoireQuestData(3), (std::vector<QuestData*>{off, off}));
  EXPECT_EQ(metaData_->Quests.GetQuestData("Off"), nullptr);
}

TEST_F(QuestRecords, SpeechIsFoundByTheTagsAboveIt) {
  const auto hurt = GameplayEffects::GameplayTags::RegisterTag("Event.Hurt.Badly");
  GameplayEffects::GameplayTags::RegisterTag("Event.Won");
  Ship("SpeechCues",
       R"([{"ID": "Event.Won", "CooldownTag": "Event.Hurt"}, {"ID": "Event.Hurt"}, {"ID": "Event.Hurt.Badly"}])");
  metaData_->Characters.speechCueData = Initialized().GetTable<SpeechCueData>("SpeechCues");
  std::vector<std::string> found;
  for (const SpeechCueData* cue : metaData_->Characters.FindSpeechData(hurt)) found.push_back(cue->ID());
  EXPECT_EQ(found, (std::vector<std::string>{"Event.Hurt", "Event.Hurt.Badly"}));
  EXPECT_EQ((*metaData_->Characters.speechCueData)[0]->CooldownTag().Name(), "Event.Hurt");
  EXPECT_EQ((*metaData_->Characters.speechCueData)[2]->CooldownTag().Name(), "Event.Hurt.Badly");
  EXPECT_EQ((*metaData_->Characters.speechCueData)[2]->Duration(), 2);
}

TEST_F(QuestRecords, AppearanceFollowsTheNameOfTheRow) {
  Ship("TargetOutline",
       R"([{"ID": "Neutral", "Red": "1", "Alpha": "0.5", "Width": "2"}, {"ID": "Enemy", "Width": "3"}])");
  Ship("RarityData", R"([{"ID": "Epic", "StringIDColor": "#FF0000", "EncounterComponentColor": ""}, {"ID": "Odd"}])");
  Ship("RarityConstants", R"([{"ID": "rare", "RarityConstant": "0.1"}])");
  Database& database = Initialized();
  metaData_->Presentation.targetOutlineData = database.GetTable<OutlineData>("TargetOutline");
  EXPECT_EQ(metaData_->Presentation.GetTargetWidth("Enemy"), 3);
  EXPECT_EQ(metaData_->Presentation.GetTargetColor("Chest"), (Engine::Color{1, 0, 0, 0.5f}));

  const Table<RarityData>& rarities = *database.GetTable<RarityData>("RarityData");
  EXPECT_EQ(rarities[0]->Rarity(), Rarity::Epic);
  EXPECT_EQ(rarities[0]->stringIDColor(), (Engine::Color{1, 0, 0, 1}));
  EXPECT_EQ(rarities[0]->encounterComponentColor(), (Engine::Color{1, 1, 1, 1}));
  EXPECT_EQ(rarities[1]->stringIDColor(), (Engine::Color{0, 0, 0, 0}));
  EXPECT_EQ((*database.GetTable<RarityConstantData>("RarityConstants"))[0]->Rarity(), Rarity::Rare);
  for (const char* noColor : {"red", "#FFFF", "GG0000", "#FF0000FF0"}) {
    EXPECT_THROW(Read<RarityData>(Engine::Format(R"({{"StringIDColor": "{0}"}})", noColor)), DataError) << noColor;
  }
}

TEST(FSMQuestData, NamesAGraphAndItsVariables) {
  const auto graph = Engine::Serializer().Read<FSMQuestData>(
      Engine::ParseJson(R"({"Addressable": "Quests/Siege", "Variables": [{"Key": "Enemy", "Value": "Ghoul"}]})"));
  EXPECT_EQ(graph.Addressable, "Quests/Siege");
  ASSERT_EQ(graph.Variables.size(), 1u);
  EXPECT_EQ(graph.Variables[0].Key + graph.Variables[0].Value, "EnemyGhoul");
}

TEST(SeasonData, EndsWhenItsDocumentSays) {
  Engine::Serializer serializer;
  const auto season = serializer.Read<SeasonData>(
      Engine::ParseJson(R"({"ID": "One", "Start": "2026-01-01", "end": "2026-02-01T00:00:00Z",
                            "Factions": [{"ID": "Tide", "Rewards": [{"ID": 3, "RewardBundle": "Box"}]}]})"));
  EXPECT_EQ(season.Factions[0].Rewards[0].ID, 3);
  EXPECT_TRUE(season.IsOngoing(Engine::DateOf(2026, 1, 1)));
  EXPECT_FALSE(season.IsOngoing(Engine::DateOf(2026, 2, 1)));
  SeasonData::SetDebugEnd(Engine::DateOf(2030, 1, 1));
  EXPECT_EQ(season.End(), Engine::DateOf(2030, 1, 1));
  EXPECT_FALSE(season.IsOngoing(Engine::DateOf(2026, 2, 1)));
}

}  // namespace
}  // namespace Game
