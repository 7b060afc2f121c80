/*
 * Describes how a place sounds, as one value from each of several lists. The defaults stand for
 * daytime gameplay outdoors in clear weather.
 */
#pragma once

#include <memory>

#include "engine/base/enumeration.h"

namespace Game {

// The sound manager finds its names by position in these lists, so a value that is inserted or
// moved needs the same change there.
GAME_ENUM(GameState, Gameplay, Homebase, WorldMap, FTUE, Boss, GameplayDeath, BaseDefense)
GAME_ENUM(DayTime, Day, Night, Dusk)
GAME_ENUM(BiomeTypeSound, Tundra, Forest, Swamp, Desert, SafeForest, SafeTundra, None)
GAME_ENUM(Interior, None, Cave, House)
GAME_ENUM(InteriorSize, Small, Medium, Large)
GAME_ENUM(TypeOfWeather, None, Rain, Snow)
GAME_ENUM(TypeOfMaterial, forest, tundra, desert, swamp, dirt, wood, none)

// What a place sounds like: music, ambience and steps follow from it.
struct SoundData {
  GameState gameState = GameState::Gameplay;
  DayTime dayTime = DayTime::Day;
  BiomeTypeSound Biome = BiomeTypeSound::Tundra;
  Interior interior = Interior::None;
  InteriorSize size = InteriorSize::Small;
  TypeOfWeather typeOfWeather = TypeOfWeather::None;
  TypeOfMaterial typeOfMaterial = TypeOfMaterial::forest;

  std::shared_ptr<SoundData> Clone() const { return std::make_shared<SoundData>(*this); }
};

}  // namespace Game
