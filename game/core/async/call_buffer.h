#pragma once

#include <functional>

namespace Game {

// Folds the calls of one function into a single call at the end of a scope. The function itself asks, just before it
// does its work:
//
//   bool SaveToStorage() {
//     if (saveBuffering_.IsBuffering()) return false;
template <class T>
class CallBuffer {
 public:
  explicit CallBuffer(std::function<T()> bufferedAction) : bufferedAction_(std::move(bufferedAction)) {}

  void Begin() { ++openScopes_; }

  // Counts the call as one to make up for when it answers true.
  bool IsBuffering() {
    if (openScopes_ == 0) return false;
    ++bufferedCalls_;
    return true;
  }

  // Scopes nest. The result of the function when this called it, else an empty one.
  T End() {
    if (openScopes_ > 0) --openScopes_;
    if (openScopes_ > 0 || bufferedCalls_ == 0) return T{};
    bufferedCalls_ = 0;
    return bufferedAction_();
  }

 private:
  std::function<T()> bufferedAction_;
  int openScopes_ = 0;
  int bufferedCalls_ = 0;
};

}  // namespace Game
