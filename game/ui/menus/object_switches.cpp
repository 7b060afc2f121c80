/*
 * Two components switch objects on and off: one toggles a single object, the other hides a layer's
 * graphics and later shows that same set.
 */
#include "game/ui/menus/object_switches.h"

#include "engine/scene/scene.h"
#include "engine/ui/graphics/graphic.h"

namespace Game {

void ActivateMenu::OnStarted() {
  if (Menu) Menu->SetActive(false);
}

void ActivateMenu::ActivateMenuFonction() {
  if (Menu) Menu->SetActive(!Menu->IsActiveSelf());
}

void Hide_UIComponents::ShowHomebaseUI(bool showHomebaseUI) {
  if (!showHomebaseUI) {
    uiItems.clear();
    const int layer = Engine::Layers::Number("Homebase");
    for (const Engine::Graphic* graphic : Engine::Scenes::FindAll<Engine::Graphic>()) {
      if (graphic->Object().Layer() == layer) uiItems.emplace_back(graphic->Object());
    }
  }
  for (const Engine::Ref<Engine::GameObject>& item : uiItems) {
    // An object destroyed since the hiding leaves an empty reference, which is skipped.
    if (item) item->SetActive(showHomebaseUI);
  }
}

}  // namespace Game
