/*
 * Builds the lists of texts that commands offer as hints for their parameters. SuggestEach does
 * the work: it asks a given function for a text for each thing and drops the empty ones. The other
 * two templates rely on that, returning an empty text for whatever should not be offered. The
 * lists keep the order of their source and are made anew at each call.
 */
#pragma once

#include <string>
#include <vector>

namespace Game {

using Suggestions = std::vector<std::string>;

// What the function makes of each. Empty texts are left out.
template <class Things, class Name>
Suggestions SuggestEach(const Things& things, Name name) {
  Suggestions names;
  for (const auto& thing : things) {
    // Things are reached through a dereference, so the container has to hold pointers, none of
    // them null. Equal texts aren't merged: two buildings of one subcategory suggest it twice.
    if (std::string text = name(*thing); !text.empty()) names.push_back(std::move(text));
  }
  return names;
}

template <class Records>
Suggestions SuggestIDs(const Records& records) {
  // A disabled record answers with an empty text, and that is what leaves it out.
  return SuggestEach(records, [](const auto& record) { return record.Enabled() ? record.ID() : ""; });
}

template <class Things>
Suggestions SuggestSubCategories(const Things& things) {
  return SuggestEach(things, [](const auto& thing) { return thing.SubCategory() ? thing.SubCategory()->ID() : ""; });
}

inline Suggestions BoolAutoComplete() {
  return {"true", "false"};
}

}  // namespace Game
