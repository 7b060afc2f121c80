/*
 * Lets a character use a thing at close range. Interact checks distance and input and then raises
 * Interaction; the listeners, such as doors and chests, do the rest.
 */
#include "game/levels/interaction/interactable_component.h"

#include "game/characters/character/character_component.h"
#include "game/characters/controls/character_controls_component.h"

namespace Game {

void InteractableComponent::OnStarted() {
  TargetableComponent::OnStarted();
  rangeSq = Radius * Radius;
}

bool InteractableComponent::IsCloseEnough(const CharacterComponent& character) const {
  return rangeSq >= glm::distance(character.Position(), Position()) - Radius;
}

// Distance is checked first, so force replaces only the input. Characters of other devices need no
// input here, while an own one without Controls is refused unless forced.
bool InteractableComponent::CanBeInteractedByPlayer(const CharacterComponent& player, bool forceInteract) const {
  if (!IsCloseEnough(player)) return false;
  return forceInteract || !player.IsMine() || (player.Controls && player.Controls->InteractAction.IsPressed());
}

void InteractableComponent::Interact(CharacterComponent& player, Item item, bool forceInteract) {
  Character = player;
  if (!CanBeInteractedByPlayer(player, forceInteract)) return;
  Interaction.Raise(player, std::move(item));
  if (player.Controls) player.Controls->InteractAction.Reset();  // an input that is held doesn't repeat it
  if (IsAnyOf(TargetClass::Lootable)) UnregisterTarget();
}

}  // namespace Game
