#pragma once

#include "game/data/enumerations/gacha_type.h"
#include "game/items/gacha/gacha_box.h"
#include "game/items/gacha/gacha_guaranteed.h"

namespace Game {

// Every draw is by chance alone.
class GachaDefault final : public GachaBase {
 public:
  static void Describe(Engine::ClassDescription<GachaDefault>& about);
};

// One of each kind, under the names that they have in the player's profile.
struct GachaKinds {
  Game::GachaDefault GachaDefault;
  Game::GachaBox GachaBox;
  Game::GachaGuaranteed GachaGuaranteed;
  Game::GachaGuaranteedReset GachaGuaranteedReset;

  GachaBase* Find(GachaType type);  // none for a number that is no type

  static void Describe(Engine::ClassDescription<GachaKinds>& about);
};

}  // namespace Game
