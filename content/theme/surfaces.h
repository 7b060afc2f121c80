#pragma once

#include <memory>

#include "content/theme/measures.h"
#include "content/theme/palette.h"
#include "content/theme/symbols.h"
#include "game/data/enumerations/rarity.h"

namespace Engine {
struct Sprite;
}

// All that the theme draws is a sprite made of shapes, so a component that swaps sprites can be given any of them.
namespace Game::Theme {

enum class Surface {
  Backdrop,  // behind a whole screen
  Shade,     // behind a popup
  Panel,
  Popup,  // a panel that nothing shines through
  Pill,   // a panel with round ends
  Card,   // a row of a list, on a panel
  Well,   // sunk into a panel
  Field,
  Line,
  Track,  // of a bar
  Button,
  MainButton,
  DangerButton,
  DisabledButton,
  RoundButton,
  MainRoundButton,
  ActiveTab,
  Selection,    // around a cell or a card
  CellFrame,    // white, for the colour of a rarity
  CellShade,    // over a cell whose thing is out of reach
  CellWarning,  // in a cell of which there is too little
  Ring,         // white, for a tone and a radial fill
  Circle,       // a thin one, white
  JoystickBase,
  JoystickKnob,
  Sky,   // behind a portrait
  Land,  // behind a map
};

using SharedSprite = std::shared_ptr<Engine::Sprite>;

SharedSprite SpriteOf(Surface surface);
SharedSprite SpriteOf(Symbol symbol, float nativeSize = Measure::largeSymbol);  // white
SharedSprite BarSprite(Tone tone);
SharedSprite BadgeSprite(Tone tone);  // round, or a pill
SharedSprite HaloSprite(Tone tone);   // a faint disc behind a symbol
SharedSprite GlowSprite(Tone tone);
SharedSprite CellSprite(Rarity rarity);   // an empty cell for none
SharedSprite StageSprite(Rarity rarity);  // behind the large picture of a thing
Engine::Color ColorOf(Rarity rarity);

}  // namespace Game::Theme
