// The commands for characters. Those for the player's own do nothing where there is none.
#include "engine/base/log.h"
#include "engine/reflect/commands.h"
#include "engine/scene/scene.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/main_character.h"
#include "game/characters/controls/character_autoplay_component.h"
#include "game/characters/enemies/enemy_component.h"
#include "game/characters/health/health_component.h"
#include "game/debug/commands/suggestions.h"
#include "game/items/kinds/gear_instance.h"
#include "game/items/kinds/weapon_instance.h"
#include "game/levels/game_manager.h"
#include "game/weapons/behaviours/weapon_component.h"
#include "game/weapons/gear/character_gear_manager_component.h"

namespace Game {
namespace {

// Cheats on characters and a report of their state. The stamina and invulnerability commands take
// the player's character from the running action level through this function, while autoplay asks
// FindMainCharacter instead. Killing enemies and listing characters start from no single character
// but search the scenes for components. The table at the end gives the handlers their names.
CharacterComponent* CharacterInLevel() {  // none at home
  const GameManager* level = FindActionLevel();
  return level ? level->mc.Get() : nullptr;
}

void Debug_UnlimitedRun(bool active) {
  CharacterComponent* character = CharacterInLevel();
  if (!character) return;
  character->UnlimitedStamina = active;
  Engine::Log::Information("[Debug Cheats] - Unlimited stamina active:{0}", active);
}

void Debug_Invincible(bool active) {
  const CharacterComponent* character = CharacterInLevel();
  auto* health = character ? character->Health() : nullptr;
  if (!health) return;
  health->SetInvulnerable(active);
  // Reads the state back from the health component, so the log tells the outcome and not the
  // request.
  Engine::Log::Information("[Debug Cheats] - Invincible active:{0}", health->IsInvulnerable());
}

// In a room they are in its master's hands.
void Debug_KillEnemies() {
  for (EnemyComponent* enemy : Engine::Scenes::FindAll<EnemyComponent>()) {
    // Readiness is asked first, before ownership, death or health are looked at. Those already
    // dead are passed over and so are not killed a second time.
    if (enemy->IsReady() && enemy->IsMine() && !enemy->IsDead()) enemy->Health()->Kill(/*forceKill=*/true);
  }
}

// The state is fixed at compile time, which makes two commands without arguments out of one body.
template <Autoplay State>
void Debug_Autoplay() {
  const CharacterComponent* character = FindMainCharacter();
  if (character && character->autoplayCmp) character->autoplayCmp->UpdateAutoplayStatus(State);
}

std::string GearOf(const CharacterComponent& character) {
  std::vector<std::string> worn;
  // A character without a gear manager gives an empty text. The IDs keep the manager's order, so
  // the same gear in another order reads differently when two devices are compared.
  if (character.CharacterGearManagerComponent) {
    for (const auto& gear : character.CharacterGearManagerComponent->Gears()) worn.push_back(gear->ID());
  }
  return Engine::Join(worn, "+");
}

// What all devices of a room must agree on.
void Debug_ListCharacters() {
  for (const CharacterComponent* character : Engine::Scenes::FindAll<CharacterComponent>()) {
    // Health is read unchecked in the line logged below, so characters without it must be left out
    // here.
    if (!character->IsReady() || !character->Health()) continue;
    const WeaponComponent* weapon = character->HeldWeapon();
    // A character without a view is listed with the number 0, and one with no weapon, or with a
    // weapon that has no instance yet, shows empty brackets. Two pieces of gear "a" and "b" read
    // as [a+b].
    Engine::Log::Information("Character {0}: {1} {2} with {3} health, holds [{4}], wears [{5}]",
                             character->View() ? character->View()->Id() : 0, character->IsDead() ? "dead" : "living",
                             character->TargetClass, character->Health()->Current(),
                             weapon && weapon->WeaponInstance() ? weapon->WeaponInstance()->ID() : "",
                             GearOf(*character));
  }
  // Logged even when nobody was found, so that an empty list can be told from a command that did
  // not run.
  Engine::Log::Information("No more characters");
}

std::span<const Engine::Command> CharacterCommands() {
  using Engine::CommandFor;
  // A static local, so the span handed out refers to storage that lasts.
  static const Engine::Command commands[] = {
      CommandFor<&Debug_UnlimitedRun>("UnlimitedRun", "Unlimited run on player", {{"active", &BoolAutoComplete}}),
      CommandFor<&Debug_Invincible>("Invincible", "Make the player invincible", {{"active", &BoolAutoComplete}}),
      CommandFor<&Debug_KillEnemies>("KillEnemies", "Kill all enemies who have come so far"),
      CommandFor<&Debug_ListCharacters>("ListCharacters", "Health and equipment of all who are here"),
      CommandFor<&Debug_Autoplay<Autoplay::Enabled>>("autoplay.start"),
      CommandFor<&Debug_Autoplay<Autoplay::Disabled>>("autoplay.stop"),
  };
  return commands;
}

const Engine::CommandList characterCommandList(&CharacterCommands);

}  // namespace
}  // namespace Game
