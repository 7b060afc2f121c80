#pragma once

namespace Engine {
class GameObject;
}

namespace Game::Kit {

// Weak devices show nothing of what is on this object and below it by now. It must not matter to the player.
void MakeDispensable(Engine::GameObject& decoration);

}  // namespace Game::Kit
