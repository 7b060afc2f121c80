/*
 * Opens the console by button or key, shows the frame rate and remembers the building selected
 * last. It listens to cheat events from its creation to its destruction, and checks each frame
 * whether cheats are allowed before it heeds the key or shows the button. It also hands the
 * console a way to fetch the save file.
 */
#include "game/debug/console/debug_menu_component.h"

#include "engine/base/numbers.h"
#include "engine/scene/frame_loop.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/text/text_label.h"
#include "game/debug/console/debug_console.h"
#include "game/network/client/net_configuration.h"
#include "game/network/net_manager.h"
#include "game/profile/cheat_flags.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/save/player_save.h"

namespace Game {

// A weak pointer doesn't keep the building alive, so whoever reads it must be ready to find it
// gone.
static Engine::GameStatic<std::weak_ptr<HomebaseItemInstance>> selectedBuilding;

std::weak_ptr<HomebaseItemInstance>& DebugMenuComponent::SelectedBuilding() {
  return *selectedBuilding;
}

void DebugMenuComponent::OnCreated() {
  Event::CheatEventDispatcher::Register(*this);
  DebugButton->Clicked.Subscribe<&DebugMenuComponent::OnClick>(*this);
  // The save is read when the console asks, not now, so what is shared is current. The function
  // captures nothing and doesn't depend on this component's life.
  Console->SaveFileProvider = [] {
    return std::vector<Engine::TextAsset>{{"SaveFile.json", Profile().Save.GetSaveAsString()}};
  };
}

void DebugMenuComponent::OnDestroyed() {
  Event::CheatEventDispatcher::Unregister(*this);
}

void DebugMenuComponent::OnFrame() {
  ShowFrameRate();
  const NetManager* net = FindNet();
  if (!net || !net->Configuration.CheatsEnabled()) return;
  if (Cheats().ShowButton) DebugButton->Object().SetActive(true);
  if (Engine::Input::Key(Engine::KeyCode::F1).WasPressed) Console->IsShown() ? Console->Hide() : Console->Show();
}

void DebugMenuComponent::ShowFrameRate() {
  FpsText->Object().SetActive(Cheats().ShowFPS);
  const float seconds = Engine::Time::UnscaledDelta();
  // A frame of no length is skipped, as it would divide by zero; 0.02 seconds give "FPS:50".
  if (Cheats().ShowFPS && seconds > 0) FpsText->SetText(Engine::Format("FPS:{0}", Engine::ToInteger(1 / seconds)));
}

void DebugMenuComponent::OnClick() {
  Console->Show();
}

void DebugMenuComponent::CheatsEventHandler_OnEnableDebugger(bool enable) {
  Object().SetActive(enable);
}

void DebugMenuComponent::CheatsEventHandler_OnBuildingSelected(Building building) {
  SelectedBuilding() = building;
}

}  // namespace Game
