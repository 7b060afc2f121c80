/*
 * Draws the symbols of combat texts into one atlas and holds the shader that writes a whole text
 * on a single particle. Both sides keep to one format: the red value of a cell's first pixel is
 * the symbol's width in pixels, which the drawing code stores and the fragment code reads.
 * CombatSymbols draws the atlas when it holds none yet and otherwise hands out the one it has.
 */
#include "content/characters/combat_symbols.h"

#include <algorithm>

#include "engine/base/game_static.h"
#include "engine/render/materials/shader.h"
#include "engine/ui/text/fonts.h"

namespace Game::Characters {

// The cell numbers arrive as floats, so they are rounded, and passed on flat because integers
// can't be interpolated. The tint is multiplied by its alpha here, which matches the atlas, whose
// grey is already weighted by cover.
static constexpr const char* textParticlesVertexCode = R"(
flat out ivec4 firstCells, lastCells;
out vec4 color;
out vec2 coordinates;
void main() {
  vec3 width = vec3(instanceRows[0].x, instanceRows[1].x, instanceRows[2].x);
  gl_Position = ToClip(Place().position + 0.85 * width);  // beside the victim, not over its face
  firstCells = ivec4(round(instanceCustom1));
  lastCells = ivec4(round(instanceCustom2));
  color = vec4(instanceTint.rgb * instanceTint.a, instanceTint.a);
  coordinates = vertexCoordinates.xy;
})";

// Each of the eight numbers packs three pairs of digits, 24 in all, and the last pair is the
// length, which leaves room for 23 symbols. 120345 holds 12, 03 and 45, and 12 means column 1, row
// 2. The loop walks along the text, taking off one symbol's width after another, until the point
// falls inside one. A symbol 19 pixels wide in a cell of 38 takes up 0.5 and is read from 0.25 to
// 0.75 of its cell. What lies behind the last symbol stays transparent.
static constexpr const char* textParticlesFragmentCode = R"(
uniform sampler2D _MainTex;
uniform float _Cols, _Rows;
flat in ivec4 firstCells, lastCells;
in vec4 color;
in vec2 coordinates;
int PairAt(int index) {
  ivec4 cells = index < 12 ? firstCells : lastCells;
  return cells[index / 3 % 4] / ivec3(10000, 100, 1)[index % 3] % 100;
}
// The first pixel of a symbol's cell tells how wide it is there.
void main() {
  int length = PairAt(23);
  ivec2 cellSize = textureSize(_MainTex, 0) / ivec2(_Cols, _Rows);
  float along = coordinates.x * float(length);
  pixel = vec4(0.0);
  for (int index = 0; index < length; ++index) {
    int pair = PairAt(index);
    ivec2 cell = ivec2(pair / 10, pair % 10);
    float width = texelFetch(_MainTex, cell * cellSize, 0).r * 255.0 / float(cellSize.x);
    if (along < width) {
      vec2 place = vec2(cell) + vec2(0.5 + along - 0.5 * width, coordinates.y);
      pixel = color * texture(_MainTex, place / vec2(_Cols, _Rows));
      return;
    }
    along -= width;
  }
})";

// Without a depth test and in the overlay queue, so that walls and bodies don't hide the text.
static const Engine::Shader textParticles({.Name = "Custom/TextParticles",
                                           .Passes = {{.Vertex = textParticlesVertexCode,
                                                       .Fragment = textParticlesFragmentCode,
                                                       .State = {.Depth = Engine::DepthTest::Always}}},
                                           .Queue = Engine::RenderQueue::Overlay});

static constexpr int symbolWidth = 38, symbolHeight = 54, symbolBaseline = 10, symbolSize = 54, symbolOutline = 3;
// Leaves two pixels free on each side of the widest symbol, which keeps the corner pixel clear for
// the width.
static constexpr int widestSymbol = symbolWidth - 4, blankWidth = 12;

static Engine::GlyphPicture DrawSymbol(Engine::Glyph glyph, int outline) {
  constexpr int steps = Engine::GlyphRequest::steps;
  return Engine::Fonts::Draw({.Glyph = glyph, .Size = symbolSize * steps, .Outline = outline * steps});
}

// In the middle of its cell, white on its outline. One that is too wide is squeezed.
static Engine::Picture DrawSymbolCell(Engine::Glyph glyph) {
  const Engine::GlyphPicture outline = DrawSymbol(glyph, symbolOutline), face = DrawSymbol(glyph, 0);
  const auto width = static_cast<float>(outline.Picture.Width());
  // An outline 51 pixels wide gives 1.5, so each step in the cell skips 1.5 pixels of the letter,
  // and 34 are left. Narrower ones stay at 1 and are not stretched.
  const float squeeze = std::max(1.f, width / widestSymbol);
  Engine::Picture cell({symbolWidth, symbolHeight});
  const auto stamp = [&](const Engine::GlyphPicture& letter, int brightness) {
    const int bottom = symbolBaseline + static_cast<int>(letter.Corner.y);
    for (int x = 0; x < symbolWidth; ++x) {
      const float fromMiddle = (static_cast<float>(x) + 0.5f - symbolWidth / 2.f) * squeeze;
      // Both stamps measure from the outline's width and corner, or the face would slip on its
      // outline. With corners at -1 for the outline and 2 for the face, the face is read three
      // columns farther left.
      const auto column = static_cast<int>(std::floor(fromMiddle + width / 2 + outline.Corner.x - letter.Corner.x));
      if (column < 0 || column >= letter.Picture.Width()) continue;
      // Whatever reaches above or below the cell is cut off, so it can't run into the next row of
      // the atlas.
      for (int y = std::max(bottom, 0); y < std::min(bottom + letter.Picture.Height(), symbolHeight); ++y) {
        const uint8_t cover = letter.Picture.At(column, y - bottom).a;
        const auto grey = static_cast<uint8_t>(cover * brightness / 255);
        // The larger alpha stays, so a half covered edge of the face over a full outline becomes
        // mid grey and opaque. The outline has to be stamped first, as its zero brightness would
        // blacken the face.
        cell.At(x, y) = {grey, grey, grey, std::max(cover, cell.At(x, y).a)};
      }
    }
  };
  stamp(outline, 0);
  stamp(face, 255);
  // After both stamps, which would write over it.
  cell.At(0, 0).r = static_cast<uint8_t>(width / squeeze);
  return cell;
}

static ParticleTextAsset DrawCombatSymbols() {
  // The first cell of the lowest row stays empty: it stands for blanks, and for what isn't here.
  ParticleTextAsset symbols{.characters = u"0123456789+-!ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyzàçéèê"};
  // Here x counts the rows and y the columns, so the atlas is y cells wide and x cells high.
  const Engine::Vector2 grid = symbols.textureTotalRowCol;
  Engine::Picture atlas({symbolWidth * static_cast<int>(grid.y), symbolHeight * static_cast<int>(grid.x)});
  // Gives the empty cell a width as well, or a blank would take no room in a text.
  atlas.At(0, 0).r = blankWidth;
  for (size_t index = 0; index < symbols.characters.size(); ++index) {
    const Engine::Glyph glyph = Engine::Fonts::Find(symbols.characters[index], /*bold=*/true);
    const Engine::Vector2 place = symbols.CellAt(index);
    atlas.Paste(DrawSymbolCell(glyph), static_cast<int>(place.x) * symbolWidth,
                static_cast<int>(place.y) * symbolHeight);
  }
  symbols.texture = std::make_shared<Engine::PictureTexture>(std::move(atlas));
  return symbols;
}

std::shared_ptr<const ParticleTextAsset> CombatSymbols() {
  static Engine::GameStatic<std::shared_ptr<const ParticleTextAsset>> symbols;
  if (!*symbols) *symbols = std::make_shared<ParticleTextAsset>(DrawCombatSymbols());
  return *symbols;
}

}  // namespace Game::Characters
