/*
 * Checks the texts of the game against each other and against whatever depends on them. The
 * languages must share keys and placeholders, the keys named in the sources must exist, and French
 * must keep its spacing and its names for things. Numbers told in English prose must match the
 * cells of the tables. The helpers cut raw text into placeholders, keys or plain words, so that
 * the tests can compare those. Two tests also count their finds, lest a search that matches
 * nothing pass unnoticed.
 */
#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

#include <gtest/gtest.h>

#include "engine/base/text.h"
#include "engine/device/assets.h"
#include "engine/json/json.h"

namespace Game {
namespace {

// The places for values: "{0}", "{1}".
std::set<std::string> PlacesIn(const std::string& text) {
  // A set forgets order and repetition, so a translation may move a place or use it twice: "{0} of
  // {1}" agrees with "{1}: {0}, {0}".
  static const std::regex place("\\{[^}]*\\}");
  return {std::sregex_token_iterator(text.begin(), text.end(), place), std::sregex_token_iterator()};
}

// They stand at the beginning of a line each.
size_t CountKeysIn(const std::string& file) {
  // Counts in the raw file, because parsing would already have merged equal keys. It relies on the
  // layout: one key to a line, indented by at least one space.
  static const std::regex key("\n +\"");
  return static_cast<size_t>(std::distance(std::sregex_iterator(file.begin(), file.end(), key), {}));
}

TEST(Texts, SayTheSameInEveryLanguage) {
  const std::vector<Engine::TextAsset> languages = Engine::Assets::All("texts");
  ASSERT_GE(languages.size(), 2u);
  // The first language serves as the measure. Equal sizes, together with the presence of each of
  // its keys, mean that the sets of keys are the same.
  const Engine::Json first = Engine::ParseJson(languages.front().Text);
  for (const Engine::TextAsset& language : languages) {
    const Engine::Json texts = Engine::ParseJson(language.Text);
    EXPECT_EQ(texts.size(), first.size()) << language.Name;
    EXPECT_EQ(texts.size(), CountKeysIn(language.Text)) << language.Name << " has a key twice";
    for (const auto& [key, text] : first.items()) {
      // Stops the test at a missing key, since the lines below read the text under it.
      ASSERT_TRUE(texts.contains(key)) << key << " is missing in " << language.Name;
      EXPECT_NE(texts[key], "") << key << " in " << language.Name;
      EXPECT_EQ(PlacesIn(texts[key]), PlacesIn(text)) << key << " in " << language.Name;
    }
  }
}

// The keys of the screens that a source names. One that ends in "_" is completed by the code.
std::vector<std::string> KeysNamedIn(const std::filesystem::path& source) {
  std::vector<std::string> keys;
  std::ifstream file(source);
  for (std::string line; std::getline(file, line);) {
    line = line.substr(0, line.find("// "));
    for (size_t quote = line.find("\"UI_"); quote != std::string::npos; quote = line.find("\"UI_", quote + 1)) {
      // Takes what lies between the quotes. With the opening one at 4 and the closing one at 10,
      // the length is 10 - 4 - 1 = 5, as in "UI_Ok".
      const std::string key = line.substr(quote + 1, line.find('"', quote + 1) - quote - 1);
      if (!key.ends_with('_') && key != "UI_Icon") keys.push_back(key);  // that one names an object
    }
  }
  return keys;
}

TEST(Texts, ExistForEveryKeyThatCodeAndTemplatesName) {
  // One language is enough here, as the test above holds the others to the same keys.
  const Engine::Json texts = Engine::ParseJson(Engine::Assets::All("texts").front().Text);
  int named = 0;
  // Both folders are relative, so the test has to run from the directory that contains them; the
  // iterator throws if one is missing.
  for (const char* folder : {"game", "content"}) {
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
      if (entry.path().extension() != ".cpp" && entry.path().extension() != ".h") continue;
      for (const std::string& key : KeysNamedIn(entry.path())) {
        EXPECT_TRUE(texts.contains(key)) << key << " of " << entry.path();
        ++named;
      }
    }
  }
  EXPECT_GT(named, 0);
}

// A line must not begin with one.
TEST(Texts, FrenchMarksStayWithTheirWord) {
  const Engine::Json texts = Engine::ParseJson(*Engine::Assets::Text("texts/FR"));
  // Finds a plain space before a closing mark or after an opening one, where a line could break. A
  // no-break space doesn't match. The » stands outside the brackets because it takes several bytes
  // in UTF-8, and a class would match them one by one.
  const std::regex loose(" ([:;?!]|»)|« ");
  for (const auto& [key, text] : texts.items()) EXPECT_FALSE(std::regex_search(text.get<std::string>(), loose)) << key;
}

// In small letters, without articles and plurals, each between spaces.
std::string WordsOf(const std::string& text) {
  // Makes wording comparable: "Find the stranded trains!" becomes " find stranded train ". Cutting
  // a final s or x mangles some words, but in the same way on both sides. The spaces around each
  // word keep "axe" from being found in "pickaxe".
  static const std::regex word("[^ .,:;!?()’]+"), filler("the|an?|les?|la|une?|des|du|de|l|d"), plural("[sx]$");
  std::string words = " ";
  for (std::sregex_iterator found(text.begin(), text.end(), word), end; found != end; ++found) {
    const std::string small = Engine::ToLower(found->str());
    if (!std::regex_match(small, filler)) words += std::regex_replace(small, plural, "") + " ";
  }
  return words;
}

// Who is sent to the stranded train must find something of that name on his map.
TEST(Texts, ObjectivesCallThingsByTheirNamesInFrenchToo) {
  const Engine::Json english = Engine::ParseJson(*Engine::Assets::Text("texts/EN"));
  const Engine::Json french = Engine::ParseJson(*Engine::Assets::Text("texts/FR"));
  const auto holds = [](const Engine::Json& text, const Engine::Json& name) {
    return WordsOf(text).find(WordsOf(name)) != std::string::npos;
  };
  int named = 0;
  for (const auto& [key, objective] : english.items()) {
    if (!key.starts_with("Objective_")) continue;
    for (const auto& [nameKey, name] : english.items()) {
      // English decides which objective speaks of which thing; the French pair under the same two
      // keys must then agree. Names of offers are left out.
      if (!nameKey.ends_with("_Name") || nameKey.starts_with("Offer_") || !holds(objective, name)) continue;
      EXPECT_TRUE(holds(french[key], french[nameKey])) << key << ": " << french[key] << " lacks " << french[nameKey];
      ++named;
    }
  }
  EXPECT_GT(named, 0);
}

// Whoever changes such a cell changes the words, too.
TEST(Texts, TellTheNumbersOfTheTables) {
  // One claim: the text under Key contains Words, which is true as long as Column of the row with
  // the ID Row holds Cell. Cells are compared as JSON, so the number 6 and the string "6" differ.
  struct Told {
    const char *Key, *Words, *Row, *Column;
    Engine::Json Cell;
  };
  const Told all[] = {{"Dialog_RaiseTheHall_2", "Ten logs", "Headquarters_1", "Recipe", "Wood:10"},
                      {"Dialog_BiggerHall_2", "five minutes", "Headquarters_2", "CraftingTime", "5m"},
                      {"Dialog_Planks_1", "Twelve logs in", "Sawpit1_Plank", "Recipe", "Wood:12"},
                      {"Dialog_Planks_1", "four planks out", "Sawpit1_Plank", "Output", "Plank:4"},
                      {"Dialog_Revolver_1", "Six shots", "Revolver", "AmmoQuantity", 6},
                      {"HealthPack_Description", "50 health", "HealthPack", "HealAmount", 50},
                      {"Water_Description", "two skins", "Travel", "CostPerDay", 2},
                      {"Quest_Onboarding01_CraftAxe_Description", "two stones", "Axe", "Recipe", "Wood:4,Stone:2"}};
  const Engine::Json texts = Engine::ParseJson(*Engine::Assets::Text("texts/EN"));
  std::vector<Engine::Json> tables;
  for (const Engine::TextAsset& table : Engine::Assets::All("tables")) tables.push_back(Engine::ParseJson(table.Text));
  for (const Told& told : all) {
    EXPECT_TRUE(texts[told.Key].get<std::string>().find(told.Words) != std::string::npos) << told.Key;
    int found = 0;
    for (const Engine::Json& table : tables) {
      for (const Engine::Json& row : table) {
        // Asks for the column as well, since rows of different tables may share an ID. A row
        // without an ID counts as having an empty one and is skipped.
        if (row.value("ID", "") != told.Row || !row.contains(told.Column)) continue;
        EXPECT_EQ(row[told.Column], told.Cell) << told.Key << " says " << told.Words;
        ++found;
      }
    }
    // None found means that the row or column was renamed or removed, and the claim went
    // unchecked. Two would leave open which cell the words refer to.
    EXPECT_EQ(found, 1) << told.Row;
  }
}

}  // namespace
}  // namespace Game
