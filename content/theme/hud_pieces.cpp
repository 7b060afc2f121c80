/*
 * Builds the portrait, the minimap and the joystick as pieces on a fixed-size area. Their
 * constructors add the parts from the back to the front and keep those that the HUD changes later
 * as members. Portrait and minimap share RoundPicture for their round image.
 */
#include "content/theme/hud_pieces.h"

#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/shape_sprite.h"

namespace Game::Theme {

// The margin insets the ground, and the picture fills that ground, so both shrink together. The
// piece answered is the picture.
static Piece RoundPicture(const Piece& frame, Surface ground, std::string_view address, float margin) {
  const Piece picture = frame.Decoration(SpriteOf(ground), "Ground").Cover(margin).Picture(address).Cover();
  picture.Get<Engine::Image>().Corners = Engine::Shape::round;
  return picture;
}

// Progress keeps the accent ring, the second of the two; the faint one stays behind it as its
// track.
Portrait::Portrait(const Piece& parent, std::string_view pictureAddress)
    : Piece(parent.Area("Portrait").On(Surface::RoundButton).Size(Measure::portrait)),
      Face(RoundPicture(*this, Surface::Sky, pictureAddress, 8)),
      Progress(Ring(Tone::Faint).Ring(Tone::Accent)),
      Level(Badge(Tone::Accent, 30).Named("Level").CentreOn(Engine::Anchor::bottomRight, {12, 11})) {}

Minimap::Minimap(const Piece& parent, std::string_view pictureAddress)
    : Piece(parent.Area("Minimap").On(Surface::RoundButton).Size(Measure::minimap)),
      Map(RoundPicture(*this, Surface::Land, pictureAddress, 8)) {
  // No member keeps this badge, since its text comes from a translation key and nothing here
  // changes it afterwards.
  Badge(Tone::Dark, 22).Named("North").Translates("UI_HUD_North").CentreOn(Engine::Anchor::top, {0, 4});
}

Joystick::Joystick(const Piece& parent)
    : Piece(parent.Area("Joystick").On(Surface::JoystickBase).Size(Measure::joystick)),
      Knob(Decoration(SpriteOf(Surface::JoystickKnob), "Knob").Size(72).CentreOn(Engine::Anchor::centre)) {}

}  // namespace Game::Theme
