#include "game/tutorial/guide/itinerary.h"

#include <algorithm>

#include "engine/scene/frame_loop.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/main_character.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/player_facts.h"
#include "game/data/tables/resource_tables.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/tutorial/guide/errands.h"
#include "game/tutorial/guide/outfit.h"
#include "game/tutorial/guide/recent_places.h"
#include "game/tutorial/guide/steps.h"

namespace Game {

static constexpr int firstHallWithErrands = 2;

// An outing takes a minute or two.
static bool IsALongWait(const Step& next) {
  constexpr double seconds = 60;
  return next.IsAWait() && Engine::TotalSeconds(next.Until - ServerClock::GetServerTime()) > seconds;
}

// It is met by doing others.
static bool IsForErrands(const QuestInstance& quest) {
  const auto objective = quest.Objective();
  return objective && objective->IsStarted() && objective->ObjectiveType == EObjectiveType::QuestCompleted;
}

// It needs neither his materials nor his builders, and he needs no weapon.
static bool LeavesHisMeansFree(const QuestInstance& quest) {
  const auto objective = quest.Objective();
  if (!objective || !objective->IsStarted() || !Outfit::IsArmed()) return false;
  using enum EObjectiveType;
  const EObjectiveType type = objective->ObjectiveType;
  return type == EncounterStarted || type == EnemyKilled || type == DialogueCompleted || type == QuestCompleted ||
         type == RevealBuilding;
}

double Itinerary::FreshnessOf(const std::string& errand, const Step& next) const {
  if (deadEnds_.Has(errand) || deadEnds_.Has(next.Deed)) return 0;
  return 1.0 / (1 + static_cast<double>(std::ranges::count(lastErrands_, errand)));
}

void Itinerary::GiveUpErrand() {
  deadEnds_.Add(errand_);
  errand_.clear();
}

// One that has brought nothing would do so again.
void Itinerary::NoteWhereHeIs(bool isHome) {
  constexpr size_t rememberedErrands = 3;
  const bool hasReturned = std::exchange(isOut_, !isHome) && isHome;
  const bool hasEntered = !std::exchange(isInLevel_, Ways::IsInLevel()) && isInLevel_;
  if (hasEntered) {
    RecentPlaces::NoteVisit(Profile().Outing.EncounterID());
    inLevelSince_ = Engine::Time::UnscaledNow();
  }
  const CharacterComponent* player = isInLevel_ ? FindMainCharacter() : nullptr;
  const bool wasOnHisFeet = std::exchange(isOnHisFeet_, player && !player->IsDead());
  if (wasOnHisFeet && player && player->IsDead()) RecentPlaces::NoteFall(Profile().Outing.EncounterID());
  if (hasReturned) {
    lastErrands_.push_back(errand_);
    if (lastErrands_.size() > rememberedErrands) lastErrands_.pop_front();
    const bool hasBroughtSomething = hasBeenInLevel_ && Errands::ProgressOf(errand_) != progress_;
    hasBroughtSomething ? errand_.clear() : GiveUpErrand();
  }
  hasBeenInLevel_ = !isHome && (hasBeenInLevel_ || isInLevel_);
}

// Nor does it help to ask for ever for what he doesn't get on with at home.
void Itinerary::NoteIfHeIsStuck(const Step& step) {
  constexpr double tooLong = 60;  // seconds
  const double now = Engine::Time::UnscaledNow();
  if (std::exchange(lastDeed_, step.Deed) != step.Deed) lastDeedSince_ = now;
  if (now - lastDeedSince_ > tooLong) GiveUpErrand();
}

// Whatever the reason. Outside he then turns back; and should even that lead nowhere, he is left to look round.
void Itinerary::NoteIfItIsInVain(const Step& step, bool isHome) {
  constexpr double patience = 180, patienceOnWayBack = 60;  // seconds
  turnsBack_ = turnsBack_ && !isHome;
  if (!deadEnds_.NoteStep(step, purpose_, turnsBack_ ? patienceOnWayBack : patience)) return;
  turnsBack_ = !isHome && !turnsBack_;
  errand_.clear();
}

// The next errand begins at home. For a store of materials one outing is enough.
Step Itinerary::Outside(const QuestInstance& quest, const Step& next) {
  if (turnsBack_ && !Ways::IsInRaid()) return Steps::ComeHome();
  const bool isOnHisWayBack =
      hasBeenInLevel_ && !isInLevel_ && !errand_.empty() && MetaData().Resources.GetResource(errand_);
  if (isOnHisWayBack) return Steps::ComeHome();
  // Whom he has come to meet may be on his way.
  constexpr double secondsToLookRound = 15;
  const Step errand = Errands::NextOf(errand_);
  const bool hasJustCome = isInLevel_ && Engine::Time::UnscaledNow() < inLevelSince_ + secondsToLookRound;
  if (!errand_.empty() && !errand.HoldsHim() && hasJustCome) return {};
  const Step way = errand.Or(next);
  purpose_ = way == errand ? errand_ : quest.QuestID;
  // Nobody goes out for two logs.
  constexpr double worthTheWay = 75;
  const bool isEarly = isInLevel_ && Engine::Time::UnscaledNow() < inLevelSince_ + worthTheWay;
  const bool leadsHome = !way.IsToDo() || way.At == Steps::ComeHome().At;
  const bool isWorthIt = !Errands::IsForMaterials(errand_) && Errands::ProgressOf(errand_) != progress_;
  if (isEarly && leadsHome && !errand_.empty() && !isWorthIt && !Ways::IsAboutToFall()) {
    return Steps::GatherHere().Or(way);
  }
  const bool isDone = !way.HoldsHim() && IsForErrands(quest) && !Ways::IsInRaid();
  return isDone ? Steps::ComeHome() : way;
}

// Between two objectives there is nothing to do for a moment.
bool Itinerary::CanGoOnWith(const QuestInstance& quest, const Step& next) {
  constexpr double moment = 5;  // in seconds
  const double now = Engine::Time::UnscaledNow();
  if (next.HoldsHim()) ledOnAt_ = now;
  return now < ledOnAt_ + moment && !deadEnds_.Has(quest.QuestID) && !deadEnds_.Has(next.Deed);
}

static std::string ReasonToLeave(const QuestInstance& quest) {
  return LocalizationManager::LocalizeWithVar("UI_Txt_Bubble_GettingNowhere",
                                              LocalizationManager::Localize(quest.Data()->Title()));
}

// What is quickly done comes before any outing.
Step Itinerary::AtHome(const QuestInstance& quest, const Step& next) {
  const bool isForErrands = IsForErrands(quest), canGoOn = isForErrands || CanGoOnWith(quest, next);
  const bool hasTime = IsALongWait(next) || isForErrands || !canGoOn,
             hasMeans = !next.SavesUp && LeavesHisMeansFree(quest);
  const auto isOpen = [this](const Step& step) { return step.IsToDo() && !deadEnds_.Has(step.Deed); };
  purpose_.clear();
  if (const Step small = Steps::SmallThings(isOpen); small.IsToDo()) return small;
  if (const Step work = hasMeans ? Steps::WorkForBuilders() : Step(); isOpen(work)) return work;
  if (const Step study = hasMeans ? Steps::Study() : Step(); isOpen(study)) return study;

  if (const Step better = hasTime ? Steps::BetterWhatIsWorn() : Step(); isOpen(better)) return better;

  if (!hasTime) errand_.clear();
  Step errand = Errands::NextOf(errand_);
  if (hasTime && !isOpen(errand)) {
    errand_ = Errands::Best(quest, [this](const auto& each, const Step& first) { return FreshnessOf(each, first); });
    errand = Errands::NextOf(errand_);
  }
  progress_ = Errands::ProgressOf(errand_);
  Step step = errand.Or(next);
  purpose_ = step == errand ? errand_ : quest.QuestID;
  if (!canGoOn && errand.IsToDo()) step.Reason = ReasonToLeave(quest);
  NoteIfHeIsStuck(step);
  return step;
}

Step Itinerary::Next(const QuestInstance& quest) {
  if (std::exchange(questID_, quest.QuestID) != quest.QuestID) {
    errand_.clear();
    deadEnds_.Reopen(questID_);
  }
  if (Ways::IsOnTheRoad()) return {};
  if (const Step bandaging = Steps::BandageHimself(); bandaging.IsToDo()) return bandaging;
  const Step next = Steps::ObjectiveOf(quest);
  if (PlayerFacts().HQLevel() < firstHallWithErrands) return next;
  const bool isHome = !Ways::IsInLevel() && !Profile().Map.IsInWorldMap;
  NoteWhereHeIs(isHome);
  const Step step = isHome ? AtHome(quest, next) : Outside(quest, next);
  NoteIfItIsInVain(step, isHome);
  return step;
}

}  // namespace Game
