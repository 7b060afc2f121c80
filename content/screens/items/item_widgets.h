// What the screens of items share with those of buildings and of the map. A piece turns into a Ref to the class that
// its line names. For lists there are the templates "UI/TransformListItem", "UI/StatRow" and "UI/CraftNotification".
#pragma once

#include "content/theme/theme.h"

namespace Engine {
class Animator;
}

namespace Game::ItemLook {

using namespace Theme::Words;

Piece RecipeRow(const Piece& parent);                     // CraftingContainer
Engine::Animator& AddRecipeEntrance(const Piece& piece);  // it fades in when "CraftingRecipesIn" is played
void AddSelectionBounce(const Piece& row);                // for "ListItemSelect"
Piece Mark(const Piece& parent, std::string name, Symbol symbol, Tone tone);  // on a small disc; hidden at first

// What the hub's two studios film, in the middle of the parent: RawImage.
Piece ModelView(const Piece& parent, float height = 240);
Piece SurvivorView(const Piece& parent, float height = 480);  // while the menu is an ICharacterPreviewMenu

}  // namespace Game::ItemLook
