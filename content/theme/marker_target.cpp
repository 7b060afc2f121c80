/*
 * Adds a TutorialObjectComponent to a piece's object through one shared helper; the plain variant
 * then switches off its menu prefix.
 */
#include "content/theme/marker_target.h"

#include "game/tutorial/tutorial_object_component.h"

namespace Game::Theme {

static TutorialObjectComponent& AddMarkerTarget(const Piece& piece, std::string name) {
  auto& target = piece.Object().Add<TutorialObjectComponent>();
  // The object's name is copied now, so a later Named() does not reach the target.
  target.Name = name.empty() ? piece.Object().Name : std::move(name);
  return target;
}

Piece MarkerTarget(const Piece& piece, std::string name) {
  AddMarkerTarget(piece, std::move(name));
  return piece;
}

Piece PlainMarkerTarget(const Piece& piece, std::string name) {
  AddMarkerTarget(piece, std::move(name)).HasMenuPrefix = false;
  return piece;
}

}  // namespace Game::Theme
