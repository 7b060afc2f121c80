/*
 * Hands out a token that is made once and kept in the preferences. CheckDependencies answers
 * first, and the token follows a frame or more later, which leaves the caller time to subscribe to
 * TokenReceived.
 */
#include "engine/online/services/push_messages.h"

#include "engine/async/waits.h"
#include "engine/base/game_static.h"
#include "engine/base/guid.h"
#include "engine/device/preferences.h"

namespace Engine {

static constexpr std::string_view pushTokenKey = "PushToken";

static GameStatic<Event<const std::string&>> pushTokenReceived;

static Task<> HandOutPushToken() {
  co_await NextFrame{};
  if (!Preferences::Has(pushTokenKey)) {
    // Stored before it is raised, so that later runs hand out the same one.
    Preferences::SetText(pushTokenKey, ToText(Guid::New()));
    Preferences::Save();
  }
  pushTokenReceived->Raise(Preferences::Text(pushTokenKey));
}

Task<DependencyStatus> PushMessages::CheckDependencies() {
  co_await NextFrame{};
  (void)HandOutPushToken();
  co_return DependencyStatus::Available;
}

Event<const std::string&>& PushMessages::TokenReceived() {
  return *pushTokenReceived;
}

}  // namespace Engine
