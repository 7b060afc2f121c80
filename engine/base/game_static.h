#pragma once

#include "engine/base/linked_list.h"

namespace Engine {

// State that lasts for one run of the game without belonging to an object. It is made at first use.
// All of it is dropped at once by ResetGameStatics, so that every test starts a fresh game.
class GameStaticBase : public Link {
 protected:
  GameStaticBase() = default;
  ~GameStaticBase() = default;
  void Register();  // called when the value is made

 private:
  friend void ResetGameStatics();
  virtual void Drop() = 0;
};

// Drops what was made last first.
void ResetGameStatics();

template <class T>
class GameStatic final : public GameStaticBase {
 public:
  constexpr GameStatic() = default;

  T& operator*() {
    if (!value_) {
      value_ = new T();
      Register();
    }
    return *value_;
  }
  T* operator->() { return &**this; }

 private:
  void Drop() override {
    delete value_;  // what it does at its end may still look at it
    value_ = nullptr;
  }

  T* value_ = nullptr;
};

}  // namespace Engine
