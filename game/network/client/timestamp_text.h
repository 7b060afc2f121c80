#pragma once

#include <string>

namespace Game {

// Milliseconds as plain digits, with a fraction if there is one: as they stand in records and in the names of rooms.
std::string TimestampText(double milliseconds);

}  // namespace Game
