#pragma once

#include "engine/base/enumeration.h"

namespace Game {

// What a log line is about. The names show in the lines and in the stored preferences.
GAME_ENUM(LogCat, Temp, Loading, Gameplay, GameplayEffect, Friends, Backend, Store, Season, Tracking, Profile, Synch,
          RoomService, Module, IAP, Util, Cue, Autoplay, Ads, Quest, Loot, LootTables, BehaviourGraph, Camera, Spawner,
          Database, Gacha, Performance, Event, Animation, Network, WorldMap, Inventory, BehaviourGraphQuestObjective,
          PushNotification, Leaderboard, Encounter, VFX, Chat)

// From the least to the most detailed. A category writes what doesn't exceed its own level.
GAME_ENUM(LogVerbosity, None, Error, Warning, Log, Verbose, VeryVerbose, Trace)

}  // namespace Game
