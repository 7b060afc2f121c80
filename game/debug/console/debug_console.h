#pragma once

#include <deque>
#include <functional>
#include <string>

#include "engine/base/log.h"
#include "engine/device/assets.h"
#include "engine/input/input.h"
#include "engine/scene/component.h"
#include "game/debug/console/command_completion.h"

namespace Engine {
class Button;
class InputField;
class ScrollView;
class TextLabel;
}  // namespace Engine

namespace Game {

// The testers' window: the log, and a line for the commands of every Engine::CommandList. Tab goes through the
// suggestions, the arrows through the earlier lines, and escape closes it.
class DebugConsole : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> Window;
  Engine::Ref<Engine::ScrollView> LogView;
  Engine::Ref<Engine::TextLabel> LogText, HelpText;
  Engine::Ref<Engine::InputField> Line;
  std::vector<Engine::Ref<Engine::Button>> Suggestions;  // each with a label
  Engine::Ref<Engine::Button> RunButton, ShareButton, CloseButton;

  std::function<std::vector<Engine::TextAsset>()> SaveFileProvider;  // what is shared beside the log

  bool IsShown() const;
  void Show();
  void Hide();
  void Run(const std::string& line);  // whatever goes wrong is told in the log
  void Share();                       // into the folder "Shared" of the game's data

 private:
  void OnCreated() override;
  void OnFrame() override;

  void Hear(Engine::LogLevel level, const std::string& text);
  void ShowLog();
  void Obey(Engine::KeyCode key);
  void Submit();
  void Recall(int step);
  void OnLineChanged(const std::string& line);
  void TakeSuggestion(size_t place);
  void TryNextSuggestion();

  struct LogLine {
    Engine::LogLevel level;
    std::string text;
  };
  std::deque<LogLine> log_;
  bool isLogStale_ = false;
  std::vector<std::string> history_;
  size_t placeInHistory_ = 0;
  std::optional<CommandCompletion> completion_;
  size_t nextSuggestion_ = 0;
  bool isTrying_ = false;  // the line changes, and the suggestions stay
};

}  // namespace Game
