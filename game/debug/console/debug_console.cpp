/*
 * Keeps the recent log and the earlier lines, runs what is submitted and offers completions for
 * what is being typed. Controls reach it through the events subscribed in OnCreated, keys through
 * OnFrame while the window is shown. Each change of the line builds a new CommandCompletion, which
 * the suggestion buttons and Tab then draw on. New log lines only mark the shown text as stale,
 * and the next frame with an open window renews it.
 */
#include "game/debug/console/debug_console.h"

#include <algorithm>

#include "engine/base/temporarily.h"
#include "engine/device/files.h"
#include "engine/reflect/commands.h"
#include "engine/scene/game_object.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/text/text_label.h"

namespace Game {

static constexpr size_t keptLogLines = 200;
static constexpr size_t longestShownLine = 1000;  // a printed save file would bury all else

// Commands may share a name as long as their arguments tell them apart.
static bool Hides(const Engine::Command& first, const Engine::Command& later) {
  // Only the types of the parameters are compared, in their order; their names don't count.
  constexpr auto type = &Engine::CommandParameter::type;
  return first.name == later.name && std::ranges::equal(first.parameters, later.parameters, {}, type, type);
}

static void TellTakenNames() {
  const Engine::Command* before = nullptr;
  for (const Engine::Command* command : Engine::Commands::All()) {
    // Each command is compared with the one just before it in All(), so only neighbours can be
    // told. The first has none before it and is passed over.
    const Engine::Command* first = std::exchange(before, command);
    if (!first || !Hides(*first, *command)) continue;
    Engine::Log::Information("The name {0} is taken: a later command stands behind the first", command->name);
  }
}

void DebugConsole::OnCreated() {
  TellTakenNames();
  Engine::Log::Written().Subscribe<&DebugConsole::Hear>(*this);
  Line->Changed.Subscribe<&DebugConsole::OnLineChanged>(*this);
  // The text that comes with the event is dropped, because Submit reads the line itself and so
  // serves the button as well.
  Line->Submitted.Subscribe(*this, [this](const std::string&) { Submit(); });
  RunButton->Clicked.Subscribe<&DebugConsole::Submit>(*this);
  ShareButton->Clicked.Subscribe<&DebugConsole::Share>(*this);
  CloseButton->Clicked.Subscribe<&DebugConsole::Hide>(*this);
  for (size_t place = 0; place < Suggestions.size(); ++place) {
    // The place is captured by value, so each button keeps its own index after the loop has moved
    // on.
    Suggestions[place]->Clicked.Subscribe(*this, [this, place] { TakeSuggestion(place); });
  }
}

bool DebugConsole::IsShown() const {
  return Window->IsActive();
}

void DebugConsole::Show() {
  Window->SetActive(true);
  // Makes completion_ even if the line hasn't changed yet: TakeSuggestion and TryNextSuggestion
  // use it without a check.
  OnLineChanged(Line->Text());
  Line->Focus();
}

void DebugConsole::Hide() {
  Window->SetActive(false);
}

void DebugConsole::OnFrame() {
  if (!IsShown()) return;
  for (const Engine::Keystroke& stroke : Engine::Input::Keystrokes()) Obey(stroke.Key);
  // However many lines came, the text is built once a frame. While the window is hidden the flag
  // stays set, so nothing is lost. It is cleared before ShowLog, so a line logged during that call
  // sets it again.
  if (std::exchange(isLogStale_, false)) ShowLog();
}

void DebugConsole::Obey(Engine::KeyCode key) {
  if (key == Engine::KeyCode::Escape) Hide();
  if (key == Engine::KeyCode::Tab) TryNextSuggestion();
  if (key == Engine::KeyCode::UpArrow) Recall(-1);
  if (key == Engine::KeyCode::DownArrow) Recall(1);
}

void DebugConsole::Hear(Engine::LogLevel level, const std::string& text) {
  log_.push_back({level, text});
  if (log_.size() > keptLogLines) log_.pop_front();
  isLogStale_ = true;
}

void DebugConsole::ShowLog() {
  constexpr const char* lineFormats[] = {"{0}{1}\n", "<color=yellow>{0}{1}</color>\n",
                                         "<color=#ff8070>{0}{1}</color>\n"};
  std::string text;
  for (const LogLine& line : log_) {
    const std::string_view words = Engine::Trim(line.text);
    // The level's number picks the format, so the formats must stand in the order of LogLevel, and
    // a further level needs a further format. A line of 1200 characters shows its first 1000 and
    // the dots; log_ keeps it whole for Share.
    text += Engine::Format(lineFormats[static_cast<size_t>(line.level)], words.substr(0, longestShownLine),
                           words.size() > longestShownLine ? "…" : "");
  }
  LogText->SetText(std::string(Engine::Trim(text)));
  // The new text is laid out first, so that the scroll position is set for its new height.
  Engine::Layouts::Update();
  LogView->SetNormalizedPosition(Engine::Vertical, 0);
}

void DebugConsole::Submit() {
  const std::string line(Engine::Trim(Line->Text()));
  Line->SetText("");
  Line->Focus();
  if (line.empty()) return;
  // A repeated line moves to the end instead of standing there twice: after a, b, a the history is
  // b, a.
  std::erase(history_, line);
  history_.push_back(line);
  // One past the newest line, so the first arrow up brings back the line just submitted.
  placeInHistory_ = history_.size();
  Run(line);
}

void DebugConsole::Run(const std::string& line) {
  Engine::Log::Information("> {0}", line);
  try {
    Engine::Commands::Run(Engine::Commands::Words(line));
  } catch (...) {
    Engine::Log::Error("{0}", Engine::CaughtErrorText());
  }
}

void DebugConsole::Recall(int step) {
  // Signed numbers let a step up from 0 be clamped instead of wrapping round. With three lines the
  // place starts at 3: up gives 2, the newest, and down from there gives 3 again, which stands for
  // an empty line.
  placeInHistory_ = std::clamp<ptrdiff_t>(static_cast<ptrdiff_t>(placeInHistory_) + step, 0, std::ssize(history_));
  Line->SetText(placeInHistory_ < history_.size() ? history_[placeInHistory_] : "");
}

void DebugConsole::OnLineChanged(const std::string& line) {
  if (isTrying_) return;
  completion_.emplace(line);
  nextSuggestion_ = 0;
  HelpText->SetText(completion_->Help());
  const std::vector<std::string>& candidates = completion_->Candidates();
  // Candidates beyond the number of buttons aren't shown, but Tab still reaches them.
  for (size_t place = 0; place < Suggestions.size(); ++place) {
    Engine::GameObject& button = Suggestions[place]->Object();
    button.SetActive(place < candidates.size());
    if (button.IsActive()) button.GetBelow<Engine::TextLabel>()->SetText(candidates[place]);
  }
}

void DebugConsole::TakeSuggestion(size_t place) {
  // The space settles the word, so the next suggestions are for the parameter after it.
  Line->SetText(completion_->LineWith(place) + " ");
  Line->Focus();
}

void DebugConsole::TryNextSuggestion() {
  const size_t count = completion_->Candidates().size();
  if (count == 0) return;
  if (count == 1) return TakeSuggestion(0);
  // Without the flag, OnLineChanged would take the tried word for the typed one and start over. As
  // it is, three candidates come round as 0, 1, 2, 0.
  const Engine::Temporarily trying(isTrying_, true);
  Line->SetText(completion_->LineWith(nextSuggestion_++ % count));
}

void DebugConsole::Share() {
  std::vector<Engine::TextAsset> files = SaveFileProvider ? SaveFileProvider() : std::vector<Engine::TextAsset>{};
  // The reference holds only as long as nothing more is added to files.
  Engine::TextAsset& log = files.emplace_back("Log.txt");
  for (const LogLine& line : log_) log.Text += line.text + '\n';
  for (const Engine::TextAsset& file : files) Engine::DataFiles().Write("Shared/" + file.Name, file.Text);
  Engine::Log::Information("Written to {0}", (Engine::DataFiles().Folder() / "Shared").string());
}

}  // namespace Game
