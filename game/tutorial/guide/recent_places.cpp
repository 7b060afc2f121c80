#include "game/tutorial/guide/recent_places.h"

#include <algorithm>
#include <deque>
#include <map>

#include "engine/base/game_static.h"

namespace Game::RecentPlaces {

static Engine::GameStatic<std::deque<std::string>> visits;

static Engine::GameStatic<std::map<std::string, int>> falls;

void NoteFall(const std::string& placeID) {
  ++(*falls)[placeID];
}

int FallsAt(const std::string& placeID) {
  const auto found = falls->find(placeID);
  return found == falls->end() ? 0 : found->second;
}

void NoteVisit(const std::string& placeID) {
  constexpr size_t remembered = 4;
  visits->push_back(placeID);
  if (visits->size() > remembered) visits->pop_front();
}

int VisitsTo(const std::string& placeID) {
  return static_cast<int>(std::ranges::count(*visits, placeID));
}

}  // namespace Game::RecentPlaces
