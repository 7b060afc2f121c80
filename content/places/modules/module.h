#pragma once

#include "content/places/site/site.h"

namespace Game::Places {

// A slot or module of the size "2x2" is twice so many metres wide.
inline constexpr float moduleUnit = 6;

struct ModuleForm {
  int Units;
  int Guards = 0, Pack = 0;
};
inline constexpr ModuleForm filler{1};
inline constexpr ModuleForm easyEncounter{2, 1, 1}, normalEncounter{2, 2, 2}, hardEncounter{2, 2, 3};
inline constexpr ModuleForm easyLandmark{3, 2, 2}, hardLandmark{3, 3, 3};

// Enters the template "Modules/<region>/<name>" into the catalogue. The function lays out what makes this module
// itself, around the origin; the shell's trail arrives in the middle of the side that faces the camera. Trees, rocks,
// enemies and undergrowth then find room by themselves.
class Module {
 public:
  Module(const Region& region, std::string_view name, ModuleForm form, void (*layOut)(Site& site));
};

// A room beyond the level's rim, and the way there and back from a point at the front of a wall. Answers two places
// inside, for boxes.
enum class Interior { Cave, House };
Points AddInterior(Site& site, Interior kind, Vector2 entrance);

}  // namespace Game::Places
