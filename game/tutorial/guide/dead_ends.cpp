#include "game/tutorial/guide/dead_ends.h"

#include <algorithm>

#include "engine/base/find.h"
#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "engine/input/input.h"
#include "engine/scene/frame_loop.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/player/player_experience.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/tutorial/guide/out_of_reach.h"
#include "game/tutorial/guide/steps.h"

namespace Game {

static Engine::GameStatic<std::map<std::string, double>> deadEnds;  // since which of the game's seconds

bool DeadEnds::Has(const std::string& pursuit) {
  constexpr double secondsUntilRetry = 600;
  const double* since = Engine::ValueOrNone(*deadEnds, pursuit);
  return since && Engine::Time::UnscaledNow() < *since + secondsUntilRetry;
}

void DeadEnds::Add(const std::string& pursuit) {
  if (pursuit.empty()) return;
  (*deadEnds)[pursuit] = Engine::Time::UnscaledNow();
  Engine::Log::Information("The marker's advice has led nowhere: {0}", pursuit);  // perhaps there is a wall to mend
}

void DeadEnds::Reopen(const std::string& pursuit) {
  deadEnds->erase(pursuit);
}

// What he owns and has achieved. Food and water aren't among it, as he spends them on any way.
static std::map<std::string, int> Achievements() {
  std::map<std::string, int> counts{{"experience", Profile().Experience.TotalXPGained()}};
  for (const auto& items : {Profile().Equipment.GetNonEquippedItems(), Profile().Equipment.GetEquippedItems()}) {
    for (const auto& item : items) counts[item->ID()] += item->Quantity();
  }
  for (const auto& building : Profile().Homebase.Buildings) {
    counts["buildings"] += building->Level() + (building->Revealed() ? 1 : 0);
  }
  for (const auto& quest : Profile().Quests.Grimoire) {
    if (quest->IsCompleted()) ++counts["quests"];
    for (const auto& objective : quest->Objectives()) {
      counts[quest->QuestID] += objective->ProgressCount() + (objective->IsCompleted() ? 1 : 0);
    }
  }
  return counts;
}

// What is only put to and fro brings nothing.
bool DeadEnds::HasGained() {
  std::map<std::string, int> now = Achievements();
  bool hasGained = false;
  for (const auto& [thing, count] : now) {
    int& most = most_[thing];
    hasGained = hasGained || count > most;
    most = std::max(most, count);
  }
  if (hasGained) most_ = std::move(now);
  return hasGained;
}

// Who has put the game aside for a while loses nothing by it.
bool DeadEnds::IsAtIt() {
  constexpr double rest = 20;  // seconds
  const Engine::GameObject* himself = Ways::Himself();
  const Engine::Vector3 place = himself ? himself->Transform.Position() : Engine::Vector3(0, 0, 0);
  const bool moves = std::exchange(lastPlace_, place) != place || Engine::Input::Mouse().IsHeld;
  if (moves) lastMove_ = lastLook_;
  return lastLook_ < lastMove_ + rest;
}

bool DeadEnds::NoteStep(const Step& step, const std::string& purpose, double patience) {
  constexpr double longestLook = 1;  // longer ones were waits for a scene
  const double now = Engine::Time::UnscaledNow(), look = std::min(longestLook, now - std::exchange(lastLook_, now));
  if (HasGained()) {
    secondsInVain_ = 0;
    tried_.clear();
  }
  if (step.IsAWait() || (step.At && !IsAtIt())) return false;
  if (step.At && Ways::IsInLevel()) OutOfReach::NoteTimeBeside(*step.At.Object, look);
  tried_.insert({purpose, step.Deed});
  secondsInVain_ += look;
  if (secondsInVain_ < patience) return false;
  secondsInVain_ = 0;
  tried_.erase(Steps::ComeHome().Deed);
  for (const std::string& each : std::exchange(tried_, {})) Add(each);
  return true;
}

}  // namespace Game
