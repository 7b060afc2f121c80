// The two widgets that count a time down. Whoever hears of its end may set either up again at once.
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/ui/canvas/canvas_group.h"
#include "game/items/timer_instance.h"
#include "game/ui/bars/progress_bar.h"

namespace Game {

// A label and a time, seen only while that runs. Its object needs a canvas group.
class RemainingTimeUI final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> TimeTxt;  // the label
  Engine::Ref<Engine::TextLabel> countdownTxt;
  Engine::Event<> TimerComplete;

  // The callback runs in the frame after the end, unless another set-up comes first.
  void Setup(const Game::TimerInstance& timerInstance, std::string labelTxt, bool showLongFormat = true,
             std::function<void()> completeCallback = {});
  void Setup(double timeLeft, std::string labelTxt, bool showLongFormat = true,
             std::function<void()> completeCallback = {});

  const std::optional<Game::TimerInstance>& TimerInstance() const { return timerInstance_; }
  double InitialTime() const { return initialTime_; }  // of the timer
  double TimeLeft() const { return timeLeft_; }

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override;
  void Count();
  void Write();

  Engine::Ref<Engine::CanvasGroup> canvasGroup_;
  std::optional<Game::TimerInstance> timerInstance_;
  std::function<void()> completeCallback_;
  double initialTime_ = 0, timeLeft_ = 0;
  std::optional<int64_t> writtenSeconds_;
  float oneSec_ = 1;
  bool isRunning_ = false;
  bool showLongFormat_ = true;
};

// The time that a timer has left, with bars that fill as it passes.
class CountdownUI final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> countdownTxt;
  Engine::Ref<ProgressBar> progressBar;  // either may be none
  Engine::Ref<CircularBar> circularBar;
  Engine::Event<> TimerComplete;  // not for a timer that was over at the set-up

  void Setup(const Game::TimerInstance& timerInstance);
  const std::optional<Game::TimerInstance>& TimerInstance() const { return timerInstance_; }
  double InitialTime() const { return timerInstance_ ? timerInstance_->DurationSec : 0; }

 private:
  void OnCreated() override;
  void OnFrame() override;

  std::optional<Game::TimerInstance> timerInstance_;
  std::optional<int> writtenSeconds_;
  bool isRunning_ = false;
};

}  // namespace Game
