#pragma once

#include <unordered_map>

#include "game/characters/cues/entity_cue_handler_component.h"

namespace Game {

class SpeechCueData;

// Shows cues as speech bubbles or emojis. The rows of a tag take turns; one that is cooling down holds up the others.
class SpeechCueHandlerComponent : public EntityCueHandlerComponent {
 public:
  Engine::Vector3 AdditionalOffset{0, 0, 0};
  bool HasWords = true;  // without, it shows only emojis

  void OnTagApplied(const Tag& tag, float elapsed, float duration) override;
  void OnTagUpdated(const Tag&, float, float) override {}
  void OnTagRemoved(const Tag&) override {}

  bool IsOnCooldown(const SpeechCueData& row) const;
  void UpdateCooldown(const SpeechCueData& row);
  void ApplySpeechCueToOwner(const SpeechCueData& row);
  Engine::Vector3 GetHeadOffset() { return AdditionalOffset + HeadSeenFrom(Owner()); }

 private:
  struct ActiveSpeechData {
    std::vector<const SpeechCueData*> SpeechCues;
    size_t NextSpeechIndex = 0;
  };

  ActiveSpeechData* FindSpeech(const Tag& tag);

  std::unordered_map<Tag, ActiveSpeechData> cachedSpeechData_;
  std::unordered_map<Tag, double> cooldowns_;  // when each was last used
};

}  // namespace Game
