#pragma once

namespace Engine {
class Scene;
}

namespace Game::ItemLook {

// Where the survivor, and the models of items and buildings, are filmed for the screens.
void AddStudios(Engine::Scene& scene);

}  // namespace Game::ItemLook
