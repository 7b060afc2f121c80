/*
 * Turns the start of a touch or a mouse press into a ray from the main camera, and lets the main
 * character act on what it hits. The tag of the object decides between interacting with it, using
 * the character's own interaction, and using the consumable.
 */
#include "game/characters/controls/touch_input.h"

#include "engine/base/log.h"
#include "engine/input/input.h"
#include "engine/physics/physics.h"
#include "engine/render/cameras/camera.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/main_character.h"
#include "game/core/game_layers.h"
#include "game/levels/interaction/interactable_component.h"
#include "game/weapons/consumables/character_consumable_manager_component.h"

namespace Game {

void TouchInput::OnFrame() {
  for (const Engine::Touch& touch : Engine::Input::Touches()) {
    // Only the beginning counts, so a finger that rests on the screen acts once.
    if (touch.Phase == Engine::TouchPhase::Began) PressAt(touch.Position);
  }
  if (Engine::Input::Mouse().WasPressed) PressAt(Engine::Input::MousePosition());
}

void TouchInput::PressAt(Engine::Vector2 position) {
  const Engine::Camera* camera = Engine::Camera::Main();
  if (!camera) return;
  const auto hit = Engine::Physics::Raycast(camera->ScreenToRay(position), Engine::Physics::endless,
                                            Engine::LayerBit(GameLayers::TouchInteract));
  // Looked up only after a hit; no hit and no main character both end here.
  CharacterComponent* character = hit ? FindMainCharacter() : nullptr;
  if (!character) return;

  const Engine::GameObject& pressed = *hit->Object;
  if (pressed.Tag == "InteractableComponent") {
    auto* interactable = pressed.Get<InteractableComponent>();
    if (!interactable) return Engine::Log::Error("Collider tag:InteractableComponent as not [InteractableComponent]");
    interactable->Interact(*character, nullptr, /*forceInteract=*/true);
  } else if (pressed.Tag == "Harvestable") {
    // The pressed object is not passed on: what is harvested is up to the character's own
    // UseInteract.
    character->UseInteract(/*forceInteract=*/false);
  } else if (pressed.Tag == "Consumable" && character->ConsumableManager) {
    // Without a consumable manager the press has no effect.
    character->ConsumableManager->UseConsumable();
  }
}

}  // namespace Game
