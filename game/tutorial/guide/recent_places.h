#pragma once

#include <string>

namespace Game::RecentPlaces {

// Since the game was started

// Only the last few count.
void NoteVisit(const std::string& placeID);
int VisitsTo(const std::string& placeID);
int VisitsInARow(const std::string& placeID);  // the latest ones

void NoteFall(const std::string& placeID);
int FallsAt(const std::string& placeID);  // all of them count

// To any place, since he fell there, or since this was asked first.
int VisitsBeforeReturnTo(const std::string& placeID);

}  // namespace Game::RecentPlaces
