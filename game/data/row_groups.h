#pragma once

#include <string>
#include <string_view>
#include <unordered_map>

#include "game/data/table.h"

namespace Game {

// The rows of a table, found by a text that many of them share, such as the loot table to which they belong. It follows
// the table: rows that a live event appended or changed are found where they belong now.
template <class T>
class RowGroups {
 public:
  using TextOf = const std::string& (T::*)() const;

  explicit RowGroups(TextOf textOf) : textOf_(textOf) {}

  // In table order; no rows while the table isn't loaded. The list lasts until the table changes.
  const std::vector<T*>& Find(const Table<T>* table, std::string_view text) {
    const Version version{table, table ? table->size() : 0, OverridableData::ChangeCount()};
    if (version != gathered_) {
      Gather(table);
      gathered_ = version;
    }
    static const std::vector<T*> none;
    const auto found = groups_.find(text);
    return found == groups_.end() ? none : found->second;
  }

 private:
  struct Version {
    const Table<T>* table = nullptr;
    size_t size = 0;
    int changes = 0;
    friend bool operator==(const Version&, const Version&) = default;
  };
  struct Hash : std::hash<std::string_view> {
    using is_transparent = void;
  };

  void Gather(const Table<T>* table) {
    groups_.clear();
    if (!table) return;
    for (T* row : *table) groups_[(row->*textOf_)()].push_back(row);
  }

  TextOf textOf_;
  Version gathered_;
  std::unordered_map<std::string, std::vector<T*>, Hash, std::equal_to<>> groups_;
};

}  // namespace Game
