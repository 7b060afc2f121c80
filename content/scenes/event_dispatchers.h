#pragma once

namespace Engine {
class GameObject;
}

namespace Game {

// Adds the dispatchers of all event families. Add them before whatever listens: a handler that registers before the
// dispatcher of its family is there is refused.
void AddEventDispatchers(Engine::GameObject& object);

}  // namespace Game
