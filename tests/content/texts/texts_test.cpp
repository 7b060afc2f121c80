#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

#include <gtest/gtest.h>

#include "engine/device/assets.h"
#include "engine/json/json.h"

namespace Game {
namespace {

// The places for values: "{0}", "{1}".
std::set<std::string> PlacesIn(const std::string& text) {
  static const std::regex place("\\{[^}]*\\}");
  return {std::sregex_token_iterator(text.begin(), text.end(), place), std::sregex_token_iterator()};
}

// They stand at the beginning of a line each.
size_t CountKeysIn(const std::string& file) {
  static const std::regex key("\n +\"");
  return static_cast<size_t>(std::distance(std::sregex_iterator(file.begin(), file.end(), key), {}));
}

TEST(Texts, SayTheSameInEveryLanguage) {
  const std::vector<Engine::TextAsset> languages = Engine::Assets::All("texts");
  ASSERT_GE(languages.size(), 2u);
  const Engine::Json first = Engine::ParseJson(languages.front().Text);
  for (const Engine::TextAsset& language : languages) {
    const Engine::Json texts = Engine::ParseJson(language.Text);
    EXPECT_EQ(texts.size(), first.size()) << language.Name;
    EXPECT_EQ(texts.size(), CountKeysIn(language.Text)) << language.Name << " has a key twice";
    for (const auto& [key, text] : first.items()) {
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
      const std::string key = line.substr(quote + 1, line.find('"', quote + 1) - quote - 1);
      if (!key.ends_with('_') && key != "UI_Icon") keys.push_back(key);  // that one names an object
    }
  }
  return keys;
}

TEST(Texts, ExistForEveryKeyThatCodeAndTemplatesName) {
  const Engine::Json texts = Engine::ParseJson(Engine::Assets::All("texts").front().Text);
  int named = 0;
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

}  // namespace
}  // namespace Game
