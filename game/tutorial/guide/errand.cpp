/*
 * Picks a side goal for the time in which a quest can't go on, and gives the next waypoint towards
 * it. Beside steers on each call: away from home it follows the goal already chosen, at home it
 * offers small things, work and study first and then chooses anew. The goal is a quest, else a
 * building to save for, else a material, and Name gives its ID. Goals that led nowhere stay in
 * inVain_ under that ID until a call at home finds that the quest leaves no time for them.
 */
#include "game/tutorial/guide/errand.h"

#include "game/core/localization/localization_manager.h"
#include "game/data/player_facts.h"
#include "game/data/records/buildings/homebase_item_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/player_map.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/tutorial/guide/ways.h"
#include "game/tutorial/guide/ways_at_home.h"

namespace Game {

static constexpr int firstHallWithErrands = 2;

// An outing takes a minute or two.
static bool IsALongWait(const Waypoint& next) {
  constexpr double seconds = 60;
  return next.IsAWait() && Engine::TotalSeconds(next.Until->End - ServerClock::GetServerTime()) > seconds;
}

// It is met by doing others.
static bool IsForErrands(const QuestInstance& quest) {
  const auto objective = quest.Objective();
  return objective && objective->IsStarted() && objective->ObjectiveType == EObjectiveType::QuestCompleted;
}

// It needs neither his materials nor his builders, and he needs no weapon.
static bool LeavesHisMeansFree(const QuestInstance& quest) {
  const auto objective = quest.Objective();
  if (!objective || !objective->IsStarted() || !Ways::IsArmed()) return false;
  using enum EObjectiveType;
  const EObjectiveType type = objective->ObjectiveType;
  return type == EncounterStarted || type == EnemyKilled || type == DialogueCompleted || type == QuestCompleted;
}

// What is soon done comes first.
static int ReluctanceFor(const QuestInstance& quest) {
  // Lower wins in ChooseAnew: a daily quest that can be claimed (0) goes before a story quest (1),
  // which goes before a daily one still open (2).
  if (quest.IsReadyToClaim()) return 0;
  if (!quest.IsRepeatable()) return 1;
  return quest.IsDaily() ? 2 : quest.IsDailyBaseDefense() ? 3 : 4;
}

static std::string Invitation(const QuestInstance& errand) {
  return LocalizationManager::LocalizeWithVar("UI_Txt_Bubble_Meanwhile",
                                              LocalizationManager::Localize(errand.Data()->Title()));
}

void Errand::ChooseAnew(const QuestInstance& waiting) {
  quest_.reset();
  std::shared_ptr<QuestInstance> best;
  for (const auto& quest : Profile().Quests.Grimoire) {
    const bool isOpen = quest->IsActive() && quest->IsVisible() && quest.get() != &waiting &&
                        (!quest->IsEvent() || quest->IsReadyToClaim());
    if (!isOpen || quest->QuestID == Ways::questOfSpares || inVain_.contains(quest->QuestID)) continue;
    // On a tie the earlier quest of the book stays, and a way is only looked up for one that would
    // win.
    if (best && ReluctanceFor(*quest) >= ReluctanceFor(*best)) continue;
    if (Ways::ToObjectiveOf(*quest)) best = quest;
  }
  quest_ = best;
  if (!best) building_ = Ways::NextToSaveFor();
  // Cleared here so that the next line can fall back on a material.
  if (building_ && inVain_.contains(building_->ID())) building_ = nullptr;
  if (!best && !building_) material_ = Ways::ScarcestMaterial();
  if (material_ && inVain_.contains(material_->ID())) material_ = nullptr;
}

std::string Errand::Name() const {
  const auto errand = quest_.lock();
  return errand ? errand->QuestID : building_ ? building_->ID() : material_ ? material_->ID() : "";
}

// One that has led no farther than the map would do so again, as would one that he doesn't get on with at home.
void Errand::NoteWhereHeIs(bool isHome) {
  const bool hasReturned = std::exchange(isOut_, !isHome) && isHome;
  // Must come before the next line, which clears hasBeenInLevel_ at home. From the base to the map
  // and back puts the goal into inVain_; with a level in between it doesn't.
  if (hasReturned && !hasBeenInLevel_) inVain_.insert(Name());
  hasBeenInLevel_ = !isHome && (hasBeenInLevel_ || Ways::IsInLevel());
}

Waypoint Errand::Next() const {
  const auto errand = quest_.lock();
  if (errand && errand->IsActive()) return Ways::ToObjectiveOf(*errand).Because(Invitation(*errand));
  if (building_) return Ways::ToSaveFor(*building_);
  if (!material_) return {};
  // NoteWhereHeIs has cleared hasBeenInLevel_ if he is at home, so this holds only outside after a
  // level: he gathers in one level and is then sent back.
  const bool isOnHisWayBack = hasBeenInLevel_ && !Ways::IsInLevel();
  return isOnHisWayBack ? Ways::Home() : Ways::ToStockUpOn(*material_);
}

Waypoint Errand::Beside(const QuestInstance& quest) {
  if (Ways::IsOnTheRoad()) return {};
  const Waypoint next = Ways::ToObjectiveOf(quest);
  // Returns before NoteWhereHeIs, so none of the errand's state changes below that hall level.
  if (PlayerFacts().HQLevel() < firstHallWithErrands) return next;
  const bool isHome = !Ways::IsInLevel() && !Profile().Map.IsInWorldMap;
  NoteWhereHeIs(isHome);
  if (!isHome) {
    const Waypoint way = Next().Or(next);
    const bool isDone = !way && IsForErrands(quest) && !Ways::IsInRaid();  // the next errand begins at home
    return isDone ? Ways::Home() : way;
  }

  const bool hasTime = IsALongWait(next) || IsForErrands(quest);
  if (!hasTime) inVain_.clear();
  if (const Waypoint toSmallThings = Ways::ToSmallThings()) return toSmallThings;
  const auto work = LeavesHisMeansFree(quest) ? Ways::WorkForBuilders() : Ways::Work();
  wantedRow_ = work.Row;
  if (work.Next) return work.Next;
  if (const Waypoint toStudy = LeavesHisMeansFree(quest) ? Ways::ToStudy() : Waypoint()) return toStudy;
  const auto errand = quest_.lock();
  // At home the goal is dropped and chosen afresh on each look. Only a quest that is ready to
  // claim is kept, even if the waiting one leaves no more time.
  if (!errand || !errand->IsReadyToClaim()) {
    quest_.reset();
    building_ = nullptr;
    material_ = nullptr;
    if (hasTime) ChooseAnew(quest);
  }
  if (const auto chosen = quest_.lock()) wantedRow_ = "JournalMenu_" + chosen->QuestID;
  constexpr int mostLooksAtHome = 200;  // about a minute
  // The same name as at the last look counts up, another starts again at 0. Once past the limit
  // the name is in inVain_, so the next ChooseAnew passes it over, though this look still returns
  // it.
  looksAtHome_ = std::exchange(lastName_, Name()) == Name() ? looksAtHome_ + 1 : 0;
  if (looksAtHome_ > mostLooksAtHome) inVain_.insert(Name());
  return Next().Or(next);
}

}  // namespace Game
