#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <ranges>
#include <type_traits>
#include <typeinfo>
#include <utility>

// Waiting: for programmers.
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

// A list of pointers, seen and changed as pointers to another type. Each element is looked at when it passes through.
template <class To, class From>
class CastedList {
 public:
  explicit CastedList(std::vector<From>& list) : BaseList(list) {}

  std::vector<From>& BaseList;

  size_t Count() const { return BaseList.size(); }
  To operator[](size_t index) const { return CastElement<To>(BaseList.at(index)); }
  auto Elements() const { return std::views::transform(BaseList, &CastElement<To, From>); }
  bool Contains(const To& element) const { return IndexOf(element) >= 0; }
  std::ptrdiff_t IndexOf(const To& element) const {
    const auto found = std::ranges::find(BaseList, CastElement<From>(element));
    return found == BaseList.end() ? -1 : found - BaseList.begin();
  }

  void Set(size_t index, const To& element) const { BaseList.at(index) = CastElement<From>(element); }
  void Add(const To& element) const { BaseList.push_back(CastElement<From>(element)); }
  void Insert(size_t index, const To& element) const {
    BaseList.insert(At(index, Count() + 1), CastElement<From>(element));
  }
  void RemoveAt(size_t index) const { BaseList.erase(At(index, Count())); }
  bool Remove(const To& element) const {
    const std::ptrdiff_t index = IndexOf(element);
    if (index >= 0) RemoveAt(static_cast<size_t>(index));
    return index >= 0;
  }
  void Clear() const { BaseList.clear(); }

 private:
  auto At(size_t index, size_t limit) const {
    if (index >= limit) throw std::out_of_range("The list has no such place.");
    return BaseList.begin() + static_cast<std::ptrdiff_t>(index);
  }
};

template <class To, class From>
CastedList<To, From> CastList(std::vector<From>& list) {
  return CastedList<To, From>(list);
}

}  // namespace Game::SequenceExt
