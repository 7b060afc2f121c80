/*
 * Reads the compact lists that data cells hold into maps from names to numbers, ranges or lists of
 * ranges. ReadEntries handles the plain "name:value" form and leaves the value to the reader it is
 * given; the encounter list has an outer level of its own and reads its ranges with
 * MinMaxIntData::Parse. Amounts can also be added and subtracted afterwards.
 */
#include "game/data/values/typed_collections.h"

#include <algorithm>

#include "engine/base/text.h"
#include "game/data/cells/cell_text.h"

namespace Game {

template <class T>
std::vector<std::string> GenericValuedDataDico<T>::List() const {
  std::vector<std::string> names;
  for (const auto& [name, value] : *this) names.push_back(name);
  return names;
}

// Walks through all names, as the map's own lookup would tell "Forest" from "forest".
template <class T>
bool GenericValuedDataDico<T>::HasKey(std::string_view key) const {
  const std::string lower = Engine::ToLower(key);
  return std::ranges::any_of(*this, [&](const auto& entry) { return Engine::ToLower(entry.first) == lower; });
}

// The method bodies are in this source file, so another value type needs its own line here before
// other files can link against them.
template class GenericValuedDataDico<int>;
template class GenericValuedDataDico<MinMaxIntData>;
template class GenericValuedDataDico<MinMaxIntList>;

// Blanks don't count anywhere; an entry that isn't in two parts has the empty value.
template <class T, class Read>
static void ReadEntries(std::string_view cell, GenericValuedDataDico<T>& values, Read read) {
  const std::string text = Engine::Replace(std::string(cell), " ", "");
  for (const std::string_view entry : Engine::Split(text, ',')) {
    const std::vector<std::string_view> parts = Engine::Split(entry, ':');
    // "Forest:3, Cave" gives Forest 3 and Cave 0. A name that comes again replaces the earlier
    // value.
    values.Set(std::string(parts[0]), parts.size() == 2 ? read(parts[1]) : T{});
  }
}

NamedQuantityList::NamedQuantityList(std::string_view cell) {
  ReadEntries(cell, *this, &ReadCellNumber<int>);
}

void NamedQuantityList::AddQuantity(const NamedQuantityList& other) {
  const NamedQuantityList added = other;  // a list may be added to itself
  for (const auto& [key, quantity] : added) AddQuantity(key, quantity);
}

void NamedQuantityList::AddQuantity(const std::string& key, int quantity) {
  (*this)[key] += quantity;
}

// Taking 2 from 2 leaves an entry of 0, or none with removeIfNone. A key that wasn't there is
// entered with the negative amount unless it is removed here.
void NamedQuantityList::SubstractTag(const std::string& key, int quantity, bool removeIfNone) {
  AddQuantity(key, -quantity);
  if (removeIfNone && (*this)[key] < 1) Remove(key);
}

MinMaxIntData MinMaxIntData::Parse(std::string_view text) {
  const std::vector<std::string_view> ends = Engine::Split(text, '_');
  MinMaxIntData range;
  // Both ends take the first number, so "3" gives 3 to 3; "2_5" then overwrites Max with 5.
  range.Min = range.Max = ReadCellNumber<int>(ends[0]);
  if (ends.size() > 1) range.Max = ReadCellNumber<int>(ends[1]);
  return range;
}

MinMaxIntList::MinMaxIntList(std::string_view cell) {
  ReadEntries(cell, *this, &MinMaxIntData::Parse);
}

// What isn't a name and a range is skipped: the empty pieces of "||" are such.
EncounterPopulatingList::EncounterPopulatingList(std::string_view cell) {
  const std::string text = Engine::Replace(std::string(cell), " ", "");
  for (const std::string_view entry : Engine::Split(text, ',')) {
    const std::vector<std::string_view> parts = Engine::Split(entry, '=');
    // Taken by reference from the map, so a key that comes again adds to its earlier ranges. A key
    // without "=" still gets an entry, with no ranges.
    MinMaxIntList& ranges = (*this)[std::string(parts[0])];
    if (parts.size() < 2) continue;
    for (const std::string_view pair : Engine::Split(parts[1], '|')) {
      const std::vector<std::string_view> namedRange = Engine::Split(pair, ':');
      // Within one key, a name that comes again replaces its earlier range.
      if (namedRange.size() == 2) ranges.Set(std::string(namedRange[0]), MinMaxIntData::Parse(namedRange[1]));
    }
  }
}

}  // namespace Game
