// The commands for the main character. Where there is none they do nothing.
#include "engine/base/log.h"
#include "engine/reflect/commands.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/main_character.h"
#include "game/characters/controls/character_autoplay_component.h"
#include "game/characters/health/health_component.h"
#include "game/debug/suggestions.h"

namespace Game {
namespace {

// Gives the console three kinds of cheat on the main character: endless stamina, invulnerability
// and autoplay. A handler looks the character up anew at the moment it runs and goes quietly no
// further when the part it needs is missing, so no pointer is kept between runs. The table at the
// end ties the handlers to their names.
void Debug_UnlimitedRun(bool active) {
  CharacterComponent* character = FindMainCharacter();
  if (!character) return;
  character->UnlimitedStamina = active;
  Engine::Log::Information("[Debug Cheats] - Unlimited stamina active:{0}", active);
}

void Debug_Invincible(bool active) {
  const CharacterComponent* character = FindMainCharacter();
  // A missing character and a character without health both end as null here, so one check serves
  // for the two.
  auto* health = character ? character->Health() : nullptr;
  if (!health) return;
  health->SetInvulnerable(active);
  // Logs what the health component reports after the change, not the argument.
  Engine::Log::Information("[Debug Cheats] - Invincible active:{0}", health->IsInvulnerable());
}

template <Autoplay State>
void Debug_Autoplay() {
  const CharacterComponent* character = FindMainCharacter();
  if (character && character->autoplayCmp) character->autoplayCmp->UpdateAutoplayStatus(State);
}

std::span<const Engine::Command> CharacterCommands() {
  using Engine::CommandFor;
  // Built at the first call and kept from then on, so the span returned stays valid.
  static const Engine::Command commands[] = {
      CommandFor<&Debug_UnlimitedRun>("UnlimitedRun", "Unlimited run on player", {{"active", &BoolAutoComplete}}),
      CommandFor<&Debug_Invincible>("Invincible", "Make the player invincible", {{"active", &BoolAutoComplete}}),
      CommandFor<&Debug_Autoplay<Autoplay::Enabled>>("autoplay.start"),
      CommandFor<&Debug_Autoplay<Autoplay::Disabled>>("autoplay.stop"),
  };
  return commands;
}

const Engine::CommandList characterCommandList(&CharacterCommands);

}  // namespace
}  // namespace Game
