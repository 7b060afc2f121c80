#pragma once

#include "engine/base/handle.h"
#include "game/data/enumerations/emoji_type.h"
#include "game/data/enumerations/target_class.h"

namespace Game {

class CharacterComponent;

// The emoji that a character shows over its head.
struct EmojiInstance {
  Engine::Ref<CharacterComponent> Character;
  Game::EmojiType EmojiType{};
  TargetClass Target{};
};

}  // namespace Game
