/*
 * Describes speech cues and emoji pictures to the reflection, and works out those values of a cue
 * that its row does not hold directly. The row's identifier yields the trigger tag, the trigger
 * tag stands in for a missing cooldown tag, and the text is translated on request.
 */
#include "game/data/records/characters/speech_data.h"

#include "engine/reflect/description.h"
#include "game/core/localization/localization_manager.h"
#include "game/effects/tags/gameplay_tags.h"

namespace Game {

static const Engine::Described<SpeechCueData> speechCueData("Game.SpeechCueData");
static const Engine::Described<EmojiData> emojiData("Game.EmojiData");

void SpeechCueData::Describe(Engine::ClassDescription<SpeechCueData>& about) {
  about.Base<OverridableData>()
      .Field<&SpeechCueData::cooldownTag_>("CooldownTag")
      .Field<&SpeechCueData::text_>("Text")
      .Field<&SpeechCueData::cooldownTime_>("CooldownTime")
      .Field<&SpeechCueData::emoji_>("Emoji")
      .Field<&SpeechCueData::duration_>("Duration");
}

GameplayEffects::GameplayTag SpeechCueData::GameplayTag() const {
  return GameplayEffects::GameplayTags::RequestTag(ID());
}
// A row Cue.Hello without a cooldown tag gets the tag Cue.Hello here. Rows that both name
// Cue.Greeting get that one tag in common.
GameplayEffects::GameplayTag SpeechCueData::CooldownTag() const {
  return cooldownTag_ ? cooldownTag_ : GameplayTag();
}
// The row stores the key of the text, not the words to show.
std::string SpeechCueData::Text() const {
  return LocalizationManager::Localize(text_);
}

void EmojiData::Describe(Engine::ClassDescription<EmojiData>& about) {
  about.Base<OverridableData>().Field<&EmojiData::type_>("Type").Field<&EmojiData::image_>("Image");
}

}  // namespace Game
