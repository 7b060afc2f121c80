#pragma once

#include <functional>
#include <iterator>
#include <ranges>
#include <vector>

#include "game/data/table.h"

namespace Game {

// How look-ups search the tables. A table that isn't loaded yet has no rows.

// The first row that passes the test; none when there is none.
template <class T, class Test>
T* FindRow(const Table<T>* table, Test test) {
  if (!table) return nullptr;
  for (T* row : *table) {
    if (test(*row)) return row;
  }
  return nullptr;
}

template <class T>
T* FindByID(const Table<T>* table, std::string_view id) {
  return FindRow(table, [=](const T& row) { return row.ID() == id; });
}
template <class T>
T* FindEnabledByID(const Table<T>* table, std::string_view id) {
  return FindRow(table, [=](const T& row) { return row.Enabled() && row.ID() == id; });
}

// A new list of the rows that pass the test now.
template <class T, class Test>
std::vector<T*> FindRows(const Table<T>* table, Test test) {
  std::vector<T*> rows;
  if (!table) return rows;
  for (T* row : *table) {
    if (test(*row)) rows.push_back(row);
  }
  return rows;
}

template <class T>
const Table<T>& AllRows(const Table<T>* table) {
  static const Table<T> notLoaded;
  return table ? *table : notLoaded;
}

// What a table of settings says in its one row.
template <class T, class Value>
Value SettingOr(const Table<T>* table, Value (T::*read)() const, std::type_identity_t<Value> otherwise) {
  const T* row = AllRows(table).FirstOrNone();
  return row ? (row->*read)() : otherwise;
}

// The rows that pass a test while somebody walks them. Each walk asks every row anew, so it knows of rows that a live
// event has changed or appended since. A walk allocates nothing, and the table may grow meanwhile.
template <class T>
class Rows : public std::ranges::view_interface<Rows<T>> {
 public:
  using Test = std::function<bool(const T&)>;  // up to two pointers may be captured without an allocation

  Rows(const Table<T>* table, Test test) : table_(&AllRows(table)), test_(std::move(test)) {}

  class Iterator {
   public:
    using value_type = T*;
    using difference_type = std::ptrdiff_t;

    Iterator() = default;
    explicit Iterator(const Rows& rows) : rows_(&rows) { SkipOthers(); }

    T* operator*() const { return (*rows_->table_)[place_]; }
    Iterator& operator++() {
      ++place_;
      SkipOthers();
      return *this;
    }
    Iterator operator++(int) {
      const Iterator before = *this;
      ++*this;
      return before;
    }
    friend bool operator==(const Iterator&, const Iterator&) = default;
    friend bool operator==(const Iterator& iterator, std::default_sentinel_t) { return iterator.HasEnded(); }

   private:
    bool HasEnded() const { return place_ >= rows_->table_->size(); }
    void SkipOthers() {
      while (!HasEnded() && !rows_->test_(***this)) ++place_;
    }

    const Rows* rows_ = nullptr;
    size_t place_ = 0;
  };

  Iterator begin() const { return Iterator(*this); }
  std::default_sentinel_t end() const { return {}; }
  T* FirstOrNone() const { return this->empty() ? nullptr : *begin(); }

 private:
  const Table<T>* table_;
  Test test_;
};

template <class T>
Rows<T> EnabledRows(const Table<T>* table) {
  return {table, [](const T& row) { return row.Enabled(); }};
}

}  // namespace Game
