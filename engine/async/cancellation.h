#pragma once

#include <exception>
#include <functional>
#include <memory>
#include <stdexcept>

#include "engine/base/linked_list.h"

namespace Engine {

// What an operation ends with when somebody called it off.
struct OperationCanceled : std::exception {
  const char* what() const noexcept override { return "The operation was canceled."; }
};

// A registration on a token whose source was released.
struct SourceReleased : std::logic_error {
  SourceReleased() : std::logic_error("The cancellation source has been released.") {}
};

class CancellationState;

// Ends with its holder: after that the callback can't run any more.
class [[nodiscard]] CancellationRegistration {
 public:
  CancellationRegistration();
  CancellationRegistration(CancellationRegistration&&) noexcept;
  CancellationRegistration& operator=(CancellationRegistration&&) noexcept;
  ~CancellationRegistration();

 private:
  friend class CancellationState;
  struct Callback;
  std::unique_ptr<Callback> callback_;
};

// Lets an operation learn that it is no longer wanted. A token of no source is never cancelled.
class CancellationToken {
 public:
  CancellationToken() = default;

  bool IsCancelled() const;
  bool CanBeCancelled() const { return state_ != nullptr; }
  void ThrowIfCancelled() const {
    if (IsCancelled()) throw OperationCanceled();
  }
  // Runs the callback once, when the source is cancelled; at once if it already is.
  // Throws SourceReleased when nothing can come from that source any more.
  CancellationRegistration Register(std::function<void()> callback) const;

 private:
  friend class CancellationSource;
  explicit CancellationToken(std::shared_ptr<CancellationState> state) : state_(std::move(state)) {}
  std::shared_ptr<CancellationState> state_;
};

// Calls off whatever was given its token. Shared by reference, released when nobody needs it.
class CancellationSource {
 public:
  CancellationSource();
  // Cancelled as soon as one of the tokens is.
  explicit CancellationSource(std::initializer_list<CancellationToken> linked);
  CancellationSource(const CancellationSource&) = delete;
  CancellationSource& operator=(const CancellationSource&) = delete;
  ~CancellationSource() { Release(); }

  CancellationToken Token() const { return CancellationToken(state_); }
  bool IsCancelled() const { return Token().IsCancelled(); }
  void Cancel();
  void CancelAfter(double realSeconds);
  // From now on nothing can register on its tokens; what was cancelled stays cancelled.
  void Release();

 private:
  std::shared_ptr<CancellationState> state_;
  std::vector<CancellationRegistration> links_;
};

}  // namespace Engine
