#include "game/tutorial/guide/itinerary.h"

#include <algorithm>

#include "engine/scene/frame_loop.h"
#include "game/core/localization/localization_manager.h"
#include "game/data/player_facts.h"
#include "game/data/records/items/category_definition_data.h"
#include "game/items/inventories/category_inventory.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/stock/player_inventories.h"
#include "game/profile/stock/player_resources.h"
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

double Itinerary::FreshnessOf(const Errand& errand, const Step& next) const {
  if (DeadEnds::Has(errand.Name) || DeadEnds::Has(next.Deed)) return 0;
  return 1.0 / (1 + static_cast<double>(std::ranges::count(lastErrands_, errand.Name)));
}

Step Itinerary::NextOfErrand() const {
  return errand_ ? errand_->Next() : Step();
}

std::string Itinerary::ProgressOfErrand() const {
  return errand_ ? errand_->Progress() : "";
}

void Itinerary::GiveUpErrand() {
  if (errand_) DeadEnds::Add(errand_->Name);
  errand_ = nullptr;
}

void Itinerary::NoteWhereHeIs(bool isHome) {
  const bool hasReturned = std::exchange(isOut_, !isHome) && isHome;
  const bool hasEntered = !std::exchange(isInLevel_, Ways::IsInLevel()) && isInLevel_;
  if (hasEntered) {
    RecentPlaces::NoteVisit(Profile().Outing.EncounterID());
    inLevelSince_ = Engine::Time::UnscaledNow();
  }
  if (hasReturned) NoteReturn();
  hasBeenInLevel_ = !isHome && (hasBeenInLevel_ || isInLevel_);
}

// An errand that has brought nothing would do so again.
void Itinerary::NoteReturn() {
  constexpr size_t rememberedErrands = 3;
  lastErrands_.push_back(errand_ ? errand_->Name : "");
  if (lastErrands_.size() > rememberedErrands) lastErrands_.pop_front();
  const bool hasBroughtSomething =
      hasBeenInLevel_ && (ProgressOfErrand() != progress_ || NextOfErrand().Missing < missing_);
  hasBroughtSomething ? errand_.reset() : GiveUpErrand();
  lastDeed_.clear();  // the way there, which may be the next one again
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
  errand_ = nullptr;
}

// He would lose all that he carries, and the last bandage is for the way home.
static bool CanRiskAFight() {
  constexpr float tooHurt = 0.45f;  // of his health
  return Profile().Outing.PlayerHealthPercent >= tooHurt &&
         Profile().Resources.GetQuantityBySubCategory(CategoryRoles().HealthPack()) > 1 &&
         !Profile().Inventories.GetBackpackResources()->IsFull(/*checkStackable=*/false);
}

// Nobody leaves his friends to a fight that he can risk. Whom he has come to meet he asks along, before he leaves.
static Step FightBesideFriends(bool isLeaving) {
  const Waypoint enemy = Ways::IsInLevel() && CanRiskAFight() ? Ways::ToEnemy() : Waypoint();
  if (!enemy || enemy == Ways::OutOfLevel()) return {};
  if (Ways::HasCompanions()) return Step::Go("fight", "beside friends", enemy);
  const bool hasComeToMeetSomebody =
      Profile().Outing.CurrentEncounter()->IsGeneratedAs(EncounterGenerationType::questEncounter);
  const Waypoint friendly = isLeaving && hasComeToMeetSomebody ? Ways::ToTakeAlong() : Waypoint();
  return friendly ? Step::Go("take along", "a friend", friendly) : Step();
}

// The next errand begins at home.
Step Itinerary::Outside(const QuestInstance& quest, const Step& next) {
  const bool isOnHisWayBack = hasBeenInLevel_ && !isInLevel_ && errand_ && errand_->IsDoneByOneOuting();
  if (turnsBack_ || isOnHisWayBack) return Steps::ComeHome();
  if (const Step fight = FightBesideFriends(/*isLeaving=*/false); fight.IsToDo()) return fight;
  // Whom he has come to meet may be on his way.
  constexpr double secondsToLookRound = 15;
  const double now = Engine::Time::UnscaledNow();
  const Step errand = NextOfErrand();
  const bool hasJustCome = isInLevel_ && now < inLevelSince_ + secondsToLookRound;
  if (errand_ && !errand.HoldsHim() && hasJustCome) return {};
  const Step way = errand.Or(next);
  if (way.HoldsHim()) busyAt_ = now;
  purpose_ = errand_ && way == errand ? errand_->Name : quest.QuestID;
  // Nobody goes out for two logs.
  constexpr double worthTheWay = 75;
  const bool isEarly = isInLevel_ && now < inLevelSince_ + worthTheWay;
  const bool leadsHome = !way.IsToDo() || way.At == Steps::ComeHome().At;
  if (const Step fight = leadsHome ? FightBesideFriends(leadsHome) : Step(); fight.IsToDo()) return fight;
  const bool isWorthIt = !errand_ || (!errand_->IsForMaterials() && errand_->Progress() != progress_);
  if (isEarly && leadsHome && !isWorthIt && !Ways::IsAboutToFall()) return Steps::GatherHere().Or(way);
  const bool isStuckOnMap = !isInLevel_ && way.Is == Step::Case::Impossible;
  // His quest may have nothing for him, or only be about to.
  const bool waitsInVain = errand_ && isInLevel_ && now > busyAt_ + secondsToLookRound;
  const bool isDone = !way.HoldsHim() && (IsForErrands(quest) || waitsInVain);
  // At home there is water to go farther.
  const bool isTired = hasBeenInLevel_ && !isInLevel_ && RecentPlaces::VisitsInARow(way.Place) > 1;
  return isStuckOnMap || isDone || isTired ? Steps::ComeHome() : way;
}

// Between two objectives there is nothing to do for a moment.
bool Itinerary::CanGoOnWith(const QuestInstance& quest, const Step& next) {
  constexpr double moment = 5;  // in seconds
  const double now = Engine::Time::UnscaledNow();
  if (next.HoldsHim()) ledOnAt_ = now;
  return now < ledOnAt_ + moment && !DeadEnds::Has(quest.QuestID) && !DeadEnds::Has(next.Deed);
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
  const auto isOpen = [](const Step& step) { return step.IsToDo() && !DeadEnds::Has(step.Deed); };
  purpose_.clear();
  if (const Step small = Steps::SmallThings(isOpen); small.IsToDo()) return small;
  if (const Step work = hasMeans ? Steps::WorkForBuilders() : Step(); isOpen(work)) return work;
  if (const Step study = hasMeans ? Steps::Study() : Step(); isOpen(study)) return study;

  if (const Step better = hasTime ? Steps::BetterWhatIsWorn() : Step(); isOpen(better)) return better;

  if (!hasTime) errand_ = nullptr;
  Step errand = NextOfErrand();
  if (hasTime && !isOpen(errand)) {
    errand_ = Errands::Best(quest, [this](const auto& each, const Step& first) { return FreshnessOf(each, first); });
    errand = NextOfErrand();
  }
  progress_ = ProgressOfErrand();
  missing_ = errand.Missing;
  Step step = errand.Or(next);
  purpose_ = errand_ && step == errand ? errand_->Name : quest.QuestID;
  if (!canGoOn && errand.IsToDo()) step.Reason = ReasonToLeave(quest);
  NoteIfHeIsStuck(step);
  return step;
}

// Before the first long wait, the first quests leave no time for anything else.
Step Itinerary::Next(const QuestInstance& quest) {
  if (std::exchange(questID_, quest.QuestID) != quest.QuestID) {
    errand_ = nullptr;
    DeadEnds::Reopen(questID_);
  }
  const bool isHome = Profile().Map.IsInHomebase;
  const bool isBetweenScenes = !isHome && !Ways::IsInLevel() && !Profile().Map.IsInWorldMap;
  if (Ways::IsOnTheRoad() || isBetweenScenes) return {};
  if (const Step bandaging = Steps::BandageHimself(); bandaging.IsToDo()) return bandaging;
  const Step next = Steps::ObjectiveOf(quest);
  const bool isBeginner = PlayerFacts().HQLevel() < firstHallWithErrands && !errand_ && !IsALongWait(next);
  if (isBeginner) return next;
  NoteWhereHeIs(isHome);
  if (Ways::IsInRaid()) return next;  // who leaves it has lost
  const Step step = isHome ? AtHome(quest, next) : Outside(quest, next);
  NoteIfItIsInVain(step, isHome);
  return step;
}

}  // namespace Game
