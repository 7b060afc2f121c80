#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/gpu/texture.h"

namespace Game {

// A square grid of symbols, ten by ten at most: a particle has one digit for a column and one for a row.
struct ParticleTextAsset {
  std::shared_ptr<Engine::Texture> texture{};
  Engine::Vector2 textureTotalRowCol{10, 10};
  std::u16string characters{};  // row by row from the top

  Engine::Vector2 CellAt(size_t index) const;  // its column, and its row from the bottom
};

// Where in the grid each character lies.
class SymbolsTextureData {
 public:
  std::shared_ptr<const ParticleTextAsset> particleTextAsset;

  void Initialize();
  Engine::Vector2 GetTextureCoordinates(char16_t character);  // (0, 0) for one that the grid lacks

 private:
  std::map<char16_t, Engine::Vector2> charsDict_;
};

}  // namespace Game
