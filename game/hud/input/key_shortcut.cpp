/*
 * A press of one key becomes a click on the component's own object, provided that two tests pass.
 * The first depends on place: inside a menu TakesInput decides, elsewhere what lies at mid-screen
 * does. The second asks the canvas groups around the object.
 */
#include "game/hud/input/key_shortcut.h"

#include "engine/device/screen.h"
#include "engine/input/input.h"
#include "engine/scene/game_object.h"
#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/events/event_system.h"
#include "engine/ui/events/handlers.h"
#include "engine/ui/events/pointer_event.h"
#include "game/ui/hub/ui_manager.h"

namespace Game {

bool KeyShortcut::TakesInput(const Menu& menu) const {
  if (!menu.UIManager || Menus().Top() != &menu || menu.UIManager->TopInputBlocker->IsActive()) return false;
  const auto& chat = menu.UIManager->ChatInterface;
  // Only Escape yields to a chat in full view; other keys still pass, and so does Escape where
  // there is no chat.
  return Key != Engine::KeyCode::Escape || !chat || !chat->InFullChat();  // that closes first
}

// The title has no menus, but popups may lie over it.
static bool IsInMiddleOfScreen(const Engine::GameObject& object) {
  const Engine::GameObject* hit = Engine::EventSystem::HitAt(Engine::Screen::Size() / 2.0f);
  return hit && hit->IsBelow(object);
}

void KeyShortcut::OnFrame() {
  if (!Engine::Input::Key(Key).WasPressed || Engine::Input::IsTyping()) return;
  const Menu* menu = Object().GetAbove<Menu>();
  if (!(menu ? TakesInput(*menu) : IsInMiddleOfScreen(Object()))) return;
  if (!Engine::CanvasGroup::AllowInteraction(Engine::RectTransform::Of(Object()))) return;
  Engine::Tell(&Object(), &Engine::IClickHandler::OnPointerClick, {});
}

}  // namespace Game
