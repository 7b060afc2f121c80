#include "game/tutorial/guide/errand.h"

#include "game/core/localization/localization_manager.h"
#include "game/data/player_facts.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/player_map.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/quest_instance.h"
#include "game/tutorial/guide/ways.h"
#include "game/tutorial/guide/ways_at_home.h"

namespace Game {

static constexpr int firstHallWithErrands = 2;

// An outing takes longer than what is over before that.
static bool IsALongWait(const Waypoint& next) {
  constexpr double seconds = 300;
  return next.IsAWait() && Engine::TotalSeconds(next.Until->End - ServerClock::GetServerTime()) > seconds;
}

// What is soon done comes first. A week's quests are done by the way.
static int ReluctanceFor(const QuestInstance& quest) {
  if (quest.IsReadyToClaim()) return 0;
  if (!quest.IsRepeatable()) return 1;
  return quest.IsDaily() ? 2 : 3;
}

static std::shared_ptr<QuestInstance> ErrandBeside(const QuestInstance& waiting) {
  std::shared_ptr<QuestInstance> best;
  for (const auto& quest : Profile().Quests.Grimoire) {
    const bool isOpen =
        quest->IsActive() && quest->IsVisible() && !quest->IsEvent() && !quest->IsWeekly() && quest.get() != &waiting;
    if (!isOpen || quest->QuestID == Ways::questOfSpares) continue;
    if (best && ReluctanceFor(*quest) >= ReluctanceFor(*best)) continue;
    if (Ways::ToObjectiveOf(*quest)) best = quest;
  }
  return best;
}

static std::string Invitation(const QuestInstance& errand) {
  return LocalizationManager::LocalizeWithVar("UI_Txt_Bubble_Meanwhile",
                                              LocalizationManager::Localize(errand.Data()->Title()));
}

Waypoint Errand::Beside(const QuestInstance& quest) {
  const Waypoint next = Ways::ToObjectiveOf(quest);
  if (PlayerFacts().HQLevel() < firstHallWithErrands) return next;
  const bool isHome = !Ways::IsInLevel() && !Profile().Map.IsInWorldMap;
  const auto current = quest_.lock();
  if (isHome && !(current && current->IsReadyToClaim())) quest_.reset();
  if (isHome && quest_.expired() && IsALongWait(next)) quest_ = ErrandBeside(quest);
  const auto chosen = quest_.lock();
  const Waypoint toErrand = chosen && chosen->IsActive() ? Ways::ToObjectiveOf(*chosen) : Waypoint();
  if (!toErrand) return next;
  return isHome ? toErrand.Because(Invitation(*chosen)) : toErrand;
}

}  // namespace Game
