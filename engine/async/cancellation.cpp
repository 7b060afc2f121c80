/*
 * Carries a cancellation from a source to all who registered with its tokens. Source and tokens
 * share one CancellationState, which runs each callback at most once. It can end in two ways:
 * Cancel runs the callbacks, while Release makes any later Cancel do nothing.
 */
#include "engine/async/cancellation.h"

#include "engine/async/task.h"
#include "engine/async/waits.h"

namespace Engine {

struct CancellationRegistration::Callback : Link {
  std::function<void()> run;
};

// These are defaulted here because Callback must be a complete type where it is deleted.
CancellationRegistration::CancellationRegistration() = default;
CancellationRegistration::CancellationRegistration(CancellationRegistration&&) noexcept = default;
CancellationRegistration& CancellationRegistration::operator=(CancellationRegistration&&) noexcept = default;
CancellationRegistration::~CancellationRegistration() = default;

class CancellationState {
 public:
  bool IsCancelled() const { return cancelled_; }
  void Release() { released_ = true; }

  CancellationRegistration Register(std::function<void()> callback) {
    CancellationRegistration registration;
    // Asked before released_, so a late registration with a cancelled state runs at once, even
    // after a Release.
    if (cancelled_) {
      callback();
      return registration;
    }
    if (released_) throw SourceReleased();
    registration.callback_ = std::make_unique<CancellationRegistration::Callback>();
    registration.callback_->run = std::move(callback);
    callbacks_.Add(*registration.callback_);
    return registration;
  }

  void Cancel() {
    if (cancelled_ || released_) return;
    // Set before the callbacks run: a Cancel from inside one returns at once, and a Register from
    // inside one runs its callback directly.
    cancelled_ = true;
    std::exception_ptr firstError;  // told once everybody has heard of the cancellation
    // Each is taken off the list before it runs, so callbacks may end registrations without
    // upsetting the loop.
    while (CancellationRegistration::Callback* callback = callbacks_.PopFront()) {
      const std::function<void()> run = std::move(callback->run);  // it may end its own registration
      try {
        run();
      } catch (...) {
        if (!firstError) firstError = std::current_exception();
      }
    }
    if (firstError) std::rethrow_exception(firstError);
  }

 private:
  LinkedList<CancellationRegistration::Callback> callbacks_;
  bool cancelled_ = false;
  bool released_ = false;
};

bool CancellationToken::IsCancelled() const {
  return state_ && state_->IsCancelled();
}

CancellationRegistration CancellationToken::Register(std::function<void()> callback) const {
  return state_ ? state_->Register(std::move(callback)) : CancellationRegistration();
}

CancellationSource::CancellationSource() : state_(std::make_shared<CancellationState>()) {}

CancellationSource::CancellationSource(std::initializer_list<CancellationToken> linked) : CancellationSource() {
  for (const CancellationToken& token : linked) {
    // The weak pointer keeps a link from holding this state alive. If a token is already
    // cancelled, the callback runs right here and the new source starts out cancelled.
    links_.push_back(token.Register([state = std::weak_ptr(state_)] {
      if (const auto alive = state.lock()) alive->Cancel();
    }));
  }
}

void CancellationSource::Cancel() {
  const auto state = state_;  // a callback may drop the source
  state->Cancel();
}

// Nobody awaits this, and it holds the state only weakly, so a pending wait doesn't prolong its
// life.
static Task<> CancelLater(std::weak_ptr<CancellationState> state, double realSeconds) {
  co_await RealSeconds(realSeconds);
  if (const auto alive = state.lock()) alive->Cancel();
}
void CancellationSource::CancelAfter(double realSeconds) {
  (void)CancelLater(state_, realSeconds);
}

void CancellationSource::Release() {
  // Dropping the links ends the registrations with the other tokens.
  links_.clear();
  state_->Release();
}

}  // namespace Engine
