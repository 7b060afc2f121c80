/*
 * Takes a character from one side of a door to the other as a coroutine. An interaction starts
 * Teleport, which hides the HUD for the local player, optionally walks to the start, and lets
 * GoThrough move him while Fade runs beside it on its own clock. The character may vanish during
 * any wait, so it is held by a Ref and tested again before use. At the end the HUD returns, the
 * character may use the door again, and TeleportOver is raised.
 */
#include "game/levels/interaction/teleport_interactable_component.h"

#include "engine/base/find.h"
#include "engine/navigation/navigation_agent.h"
#include "engine/scene/scene.h"
#include "game/characters/animation/character_animator_component.h"
#include "game/characters/character/character_component.h"
#include "game/core/async/more_async.h"
#include "game/levels/game_manager.h"
#include "game/levels/interaction/interactable_component.h"
#include "game/presentation/cameras/indoor_room.h"
#include "game/presentation/cameras/top_down_camera_component.h"
#include "game/presentation/lighting_manager.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/weapons/behaviours/hidden_weapon.h"

namespace Game {

// Compares rooms by address: a door belongs to the room that its own object stands in. If several
// doors stand there, the first one found is taken.
TeleportInteractableComponent* TeleportInteractableComponent::DoorOfRoomAround(Engine::Vector3 place) {
  const IndoorRoom* room = IndoorRoom::Around(place);
  if (!room) return nullptr;
  return Engine::FirstOrNone(Engine::Scenes::FindAll<TeleportInteractableComponent>(), [room](const auto* door) {
    return IndoorRoom::Around(door->Object().Transform.Position()) == room;
  });
}

// Without an InteractableComponent nothing is subscribed, so no interaction starts this door.
void TeleportInteractableComponent::OnStarted() {
  if (!InteractableComponent) return;
  InteractableComponent->Interaction.Subscribe<&TeleportInteractableComponent::OnInteraction>(*this);
}

// A character already on the way is ignored, so a second interaction can't start a second journey
// for him. Both positions are required here because the later steps use them without asking again.
void TeleportInteractableComponent::OnInteraction(CharacterComponent& character, Item) {
  if (!startPosition || !endPosition || std::ranges::count(activeInteractions_, Traveller(character)) > 0) return;
  activeInteractions_.emplace_back(character);
  MoreAsync::FireAndForgetTask(Teleport(character));
}

Engine::Task<> TeleportInteractableComponent::Teleport(Traveller character) {
  // Read before the first wait, since the character may be gone by the end and the HUD must come
  // back even then.
  const bool isLocalPlayer = character->IsMine();
  if (isLocalPlayer) {
    screen_ = FindActionLevel();
    if (screen_) screen_->ActivateHUD(false);
    if (auto* camera = Engine::Scenes::FindFirst<TopDownCameraComponent>()) camera->ChangeTarget(&character->Object());
  }
  if (shouldWalk) co_await WalkToStart(character);
  if (character) co_await GoThrough(character);

  if (isLocalPlayer && screen_) screen_->ActivateHUD(true);
  std::erase(activeInteractions_, character);
  TeleportOver.Raise();
}

// A walk that ends short of the start, because something is in the way, must not leave the player without a HUD.
Engine::Task<> TeleportInteractableComponent::WalkToStart(Traveller character) {
  constexpr float arrivalDistance = 0.1f;
  const Engine::Vector3 start = startPosition->Transform.Position();
  const Engine::Ref<Engine::NavigationAgent> agent = character->NavMeshAgent;
  character->FaceCharacterToward(start - character->Position());
  if (auto* animator = character->CharacterAnimator()) animator->ToWalk();
  if (agent) agent->SetDestination(start);
  while (agent && agent->HasPath() && glm::distance(character->Position(), start) > arrivalDistance) {
    co_await Engine::NextFrame{};
  }
  // The loop also ends when the agent has no path left, so this puts the character exactly on the
  // start, however far he got.
  if (character) character->TeleportCharacter(startPosition->Transform);
}

Engine::Task<> TeleportInteractableComponent::GoThrough(Traveller character) {
  const bool isLocalPlayer = character->IsMine();
  StartSFXSound();
  if (auto* animator = character->CharacterAnimator()) animator->ToIdle();
  HiddenWeapon weapon;
  if (shouldHideWeapon) weapon.Hide(*character);
  Animate(*character, FirstAnimationName);
  // Other characters get no screen, so their passage doesn't darken the picture of the local
  // player. With the default times the fade in starts at 1 s, the move comes at 2 s, the fade out
  // starts at 3 s, and the passage ends at 5 s.
  const Engine::Task<> fade = Fade(character, isLocalPlayer ? screen_ : nullptr);

  co_await Engine::Seconds(timeBeforeTeleportation);
  if (character) character->TeleportCharacter(endPosition->Transform);
  if (isLocalPlayer && goInside) UpdateLightingValues();

  co_await fade;
  co_await Engine::Seconds(timeSecondAnimation);
  if (isLocalPlayer && !goInside) UpdateLightingValues();
  weapon.Show();
}

// Finishes when the fade out starts, not when it is over: timeFadeOut is only handed to the
// screen. The second animation plays without a screen too, so other characters are also seen
// coming out.
Engine::Task<> TeleportInteractableComponent::Fade(Traveller character, Engine::Ref<GameManager> screen) {
  co_await Engine::Seconds(delayBeforeFadeIn);
  if (screen) screen->PlayScreenFadeIn(timeFadeIn);
  co_await Engine::Seconds(timeFadeIn + delayBeforeFadeOut);
  if (screen) screen->PlayScreenFadeOut(timeFadeOut);
  if (character) Animate(*character, SecondAnimationName);
}

void TeleportInteractableComponent::Animate(CharacterComponent& character, const std::string& trigger) const {
  if (auto* animator = character.CharacterAnimator()) {
    animator->StartAnimation(trigger, AnimationIndex, -1, AnimationID);
  }
}

// Does nothing without lighting data or without a LightingManager in the scenes.
void TeleportInteractableComponent::UpdateLightingValues() {
  auto* lighting = lightingData ? Engine::Scenes::FindFirst<LightingManager>() : nullptr;
  if (!lighting) return;
  lighting->SetNewLighting(lightingData, 0, restoreLight);
  lighting->EnterSide(goInside);
}

void TeleportInteractableComponent::StartSFXSound() {
  if (!sfxTeleport.SFXString.empty()) PlaySound(sfxTeleport.SFXString, Object());
}

}  // namespace Game
