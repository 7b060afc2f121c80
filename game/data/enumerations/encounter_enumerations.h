#pragma once

#include "engine/base/enumeration.h"

namespace Game {

// How the world map comes to have an encounter.
GAME_ENUM(EncounterGenerationType, randomEncounter, fixedEncounter, eventEncounter, questEncounter, deathEncounter)

GAME_ENUM(EncounterType, normal, playerBase, limited, boss, outpost, baseDefense)

GAME_ENUM(EncounterDifficulty, none, difficulty1, difficulty2, difficulty3, difficulty4, difficulty5, difficulty6,
          difficulty7, difficulty8, very_hard, epic, legendary, easy, normal, hard)

// The landscape of a level.
GAME_ENUM(ShellTag, forest, mountain, plains, river, urban, plane, boat, city, train)

// What fills a place in a level.
GAME_ENUM(EncounterSpawnType, none, tree, plains, Landmark, Encounter, Filler, fiber, lootable, AI, harvestable, wood,
          iron, stone, enemy, spider, zombie, witch, golem, honey, container, rarityContainer)

GAME_ENUM(EncounterSpawnCategory, none, harvestable, enemy, container, rarityContainer)

}  // namespace Game
