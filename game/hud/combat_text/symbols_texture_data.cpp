/*
 * Finds the cell of a character in a symbol texture from its place in the asset's string, through
 * a map that is filled at the first lookup.
 */
#include "game/hud/combat_text/symbols_texture_data.h"

#include <cmath>

namespace Game {

Engine::Vector2 ParticleTextAsset::CellAt(size_t index) const {
  const auto place = static_cast<float>(index);
  // In a grid of ten by ten, index 23 lies in column 3 and, as rows count from the bottom, in row
  // 10 - 1 - 2 = 7.
  return {std::fmod(place, textureTotalRowCol.x), textureTotalRowCol.y - 1 - std::floor(place / textureTotalRowCol.y)};
}

void SymbolsTextureData::Initialize() {
  charsDict_.clear();
  if (!particleTextAsset) return;
  for (size_t index = 0; index < particleTextAsset->characters.size(); ++index) {
    // A character listed twice keeps its first cell.
    charsDict_.try_emplace(particleTextAsset->characters[index], particleTextAsset->CellAt(index));
  }
}

Engine::Vector2 SymbolsTextureData::GetTextureCoordinates(char16_t character) {
  // Another asset set later needs a call of Initialize, as a filled map is not built again here.
  if (charsDict_.empty()) Initialize();
  const auto found = charsDict_.find(character);
  return found != charsDict_.end() ? found->second : Engine::Vector2(0);
}

}  // namespace Game
