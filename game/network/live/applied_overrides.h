#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/base/date.h"
#include "game/data/news_event.h"

namespace Game {

// The changes that entries of the remote data have made to rows, in their order, so that each can be taken back without
// a trace, also where several change one row. Every operation answers whether a row has changed.
class AppliedOverrides {
 public:
  bool Apply(const std::shared_ptr<NewsEvent>& entry);  // an override that doesn't fit its row is logged and left out
  bool RestoreEnded(Engine::DateTime serverTime);
  bool RestoreAll();

 private:
  struct Override {
    std::shared_ptr<NewsEvent> Entry;
    OverrideInfo Info;  // with the values that it replaced

    bool Apply();  // all of it or nothing
    bool Restore();
  };
  bool RestoreAt(size_t place);

  std::vector<Override> overrides_;
};

}  // namespace Game
