#pragma once

namespace Engine {
class GameObject;
class Scene;
}  // namespace Engine

namespace Game {

// All that a scene needs to play the profile's encounter: light and camera, the registry of targets, the party's
// spawner, the loader and the controller. That of an online encounter comes through the room.
void AddActionLevel(Engine::Scene& scene);
// The same without the controller. Answers the object that is left for one.
Engine::GameObject& AddActionStage(Engine::Scene& scene, bool isShared);

}  // namespace Game
