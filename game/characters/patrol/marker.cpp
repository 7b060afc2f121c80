/*
 * Creates the marker beneath the walker, moves it under his topmost ancestor, and positions it
 * last so that the new parent can't shift it.
 */
#include "game/characters/patrol/marker.h"

namespace Game {

Engine::GameObject& MakeMarker(const Engine::Template* look, Engine::GameObject& walker, Engine::Vector3 position) {
  Engine::GameObject* root = walker.Parent();
  while (root && root->Parent()) root = root->Parent();

  Engine::GameObject& marker = look ? Engine::Instantiate(*look, &walker) : walker.AddChild("Marker");
  marker.SetParent(root);
  marker.Transform.SetPosition(position);
  return marker;
}

}  // namespace Game
