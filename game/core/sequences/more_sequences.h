#pragma once

#include <cmath>
#include <functional>
#include <optional>
#include <ranges>
#include <span>
#include <stdexcept>
#include <string>
#include <utility>

#include "engine/base/random.h"
#include "engine/base/text.h"
#include "game/core/random/game_random.h"

// Searching, shuffling and comparing ranges of any kind. What the standard library has under a good name isn't here:
// use plain loops, std::ranges::fill, std::views::single.
namespace Game::MoreSequences {

// The place of the first element that fits, from the front or from the back; -1 when there is none.
template <std::ranges::input_range Items, class Predicate>
int FindIndex(Items&& items, Predicate predicate) {
  int index = 0;
  for (auto&& item : items) {
    if (std::invoke(predicate, item)) return index;
    ++index;
  }
  return -1;
}
template <std::ranges::random_access_range List, class Predicate>
int FindLastIndex(const List& list, Predicate predicate) {
  int index = static_cast<int>(std::ranges::size(list)) - 1;
  while (index >= 0 && !std::invoke(predicate, std::ranges::begin(list)[index])) --index;
  return index;
}
template <std::ranges::input_range Items, class T>
int IndexOf(Items&& items, const T& item) {
  return FindIndex(items, [&](const auto& candidate) { return candidate == item; });
}

namespace Detail {
// Not-a-number ranks below every number.
template <class Key>
bool IsBelow(const Key& a, const Key& b) {
  if constexpr (std::is_floating_point_v<Key>) {
    if (std::isnan(a)) return !std::isnan(b);
  }
  return a < b;
}

template <class Items, class By, class IsBetter>
auto FindBest(Items& items, By& by, IsBetter isBetter) {
  using Element = std::ranges::range_value_t<Items>;
  using Key = std::decay_t<std::invoke_result_t<By&, const Element&>>;
  std::optional<std::pair<Element, Key>> best;
  for (auto&& item : items) {
    Key key = std::invoke(by, item);
    if (!best || isBetter(key, best->second)) best.emplace(item, std::move(key));
  }
  return best ? std::optional<Element>(std::move(best->first)) : std::nullopt;
}
template <class Items, class By>
auto FindSmallest(Items& items, By& by) {
  return FindBest(items, by, [](const auto& key, const auto& best) { return IsBelow(key, best); });
}
template <class Items, class By>
auto FindLargest(Items& items, By& by) {
  return FindBest(items, by, [](const auto& key, const auto& best) { return IsBelow(best, key); });
}

template <class Element>
Element Demand(std::optional<Element> best) {
  if (!best) throw std::logic_error("Can't aggregate an empty enumerable");
  return std::move(*best);
}
}  // namespace Detail

// The element with the smallest or largest key, the first one of equals: MaxBy(rewards, &Reward::Level).
template <std::ranges::input_range Items, class By>
auto MinBy(Items&& items, By by) {
  return Detail::Demand(Detail::FindSmallest(items, by));
}
template <std::ranges::input_range Items, class By>
auto MaxBy(Items&& items, By by) {
  return Detail::Demand(Detail::FindLargest(items, by));
}
template <std::ranges::input_range Items, class By>
auto MinByOrDefault(Items&& items, By by, std::ranges::range_value_t<Items> defaultValue = {}) {
  return Detail::FindSmallest(items, by).value_or(std::move(defaultValue));
}
template <std::ranges::input_range Items, class By>
auto MaxByOrDefault(Items&& items, By by, std::ranges::range_value_t<Items> defaultValue = {}) {
  return Detail::FindLargest(items, by).value_or(std::move(defaultValue));
}

// Puts a whole list into an order of chance.
template <std::ranges::contiguous_range List>
void Shuffle(List&& list) {
  Engine::Random::Shared().Shuffle(std::span(list));
}
// The first so many elements only, or all for a number below 0, with the caller's random numbers.
template <std::ranges::random_access_range List>
void Shuffle(List&& list, GameRandom& random, int firstElements) {
  const int size = static_cast<int>(std::ranges::size(list));
  if (firstElements > size) throw std::out_of_range("More elements to shuffle than there are.");
  if (size == 0) return;
  // A whole shuffle draws one number more than there are elements. What follows from a seed counts on it.
  if (firstElements < 0) random.Next(0, size + 1);
  for (int left = firstElements < 0 ? size : firstElements; left > 0; --left) {
    std::swap(list[static_cast<size_t>(left - 1)], list[static_cast<size_t>(random.Next(0, left))]);
  }
}

// Looks at no more than the first so many elements of both.
template <std::ranges::input_range First, std::ranges::input_range Second>
bool SequenceEqual(First&& first, Second&& second, int numElementsToCompare) {
  if (numElementsToCompare < 1) return true;
  auto a = std::ranges::begin(first);
  auto b = std::ranges::begin(second);
  while (true) {
    const bool hasEnded = a == std::ranges::end(first);
    if (hasEnded != (b == std::ranges::end(second))) return false;
    if (hasEnded) return true;
    if (!(*a == *b)) return false;
    if (--numElementsToCompare < 1) return true;
    ++a;
    ++b;
  }
}

// "{wood:3}, {stone:1}", in the order of the map. A missing key or value has no text.
template <std::ranges::input_range Map>
std::string ToStyledString(const Map& map) {
  const auto toText = [](const auto& value) {
    using Engine::ToText;
    if constexpr (requires { *value; }) {
      return value ? ToText(*value) : std::string();
    } else {
      return ToText(value);
    }
  };
  std::string text;
  for (const auto& [key, value] : map) {
    text += (text.empty() ? "{" : ", {") + toText(key) + ":" + toText(value) + "}";
  }
  return text;
}

}  // namespace Game::MoreSequences

namespace Kelvane::Util {
namespace MoreSequences = Game::MoreSequences;
}
