#pragma once

#include <string>

#include "engine/scene/game_object.h"

namespace Game {

// Lets characters say something. It is a component of the scene's UI.
class ICharacterSpeech : public virtual Engine::Referable {
 public:
  static Engine::Ref<ICharacterSpeech>& Instance();  // the active one puts itself there

  virtual void TriggerSpeechBubble(const std::string& speakerName, const std::string& textKey, float seconds) = 0;
  virtual void TriggerSpeechBubble(Engine::GameObject& speaker, const std::string& text, float seconds,
                                   Engine::Vector3 offset) = 0;
};

// Silent without one.
inline void TriggerSpeechBubble(const std::string& speakerName, const std::string& textKey, float seconds) {
  if (ICharacterSpeech::Instance()) ICharacterSpeech::Instance()->TriggerSpeechBubble(speakerName, textKey, seconds);
}

}  // namespace Game
