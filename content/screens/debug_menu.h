#pragma once

namespace Engine {
class GameObject;
}

namespace Game {

void AddDebugMenu(Engine::GameObject& root);  // the console, its button and the counter of frames, over all else

}  // namespace Game
