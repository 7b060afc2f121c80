#pragma once

#include <functional>

#include "engine/device/web_request.h"

namespace Game {

// Asked again and again, it tells a progress bar how far a download is, and its caller whether it has ended.
// Waiting: for programmers.
class WebRequestProgressNotifier {
 public:
  WebRequestProgressNotifier(Engine::WebOperation operation, std::function<void(float)> progress)
      : operation_(std::move(operation)), progress_(std::move(progress)) {}

  bool NotifyProgress() const {
    progress_(operation_.Progress());
    return operation_.IsCompleted();
  }

 private:
  Engine::WebOperation operation_;
  std::function<void(float)> progress_;  // from 0 to 1
};

}  // namespace Game
