#pragma once

#include <string>

#include "game/data/enumerations/emoji_type.h"
#include "game/data/records/overridable_data.h"
#include "game/effects/tags/gameplay_tag.h"

namespace Game {

// A short bubble that a character shows when a gameplay tag, named by the row, is applied to it.
class SpeechCueData : public OverridableData {
 public:
  float CooldownTime() const { return cooldownTime_; }
  EmojiType Emoji() const { return emoji_; }
  float Duration() const { return duration_; }

  GameplayEffects::GameplayTag GameplayTag() const;  // the trigger
  GameplayEffects::GameplayTag CooldownTag() const;  // the trigger itself when the row names none
  std::string Text() const;                          // translated

  static void Describe(Engine::ClassDescription<SpeechCueData>& about);

 private:
  float cooldownTime_ = 0;
  EmojiType emoji_ = EmojiType::None;
  float duration_ = 2;
  GameplayEffects::GameplayTag cooldownTag_;
  std::string text_;
};

// The picture of an emoji.
class EmojiData : public OverridableData {
 public:
  EmojiType Type() const { return type_; }
  const std::string& Image() const { return image_; }

  static void Describe(Engine::ClassDescription<EmojiData>& about);

 private:
  EmojiType type_ = EmojiType::None;
  std::string image_;
};

}  // namespace Game
