/*
 * Checks quests that belong to a live event: completing the right encounter makes one ready to
 * claim, the player can be led to its place, and a saved quest id leads back to its tier row. The
 * fixture builds rows and events in memory and raises encounter completions through the dispatcher
 * that the quest under test listens to. A quest is made from its row, given the row again by
 * UpdateQuest, and then started.
 */
#include "game/profile/quests/quest_live_event_instance.h"

#include "game/data/tables/encounter_tables.h"
#include "game/network/live/live_event.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/map/player_places.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/ui/navigation/quest_redirection.h"
#include "quest_records_fixture.h"

namespace Game {
namespace {

class EventQuest : public QuestRecordsFixture {
 protected:
  static std::shared_ptr<QuestData> TierRow(const std::string& id) {
    const auto row = std::make_shared<QuestData>();
    Change(*row, R"({"Category": "Event", "AutoStart": true, "RewardOnComplete": "DailyReward"})").SetID(id);
    return row;
  }
  static std::shared_ptr<LiveEvent> EventWithTiers(const std::string& questID, const Lines& tiers) {
    const auto event = std::make_shared<LiveEvent>();
    event->QuestID = questID;
    event->From = "2026-03-04T10:00";
    // Tiers go by their short names here; a saved quest id is made of the event's QuestID, the
    // tier and the start, as in Hunt + Tier10 + -2026-03-04T10:00.
    for (const std::string& id : tiers) event->EventTiers.emplace_back().QuestData = TierRow(id);
    return event;
  }
  static void CompleteEncounter(const std::string& id) {
    Event::EncounterEventDispatcher::RaiseEncounterCompleted(
        Profile().Places.CreateEncounter(*Data().Encounters.GetEncounter(id)));
  }
};

TEST_F(EventQuest, IsReadyToClaimWhenItsEncounterIsCompleted) {
  const auto row = TierRow("HuntTier1-2026-03-04T10:00");
  const auto quest = std::dynamic_pointer_cast<QuestLiveEventInstance>(QuestInstance::Create(*row));
  ASSERT_TRUE(quest && quest->IsInvalid() && quest->IsEvent());
  quest->EventEncounterID = "OldMill";
  quest->UpdateQuest(row);
  // Too early to count: the quest has not started, and it is still in progress below until OldMill
  // is completed once more.
  CompleteEncounter("OldMill");
  quest->ReadyToStart(true);
  quest->AddObjective(std::make_shared<ObjectiveInstance>());
  quest->Objectives().back()->StartObjective(0);
  CompleteEncounter("AlderGrove");
  EXPECT_TRUE(quest->IsInProgress());
  // Nothing has reported progress to the objective itself; the encounter alone must complete it
  // along with the quest.
  CompleteEncounter("OldMill");
  EXPECT_TRUE(quest->IsReadyToClaim() && quest->AreObjectivesCompleted());

  Profile().Quests.Grimoire.push_back(quest);
  SaveAndReload();
  const auto loaded = std::dynamic_pointer_cast<QuestLiveEventInstance>(Profile().Quests.Grimoire.at(0));
  ASSERT_TRUE(loaded);
  EXPECT_TRUE(loaded->IsReadyToClaim());
  EXPECT_EQ(loaded->QuestID, row->ID());
  // The joined text is empty only if both ids are, so neither comes back with the reload.
  EXPECT_EQ(loaded->EncounterID + loaded->EventEncounterID, "");
}

TEST_F(EventQuest, LeadsToItsPlaceButNotOutOfAnother) {
  const auto row = TierRow("HuntTier1-2026-03-04T10:00");
  const auto quest = std::dynamic_pointer_cast<QuestLiveEventInstance>(QuestInstance::Create(*row));
  quest->UpdateQuest(row);
  quest->ReadyToStart(true);
  EXPECT_TRUE(CanGoToObjectiveOf(*quest));
  Profile().Outing.SetCurrentEncounter(Profile().Places.CreateEncounter(*Data().Encounters.GetEncounter("OldMill")));
  EXPECT_FALSE(CanGoToObjectiveOf(*quest));
  // Leaves the encounter again, so that the last refusal can only be due to the objective.
  Profile().Outing.SetCurrentEncounter(nullptr);
  quest->AddObjective(std::make_shared<ObjectiveInstance>());
  quest->Objectives().back()->StartObjective(0);
  EXPECT_FALSE(CanGoToObjectiveOf(*quest)) << "its step is done in no one place";
}

TEST_F(EventQuest, ASavedOneFindsItsOwnTier) {
  // Tier1 is a prefix of Tier10 and occurs in both events, so matching by prefix or by tier alone
  // would find a wrong row.
  const std::vector events{EventWithTiers("Hunt", {"Tier1", "Tier10"}), EventWithTiers("Raid", {"Tier1"})};
  const auto find = [&](const char* questID) { return QuestLiveEventInstance::FindTierRow(events, questID); };
  EXPECT_EQ(find("HuntTier10-2026-03-04T10:00"), events[0]->EventTiers[1].QuestData);
  EXPECT_EQ(find("RaidTier1-2026-03-04T10:00"), events[1]->EventTiers[0].QuestData);
  // A start other than the event's own does not hide the tier.
  EXPECT_EQ(find("HuntTier10-2025-01-01T00:00"), events[0]->EventTiers[1].QuestData);
  EXPECT_EQ(find("HuntTier2-2026-03-04T10:00"), nullptr);
}

}  // namespace
}  // namespace Game
