#pragma once

#include <initializer_list>
#include <stdexcept>
#include <unordered_map>
#include <utility>
#include <vector>

namespace Engine {

// A map that is walked in the order in which its keys came. Costs, rewards and saved maps rely on that order.
// Maps of up to searchedSize entries are searched; larger ones keep an index.
template <class Key, class Value, class Hash = std::hash<Key>, size_t searchedSize = 8>
class OrderedMap {
 public:
  using key_type = Key;
  using mapped_type = Value;
  using value_type = std::pair<Key, Value>;
  using iterator = typename std::vector<value_type>::iterator;
  using const_iterator = typename std::vector<value_type>::const_iterator;

  OrderedMap() = default;
  OrderedMap(std::initializer_list<value_type> entries) {
    for (const value_type& entry : entries) Set(entry.first, entry.second);
  }

  bool empty() const { return entries_.empty(); }
  size_t size() const { return entries_.size(); }
  iterator begin() { return entries_.begin(); }
  iterator end() { return entries_.end(); }
  const_iterator begin() const { return entries_.begin(); }
  const_iterator end() const { return entries_.end(); }

  bool Contains(const Key& key) const { return PlaceOf(key) != entries_.size(); }
  Value* Find(const Key& key) {
    const size_t place = PlaceOf(key);
    return place == entries_.size() ? nullptr : &entries_[place].second;
  }
  const Value* Find(const Key& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
  Value ValueOr(const Key& key, Value otherwise) const {
    const Value* found = Find(key);
    return found ? *found : otherwise;
  }

  // A new key gets an empty value and goes to the end.
  Value& operator[](const Key& key) {
    if (Value* found = Find(key)) return *found;
    return Append(key, Value());
  }
  void Set(const Key& key, Value value) {
    if (Value* found = Find(key)) {
      *found = std::move(value);
    } else {
      Append(key, std::move(value));
    }
  }
  // Refuses a key that is already there.
  void Add(const Key& key, Value value) {
    if (Contains(key)) throw std::invalid_argument("An item with the same key has already been added.");
    Append(key, std::move(value));
  }

  bool Remove(const Key& key) {
    const size_t place = PlaceOf(key);
    if (place == entries_.size()) return false;
    entries_.erase(entries_.begin() + static_cast<std::ptrdiff_t>(place));
    Reindex();
    return true;
  }
  void Clear() {
    entries_.clear();
    index_.clear();
  }

  friend bool operator==(const OrderedMap& a, const OrderedMap& b) { return a.entries_ == b.entries_; }

 protected:
  size_t PlaceOf(const Key& key) const {  // size() when it isn't there
    if (entries_.size() > searchedSize) {
      auto found = index_.find(key);
      return found == index_.end() ? entries_.size() : found->second;
    }
    size_t place = 0;
    while (place < entries_.size() && !(entries_[place].first == key)) ++place;
    return place;
  }
  Value& Append(const Key& key, Value value) {
    entries_.emplace_back(key, std::move(value));
    if (entries_.size() == searchedSize + 1) {
      Reindex();
    } else if (entries_.size() > searchedSize) {
      index_.emplace(entries_.back().first, entries_.size() - 1);  // the key may have lain in a value, which has moved
    }
    return entries_.back().second;
  }

 private:
  void Reindex() {
    index_.clear();
    if (entries_.size() <= searchedSize) return;
    for (size_t place = 0; place < entries_.size(); ++place) index_.emplace(entries_[place].first, place);
  }

  std::vector<value_type> entries_;
  std::unordered_map<Key, size_t, Hash> index_;
};

}  // namespace Engine
