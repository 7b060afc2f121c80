#pragma once

#include <string>

#include "engine/scene/game_object.h"

namespace Game {

// Lets characters say something. It is a component of the scene's UI.
class ICharacterSpeech : public virtual Engine::Referable {
 public:
  virtual void TriggerSpeechBubble(const std::string& speakerName, const std::string& textKey, float seconds) = 0;
  virtual void TriggerSpeechBubble(Engine::GameObject& speaker, const std::string& text, float seconds,
                                   Engine::Vector3 offset) = 0;
};

ICharacterSpeech* FindCharacterSpeech();
ICharacterSpeech& CharacterSpeech();
void SetCharacterSpeech(ICharacterSpeech& speech);  // called by the active one itself

// Silent without one.
inline void TriggerSpeechBubble(const std::string& speakerName, const std::string& textKey, float seconds) {
  if (auto* speech = FindCharacterSpeech()) speech->TriggerSpeechBubble(speakerName, textKey, seconds);
}

}  // namespace Game
