#pragma once

#include <memory>

namespace Engine {

// A graphics context without a window or a display. It is current for as long as it lives.
class OffScreenContext {
 public:
  static std::unique_ptr<OffScreenContext> Make();  // none when this machine has none to give
  ~OffScreenContext();

 private:
  explicit OffScreenContext(void* context) : context_(context) {}
  void* context_;
};

}  // namespace Engine
