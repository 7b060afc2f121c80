/*
 * A primary press starts a clock that scales the idle effect along a curve; past the curve's end
 * the idle effect is cleared and the opening one plays.
 */
#include "game/presentation/particles/loot_box.h"

#include "engine/input/input.h"
#include "engine/scene/frame_loop.h"

namespace Game {

void LootBox::OnFrame() {
  if (Engine::Input::Mouse().WasPressed) {
    startTime_ = Engine::Time::Now();
    Casting->Play();
  } else if (Engine::Input::Mouse(Engine::MouseButton::Secondary).WasPressed) {
    Idle->Play();
  }
  if (!startTime_) return;

  // With TimeMultiplier 2 and a curve ending at 1, the swelling lasts two seconds; another primary
  // press starts it over.
  const float onCurve = static_cast<float>(Engine::Time::Now() - *startTime_) / TimeMultiplier;
  if (onCurve <= SizeCurve.LastTime()) {
    return Idle->Object().Transform.SetLocalScale(Engine::Vector3(SizeCurve.Evaluate(onCurve)));
  }
  startTime_.reset();
  Idle->StopAndClear();
  Opening->Play();
}

}  // namespace Game
