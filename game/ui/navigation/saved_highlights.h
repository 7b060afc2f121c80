// What the tutorial wants to point at, kept until its menu is open.
#pragma once

#include <string>

#include "engine/scene/game_object.h"
#include "game/core/events/highlight_type.h"
#include "game/core/events/item_operation.h"
#include "game/data/enumerations/rarity.h"

namespace Game {

// Plain records that differ in how they name their target: by a UI identifier and category, by a
// scene object with an offset, by an operation on items, or by rarity, menu and item. The one for
// scene objects has no anchor type, the others do.
struct SavedHighlightUiStep {
  std::string uiTargetID, uiTargetCategory;
  HighlightType highlightType;
  HighlightAnchorType highlightAnchorType;
};

struct SavedHighlightGoStep {
  Engine::Ref<Engine::GameObject> goTarget;
  Engine::Vector3 goOffset;
  HighlightType goHighlightType;
};

struct SavedHighlightItemOperation {
  ItemOperation uiTargetItemOperation;
  std::string CategoryID, SubCategoryID;
  HighlightType highlightType;
  HighlightAnchorType highlightAnchorType;
};

struct SavedHighlightArgs {
  Rarity uiTargetRarity;
  std::string Menu, ItemID, CategoryID, SubCategoryID;
  HighlightType highlightType;
  HighlightAnchorType highlightAnchorType;
};

}  // namespace Game
