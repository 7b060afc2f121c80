#pragma once

#include "game/characters/targeting/targetable_component.h"
#include "game/core/owned_things.h"

namespace Game {

class CharacterComponent;

// A target that characters use at close range: a door, a chest, a fire. What comes of that is up to those who listen.
class InteractableComponent : public TargetableComponent {
 public:
  float rangeSq = 4;  // the radius squared, from its start on; yet it is compared with a plain distance
  Engine::Ref<CharacterComponent> Character;  // who tried last, also in vain
  Engine::Event<CharacterComponent&, Item> Interaction;

  virtual bool TakesTool() const { return false; }  // which is swung at it, and handed to those who listen
  bool IsCloseEnough(const CharacterComponent& character) const;
  // Unless it is forced, a character of this device must hold its input.
  bool CanBeInteractedByPlayer(const CharacterComponent& player, bool forceInteract) const;
  void Interact(CharacterComponent& player, bool forceInteract) { Interact(player, nullptr, forceInteract); }
  void Interact(CharacterComponent& player, Item item, bool forceInteract);

 protected:
  void OnStarted() override;
};

// One that a tool is swung at, such as a fire to be lit.
// Waiting: for level designers.
class InteractableWithItemComponent : public InteractableComponent {
 public:
  bool TakesTool() const override { return true; }
};

}  // namespace Game
