#include "engine/online/services/push_messages.h"

#include "engine/async/waits.h"
#include "engine/base/game_static.h"
#include "engine/base/guid.h"
#include "engine/device/preferences.h"

namespace Engine {

static constexpr std::string_view pushTokenKey = "PushToken";
static constexpr std::string_view pushPermissionKey = "PushPermissionRequested";

static GameStatic<Event<const std::string&>> pushTokenReceived;

static Task<> HandOutPushToken() {
  co_await NextFrame{};
  if (!Preferences::Has(pushTokenKey)) {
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

void PushMessages::RequestPermission() {
  Preferences::SetInteger(pushPermissionKey, 1);
}

bool PushMessages::IsPermissionRequested() {
  return Preferences::Integer(pushPermissionKey) != 0;
}

}  // namespace Engine
