/*
 * Logs errors on a player's behalf from watches that share two counters of attempts. NoteAttempt
 * raises both; NotePause clears one, and a change in the lasting facts clears the other. Look does
 * its work at most twice a second: it checks for gain, then for outings, then for a way on, and at
 * last logs the struck-off advice that the log subscriber has collected.
 */
#include "app/script/dawdling/advocate.h"

#include <algorithm>

#include "app/script/view.h"
#include "engine/base/log.h"
#include "engine/scene/frame_loop.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/buildings/recipe_data.h"
#include "game/data/records/items/resource_data.h"
#include "game/data/tables/recipe_tables.h"
#include "game/items/usable_item_instance.h"
#include "game/loading/scene_changer.h"
#include "game/profile/buildings/player_homebase.h"
#include "game/profile/buildings/queue_buildings.h"
#include "game/profile/map/player_map.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/stock/player_resources.h"
#include "game/tutorial/guide/steps.h"

namespace App {

using Game::Profile;

static constexpr double secondsBetweenLooks = 0.5;

Advocate::Advocate() {
  // A line is judged when it is written, by the attempts made so far. Look logs the complaint
  // later, outside this callback.
  Engine::Log::Written().Subscribe(*this, [this](Engine::LogLevel, const std::string& line) {
    if (line.starts_with("The marker's advice has led nowhere") && !HasTried()) struckOff_.push_back(line);
  });
}

void Advocate::NoteAttempt() {
  ++attemptsSinceGain_;
  ++attemptsSincePause_;
  wasOut_ = !Profile().Map.IsInHomebase;
}

void Advocate::NotePause() {
  attemptsSincePause_ = 0;
}

// An outing is judged once he is home, also when he has paused on the way.
bool Advocate::HasTried() const {
  constexpr int fewest = 4;
  const bool hasJustReturned = wasOut_ && Profile().Map.IsInHomebase;
  return (attemptsSincePause_ > 0 || hasJustReturned) && attemptsSinceGain_ >= fewest;
}

static bool IsAtHomeOrOnMap() {
  return !Game::SceneChanger().IsLoading() && !Game::Ways::IsInLevel() && !Game::Ways::IsOnTheRoad();
}

enum class Supply { Lacking, Makeable, InWork };

// A recipe whose workshop neither has the product queued nor could start it doesn't settle the
// matter: the next recipe is tried.
static Supply SupplyOf(Game::ResourceData* product) {
  for (const Game::TransformationData* recipe : Game::MetaData().Recipes.GetTransformationData(nullptr)) {
    const auto workshop = std::dynamic_pointer_cast<Game::TransformBuildingInstance>(
        Profile().Homebase.GetFirstFacilityOfSubCategory(recipe->SubCategory()));
    if (!workshop || !workshop->Revealed() || !recipe->Output().Contains(product)) continue;
    const auto isIt = [&](const auto& item) { return item->ID() == product->ID(); };
    if (std::ranges::any_of(workshop->GetQueue()->GetAllItems(), isIt)) return Supply::InWork;
    if (workshop->ValidateTransformItem(recipe) == Game::ResponseStatus::Success) return Supply::Makeable;
  }
  return Supply::Lacking;
}

// When nothing else is in the way of his next hall.
static std::string LeftToMakeForNextHall() {
  // One resource that is lacking empties the result. With one in work and another makeable, the
  // latter is returned; with all in work, nothing is left for him to do.
  std::string left;
  for (const auto& [resource, missing] : Profile().Resources.GetMissingResources(Game::Steps::CostOfNextHall())) {
    const Supply supply = SupplyOf(resource);
    if (supply == Supply::Lacking) return "";
    if (supply == Supply::Makeable) left = resource->ID();
  }
  return left;
}

// Something else may have come first, once.
void Advocate::WatchWhatIsMade() {
  const bool isHome = Profile().Map.IsInHomebase;
  // leftToMake_ still holds what the last look at home found, as it is renewed only at the end.
  // The second such outing in a row is logged; a third gives 3 and stays silent.
  const bool isLedAway = std::exchange(wasHome_, isHome) && !isHome && attemptsSincePause_ > 0;
  if (isLedAway) outingsInstead_ = leftToMake_.empty() ? 0 : outingsInstead_ + 1;
  if (isLedAway && outingsInstead_ == 2) {
    Engine::Log::Error("He is led away from home again, and only has to make {0} for his next hall.", leftToMake_);
  }
  leftToMake_ = isHome ? LeftToMakeForNextHall() : "";
}

void Advocate::Look() {
  const double now = Engine::Time::UnscaledNow();
  if (now < nextLook_) return;
  nextLook_ = now + secondsBetweenLooks;
  WatchForGain();
  WatchWhatIsMade();
  WatchForWayOn(now);
  for (const std::string& line : std::exchange(struckOff_, {})) {
    Engine::Log::Error("He hasn't tried it: {0}", line);
  }
}

void Advocate::WatchForGain() {
  Facts present = LastingFacts();
  if (present == lasting_) return;
  lasting_ = std::move(present);
  attemptsSinceGain_ = 0;
}

void Advocate::WatchForWayOn(double now) {
  constexpr double longest = 10;  // seconds
  if (!IsAtHomeOrOnMap() || SeesWhatToDo()) {
    sawWhatToDo_ = now;
    hasComplained_ = false;
  }
  // The exchange comes after the check of the time, so that the complaint counts as made only once
  // the 10 s are over.
  if (now < sawWhatToDo_ + longest || std::exchange(hasComplained_, true)) return;
  Engine::Log::Error("He sees nothing to do: {0}", Whereabouts());
}

}  // namespace App
