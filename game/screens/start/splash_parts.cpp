/*
 * Drives small parts of the title, each on its own and without shared state: one object waits for
 * the start-up tasks, two texts are made clear, and a panel waits for the login.
 */
#include "game/screens/start/splash_parts.h"

#include "engine/device/device_facts.h"
#include "engine/device/digest.h"
#include "engine/online/services/reports.h"
#include "engine/ui/text/text_label.h"
#include "game/core/localization/localization_manager.h"
#include "game/loading/task_manager_component.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"

namespace Game {

void SplashMenu::OnStarted() {
  // The device's identifier is its login, and stays out of reports.
  Engine::EngineAnalytics::CustomEvent("seeSplash",
                                       {{"user", Engine::Sha256Text(Engine::DeviceFacts::Get().UniqueIdentifier)}});

  auto* tasks = FindTasks();
  if (!toHide || !tasks || tasks->IsLoaded()) return;
  toHide->SetActive(false);
  // The lambda holds its own reference to the object and the subscription is made on toHide, so
  // neither uses SplashMenu itself.
  tasks->LoadingTaskCompleted.Subscribe(*toHide, [hidden = toHide] { hidden->SetActive(true); });
}

void SplashTap::OnDisabled() {
  if (title && tapLabel) title->Color.a = tapLabel->Color.a = 0;
}

void ConnectingPanel::OnFrame() {
  NetManager* net = FindNet();
  // The flag is set only once a NetManager exists, since the test stops at the first true; until
  // then each frame tries again.
  if (!net || std::exchange(didInit_, true)) return;
  // A login that is already done is handled at once, rather than awaited through the event.
  if (net->Connection.ConnectedToBackend()) return OnBackendConnected(true);
  Engine::Log::Information("Waiting for the login");
  net->OnBackendConnected.Subscribe<&ConnectingPanel::OnBackendConnected>(*this);
}

void ConnectingPanel::OnBackendConnected(bool success) {
  Engine::Log::Information(success ? "The backend is connected: the shield is removed" : "The login failed");
  if (success) return Object().SetActive(false);
  // After a failure the shield stays up with this text.
  Text->SetText(LocalizationManager::Localize("UI_Txt_LoginFailed"));
}

}  // namespace Game
