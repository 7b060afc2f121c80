#pragma once

#include <cstddef>
#include <cstdint>
#include <source_location>
#include <stdexcept>
#include <utility>

namespace Engine {

class LifeWatch;

// Whatever others may point at without owning it: a Ref to it reads as none once it is gone, and events stop
// calling it. Interfaces derive from it virtually, so that a class of many interfaces has one life.
class Referable {
 public:
  Referable() = default;
  Referable(const Referable&) {}  // a copy has a life of its own
  Referable& operator=(const Referable&) { return *this; }
  virtual ~Referable();

 protected:
  // Makes all references read as none before the object itself is freed.
  void EndLife() { SharedLife().ended = true; }

 private:
  friend class LifeWatch;

  struct Life {
    uint32_t holders = 1;  // the object itself, as long as it exists, and everybody who watches it
    bool ended = false;

    void Release() {
      if (--holders == 0) delete this;
    }
  };
  Life& SharedLife() const {
    if (!life_) life_ = new Life;
    return *life_;
  }
  mutable Life* life_ = nullptr;  // made when somebody first watches
};

// Tells whether a Referable still lives.
class LifeWatch {
 public:
  LifeWatch() = default;
  explicit LifeWatch(const Referable* target) : life_(target ? &target->SharedLife() : nullptr) { Hold(); }
  LifeWatch(const LifeWatch& other) : life_(other.life_) { Hold(); }
  LifeWatch(LifeWatch&& other) noexcept : life_(std::exchange(other.life_, nullptr)) {}
  LifeWatch& operator=(LifeWatch other) noexcept {
    std::swap(life_, other.life_);
    return *this;
  }
  ~LifeWatch() {
    if (life_) life_->Release();
  }

  bool IsSet() const { return life_ != nullptr; }
  bool IsAlive() const { return life_ && !life_->ended; }

 private:
  void Hold() {
    if (life_) ++life_->holders;
  }
  Referable::Life* life_ = nullptr;
};

inline Referable::~Referable() {
  if (!life_) return;
  life_->ended = true;
  life_->Release();
}

// Something that is not there was used. In the scene this ends the hook that did it, not the game.
struct MissingReference : std::logic_error {
  MissingReference() : std::logic_error("A reference to nothing, or to something destroyed, was used.") {}
  // By a member function of a template: its signature names the class that was looked for.
  explicit MissingReference(const std::source_location& user);
};

// Points at a component, an object or an interface that somebody else owns.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) : target_(target), watch_(target) {}
  Ref(T& target) : Ref(&target) {}
  template <class U>
    requires std::is_convertible_v<U*, T*>
  Ref(const Ref<U>& other) : target_(other.Get()), watch_(other.watch_) {}

  T* Get() const { return watch_.IsAlive() ? target_ : nullptr; }
  T* operator->() const { return &**this; }
  T& operator*() const {
    if (!watch_.IsAlive()) throw MissingReference(std::source_location::current());
    return *target_;
  }
  explicit operator bool() const { return watch_.IsAlive(); }

  // Tells a reference that was never set from one whose target is gone.
  bool IsDestroyed() const { return watch_.IsSet() && !watch_.IsAlive(); }

  friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
  friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }
  friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }

 private:
  template <class U>
  friend class Ref;

  T* target_ = nullptr;
  LifeWatch watch_;
};

}  // namespace Engine
