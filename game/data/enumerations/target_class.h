#pragma once

#include "engine/base/enumeration.h"

namespace Game {

// What a thing is for those who aim at it, search it or use it. The values are flags.
GAME_ENUM(TargetClass, None = 0, Player = 1, Ally = 2, Enemy = 4, Wood = 8, Stone = 16, Iron = 32, BaseDoor = 64,
          Chest = 128, Trade = 256, ShovelSpot = 512, RopeSpot = 1024, Collectible = 2048, Interactable = 4096,
          NonLiving = 8192, CampFire = 16384, QuestObjective = 32768, NoInteractable = 65536, Lootable = 131072,
          Entities = 7)
GAME_ENUM_FLAGS(TargetClass)

}  // namespace Game
