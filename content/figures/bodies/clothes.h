#pragma once

#include "content/kit/model.h"

// What people wear, drawn on the bones of the usual physique.
namespace Game::Figures {

struct Coat {
  Kit::Paint Cloth;
  std::optional<Kit::Paint> Sleeves{};  // where they differ
  Kit::Paint Trim = Kit::Palette::fur;  // of hem and cuffs
  float Skirt = 0.16f;                  // metres below the hips
  bool HasFurCollar = false;
};

struct Trousers {
  Kit::Paint Cloth = 0x3D4056;
  Kit::Paint Boots = Kit::Palette::leather;
  Kit::Paint Cuffs = Kit::Palette::fur;
};

void DrawCoat(Kit::Shape& shape, const Coat& coat);
void DrawTrousers(Kit::Shape& shape, const Trousers& trousers);
void DrawHands(Kit::Shape& shape, Kit::Paint paint = Kit::Palette::leather);
void DrawScarf(Kit::Shape& shape, Kit::Paint paint);
void DrawSash(Kit::Shape& shape);
void DrawShoulderPieces(Kit::Shape& shape, Kit::Shades shades, float size = 1);
void DrawBrimmedHat(Kit::Shape& shape, Kit::Paint felt, Kit::Paint band, float brim);
void DrawBackpack(Kit::Shape& shape);  // by itself, around the origin
void DrawWornBackpack(Kit::Shape& shape);

}  // namespace Game::Figures
