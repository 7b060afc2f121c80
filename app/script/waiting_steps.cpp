/*
 * Steps that hold a script up until time has passed, a target shows or is gone, or a condition
 * holds, and one that checks a condition on the spot. The loops test before they run a frame, so
 * what is already so costs none, and they throw when patience runs out.
 */
#include "app/script/facts.h"
#include "app/script/script.h"
#include "app/script/step_values.h"
#include "app/script/targets.h"
#include "engine/base/text.h"

namespace App {

static constexpr double usualPatienceSeconds = 30;

void Script::Wait(Words words) {
  hand_.Pass(SecondsAt(words, 0));
}
void Script::WaitFor(Words words) {
  WaitUntilShown(words, true);
}
void Script::WaitWhile(Words words) {
  WaitUntilShown(words, false);
}

void Script::WaitUntilShown(Words words, bool isShown) {
  for (const Patience patience(SecondsAt(words, 1, usualPatienceSeconds)); Targets::IsShown(words[0]) != isShown;) {
    if (patience.IsOver()) {
      throw std::runtime_error(
          Engine::Format("After {0} s it {1}.", patience.Seconds(), isShown ? "doesn't show" : "still shows"));
    }
    hand_.RunFrame();
  }
}

void Script::WaitUntil(Words words) {
  // This takes the condition's words away, so the patience is then found at place 0.
  const Condition condition = Condition::TakeFrom(words);
  for (const Patience patience(SecondsAt(words, 0, usualPatienceSeconds)); !condition.Holds(); hand_.RunFrame()) {
    if (!patience.IsOver()) continue;
    throw std::runtime_error(Engine::Format("After {0} s {1}", patience.Seconds(), condition.HowItIs()));
  }
}

void Script::Expect(Words words) {
  const Condition condition = Condition::TakeFrom(words);
  if (!words.empty()) throw std::invalid_argument("That is no condition.");
  if (!condition.Holds()) throw std::runtime_error(condition.HowItIs());
}

}  // namespace App
