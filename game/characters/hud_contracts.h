#pragma once

#include <string>

#include "engine/scene/game_object.h"
#include "game/data/enumerations/emoji_type.h"
#include "game/data/enumerations/target_class.h"

// What characters tell the heads-up display, and ask of it. It may be absent.
namespace Game {

class CharacterComponent;

struct EmojiEventArgs {
  EmojiType Type = EmojiType::None;
  TargetClass Target = TargetClass::None;  // of who shows it
};

struct PlayerInfoEventArgs {
  Engine::Ref<Engine::GameObject> UIPlacement{};
  bool IsNetworkPlayer = false;
  std::string PlayerName{};
  std::string GuildName{};
  std::string Faction{};
  std::string Level{};
};

// A status icon, and the seconds of the effect behind it; both are 0 when the icon goes.
struct PlayerStatusEventArgs {
  std::string Icon{};
  float Elapsed = 0;
  float Duration = 0;
};

// The plate over a character's head. It is a component.
class INamePlate : public virtual Engine::Referable {
 public:
  virtual void Show() = 0;
  virtual void Hide() = 0;
  virtual void AddOrUpdateStatusEffect(const std::string& icon, float elapsed, float duration) = 0;
  virtual void RemoveStatusEFfect(const std::string& icon) = 0;
};

class ICharacterHud : public virtual Engine::Referable {
 public:
  virtual void AddPlayerInfo(CharacterComponent& character, const PlayerInfoEventArgs& info) = 0;
  virtual void ReleaseShootingButton() = 0;
};

ICharacterHud* FindCharacterHud();
ICharacterHud& CharacterHud();
void SetCharacterHud(ICharacterHud& hud);  // called by the HUD itself

}  // namespace Game
