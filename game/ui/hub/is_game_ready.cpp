#include "engine/graph/graph_task.h"
#include "engine/reflect/described.h"
#include "game/levels/game_manager.h"
#include "game/ui/hub/ui_manager.h"

namespace Game {

// For behaviour graphs: the action level stands, and so do its screens.
// Waiting: for graph authors.
class IsGameReady final : public Engine::ConditionTask {
 public:
  static void Describe(Engine::ClassDescription<IsGameReady>& about) { about.Base<Engine::ConditionTask>(); }

 private:
  bool OnCheck() override {
    const Game::GameManager* level = Game::FindActionLevel();
    return level && level->IsReady() && FindHub() && Hub().IsLoaded;
  }
};

static const Engine::Described<IsGameReady> isGameReadyClass("Game.IsGameReady");

}  // namespace Game
