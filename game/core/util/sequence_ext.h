#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <ranges>
#include <type_traits>
#include <typeinfo>
#include <utility>

namespace Game::SequenceExt {

// The share of the summed values in the summed totals: 0.5 for half, and 0 when the totals are 0 together.
template <std::ranges::input_range Source, class Value, class Total>
double Percent(Source&& source, Value valueSelector, Total totalSelector) {
  double values = 0, totals = 0;
  for (auto&& item : source) {
    values += static_cast<double>(std::invoke(valueSelector, item));
    totals += static_cast<double>(std::invoke(totalSelector, item));
  }
  return totals == 0 ? 0 : values / totals;
}

// The last so many elements, counted now. All of them when there are no more, none for a number of 0 or below.
template <std::ranges::viewable_range Source>
auto TakeLast(Source&& source, int count) {
  const std::ptrdiff_t skipped = std::ranges::distance(source) - std::max(count, 0);
  return std::views::drop(std::forward<Source>(source), std::max<std::ptrdiff_t>(skipped, 0));
}

// A pointer to the same object as another type. Nothing stays nothing; an object of a wrong type throws std::bad_cast.
template <class To, class From>
To CastElement(const From& element) {
  To cast = nullptr;
  if constexpr (std::is_pointer_v<To>) {
    cast = dynamic_cast<To>(element);
  } else {
    cast = std::dynamic_pointer_cast<typename To::element_type>(element);
  }
  if (element && !cast) throw std::bad_cast();
  return cast;
}

// A list of pointers, seen as pointers to another type. Each element is looked at when it is read.
template <class To, std::ranges::viewable_range List>
auto CastList(List&& list) {
  return std::views::transform(std::forward<List>(list), &CastElement<To, std::ranges::range_value_t<List>>);
}

}  // namespace Game::SequenceExt
