#pragma once

#include "content/screens/items/item_widgets.h"

// What the screens of buildings share. A piece turns into a Ref to the class that its line names.
namespace Game::BuildingLook {

using namespace Theme::Words;

Piece BuildingOffer(const Piece& panel);                 // BuildingInfoContainer; it fills the panel
Piece BuildingBars(const Piece& column);                 // BuildingStats
Piece BuildingUnlocks(const Piece& column);              // BuildingRecipes; its first label is its heading
Piece BuildingStage(const Piece& parent, float height);  // on which the model turns

}  // namespace Game::BuildingLook
