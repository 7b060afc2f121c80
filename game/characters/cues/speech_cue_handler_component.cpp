/*
 * Answers an applied tag with one emoji or one line of speech over the owner. OnTagApplied finds
 * the rows of the tag, takes the one whose turn it is and shows it unless its cooldown still runs.
 * Cooldowns are stored by the row's cooldown tag and not by row, so rows that share such a tag
 * also share one wait.
 */
#include "game/characters/cues/speech_cue_handler_component.h"

#include "engine/scene/frame_loop.h"
#include "game/characters/character/character_component.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/speech_data.h"
#include "game/data/tables/character_tables.h"
#include "game/levels/speech_bubbles.h"

namespace Game {

void SpeechCueHandlerComponent::OnTagApplied(const Tag& tag, float, float) {
  ActiveSpeechData* speech = FindSpeech(tag);
  if (!speech) return;
  const SpeechCueData& row = *speech->SpeechCues[speech->NextSpeechIndex];
  if (IsOnCooldown(row)) return;

  // The turn moves on only past a row that was free to use: with three rows the index goes 0, 1,
  // 2, 0.
  speech->NextSpeechIndex = (speech->NextSpeechIndex + 1) % speech->SpeechCues.size();
  UpdateCooldown(row);
  ApplySpeechCueToOwner(row);
}

// A tag without rows gives null and isn't cached, so a cached entry has at least one row and the
// modulo in OnTagApplied can't divide by zero.
SpeechCueHandlerComponent::ActiveSpeechData* SpeechCueHandlerComponent::FindSpeech(const Tag& tag) {
  if (const auto known = cachedSpeechData_.find(tag); known != cachedSpeechData_.end()) return &known->second;
  ActiveSpeechData speech;
  for (const SpeechCueData* row : MetaData().Characters.FindSpeechData(tag)) speech.SpeechCues.push_back(row);
  return speech.SpeechCues.empty() ? nullptr : &(cachedSpeechData_[tag] = std::move(speech));
}

bool SpeechCueHandlerComponent::IsOnCooldown(const SpeechCueData& row) const {
  const auto lastUse = cooldowns_.find(row.CooldownTag());
  return lastUse != cooldowns_.end() && Engine::Time::Now() - lastUse->second < row.CooldownTime();
}

void SpeechCueHandlerComponent::UpdateCooldown(const SpeechCueData& row) {
  cooldowns_[row.CooldownTag()] = Engine::Time::Now();
}

void SpeechCueHandlerComponent::ApplySpeechCueToOwner(const SpeechCueData& row) {
  auto* character = GetOwnerEntity<CharacterComponent>();
  // An emoji replaces the words: a row that has both shows only the emoji.
  if (character && row.Emoji() != EmojiType::None) return character->ShowEmojiWithDuration(row.Emoji(), row.Duration());
  if (HasWords && FindCharacterSpeech()) {
    CharacterSpeech().TriggerSpeechBubble(Owner(), row.Text(), row.Duration(), GetHeadOffset());
  }
}

}  // namespace Game
