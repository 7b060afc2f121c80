#include "game/profile/profile_part.h"

#include <algorithm>

namespace Game {

void ProfileChanges::MarkProfileAsChanged(int maxInterval) {
  ProfileChanged = true;
  if (maxInterval == 0) return;
  NextSaveDate = std::min(NextSaveDate, Engine::DeviceClock::Utc() + std::chrono::seconds(maxInterval));
}

ProfilePart::ProfilePart(ProfileChanges& changes) : changes_(changes) {
  changes.ProfileEnded.Subscribe<&ProfilePart::End>(*this);
}

// It is freed somewhat later.
void ProfilePart::End() {
  EndTasksForGood();
  EndLife();
}

}  // namespace Game
