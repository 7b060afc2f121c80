#pragma once

#include <functional>
#include <iterator>
#include <limits>
#include <utility>

#include "engine/base/ordered_map.h"

namespace Engine {

// Holds the members of a JSON object in the order in which they came. Its functions are called as the token tree
// expects it of a standard map.
template <class Key, class Token, class /*Less*/, class /*Allocator*/>
class TokenMap : public OrderedMap<Key, Token, std::hash<Key>, 64> {
  using Base = OrderedMap<Key, Token, std::hash<Key>, 64>;

 public:
  using key_compare = std::equal_to<>;  // says that a key may be looked up by anything that makes one
  using Base::begin;
  using Base::end;
  using typename Base::const_iterator;
  using typename Base::iterator;

  TokenMap() = default;
  TokenMap(auto first, auto last) { insert(first, last); }

  const_iterator cbegin() const { return begin(); }
  const_iterator cend() const { return end(); }
  iterator find(const auto& key) { return begin() + static_cast<std::ptrdiff_t>(this->PlaceOf(Key(key))); }
  const_iterator find(const auto& key) const { return const_cast<TokenMap*>(this)->find(key); }
  size_t count(const auto& key) const { return this->Contains(Key(key)) ? 1 : 0; }
  size_t max_size() const { return static_cast<size_t>(std::numeric_limits<std::ptrdiff_t>::max()); }
  void clear() { this->Clear(); }
  size_t erase(const auto& key) { return this->Remove(Key(key)) ? 1 : 0; }
  iterator erase(iterator entry) {
    const std::ptrdiff_t place = entry - begin();
    this->Remove(Key(entry->first));
    return begin() + place;
  }

  std::pair<iterator, bool> emplace(const auto& key, Token token) {
    if (const iterator present = find(key); present != end()) return {present, false};
    this->Append(Key(key), std::move(token));
    return {std::prev(end()), true};
  }
  std::pair<iterator, bool> insert(const typename Base::value_type& entry) {
    return emplace(entry.first, entry.second);
  }
  void insert(auto first, auto last) {
    for (; first != last; ++first) insert(*first);
  }
};

}  // namespace Engine
