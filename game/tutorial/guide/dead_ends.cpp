#include "game/tutorial/guide/dead_ends.h"

#include <algorithm>
#include <deque>
#include <map>
#include <utility>

#include "engine/base/find.h"
#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "engine/base/newest.h"
#include "engine/scene/frame_loop.h"
#include "game/items/inventories/category_inventory.h"
#include "game/items/usable_item_instance.h"
#include "game/profile/buildings/homebase_item_instance.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/player/player_experience.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/profile/stock/player_inventories.h"
#include "game/tutorial/guide/out_of_reach.h"
#include "game/tutorial/guide/step.h"
#include "game/tutorial/guide/ways.h"

namespace Game::DeadEnds {

using Possessions = std::map<std::string, int>;

// Since something last came of what he did.
struct Tries {
  std::map<std::pair<std::string, std::string>, int> Touches{};  // by the deed, and the name of what was marked for it
  double Seconds = 0;                                            // in a level
};

static Engine::GameStatic<std::map<std::string, double>> deadEnds;  // since which of the game's seconds
static Engine::GameStatic<Tries> tries;
static Engine::GameStatic<std::deque<Possessions>> lastPossessions;
static Engine::GameStatic<double> lastLook;
static Engine::GameStatic<bool> hasTriedHere;  // in the last level

bool Has(const std::string& pursuit) {
  constexpr double secondsUntilRetry = 600;
  const double* since = Engine::ValueOrNone(*deadEnds, pursuit);
  return since && Engine::Time::UnscaledNow() < *since + secondsUntilRetry;
}

bool Has(const Step& step) {
  return Has(step.Purpose) || Has(step.Deed);
}

void Add(const std::string& pursuit) {
  if (pursuit.empty()) return;
  (*deadEnds)[pursuit] = Engine::Time::UnscaledNow();
  Engine::Log::Information("The marker's advice has led nowhere: {0}", pursuit);  // perhaps there is a wall to mend
}

void Reopen(const std::string& pursuit) {
  deadEnds->erase(pursuit);
}

// What he owns and where he has it, and what he has achieved. Food and water aren't among it, as he spends them on any
// way.
static Possessions PresentPossessions() {
  Possessions counts{{"experience", Profile().Experience.TotalXPGained()}};
  for (const auto& item : Profile().Equipment.GetEquippedItems()) ++counts["worn " + item->ID()];
  for (const auto& item : Profile().Equipment.GetNonEquippedItems()) counts[item->ID()] += item->Quantity();
  for (const auto& carried : Profile().Inventories.Backpack) {
    for (const auto& item : carried->GetAllItems()) counts["carried " + item->ID()] += item->Quantity();
  }
  for (const auto& item : Profile().Inventories.lostInventory->GetAllItems()) ++counts["lost " + item->ID()];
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
static void NoteWhatHasCome() {
  constexpr size_t remembered = 12;
  Possessions now = PresentPossessions();
  if (std::ranges::count(*lastPossessions, now) > 0) return;
  *tries = {};
  Engine::AddToNewest(remembered, *lastPossessions, std::move(now));
}

void BeginLevel() {
  tries->Seconds = 0;
  *hasTriedHere = false;
}

bool HasTriedHere() {
  return *hasTriedHere;
}

static void NoteTimeInLevel(const Step& step, double seconds) {
  constexpr double patience = 180;
  *hasTriedHere = true;
  NoteWhatHasCome();
  tries->Seconds += seconds;
  if (tries->Seconds < patience) return;
  *tries = {};
  Add(step.Purpose);
}

void NoteTouch(const Step& step) {
  constexpr int most = 6;
  constexpr double ofAStroke = 0.5;  // seconds
  if (Ways::IsInLevel()) return NoteTimeInLevel(step, ofAStroke);
  NoteWhatHasCome();
  if (++tries->Touches[{step.Deed, step.At.Object->Name}] < most) return;
  *tries = {};
  Add(step.Purpose);
  Add(step.Deed);
}

void NoteLook(const Step& step) {
  constexpr double longest = 1;  // longer ones were waits for a scene
  const double now = Engine::Time::UnscaledNow(), seconds = std::min(longest, now - std::exchange(*lastLook, now));
  if (!Ways::HeadsFor(step.At)) return;
  OutOfReach::NoteTimeBeside(*step.At.Object, seconds);
  NoteTimeInLevel(step, seconds);
}

}  // namespace Game::DeadEnds
