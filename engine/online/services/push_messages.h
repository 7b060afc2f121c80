#pragma once

#include <string>

#include "engine/async/task.h"
#include "engine/base/enumeration.h"
#include "engine/base/event.h"

namespace Engine {

GAME_ENUM(DependencyStatus, Available, Unavailable)

// The device has a token that the backend can be told. No message is ever sent to it.
class PushMessages {
 public:
  // Ends in a later frame; TokenReceived is raised after that.
  static Task<DependencyStatus> CheckDependencies();
  static Event<const std::string&>& TokenReceived();

  static void RequestPermission() {}  // this device asks nobody for leave
};

}  // namespace Engine
