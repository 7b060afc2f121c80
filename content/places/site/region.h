#pragma once

#include <array>
#include <string_view>

#include "content/kit/scenery/climate.h"

namespace Game::Places {

// What grows wild in a biome, by the names of models. One that stands twice in a list comes twice as often.
struct Region {
  using Models = std::array<std::string_view, 6>;

  std::string_view Name;
  Kit::Climate Climate;
  Models Canopy;                              // tall and dark, for the rim and the thickets
  std::array<std::string_view, 4> Backwoods;  // cheap, for the depth behind the rim
  std::string_view RareTree;
  Models Brush;    // waist high, at their edges; solid, but for those that are trifles too
  Models Trifles;  // to walk over
  std::string_view Undergrowth, Ledge;
  Kit::Shades TallGrass;

  float Shade = 0.38f;  // between the clearings

  int Pools = 0;  // how often a shell looks for room for one
};

inline constexpr Region forest{.Name = "Forest",
                               .Climate = Kit::forest,
                               .Canopy = {"Pine", "DarkPine", "Alder", "Pine", "LeafyTree", "DarkPine"},
                               .Backwoods = {"Pine", "DarkPine", "Alder", "Aspen"},
                               .RareTree = "AutumnTree",
                               .Brush = {"Bush", "Bush", "BerryBush", "Boulder", "Rock", "Foxglove"},
                               .Trifles = {"Mushrooms", "Fern", "Foxglove", "Flagstone", "Fern", "Fern"},
                               .Undergrowth = "Fern",
                               .Ledge = "Ledge",
                               .TallGrass = {0x4C8444, 0xB4CC60}};

inline constexpr Region tundra{.Name = "Tundra",
                               .Climate = Kit::tundra,
                               .Canopy = {"FrostPine", "SnowPine", "FrostPine", "FrostPine", "SnowBluff", "FrostPine"},
                               .Backwoods = {"FrostPine", "SnowPine", "FrostPine", "FrostPine"},
                               .RareTree = "SnowPine",
                               .Brush = {"Juniper", "SnowBoulder", "FrostShrub", "Juniper", "IceShards", "SnowBoulder"},
                               .Trifles = {"Snowdrift", "Heather", "Snowdrift", "Heather", "FrostShrub", "Flagstone"},
                               .Undergrowth = "Heather",
                               .Ledge = "SnowLedge",
                               .TallGrass = {0x8C7C6C, 0xDCC088}};

inline constexpr Region swamp{.Name = "Swamp",
                              .Climate = Kit::swamp,
                              .Canopy = {"Cypress", "Cypress", "WeepingWillow", "DeadTree", "WeepingWillow", "Cypress"},
                              .Backwoods = {"Cypress", "WeepingWillow", "Cypress", "Cypress"},
                              .RareTree = "DeadTree",
                              .Brush = {"BogBush", "BogBush", "Reeds", "Stump", "BogBush", "Reeds"},
                              .Trifles = {"Glowcaps", "Sedge", "Reeds", "Glowcaps", "Sedge", "Reeds"},
                              .Undergrowth = "Sedge",
                              .Ledge = "BogLedge",
                              .TallGrass = {0x345448, 0x98A070},
                              .Pools = 160};

inline constexpr Region desert{
    .Name = "Desert",
    .Climate = Kit::desert,
    .Canopy = {"RedBluff", "PaleBluff", "RedBluff", "Cactus", "RedBluff", "Cactus"},
    .Backwoods = {"RedBluff", "PaleBluff", "RedBluff", "RedBluff"},
    .RareTree = "DatePalm",
    .Brush = {"SandBoulder", "PricklyPear", "Thornbush", "SandRock", "PricklyPear", "SandBoulder"},
    .Trifles = {"Agave", "Thornbush", "Agave", "Pebble", "Agave", "Thornbush"},
    .Undergrowth = "Agave",
    .Ledge = "SandLedge",
    .TallGrass = {0xA08450, 0xDCCC80},
    .Shade = 0.2f};

}  // namespace Game::Places
