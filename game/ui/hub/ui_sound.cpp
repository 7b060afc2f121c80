/*
 * Passes a sound's name to the global sound component, and does nothing while there is none.
 */
#include "game/ui/hub/ui_sound.h"

#include "game/core/global_components_accessor.h"
#include "game/profile/buildings/collecting.h"

namespace Game {

void PlayUiSound(const std::string& name) {
  if (name.empty()) return;
  if (auto* sounds = GlobalComponentsAccessor::GetGlobalComponent<IInterfaceSounds>()) sounds->PlayInterfaceSound(name);
}

}  // namespace Game
