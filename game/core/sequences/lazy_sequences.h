#pragma once

#include <functional>
#include <optional>
#include <stdexcept>
#include <utility>
#include <vector>

#include "game/core/random/game_random.h"
#include "game/core/sequences/sequence.h"
#include "game/core/sequences/sequence_ext.h"

// Operations that only note what they are to do. They do it whenever somebody walks the result, each time anew.
// Waiting: for programmers.
namespace Game::MoreSequences {

// The first so many elements, or all for a number below 0, in an order of chance. Each is drawn when it is asked for.
template <std::ranges::viewable_range Source>
auto Shuffled(Source&& source, GameRandom& random, int firstElements) {
  using Element = std::ranges::range_value_t<Source>;
  return Sequence(
      [](auto source, GameRandom* random, int firstElements) -> Walk<Element> {
        std::vector<Element> elements;
        for (auto&& element : *source) elements.push_back(element);
        const int size = static_cast<int>(elements.size());
        if (firstElements > size) throw std::out_of_range("More elements to shuffle than there are.");
        for (int left = firstElements < 0 ? size : firstElements; left > 0; --left) {
          Element& drawn = elements[static_cast<size_t>(random->Next(0, left))];
          co_yield drawn;
          drawn = elements[static_cast<size_t>(left - 1)];
        }
      },
      KeepSource(std::forward<Source>(source)), &random, firstElements);
}

// Each element replaced by what its own Clone gives; a missing one stays missing.
template <std::ranges::viewable_range Source>
auto Clone(Source&& source) {
  using Element = std::ranges::range_value_t<Source>;
  return std::views::transform(std::forward<Source>(source), [](const Element& element) {
    return element ? SequenceExt::CastElement<Element>(element->Clone()) : Element();
  });
}

// Pairs of the elements at the same place, until one of the ranges ends.
template <std::ranges::viewable_range First, std::ranges::viewable_range Second>
auto Zip(First&& first, Second&& second) {
  using Pair = std::pair<std::ranges::range_value_t<First>, std::ranges::range_value_t<Second>>;
  return Sequence(
      [](auto first, auto second) -> Walk<Pair> {
        auto a = std::ranges::begin(*first);
        if (a == std::ranges::end(*first)) co_return;
        auto b = std::ranges::begin(*second);
        while (b != std::ranges::end(*second)) {
          co_yield Pair(*a, *b);
          if (++a; a == std::ranges::end(*first)) co_return;
          ++b;
        }
      },
      KeepSource(std::forward<First>(first)), KeepSource(std::forward<Second>(second)));
}

// How often each element comes in a row. A joker counts into the run before it; those at the front, into the first run.
template <std::ranges::viewable_range Source, class IsEqual = std::equal_to<>>
  requires std::predicate<IsEqual, std::ranges::range_value_t<Source>, std::ranges::range_value_t<Source>>
auto RunLengthEncode(Source&& source, IsEqual isEqual = {},
                     std::optional<std::ranges::range_value_t<Source>> jokerValue = {}) {
  using Element = std::ranges::range_value_t<Source>;
  return Sequence(
      [](auto source, IsEqual isEqual, std::optional<Element> jokerValue) -> Walk<std::pair<Element, int>> {
        std::pair<Element, int> run;
        bool hasElement = false;
        for (const Element& element : *source) {
          const bool isJoker = jokerValue && isEqual(element, *jokerValue);
          if (!isJoker && (!hasElement || !isEqual(element, run.first))) {
            if (hasElement) co_yield run;
            run = {element, hasElement ? 0 : run.second};
            hasElement = true;
          }
          ++run.second;
        }
        if (run.second > 0) co_yield run;
      },
      KeepSource(std::forward<Source>(source)), isEqual, std::move(jokerValue));
}
template <std::ranges::viewable_range Source>
auto RunLengthEncode(Source&& source, const std::ranges::range_value_t<Source>& jokerValue) {
  return RunLengthEncode(std::forward<Source>(source), std::equal_to<>(), jokerValue);
}

template <std::ranges::viewable_range Runs>
auto RunLengthDecode(Runs&& runs) {
  using Element = typename std::ranges::range_value_t<Runs>::first_type;
  return Sequence(
      [](auto runs) -> Walk<Element> {
        for (const auto& [element, count] : *runs) {
          if (count < 0) throw std::out_of_range("A run can't be shorter than nothing.");
          for (int i = 0; i < count; ++i) co_yield element;
        }
      },
      KeepSource(std::forward<Runs>(runs)));
}

// The elements in groups of a size; the last one may be smaller. All groups read the source at one place, so read each
// before you ask for the next one; what you leave unread is skipped.
template <std::ranges::viewable_range Source>
auto Chunks(Source&& source, int chunkSize) {
  using View = std::views::all_t<Source>;
  using Element = std::ranges::range_value_t<Source>;
  struct Reader {
    std::shared_ptr<View> source;
    std::ranges::iterator_t<View> place = std::ranges::begin(*source);
    int left = 0;

    bool HasEnded() const { return place == std::ranges::end(*source); }
    bool Advance() {
      if (!HasEnded()) ++place;
      return !HasEnded();
    }
    bool AdvanceInChunk() { return --left > 0 && Advance(); }
  };
  const auto getChunk = [](std::shared_ptr<Reader> reader) -> Walk<Element> {
    if (reader->HasEnded()) co_return;
    do {
      co_yield *reader->place;
    } while (reader->AdvanceInChunk());
  };
  return Sequence(
      [](auto source, int chunkSize, auto getChunk) -> Walk<Sequence<Element>> {
        if (chunkSize < 1) throw std::invalid_argument("chunkSize must be positive");
        const auto reader = std::make_shared<Reader>(source);
        if (reader->HasEnded()) co_return;
        do {
          reader->left = chunkSize;
          co_yield Sequence(getChunk, reader);
          while (reader->AdvanceInChunk()) continue;
        } while (reader->Advance());
      },
      KeepSource(std::forward<Source>(source)), chunkSize, getChunk);
}

}  // namespace Game::MoreSequences
