#include "game/hud/input/key_shortcut.h"

#include "engine/input/input.h"
#include "engine/scene/game_object.h"
#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/events/handlers.h"
#include "engine/ui/events/pointer_event.h"
#include "game/ui/hub/ui_manager.h"

namespace Game {

void KeyShortcut::OnFrame() {
  if (!Engine::Input::Key(Key).WasPressed || Engine::Input::IsTyping()) return;
  const Menu* menu = Object().GetAbove<Menu>();
  if (!menu || !menu->UIManager || Menus().Top() != menu || menu->UIManager->TopInputBlocker->IsActive()) return;
  const auto& chat = menu->UIManager->ChatInterface;
  if (Key == Engine::KeyCode::Escape && chat && chat->InFullChat()) return;  // that closes first
  if (!Engine::CanvasGroup::AllowInteraction(Engine::RectTransform::Of(Object()))) return;
  Engine::Tell(&Object(), &Engine::IClickHandler::OnPointerClick, {});
}

}  // namespace Game
