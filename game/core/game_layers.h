#pragma once

#include "engine/scene/layer_mask.h"

// The layers of the game's objects, for physics and for cameras.
namespace Game::GameLayers {

inline constexpr int Default = 0;  // scenery that stands in the way and blocks the view
inline constexpr int IgnoreRaycast = 2;
inline constexpr int UI = 5;
inline constexpr int SeeThrough = 8;  // stands in the way, but hides nobody: fences, water
inline constexpr int Ground = 9;
inline constexpr int MainGround = 10;
inline constexpr int Homebase = 11;
inline constexpr int CustomizableCharacter = 12;  // figures in menus
inline constexpr int TouchInteract = 13;
inline constexpr int WorldMap = 14;
inline constexpr int MapRegions = 15;
inline constexpr int PostProcess = 16;
inline constexpr int Targetable = 17;  // characters, and all else that can be aimed at
inline constexpr int Minimap = 18;

inline constexpr Engine::LayerMask walkable = Engine::LayerBit(Ground) | Engine::LayerBit(MainGround);

// Gives them their names and settles who meets whom. Scene "Main" does it.
void SetUp();

}  // namespace Game::GameLayers
