#pragma once

#include <string>

#include "content/kit/model.h"

// Stone is found in every land, in the colours of each.
namespace Game::Props {

struct LandColors {
  Kit::Shades Stone;
  Kit::Paint Cover;  // moss, snow or salt
};

// Enters a model once for each land.
class ModelInEachLand {
 public:
  ModelInEachLand(const std::string& prop, void (*draw)(Kit::Shape& shape, const LandColors& land));
};

std::string ModelOfLand(const std::string& prop);  // for that of the current encounter; without one, the forest

}  // namespace Game::Props
