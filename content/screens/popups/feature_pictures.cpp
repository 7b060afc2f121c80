/*
 * Supplies the sprites under "2d/Features/" by drawing a symbol for each feature name it knows, so
 * no picture files are needed for them.
 */
#include "content/theme/surfaces.h"
#include "engine/assets/catalogue.h"
#include "engine/gpu/sprite.h"

namespace Game::Theme {

// The reward popup shows features as silhouettes, so symbols do for their pictures.
static const Engine::AssetFamily<Engine::Sprite> featurePictures("2d/Features/", [](std::string_view name) {
  constexpr std::pair<std::string_view, Symbol> features[] = {{"WorldMap", Symbol::Map},
                                                              {"Journal", Symbol::Book},
                                                              {"Shop", Symbol::Shop},
                                                              {"Season", Symbol::Trophy},
                                                              {"CoOp", Symbol::People}};
  for (const auto& [feature, symbol] : features) {
    if (feature == name) return SpriteOf(symbol, Measure::cell);
  }
  // A name outside the table still gets a sprite, the shared one. Names are compared exactly,
  // including their case.
  return SharedSprite();
});

}  // namespace Game::Theme
