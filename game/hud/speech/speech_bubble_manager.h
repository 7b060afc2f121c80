#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/scene.h"
#include "game/levels/speech_bubbles.h"
#include "game/ui/hub/hub_widgets.h"

namespace Game {

class UiBinderComponent;

// Hangs bubbles over objects of the world. Those of named players are their plates' own.
class SpeechBubbleManager final : public Engine::Component, public ISpeechBubbles, public ICharacterSpeech {
 public:
  std::shared_ptr<const Engine::Template> speechBubblePrefab;  // a UISpeechBubble with a UiBinderComponent

  void Init() override;

  // What the floors below say goes through the hub.
  void TriggerSpeechBubble(const std::string& speakerName, const std::string& textKey, float seconds) override;
  void TriggerSpeechBubble(Engine::GameObject& speaker, const std::string& text, float seconds,
                           Engine::Vector3 offset) override;

 private:
  void OnEnabled() override { SetCharacterSpeech(*this); }
  void OnFrame() override;
  void ShowOverObject(Engine::GameObject& target, const std::string& message, float duration, Engine::Vector3 offset);
  void RemoveOverObject(Engine::GameObject& target);

  std::vector<Engine::Ref<UiBinderComponent>> speechBubbleList_;  // the oldest first
};

}  // namespace Game
