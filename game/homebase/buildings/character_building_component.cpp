/*
 * Sets the figure's visibility from the building's instance, on start and at each later change.
 */
#include "game/homebase/buildings/character_building_component.h"

namespace Game {

void CharacterBuildingComponent::OnStarted() {
  if (!building || !building->Instance()) return;
  HomebaseItemInstance& instance = *building->Instance();
  instance.CharacterVisibilityUpdated.Subscribe<&CharacterBuildingComponent::UpdateCharacterVisibility>(*this);
  // The event reports only later changes, so the present state is applied here.
  UpdateCharacterVisibility(instance.CharacterOnSiteVisible());
}

}  // namespace Game
