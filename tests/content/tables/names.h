#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace Game {

class MetaDataManagerComponent;

// A kind of thing that cells name.
struct Names {
  std::string_view What;
  std::function<bool(const MetaDataManagerComponent&, const std::string&)> Exist;
};

extern const Names Items, Resources, Effects, Tags, Loot, LootTables, TranslatedTexts;

// What the names in a column of texts stand for; none for addresses, numbers in words and the like. A column is called
// alike wherever it means the same, so that the class only tells exceptions apart.
const Names* FindNamesOfColumn(std::string_view rowClass, std::string_view column);

// True when every language has a text for the key.
bool IsTranslated(const std::string& key);

}  // namespace Game
