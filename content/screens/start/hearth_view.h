#pragma once

namespace Engine {
class GameObject;
}

namespace Game {

enum class HearthShot {
  Wide,   // with room for the title above
  Close,  // of the player, with room for a panel on the right
};

// A camp in the evening, with its light and its camera. The camera's animator lets it sway.
void AddHearthView(Engine::GameObject& root, HearthShot shot);

}  // namespace Game
