#include "game/profile/profile_part.h"

#include <algorithm>

namespace Game {

void ProfileChanges::MarkProfileAsChanged(int maxInterval) {
  ProfileChanged = true;
  if (maxInterval == 0) return;
  NextSaveDate = std::min(NextSaveDate, Engine::DeviceClock::Utc() + std::chrono::seconds(maxInterval));
}

}  // namespace Game
