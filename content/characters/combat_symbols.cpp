#include "content/characters/combat_symbols.h"

#include <algorithm>

#include "engine/base/game_static.h"
#include "engine/render/materials/shader.h"
#include "engine/ui/text/fonts.h"

namespace Game::Characters {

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
void main() {
  float along = clamp(coordinates.x, 0.0, 0.9999) * float(PairAt(23));
  int pair = PairAt(int(along));
  vec2 cell = vec2(pair / 10, pair % 10);
  pixel = color * texture(_MainTex, (cell + vec2(fract(along), coordinates.y)) / vec2(_Cols, _Rows));
})";

static const Engine::Shader textParticles({.Name = "Custom/TextParticles",
                                           .Passes = {{.Vertex = textParticlesVertexCode,
                                                       .Fragment = textParticlesFragmentCode,
                                                       .State = {.Depth = Engine::DepthTest::Always}}},
                                           .Queue = Engine::RenderQueue::Overlay});

static constexpr int symbolWidth = 34, symbolHeight = 48, symbolBaseline = 9, symbolSize = 50, symbolOutline = 3;

// Lays a letter over what the cell holds. One that is too wide is squeezed.
static void StampSymbol(Engine::Picture& cell, Engine::Glyph glyph, int outline, uint8_t brightness) {
  constexpr int steps = Engine::GlyphRequest::steps;
  const auto [letter, corner] =
      Engine::Fonts::Draw({.Glyph = glyph, .Size = symbolSize * steps, .Outline = outline * steps});
  const float advance = Engine::Fonts::Advance(glyph) * symbolSize;
  const float squeeze = std::max(1.f, (advance + 2 * symbolOutline) / symbolWidth);
  const int bottom = symbolBaseline + static_cast<int>(corner.y);
  for (int x = 0; x < symbolWidth; ++x) {
    const auto column = static_cast<int>(
        std::floor((static_cast<float>(x) - symbolWidth / 2.f + 0.5f) * squeeze + advance / 2 - corner.x));
    if (column < 0 || column >= letter.Width()) continue;
    for (int y = std::max(bottom, 0); y < std::min(bottom + letter.Height(), symbolHeight); ++y) {
      const uint8_t cover = letter.At(column, y - bottom).a;
      const auto grey = static_cast<uint8_t>(cover * brightness / 255);
      cell.At(x, y) = {grey, grey, grey, std::max(cover, cell.At(x, y).a)};
    }
  }
}

static ParticleTextAsset DrawCombatSymbols() {
  // The first cell of the lowest row stays empty: it stands for blanks, and for what isn't here.
  ParticleTextAsset symbols{.characters = u"0123456789+-!ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyzàçéèê"};
  const Engine::Vector2 grid = symbols.textureTotalRowCol;
  Engine::Picture atlas({symbolWidth * static_cast<int>(grid.y), symbolHeight * static_cast<int>(grid.x)});
  for (size_t index = 0; index < symbols.characters.size(); ++index) {
    const Engine::Glyph glyph = Engine::Fonts::Find(symbols.characters[index], /*bold=*/true);
    Engine::Picture cell({symbolWidth, symbolHeight});
    StampSymbol(cell, glyph, symbolOutline, 0);
    StampSymbol(cell, glyph, 0, 255);
    const Engine::Vector2 place = symbols.CellAt(index);
    atlas.Paste(cell, static_cast<int>(place.x) * symbolWidth, static_cast<int>(place.y) * symbolHeight);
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
