/*
 * Collects change marks from the profile's parts into one shared save date, and ends each part
 * with the profile.
 */
#include "game/profile/profile_part.h"

#include <algorithm>

namespace Game {

void ProfileChanges::MarkProfileAsChanged(int maxInterval) {
  ProfileChanged = true;
  if (maxInterval == 0) return;
  // A call can only bring the save forward: after 30, a call with 300 changes nothing.
  NextSaveDate = std::min(NextSaveDate, Engine::DeviceClock::Utc() + std::chrono::seconds(maxInterval));
}

ProfilePart::ProfilePart(ProfileChanges& changes) : changes_(changes) {
  changes.ProfileEnded.Subscribe<&ComponentPart::End>(*this);
}

}  // namespace Game
