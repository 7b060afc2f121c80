#pragma once

#include "content/theme/frames.h"

namespace Game {
class BundlePreviewContainer;
class BundlePreviewItemsContainer;
struct DropRateList;
class RewardGachaContainer;
class ShopBundleListItem;
}  // namespace Game

// The pieces that show offers and boxes, also on other screens than the shop.
namespace Game::Theme {

inline constexpr float offerCardWidth = 288;

Piece PriceButton(const Piece& parent, std::string name);  // ShopButton, the main button
ShopBundleListItem& OfferCard(Engine::GameObject& root);   // a tap on it does nothing yet

// A box with its button. Given a tile of a derived class, that one is furnished.
Piece BoxTile(const Piece& parent, float size = Measure::cell);
void FurnishBoxTile(RewardGachaContainer& tile, const Piece& place);

// Each fills that column. The first ends with its buttons, of which OK closes the popup.
BundlePreviewItemsContainer& BundlePreview(const Piece& column);
BundlePreviewContainer& FixedPreview(const Piece& column);
DropRateList DropRates(const Piece& parent);
// The frame of a popup: a row for a card, and a preview that brings the title.
Piece BesideACard(Menu& popup);

}  // namespace Game::Theme
