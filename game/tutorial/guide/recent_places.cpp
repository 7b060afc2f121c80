#include "game/tutorial/guide/recent_places.h"

#include <algorithm>
#include <deque>
#include <map>

#include "engine/base/find.h"
#include "engine/base/game_static.h"

namespace Game::RecentPlaces {

struct Falls {
  int Count = 0, VisitsSince = 0;
};

static Engine::GameStatic<std::deque<std::string>> visits;
static Engine::GameStatic<std::map<std::string, Falls>> falls;

void NoteFall(const std::string& placeID) {
  Falls& here = (*falls)[placeID];
  here = {.Count = here.Count + 1};
}

static Falls FallsIn(const std::string& placeID) {
  const Falls* found = Engine::ValueOrNone(*falls, placeID);
  return found ? *found : Falls();
}

int FallsAt(const std::string& placeID) {
  return FallsIn(placeID).Count;
}

int VisitsBeforeReturnTo(const std::string& placeID) {
  return (*falls)[placeID].VisitsSince;
}

void NoteVisit(const std::string& placeID) {
  constexpr size_t remembered = 6;
  for (auto& [place, fallsThere] : *falls) ++fallsThere.VisitsSince;
  visits->push_back(placeID);
  if (visits->size() > remembered) visits->pop_front();
}

int VisitsTo(const std::string& placeID) {
  return static_cast<int>(std::ranges::count(*visits, placeID));
}

int VisitsInARow(const std::string& placeID) {
  const auto other =
      std::find_if(visits->rbegin(), visits->rend(), [&](const auto& visit) { return visit != placeID; });
  return static_cast<int>(other - visits->rbegin());
}

}  // namespace Game::RecentPlaces
