#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <iterator>
#include <memory>
#include <ranges>
#include <type_traits>
#include <utility>

namespace Game {

// One walk through elements that a coroutine hands out with co_yield, each when it is asked for. It is an iterator.
template <class T>
class Walk {
 public:
  using value_type = T;
  using difference_type = std::ptrdiff_t;

  struct promise_type {
    const T* element = nullptr;
    std::exception_ptr failure;

    Walk get_return_object() { return Walk(std::coroutine_handle<promise_type>::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    std::suspend_always yield_value(const T& yielded) noexcept {
      element = &yielded;
      return {};
    }
    void return_void() {}
    void unhandled_exception() { failure = std::current_exception(); }
    void await_transform() = delete;  // a walk can't wait
  };

  Walk(Walk&& other) noexcept : coroutine_(std::exchange(other.coroutine_, nullptr)) {}
  Walk& operator=(Walk&& other) noexcept {
    std::swap(coroutine_, other.coroutine_);
    return *this;
  }
  ~Walk() {
    if (coroutine_) coroutine_.destroy();
  }

  const T& operator*() const { return *coroutine_.promise().element; }
  const T* operator->() const { return coroutine_.promise().element; }
  Walk& operator++() {
    coroutine_.resume();
    if (coroutine_.promise().failure) std::rethrow_exception(coroutine_.promise().failure);
    return *this;
  }
  void operator++(int) { ++*this; }
  friend bool operator==(const Walk& walk, std::default_sentinel_t) { return walk.coroutine_.done(); }

 private:
  explicit Walk(std::coroutine_handle<promise_type> coroutine) : coroutine_(coroutine) {}

  std::coroutine_handle<promise_type> coroutine_;
};

// Elements that are worked out while somebody walks them. Nothing happens before that, and each walk begins anew with
// what the sequence was given. It is a view like those of the standard library, read once a walk.
//
//   return Sequence([](int first, int last) -> Walk<int> {
//     for (int i = first; i <= last; ++i) co_yield i;
//   }, 1, 10);
template <class T>
class Sequence : public std::ranges::view_base {
 public:
  // The coroutine may outlive the sequence, so it captures nothing: it gets a copy of each argument.
  template <class Begin, class... Arguments>
    requires std::is_same_v<std::invoke_result_t<Begin, Arguments...>, Walk<T>> && std::is_empty_v<Begin>
  explicit Sequence(Begin begin, Arguments... arguments)
      : begin_([begin, ... arguments = std::move(arguments)] { return begin(arguments...); }) {}

  Walk<T> begin() const {
    Walk<T> walk = begin_();
    ++walk;
    return walk;
  }
  std::default_sentinel_t end() const { return {}; }

 private:
  std::function<Walk<T>()> begin_;
};

template <class Begin, class... Arguments>
Sequence(Begin, Arguments...) -> Sequence<typename std::invoke_result_t<Begin, Arguments...>::value_type>;

// What a sequence keeps of the range that it reads: the range itself if it was a temporary, else only where it is.
template <std::ranges::viewable_range Source>
auto KeepSource(Source&& source) {
  return std::make_shared<std::views::all_t<Source>>(std::views::all(std::forward<Source>(source)));
}

}  // namespace Game
