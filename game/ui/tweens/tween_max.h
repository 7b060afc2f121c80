#pragma once

#include <any>
#include <functional>
#include <limits>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/handle.h"
#include "game/ui/tweens/eases.h"

namespace Engine {
struct Member;
class RectTransform;
}  // namespace Engine

namespace Game {

class ITween {
 public:
  virtual ~ITween() = default;

  virtual bool IsComplete() const = 0;
  virtual void SetIsComplete(bool complete) = 0;
  virtual int TagNum() const = 0;
  virtual const void* CancellationToken() const = 0;
  virtual int Repeat() const = 0;  // how often it will begin again
  virtual Engine::Referable* Target() const = 0;
  virtual void Update() = 0;
  virtual void Kill() = 0;
};

using TweenDelegate = std::function<void(ITween& tween, const std::any& parameter)>;

struct TweenVars {
  // By name: a number that the target's class describes; or, of an object on a canvas, "X", "Y", "ScaleX", "ScaleY" and
  // "Alpha".
  std::vector<std::pair<std::string, double>> Values = {};
  eEaseType Ease = eEaseType::NONE;
  int64_t Delay = 0;                        // whole seconds, or frames
  int Repeat = 0;                           // below 0 for ever
  bool UseFrame = false;                    // it counts its updates, and not the player's clock
  bool UseYoyo = false;                     // every other run goes back
  bool ReleaseFilters = false;              // is only kept
  int Tint = 0;                             // is only kept
  const void* CancellationToken = nullptr;  // any object, to kill a group by
  TweenDelegate OnStart = {}, OnUpdate = {}, OnComplete = {}, OnRepeat = {};
  std::any OnStartParam = {}, OnUpdateParam = {}, OnCompleteParam = {}, OnRepeatParam = {};
};

// Changes numbers that are known by their names, with repeats. Code that knows its target's class uses Engine::Tweens.
// A tween whose target is gone ends without a word.
//
//   TweenMax::To(arrow, 1, {.Values = {{"Y", 20}}, .Ease = eEaseType::SINE_INOUT, .Repeat = -1, .UseYoyo = true});
// Waiting: for programmers.
class TweenMax final : public ITween, public std::enable_shared_from_this<TweenMax> {
 public:
  static constexpr int NO_TAG = std::numeric_limits<int>::min();

  // Both throw std::invalid_argument for a name that the target doesn't know.
  static std::shared_ptr<TweenMax> To(Engine::Referable& target, float duration, TweenVars vars, int tagNum = NO_TAG,
                                      const void* cancellationToken = nullptr);
  static std::shared_ptr<TweenMax> From(Engine::Referable& target, float duration, TweenVars vars, int tagNum = NO_TAG,
                                        const void* cancellationToken = nullptr);

  // Callbacks may start and kill tweens.
  static void UpdateAll();  // each frame does
  static void Add(std::shared_ptr<ITween> tween);
  static void Remove(const ITween& tween);
  static void KillAll();  // no callback runs
  static void KillAllByTag(int tagNum);
  static void KillAllByCancelationToken(const void* token);

  void Start();
  void Update() override;
  void Kill() override;  // it stays where it is, and completes at its next update

  bool IsComplete() const override { return isComplete_; }
  void SetIsComplete(bool complete) override { isComplete_ = complete; }
  int TagNum() const override { return tagNum_; }
  const void* CancellationToken() const override { return Vars.CancellationToken; }
  int Repeat() const override { return Vars.Repeat; }
  Engine::Referable* Target() const override { return target_.Get(); }
  float CurrentTime() const { return currentTime_; }  // since the end of the delay
  float Ratio() const { return ratio_; }
  int FrameCount() const { return frameCount_; }

  TweenVars Vars;  // its values were read when it was made
  float Duration;
  float brightness = 0, contrast = 0, satuRation = 0;  // take the values of those names, in place of the target

 private:
  struct TweenPropertyInfo {
    std::string name;
    const Engine::Member* pi = nullptr;  // none for those of a canvas
    double originalValue = 0, factor = 0;
  };

  TweenMax(Engine::Referable& target, float duration, TweenVars vars, bool isBackward, int tagNum, const void* token);
  TweenPropertyInfo ReadProperty(const std::string& name) const;
  void Write(const TweenPropertyInfo& property);
  Engine::RectTransform* Rectangle() const;
  void Rewind();
  bool Advance();  // false during the delay
  void Call(TweenDelegate callback, std::any parameter);

  Engine::Ref<Engine::Referable> target_;
  std::vector<TweenPropertyInfo> properties_;
  int tagNum_;
  double startAndDelayTime_ = 0;
  float currentTime_ = 0, ratio_ = 0;
  int frameCount_ = 0, repeatCount_ = 0;
  bool isComplete_ = false, isStartFrame_ = false, isUpdateFrame_ = false;
};

}  // namespace Game
