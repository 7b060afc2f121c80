#pragma once

#include <sstream>

#include "app/script/script.h"
#include "engine/device/browser.h"
#include "engine/ui/text/text_label.h"
#include "game/loading/loading_scene.h"
#include "game/quests/quest_manager.h"
#include "online_fixture.h"

namespace Game {

// The game as it starts for a player, with the real server, played by the lines of a script (docs/scripts.md).
class ScriptedGame : public OnlineFixture {
 protected:
  ScriptedGame() {
    Engine::Browser::Connect([this](const std::string& address) { return openedPages_.emplace_back(address), true; });
  }

  static void Launch() {
    StartGame();
    LoadingScene::AfterSceneLoad();
  }
  // Through the age gate, until a tap would start the game.
  void LaunchToTitle() {
    Launch();
    Play("wait for AgeField");
    AwaitArrival();
    Play("type 30\ntap AcceptButton");
  }
  // The same for a player whom no quest takes to the first level, whatever scene is loaded.
  void LaunchPastTutorial() {
    LaunchToTitle();
    Quests().SkipFTUEOnboarding();
    Settle();
  }
  static void AwaitArrival() {
    RunUntil([] { return !SceneChanger().IsLoading(); });
  }

  void Play(std::string_view lines) {
    for (const std::string_view line : Engine::Split(lines, '\n')) script_.Play(line);
  }
  static bool Reads(std::string_view words) {
    return std::ranges::any_of(Engine::Scenes::FindAll<Engine::TextLabel>(), [&](Engine::TextLabel* label) {
      return label->Words().find(words) != std::string::npos;
    });
  }

  std::vector<std::string> openedPages_;

 private:
  std::ostringstream output_;
  App::Script script_{[] { Engine::FrameLoop::Step(0.05); }, output_};
};

}  // namespace Game
