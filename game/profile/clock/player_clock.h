#pragma once

#include <functional>

#include "engine/base/event.h"
#include "game/profile/profile_part.h"

namespace Game {

class SavedClock {
 protected:
  friend class SavedProfile;
  Engine::DateTime lastServerTime_;
};

// Keeps the ServerClock right.
class PlayerClock : public ProfilePart, public SavedClock {
 public:
  using ProfilePart::ProfilePart;

  Engine::Event<> onServerTimeUpdated;  // by the first answer, and by those that come twice a minute
  bool IsTimerSyncWithServer = false;   // it has been raised
  // By how much, against what the profile knows: somebody has put the server's clock right, or it is another server.
  Engine::Event<Engine::TimeSpan> WasSetBack;

  void UpdateServerTime(std::function<void()> callback = {});  // asks the backend, if the player is logged in
  void GoOnFromSave();                                         // until the backend has answered
  void Run(bool isLoggedIn);                                   // once a frame

 private:
  void TakeServerTime(Engine::DateTime time);

  double secondsToNextServerTime_ = 0;
  bool fetchedServerTime_ = false;
};

}  // namespace Game
