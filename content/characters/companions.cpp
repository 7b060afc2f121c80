// The people whom the computer plays.
#include "content/characters/body.h"
#include "content/figures/neighbour.h"
#include "game/characters/allies/ai_character_input_component.h"
#include "game/characters/character/character_stats_component.h"
#include "game/characters/cues/banter_component.h"
#include "game/weapons/backpack/player_backpack_component.h"
#include "game/weapons/consumables/character_consumable_manager_component.h"
#include "game/weapons/gear/character_gear_manager_component.h"
#include "game/weapons/managers/character_weapon_manager_component.h"

namespace Game::Characters {

// The name serves twice, for the template and for the figure: "Runa" gives "Characters/Runa" and
// "Figures/Runa". It is copied into the function, which runs after this call is over.
static Engine::Template Companion(const std::string& name) {
  return {"Characters/" + name, [name](Engine::GameObject& root) {
            // All companions share the rows of "Player", so a change there changes them too. Being
            // allies rather than enemies, they get words and no combat text from AddBody.
            auto& companion = AddCharacter<AIPlayerComponent, PlayerStatsComponent>(
                root, {.Figure = name, .CharacterID = "Player", .TargetClass = TargetClass::Ally});
            companion.BringsHealthPack = true;
            // Needs the finished character, whose TrapPositions it fills.
            AddHands(companion);
            root.Add<AICharacterInputComponent>().canStillShoot = true;  // while he waits to be asked along
            root.Add<PlayerBackpackComponent>();
            root.Add<AIWeaponManagerComponent>();
            root.Add<CharacterGearManagerComponent>();
            root.Add<AIConsumableManager>();
            root.Add<BanterComponent>();
            Figures::AddEarshot(root, name);
          }};
}

// Made when the program starts. A further companion needs an entry here and a figure of the same
// name.
static const Engine::Template companionTemplates[] = {Companion("Runa"), Companion("Osk"), Companion("Lio")};

}  // namespace Game::Characters
