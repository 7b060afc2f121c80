#pragma once

#include "engine/scene/game_object.h"

namespace Game {
class CharacterGearCombinerComponent;
}

namespace Game::Figures {

// Makes a figure a character's visual: adds the components through which the game holds, hears and dresses it.
void AddVisualComponents(Engine::GameObject& figure);

// Tells a wardrobe which parts of the survivor's figure it replaces.
void NameBodyParts(CharacterGearCombinerComponent& wardrobe, Engine::GameObject& figure);

// Gives the survivor's figure the looks of a player.
template <class Wardrobe>
void Dress(Engine::GameObject& figure) {
  auto& wardrobe = figure.Add<Wardrobe>();
  wardrobe.InitAtAwake = true;
  NameBodyParts(wardrobe, figure);
}

}  // namespace Game::Figures
