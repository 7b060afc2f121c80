/*
 * Puts speech bubbles over speakers and takes them away again. The two TriggerSpeechBubble methods
 * only pass a request to the UI hub, after asking for the removal of an older bubble. The bubbles
 * themselves are made and destroyed in the handlers that Init subscribes to the hub's events, so
 * Init has to run before any can appear. speechBubbleList_ keeps their binders, and OnFrame clears
 * it up.
 */
#include "game/hud/speech/speech_bubble_manager.h"

#include <algorithm>

#include "game/characters/character/character_component.h"
#include "game/characters/character/main_character.h"
#include "game/hud/speech/ui_speech_bubble.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/ui_binder_component.h"

namespace Game {

void SpeechBubbleManager::Init() {
  UIManager& hub = *Engine::Ref(Object().GetAbove<UIManager>());
  hub.OnTriggerSpeechBubbleOnObject.Subscribe<&SpeechBubbleManager::ShowOverObject>(*this);
  hub.OnRemoveSpeechBubbleOnObject.Subscribe<&SpeechBubbleManager::RemoveOverObject>(*this);
}

// Nobody says two things at once.
void SpeechBubbleManager::TriggerSpeechBubble(const std::string& speakerName, const std::string& textKey,
                                              float seconds) {
  UIManager* hub = FindHub();
  if (!hub) return;
  CharacterComponent* player = FindMainCharacter();
  // The name is compared only once a profile is known to exist. A line under any other name
  // removes nothing here.
  if (player && FindProfile() && speakerName == Profile().Identity.PlayerName()) {
    hub->RemoveSpeechBubble(player->Object());
  }
  hub->TriggerSpeechBubble(speakerName, textKey, seconds);
}

void SpeechBubbleManager::TriggerSpeechBubble(Engine::GameObject& speaker, const std::string& text, float seconds,
                                              Engine::Vector3 offset) {
  UIManager* hub = FindHub();
  if (!hub) return;
  // The old bubble has to go first, or the removal could take away the new one.
  hub->RemoveSpeechBubble(speaker);
  hub->TriggerSpeechBubble(speaker, text, seconds, offset);
}

void SpeechBubbleManager::ShowOverObject(Engine::GameObject& target, const std::string& message, float duration,
                                         Engine::Vector3 offset) {
  if (!speechBubblePrefab) return;
  const Engine::GameObject& bubble = Engine::Instantiate(*speechBubblePrefab, &Object());
  UiBinderComponent& binder = *speechBubbleList_.emplace_back(bubble.Get<UiBinderComponent>());
  // Has to be set before the next OnFrame, which destroys a bubble without a target.
  binder.targetObject = target;
  binder.Offset3d = offset;
  bubble.Get<UISpeechBubble>()->ShowSpeechBubble(message, duration);
}

void SpeechBubbleManager::RemoveOverObject(Engine::GameObject& target) {
  // New binders are added at the end, so the first match is the oldest. With bubbles over A, B and
  // A, a removal for A takes the first and leaves the third.
  const auto oldest = std::ranges::find_if(speechBubbleList_, [&](const Engine::Ref<UiBinderComponent>& binder) {
    return binder && binder->Object().IsActiveSelf() && binder->targetObject == &target;
  });
  if (oldest == speechBubbleList_.end()) return;
  Engine::Destroy((*oldest)->Object());
  speechBubbleList_.erase(oldest);
}

// A bubble whose speaker is gone would hang on the screen, and nobody could ask for its removal.
void SpeechBubbleManager::OnFrame() {
  // Bubbles that were destroyed leave empty references, which must be gone before the loop looks
  // into each binder. Those destroyed in the loop are dropped from the list on a later frame.
  std::erase(speechBubbleList_, nullptr);
  for (const Engine::Ref<UiBinderComponent>& binder : speechBubbleList_) {
    if (!binder->targetObject) Engine::Destroy(binder->Object());
  }
}

}  // namespace Game
