/*
 * Keeps the last six visits in their order, the newest at the back, and counts in them.
 */
#include "game/tutorial/guide/recent_places.h"

#include <algorithm>
#include <deque>

#include "engine/base/game_static.h"
#include "engine/base/newest.h"

namespace Game::RecentPlaces {

static Engine::GameStatic<std::deque<std::string>> visits;

void NoteVisit(const std::string& placeID) {
  constexpr size_t remembered = 6;
  Engine::AddToNewest(remembered, *visits, placeID);
}

int VisitsTo(const std::string& placeID) {
  return static_cast<int>(std::ranges::count(*visits, placeID));
}

// Counts back from the newest visit: after A, B, B it gives 2 for B and 0 for A.
int VisitsInARow(const std::string& placeID) {
  const auto other =
      std::find_if(visits->rbegin(), visits->rend(), [&](const auto& visit) { return visit != placeID; });
  return static_cast<int>(other - visits->rbegin());
}

}  // namespace Game::RecentPlaces
