#include "game/tutorial/guide/errand.h"

#include "game/core/localization/localization_manager.h"
#include "game/data/player_facts.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/player_map.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/quest_instance.h"
#include "game/tutorial/guide/ways.h"
#include "game/tutorial/guide/ways_at_home.h"

namespace Game {

static constexpr int firstHallWithErrands = 2;

// An outing takes longer than what is over before that. Who waits for his smith lacks a weapon.
static bool IsALongWait(const Waypoint& next) {
  constexpr double seconds = 300;
  return next.IsAWait() && Profile().Homebase.GetFirstBuildingInConstruction() &&
         Engine::TotalSeconds(next.Until->End - ServerClock::GetServerTime()) > seconds;
}

// What is soon done comes first.
static int ReluctanceFor(const QuestInstance& quest) {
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
    const bool isOpen = quest->IsActive() && quest->IsVisible() && !quest->IsEvent() && quest.get() != &waiting;
    if (!isOpen || quest->QuestID == Ways::questOfSpares || inVain_.contains(quest->QuestID)) continue;
    if (best && ReluctanceFor(*quest) >= ReluctanceFor(*best)) continue;
    if (Ways::ToObjectiveOf(*quest)) best = quest;
  }
  quest_ = best;
}

Waypoint Errand::Beside(const QuestInstance& quest) {
  const Waypoint next = Ways::ToObjectiveOf(quest);
  if (PlayerFacts().HQLevel() < firstHallWithErrands) return next;
  const bool isHome = !Ways::IsInLevel() && !Profile().Map.IsInWorldMap;
  auto errand = quest_.lock();
  const bool hasReturned = std::exchange(isOut_, !isHome) && isHome;
  if (hasReturned && errand && !hasBeenInLevel_) inVain_.insert(errand->QuestID);
  hasBeenInLevel_ = !isHome && (hasBeenInLevel_ || Ways::IsInLevel());
  if (isHome && !IsALongWait(next)) inVain_.clear();
  if (isHome && !(errand && errand->IsReadyToClaim())) {
    IsALongWait(next) ? ChooseAnew(quest) : quest_.reset();
    errand = quest_.lock();
  }
  const Waypoint toErrand = errand && errand->IsActive() ? Ways::ToObjectiveOf(*errand) : Waypoint();
  if (!toErrand) return next;
  return isHome ? toErrand.Because(Invitation(*errand)) : toErrand;
}

}  // namespace Game
