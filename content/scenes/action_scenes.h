#pragma once

#include <string_view>

namespace Engine {
class GameObject;
class Scene;
}  // namespace Engine

namespace Game {

// All that a scene needs to play the profile's encounter: light and camera, the registry of targets, the party's
// spawner, the loader and the controller. That of an online encounter comes through the room. The lighting counts
// unless the encounter names its own.
void AddActionLevel(Engine::Scene& scene, std::string_view lighting = "Forest_Day");
// The same without the controller. Answers the object that is left for one.
Engine::GameObject& AddActionStage(Engine::Scene& scene, bool isShared, std::string_view lighting = "Forest_Day");

}  // namespace Game
