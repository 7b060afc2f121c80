#include "game/tutorial/guide/itinerary.h"

#include <algorithm>

#include "engine/base/newest.h"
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
#include "game/tutorial/guide/dead_ends.h"
#include "game/tutorial/guide/errands.h"
#include "game/tutorial/guide/outfit.h"
#include "game/tutorial/guide/recent_places.h"
#include "game/tutorial/guide/steps.h"

namespace Game {

static constexpr int firstHallWithErrands = 2;
static constexpr double secondsToLookRound = 15, worthTheWay = 75;  // in a level
static constexpr double betweenObjectives = 5;                      // seconds in which there is nothing to do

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
  Step next = errand_ ? errand_->Next() : Step();
  if (errand_) next.Purpose = errand_->Name;
  return next;
}

std::string Itinerary::ProgressOfErrand() const {
  return errand_ ? errand_->Progress() : "";
}

Itinerary::Leg Itinerary::NextLeg(bool isHome) const {
  if (isHome) return Leg::AtHome;
  if (Ways::IsInLevel()) return Leg::InLevel;
  return leg_ == Leg::AtHome || leg_ == Leg::OnTheWay ? Leg::OnTheWay : Leg::OnTheWayBack;
}

void Itinerary::NoteWhereHeIs(bool isHome) {
  const Leg before = std::exchange(leg_, NextLeg(isHome));
  if (leg_ != before) hereSince_ = busyAt_ = Engine::Time::UnscaledNow();
  const bool hasEntered = leg_ == Leg::InLevel && before != Leg::InLevel;
  if (hasEntered) {
    const std::string place = Profile().Outing.EncounterID();
    if (sentTo_ != place) sentTo_.clear();
    RecentPlaces::NoteVisit(place);
    DeadEnds::BeginLevel();
  }
  // On his way home he may make something of it.
  if (before == Leg::InLevel && leg_ != before) hasFoundSomething_ = hasFoundSomething_ || HasBroughtSomething();
  const bool hasReturned = leg_ == Leg::AtHome && (before == Leg::InLevel || before == Leg::OnTheWayBack);
  if (hasReturned) NoteReturn();
}

bool Itinerary::HasBroughtSomething() const {
  return ProgressOfErrand() != progress_ || Steps::MissingFor(cost_) < missing_;
}

// An errand that he has tried where he was sent for it, and that has brought nothing, would do so again.
void Itinerary::NoteReturn() {
  constexpr size_t remembered = 3;
  Engine::AddToNewest(remembered, lastErrands_, errand_ ? errand_->Name : "");
  const bool hasTriedIt = errand_ && !sentTo_.empty() && DeadEnds::HasTriedHere();
  const bool hasBroughtSomething = std::exchange(hasFoundSomething_, false) || HasBroughtSomething();
  if (hasTriedIt && !hasBroughtSomething) DeadEnds::Add(errand_->Name);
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

// His quest may have nothing for him here, or only be about to where it has sent him.
bool Itinerary::IsDoneHere(const QuestInstance& quest, const Step& way) {
  const double now = Engine::Time::UnscaledNow();
  if (way.HoldsHim()) {
    busyAt_ = now;
    return false;
  }
  if (IsForErrands(quest)) return true;
  if (leg_ == Leg::InLevel) return (errand_ || sentTo_.empty()) && now > busyAt_ + secondsToLookRound;
  return way.Is == Step::Case::Impossible || now > busyAt_ + betweenObjectives;
}

// The next errand begins at home, where there is also water to go farther.
bool Itinerary::TurnsBack(const Step& way) const {
  if (DeadEnds::Has(way.Purpose)) return true;
  const bool isDone = errand_ && errand_->IsDoneByOneOuting(), isTired = RecentPlaces::VisitsInARow(way.Place) > 1;
  return leg_ == Leg::OnTheWayBack && (isDone || isTired);
}

Step Itinerary::Outside(const QuestInstance& quest, const Step& next) {
  const Step errand = NextOfErrand(), way = errand.Or(next);
  if (TurnsBack(way)) return Steps::ComeHome();
  const double stay = leg_ == Leg::InLevel ? Engine::Time::UnscaledNow() - hereSince_ : worthTheWay;
  // Whom he has come to meet may be on his way.
  const bool looksRound = errand_ && !errand.HoldsHim() && stay < secondsToLookRound;
  const bool isLeaving = !looksRound && (!way.IsToDo() || way.At == Steps::ComeHome().At);
  if (const Step fight = FightBesideFriends(isLeaving); fight.IsToDo()) return fight;
  if (looksRound) return {};
  const bool isDone = IsDoneHere(quest, way);
  // Nobody goes out for two logs.
  const bool isWorthIt = !errand_ || (!errand_->IsForMaterials() && errand_->Progress() != progress_);
  const bool isEarly = isLeaving && stay < worthTheWay && !isWorthIt && !Ways::IsAboutToFall();
  if (isEarly) return Steps::GatherHere().Or(way);
  return isDone ? Steps::ComeHome() : way;
}

bool Itinerary::CanGoOnWith(const Step& next) {
  const double now = Engine::Time::UnscaledNow();
  if (next.HoldsHim()) ledOnAt_ = now;
  return now < ledOnAt_ + betweenObjectives && !DeadEnds::Has(next);
}

static std::string ReasonToLeave(const QuestInstance& quest) {
  return LocalizationManager::LocalizeWithVar("UI_Txt_Bubble_GettingNowhere",
                                              LocalizationManager::Localize(quest.Data()->Title()));
}

// What is quickly done comes before any outing.
Step Itinerary::AtHome(const QuestInstance& quest, const Step& next) {
  const bool isForErrands = IsForErrands(quest), canGoOn = isForErrands || CanGoOnWith(next);
  const bool hasTime = IsALongWait(next) || isForErrands || !canGoOn,
             hasMeans = !next.SavesUp && LeavesHisMeansFree(quest);
  const auto isOpen = [](const Step& step) { return step.IsToDo() && !DeadEnds::Has(step); };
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
  if (!canGoOn && !errand.IsToDo()) DeadEnds::Reopen(quest.QuestID);  // there is nothing else for him
  progress_ = ProgressOfErrand();
  cost_ = errand.Cost;
  missing_ = Steps::MissingFor(cost_);
  Step step = errand.Or(next);
  // Errands wait for his weapon, and say nothing of it.
  if (hasTime && !step.HoldsHim()) step = Steps::Arm();
  const bool onlyWaits = next.Is == Step::Case::Nothing;  // as for his next fall
  if (!canGoOn && !onlyWaits && errand.IsToDo()) step.Reason = ReasonToLeave(quest);
  // His workshops go on while he is out, and over night.
  const Step work = step.LeadsOut() ? Steps::WorkAtHomeForHall() : Step();
  return isOpen(work) ? work : step;
}

// Before the first long wait, the first quests leave no time for anything else. One that he has chosen himself may have
// nothing for him.
Step Itinerary::Next(const QuestInstance& quest) {
  if (std::exchange(questID_, quest.QuestID) != quest.QuestID) {
    errand_ = nullptr;
    DeadEnds::Reopen(questID_);
  }
  const bool isHome = Profile().Map.IsInHomebase;
  const bool isBetweenScenes = !isHome && !Ways::IsInLevel() && !Profile().Map.IsInWorldMap;
  const bool isAtTheDoor = Profile().Outing.HasEncounter() && !Ways::IsInLevel();  // he has paid for that place
  if (Ways::IsOnTheRoad() || isBetweenScenes || isAtTheDoor) return {};
  if (const Step bandaging = Steps::BandageHimself(); bandaging.IsToDo()) return bandaging;
  Step next = Steps::ObjectiveOf(quest);
  next.Purpose = questID_;
  const bool isBeginner =
      PlayerFacts().HQLevel() < firstHallWithErrands && !quest.IsRepeatable() && !errand_ && !IsALongWait(next);
  if (isBeginner) return next;
  NoteWhereHeIs(isHome);
  if (Ways::IsInRaid()) return next;  // who leaves it has lost
  const Step step = isHome ? AtHome(quest, next) : Outside(quest, next);
  if (leg_ == Leg::AtHome || leg_ == Leg::OnTheWay) sentTo_ = step.Place;
  DeadEnds::NoteLook(step);
  return step;
}

}  // namespace Game
