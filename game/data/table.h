#pragma once

#include <memory>
#include <vector>

#include "game/data/records/overridable_data.h"

namespace Game {

// The rows of a data table, for code that doesn't know their class.
class TableBase {
 public:
  virtual ~TableBase() = default;
  virtual const std::type_info& RowClass() const = 0;
  virtual size_t size() const = 0;
  virtual OverridableData& RowAt(size_t place) const = 0;
  virtual std::unique_ptr<OverridableData> MakeRow() const = 0;  // of the table's class, but not in it yet
  // The row must be of the table's class. The list doesn't own its rows.
  virtual void Append(OverridableData& row) = 0;
  virtual void Remove(const OverridableData& row) = 0;
};

// The rows of a data table in their order. Everybody who holds the table sees rows that are appended later.
template <class T>
class Table final : public TableBase {
 public:
  Table() = default;
  Table(std::initializer_list<T*> rows) : rows_(rows) {}

  const std::type_info& RowClass() const override { return typeid(T); }
  size_t size() const override { return rows_.size(); }
  bool empty() const { return rows_.empty(); }
  OverridableData& RowAt(size_t place) const override { return *rows_[place]; }
  std::unique_ptr<OverridableData> MakeRow() const override { return std::make_unique<T>(); }
  void Append(OverridableData& row) override { rows_.push_back(&dynamic_cast<T&>(row)); }
  void Remove(const OverridableData& row) override {
    std::erase_if(rows_, [&](const T* present) { return present == &row; });
  }
  void Append(T* row) { rows_.push_back(row); }

  T* operator[](size_t place) const { return rows_[place]; }
  T* FirstOrNone() const { return rows_.empty() ? nullptr : rows_.front(); }
  auto begin() const { return rows_.begin(); }
  auto end() const { return rows_.end(); }
  std::vector<T*>& Rows() { return rows_; }

 private:
  std::vector<T*> rows_;
};

}  // namespace Game
