#pragma once

namespace Engine {
class Scene;
}

namespace Game {

class UIManager;

// The hub with its stack and all that lies over the menus: what scene "UI" is, and the scenes of a base contain. Such a
// scene needs a loader too.
UIManager& AddUiHub(Engine::Scene& scene);

void AddPicturesAhead(Engine::Scene& scene);  // for the screens that players open there

}  // namespace Game
