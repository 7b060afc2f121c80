/*
 * Makes small pieces that the contest screens share: a row of reward slots, a symbol on a disc, a
 * framed poster and a note for when there is nothing to show. Each adds to the parent it is given
 * and keeps no state.
 */
#include "content/screens/contests/contest_pieces.h"

#include "content/theme/theme.h"
#include "game/ui/items/slots.h"

namespace Game::Theme {

RewardSlots RewardRow(const Piece& row, float cellSize) {
  // Captures the size by value, since the template runs it after this function has returned.
  const auto slot = [cellSize](Engine::GameObject& root) { FurnishItemSlot(Piece(root), cellSize); };
  return {row.Content(), Engine::Template::Unlisted("RewardSlot", slot)};
}

Piece Mark(const Piece& parent, Symbol symbol, Tone tone, float size) {
  const Piece disc = parent.Area("Mark").On(BadgeSprite(tone)).Size(size).Untouchable();
  // Keeps the symbol readable: light on the two dark discs, dark on the others.
  const bool isDark = tone == Tone::Dark || tone == Tone::Faint;
  disc.Icon(symbol, std::round(size * 0.66f)).Toned(isDark ? Tone::Plain : Tone::Dark).CentreOn(Engine::Anchor::centre);
  return disc;
}

Piece Poster(const Piece& parent) {
  const Piece frame = parent.Area("Poster");
  // Made before the picture that covers it, so the flag fills the frame while no picture is there.
  frame.Icon(Symbol::Flag, Measure::portrait).Toned(Tone::Faint).CentreOn(Engine::Anchor::centre);
  PublishedPicture(frame).Cover().Get<Engine::Image>().Corners = Space::gap;
  return frame;
}

Piece EmptyNote(const Piece& parent, std::string_view pictureAddress, std::string_view key) {
  const Piece note = parent.Column("Empty").Cover().Aligned(Engine::Anchor::centre).Untouchable().Hidden();
  const Piece place = note.Area("Picture").Size(Measure::joystick);
  place.Decoration(GlowSprite(Tone::Cool)).Cover(-Measure::field);
  place.Picture(pictureAddress).Cover();
  note.Heading(key);
  return note;
}

}  // namespace Game::Theme
