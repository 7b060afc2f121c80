#pragma once

#include "engine/base/date.h"
#include "engine/base/event.h"
#include "engine/scene/game_object.h"

namespace Game {

class RemainingTimeUI;

// The traders come and go as the table "MarketData" says.
struct MarketDay {
  bool IsToday = false;
  int SecondsLeft = 0;  // until it ends, or until the next one begins
};
MarketDay MarketDayAt(Engine::DateTime now);

bool CanTradeNow();  // they stop only where a trade post stands

// Says when they come or go.
class MarketClock final : public Engine::Component {
 public:
  Engine::Ref<RemainingTimeUI> TimeLeft;
  Engine::Ref<Engine::GameObject> NoPost;  // in its place
  Engine::Event<> Turned;                  // they have come, or gone

 private:
  void OnEnabled() override { Show(); }
  void Show();
};

}  // namespace Game
