#pragma once

#include <iterator>
#include <utility>

namespace Engine {

// For a list that others can fill: it keeps so many of the newest.
template <class List>
void AddToNewest(size_t most, List& list, typename List::value_type element) {
  list.push_back(std::move(element));
  if (list.size() > most) list.erase(list.begin(), list.end() - static_cast<std::ptrdiff_t>(most));
}

}  // namespace Engine
