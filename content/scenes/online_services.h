#pragma once

namespace Engine {
class GameObject;
}

namespace Game {

// The backend client and all that goes with it, for the object that has the profile and the scheduler.
void AddOnlineServices(Engine::GameObject& object);

}  // namespace Game
