#pragma once

namespace Engine {
class GameObject;
}

namespace Game {
class WorldCameraComponent;
}

// The world map is the template "Worldmap_Progression". The scene that shows it brings the camera.
namespace Game::Globe {

// An inactive child. It steers the scene's main camera through that one's director.
WorldCameraComponent& AddWorldCamera(Engine::GameObject& parent);

}  // namespace Game::Globe
