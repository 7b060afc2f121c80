#pragma once

#include <string>

namespace Game::RecentPlaces {

// Since the game was started. Only the last few count.
void NoteVisit(const std::string& placeID);
int VisitsTo(const std::string& placeID);
int VisitsInARow(const std::string& placeID);  // the latest ones

}  // namespace Game::RecentPlaces
