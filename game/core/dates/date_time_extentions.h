#pragma once

#include "engine/base/date.h"

namespace Game::DateTimeExtentions {

bool IsBetween(Engine::DateTime date, Engine::DateTime from, Engine::DateTime to);  // both ends included
// To the nearest second, halves to the even one; 0 when the date has passed.
int RemainingTimeInSeconds(Engine::DateTime date, Engine::DateTime currentTime);

}  // namespace Game::DateTimeExtentions
