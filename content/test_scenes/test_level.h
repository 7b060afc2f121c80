#pragma once

#include <memory>
#include <string>

#include "content/places/site/site.h"
#include "content/theme/piece.h"

namespace Engine {
class Scene;
class Template;
}  // namespace Engine

namespace Game {
class DebugMenu;
class TestSceneGameManager;
}  // namespace Game

// What the scenes have in common that testers open with "LoadScene".
namespace Game::TestScenes {

// An action level without a shell, in a run that is made up. The player starts at that point.
TestSceneGameManager& AddTestLevel(Engine::Scene& scene, Engine::Vector2 start, bool isShared = false);

// Flat land to walk on. The site that is answered is still empty.
Places::Site AddTestGround(Engine::GameObject& root, const Places::Region& region, Kit::Plot played);
Engine::GameObject& AddTestClearing(Engine::Scene& scene, const Places::Region& region);  // the same within a rim

// A column at the screen's side, which a button at the top shows and hides.
Theme::Piece AddTestPanel(Engine::Scene& scene, std::string title);
Theme::Piece TestButtonGrid(const Theme::Piece& column);
std::shared_ptr<const Engine::Template> TestButtonTemplate();  // of a DebugButton for that grid
DebugMenu& MakeDebugMenuOf(const Theme::Piece& panel);

}  // namespace Game::TestScenes
