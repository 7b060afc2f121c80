#pragma once

#include <memory>

#include "engine/base/handle.h"
#include "engine/online/backend/error.h"

namespace Game {

// A request of several steps, which tells its own OnSuccess when it is through. Make it with std::make_shared: it keeps
// itself alive until its answer has come.
class RequestChain : public virtual Engine::Referable, public std::enable_shared_from_this<RequestChain> {
 public:
  virtual void ExecuteRequest() {}

 protected:
  static void OnSharedGroupError(const Engine::Backend::Error&) {}  // a request that fails tells nobody
};

}  // namespace Game
