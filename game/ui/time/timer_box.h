#pragma once

#include "engine/ui/text/text_label.h"
#include "game/data/values/timer_duration.h"
#include "game/ui/time/string_utilities.h"

namespace Game {

// Says how long something takes. It doesn't count down.
class TimerBox final : public Engine::Component {
 public:
  Engine::Ref<Engine::TextLabel> TimerValue;
  bool IsLong = true;

  void Setup(TimerDuration duration) {
    TimerValue->SetText(IsLong ? StringUtilities::GetLongCountdown(duration)
                               : StringUtilities::GetShortCountdown(duration));
  }
};

}  // namespace Game
