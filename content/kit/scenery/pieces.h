#pragma once

#include "content/kit/model.h"

// Pieces that models are put together from. Each stands at the origin, and is also a model of its own name.
namespace Game::Kit {

void DrawPine(Shape& shape, Shades needles, Paint tips);
void DrawLeafyTree(Shape& shape, Shades leaves, Paint bark);
void DrawAlder(Shape& shape);
void DrawRock(Shape& shape, Vector3 foot, float radius, Shades shades = Palette::rock, std::optional<Paint> cover = {});
void DrawLog(Shape& shape, Vector3 from, Vector3 to, float radius);
void DrawFlame(Shape& shape, Vector3 foot = {0, 0, 0}, float height = 1.25f);
void DrawBarrel(Shape& shape);
void DrawLantern(Shape& shape);

inline constexpr float paperLanternHeight = 0.78f;  // with its cord
inline constexpr Shades amberPaper{0xE86820, 0xFFD070}, redPaper{0xD83048, 0xFF9878}, palePaper{0xE89820, 0xFFF0B0};
void DrawPaperLantern(Shape& shape, Shades paper);

inline constexpr float ledgeHeight = 2.6f;  // of the model "Ledge" and its kin

struct ChestPaints {
  Paint Boards = 0x9C5430;
  Paint Bands = Palette::gold;
};
inline constexpr Vector3 chestHinge{0, 0.48f, -0.33f};
void DrawChest(Shape& shape, ChestPaints paints = {});
void DrawChestBox(Shape& shape, ChestPaints paints = {});
void DrawChestLid(Shape& shape, ChestPaints paints = {});  // around its hinge

}  // namespace Game::Kit
