/*
 * Switches the camera for the character's picture by the menu changes it is told of. The camera is
 * off whenever the component is enabled, until a menu that shows the character is pushed.
 */
#include "game/ui/look/character_preview_camera.h"

#include "engine/render/cameras/camera.h"
#include "game/ui/menus/menu_stack.h"

namespace Game {

void EnableCustomizableCharacterCamera::ActivateRenderCamera(bool toggle) {
  if (!RenderCamera) RenderCamera = Object().GetBelow<Engine::Camera>();
  if (RenderCamera) RenderCamera->SetEnabled(toggle);
}

void EnableCustomizableCharacterCamera::MenuEventHandler_OnMenuChanged(MenuStack*,
                                                                       const MenuStackChangeParams& change) {
  using Action = MenuStackChangeParams::ActionType;
  const auto* menu = dynamic_cast<const ICharacterPreviewMenu*>(change.Target.Get());
  if (menu && change.Action != Action::None) {
    // Any other action on such a menu switches the camera off; menus of other kinds leave it as it
    // is.
    ActivateRenderCamera(change.Action == Action::Push && menu->ShowsCharacter());
  }
}

}  // namespace Game
