#pragma once

#include <optional>

#include "game/core/owned_things.h"
#include "game/data/enumerations/quest_enumerations.h"
#include "game/items/timer_instance.h"
#include "game/profile/profile_part.h"
#include "game/profile/quests/complete_quest_response.h"

namespace Game {

class PlayerHomebase;
class PlayerStock;
class QuestData;

struct SavedQuests {
  ProfilePart::List<QuestInstance> Grimoire;  // every quest that the player has met, in that order
  std::string lastTrackedQuestID;
  bool IsTrackedByChoice = false;  // the player himself has chosen that one, or none
  std::optional<TimerInstance> DailyPoolTimer;
  std::optional<TimerInstance> WeeklyPoolTimer;

  // How far the first quests have led him
  bool FTUELevelStarted = false;
  bool IsFTUECompleted = false;
  bool IsOnboardingCompleted = false;
  bool CanAccessNews = false;
  bool CanAccessSeason = false;
};

// The player's quest book.
class PlayerQuests : public ProfilePart, public SavedQuests {
 public:
  PlayerQuests(ProfileChanges& changes, const PlayerHomebase& homebase, PlayerStock& stock);

  Quest GetQuest(EQuestCategory category) const;  // the first enabled one
  Quest GetQuest(EQuestCategory category, std::string_view id) const;
  Quest CreateGrimoire(QuestData& data);                // or the one that the book has
  void TrackQuest(Quest quest, bool byChoice = false);  // instead of the one before; it may be none
  bool IsChosenQuestOpen() const;
  bool HasChosenNone() const { return IsTrackedByChoice && lastTrackedQuestID.empty(); }

  // StorageFull says that the quest is completed, and that rewards wait in the inbox.
  static ResponseStatus ValidateCompleteQuest(const Quest& quest);
  CompleteQuestResponse ApplyCompleteQuest(Quest quest, bool forceInbox);
  CompleteQuestResponse ApplyCompleteQuest(Quest quest, CompleteQuestResponse drawn, bool forceInbox);
  Engine::Task<CompleteQuestResponse> ApplyCompleteQuestAsync(Token token, Quest quest);  // the backend draws
  Engine::Task<CompleteQuestResponse> CompleteQuestRequest(Token token, EQuestCategory category, std::string id,
                                                           bool forceInbox);
  Engine::Task<CompleteQuestResponse> CompleteQuestTask(Token token, Quest quest, bool forceInbox = false);

  void SkipCurrentTrackedQuest();  // for testers

 private:
  const PlayerHomebase& homebase_;
  PlayerStock& stock_;
};

}  // namespace Game
