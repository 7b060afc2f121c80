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

TEST(Texts, SayTheSameInEveryLanguage) {
  const std::vector<Engine::TextAsset> languages = Engine::Assets::All("texts");
  ASSERT_GE(languages.size(), 2u);
  const Engine::Json first = Engine::ParseJson(languages.front().Text);
  for (const Engine::TextAsset& language : languages) {
    const Engine::Json texts = Engine::ParseJson(language.Text);
    EXPECT_EQ(texts.size(), first.size()) << language.Name;
    for (const auto& [key, text] : first.items()) {
      ASSERT_TRUE(texts.contains(key)) << key << " is missing in " << language.Name;
      EXPECT_NE(texts[key], "") << key << " in " << language.Name;
      EXPECT_EQ(PlacesIn(texts[key]), PlacesIn(text)) << key << " in " << language.Name;
    }
  }
}

}  // namespace
}  // namespace Game
