#pragma once

#include <cmath>
#include <functional>
#include <span>
#include <unordered_set>
#include <utility>

#include "engine/base/random.h"
#include "engine/base/vectors.h"
#include "game/core/random/fast_random.h"
#include "game/core/random/game_random.h"
#include "game/core/sequences/sequence.h"

namespace Game::SequenceExtensions {

namespace Detail {
template <class Source, class DrawBelow>
std::ranges::range_value_t<Source> PickElement(Source& source, DrawBelow drawBelow) {
  const int count = static_cast<int>(std::ranges::distance(source));
  const int picked = drawBelow(count);  // also from nothing: what follows from a seed counts on it
  if (count == 0) return {};
  return *std::ranges::next(std::ranges::begin(source), picked);
}
}  // namespace Detail

// One element by chance; an empty one of its type when there is none.
template <std::ranges::input_range Source>
auto RandomElement(Source&& source) {
  return Detail::PickElement(source, [](int count) { return Engine::Random::Shared().Range(0, count); });
}
template <std::ranges::input_range Source>
auto RandomElementUsing(Source&& source, FastRandom& random) {
  return Detail::PickElement(source, [&](int count) { return random.Next(count); });
}
template <std::ranges::input_range Source>
auto RandomElementUsing(Source&& source, GameRandom& random) {
  return Detail::PickElement(source, [&](int count) { return random.Next(0, count); });
}

// Of vectors, or of a vector that each element has: Average(enemies, &Enemy::Position). No vectors add up to zero, but
// have no average: all its components are not-a-number.
template <std::ranges::input_range Source, class Selector = std::identity>
auto Sum(Source&& source, Selector selector = {}) {
  std::decay_t<std::invoke_result_t<Selector, std::ranges::range_reference_t<Source>>> sum(0);
  for (auto&& element : source) sum += std::invoke(selector, element);
  return sum;
}
template <std::ranges::input_range Source, class Selector = std::identity>
auto Average(Source&& source, Selector selector = {}) {
  return Sum(source, selector) * (1 / static_cast<float>(std::ranges::distance(source)));
}

template <std::ranges::input_range Segments>
int AggregateCount(Segments&& segments) {
  int count = 0;
  for (const auto& segment : segments) count += static_cast<int>(segment.size());
  return count;
}

// Of a sample: the squares are divided by one less than their number. 0 for fewer than two values.
template <std::ranges::input_range Source, class Values>
double StandardDeviation(Source&& source, Values values) {
  int count = 0;
  double mean = 0, squares = 0;
  for (auto&& element : source) {
    const double value = std::invoke(values, element);
    const double difference = value - mean;
    mean += difference / ++count;
    squares += difference * (value - mean);
  }
  return count < 2 ? 0 : std::sqrt(squares / (count - 1));
}

// The first element of each key.
template <std::ranges::viewable_range Source, class KeySelector>
auto DistinctBy(Source&& source, KeySelector keySelector) {
  using Element = std::ranges::range_value_t<Source>;
  return Sequence(
      [](auto source, KeySelector keySelector) -> Walk<Element> {
        std::unordered_set<std::decay_t<std::invoke_result_t<KeySelector, const Element&>>> seen;
        for (const Element& element : *source) {
          if (seen.insert(std::invoke(keySelector, element)).second) co_yield element;
        }
      },
      KeepSource(std::forward<Source>(source)), keySelector);
}

// What all lists have in common, each element once, in the order of the first list. A list that is alone stays as it
// is.
template <std::ranges::viewable_range Lists>
auto Intersect(Lists&& lists) {
  using Element = std::ranges::range_value_t<std::ranges::range_value_t<Lists>>;
  return Sequence(
      [](auto lists) -> Walk<Element> {
        auto list = std::ranges::begin(*lists);
        if (list == std::ranges::end(*lists)) co_return;
        const auto& first = *list;
        if (++list == std::ranges::end(*lists)) {
          for (const Element& element : first) co_yield element;
          co_return;
        }
        std::unordered_set<Element> common(first.begin(), first.end());
        for (; list != std::ranges::end(*lists); ++list) {
          const std::unordered_set<Element> others(list->begin(), list->end());
          std::erase_if(common, [&](const Element& element) { return !others.contains(element); });
        }
        for (const Element& element : first) {
          if (common.erase(element)) co_yield element;
        }
      },
      KeepSource(std::forward<Lists>(lists)));
}

}  // namespace Game::SequenceExtensions
