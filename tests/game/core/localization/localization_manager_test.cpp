/*
 * Runs the text lookup, the number formats and the choice of language against text files that the
 * tests write themselves. Ship puts one JSON file per language into the data folder and makes it
 * the asset folder, and the languages on offer follow from those files. The current language is
 * shared state: Localize and the number functions read it, so a test sets it or ends the game
 * before it relies on it. The last test goes through a label component instead of calling the
 * manager.
 */
#include "game/core/localization/localization_manager.h"

#include <gtest/gtest.h>

#include "engine/device/assets.h"
#include "engine/device/device_facts.h"
#include "engine/device/files.h"
#include "engine/json/json.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/core/localization/languages.h"
#include "game/core/localization/localization_text_component.h"

namespace Game {
namespace {

using Manager = LocalizationManager;

// A game that speaks only what the test says.
void Ship(std::initializer_list<std::pair<std::string_view, std::string_view>> languages) {
  for (const auto& [name, texts] : languages) {
    Engine::DataFiles().Write(Engine::Format("texts/{0}.json", name), texts);
  }
  // The assets must point at the folder just written, or the lookups would not see these texts.
  Engine::Assets::SetFolder(Engine::DataFiles().Folder());
}

TEST(Localization, ShowsTheKeyWhereNoTextFits) {
  Ship({{"EN", R"({"Joined": "{0} joined", "Pair": "{0} and {1}", "Broken": "{0", "Alias": "Joined"})"}});
  EXPECT_EQ(Manager::Localize("Joined"), "{0} joined");
  EXPECT_EQ(Manager::Localize("Unknown {0}"), "Unknown {0}");
  EXPECT_EQ(Manager::LocalizeWithVar("Joined", "Ada"), "Ada joined");
  // The text of "Alias" is itself a key, so it is looked up once more and gives "{0} joined"
  // before the name is put in.
  EXPECT_EQ(Manager::LocalizeWithVar("Alias", "Ada"), "Ada joined");
  EXPECT_EQ(Manager::LocalizeWithVar("Pair", "Ada", 2), "Ada and 2");
  // With one value for two placeholders the key is shown, not a half-filled text. The unclosed
  // brace in "Broken" ends the same way, without an exception.
  EXPECT_EQ(Manager::LocalizeWithVar("Pair", "Ada"), "Pair");
  EXPECT_EQ(Manager::LocalizeWithVar("Broken", "Ada"), "Broken");
  EXPECT_EQ(Manager::LocalizeWithVar("Unknown {0}", "Ada"), "Unknown {0}");
}

TEST(Localization, WritesNumbersAsTheLanguageDoes) {
  ASSERT_TRUE(Languages::SetCurrent("EN"));
  EXPECT_EQ(Manager::LocalizeNumber(-1234567), "-1,234,567");
  EXPECT_EQ(Manager::LocalizeNumber(1234.5f), "1,234.50");
  EXPECT_EQ(Manager::LocalizeNumber(1.005f), "1.01") << "rounded as it is written, though the number is a bit smaller";
  ASSERT_TRUE(Languages::SetCurrent("FR"));
  // French groups thousands with a no-break space. The escape takes exactly four hex digits, so
  // the 234 after it is plain text.
  EXPECT_EQ(Manager::LocalizeNumber(1234.5f), "1\u00a0234,50");
  // French is still the current language here. The short form has at most two decimals and drops
  // trailing zeros, so 33.333 gives "33,33" and 70 has no comma.
  for (const auto& [number, text] : {std::pair(42.9f, "42,9"), {33.333f, "33,33"}, {70.f, "70"}}) {
    EXPECT_EQ(Manager::LocalizeShortNumber(number), text);
  }
}

TEST(Localization, SpeaksTheLanguageOfTheDevice) {
  for (const auto& [device, game] : {std::pair("fr", "FR"), std::pair("it", "EN")}) {
    // The game is ended before the device facts are replaced, so each round chooses its language
    // anew. Italian is not shipped here, so the second round falls back to English.
    Engine::EndGame();
    Engine::DeviceFacts facts;
    facts.Language = device;
    Engine::DeviceFacts::Replace(facts);
    Ship({{"EN", "{}"}, {"FR", "{}"}});
    EXPECT_EQ(Languages::Current(), game);
  }
}

TEST(Localization, StartsInALanguageThatTheGameIsWrittenIn) {
  Ship({{"DE", R"({"Wood": "Holz"})"}, {"EN", R"({"Wood": "Wood"})"}, {"FR", R"({"Wood": "Bois"})"}, {"IT", "{}"}});
  EXPECT_EQ(Languages::Enabled(), (std::vector<std::string>{"DE", "EN", "FR", "IT"}));
  // Neither ES-MX nor plain ES is shipped, so the call is refused. FR-CA has no file either but
  // falls back to FR.
  EXPECT_FALSE(Languages::SetCurrent("ES-MX"));
  EXPECT_TRUE(Languages::SetCurrent("FR-CA"));
  EXPECT_EQ(Languages::Current(), "FR");
  // Italian is enabled although its file is empty, but it cannot serve as the starting language.
  // From there the choice moves to German, the first in the list, and "Wood" reads "Holz". French
  // and English have texts and stay.
  for (const auto& [before, after] : {std::pair("FR", "Bois"), std::pair("EN", "Wood"), std::pair("IT", "Holz")}) {
    Languages::SetCurrent(before);
    Manager::SetLanguageFromEnvironnement();
    EXPECT_EQ(Manager::Localize("Wood"), after);
  }
}

TEST(Localization, NamesTheFileThatIsBroken) {
  Ship({{"EN", R"({"Wood": "Wood", "Stone": })"}});
  try {
    Manager::Localize("Wood");
    FAIL();
  } catch (const Engine::JsonError& error) {
    // Column 27, counted from 1, is the closing brace that stands where the value of "Stone"
    // should be. Finding the text at position 0 means that the message begins with it.
    EXPECT_EQ(std::string(error.what()).find("texts/EN: line 1, column 27"), 0u) << error.what();
  }
}

TEST(LocalizationText, TranslatesAtOnceOrWhenAsked) {
  static const Engine::Template button("Test/Button", [](Engine::GameObject& root) {
    root.Add<Engine::TextLabel>();
    // The key is assigned after the component is added, so the translation has to wait until the
    // whole template is built.
    root.Add<LocalizationTextComponent>().LocId = "UI_Btn_OK";
  });
  static const Engine::Template quietButton("Test/QuietButton", [](Engine::GameObject& root) {
    root.Add<Engine::TextLabel>().SetText("as in the scene");
    auto& translation = root.Add<LocalizationTextComponent>();
    translation.LocId = "UI_Btn_OK";
    // Without this the label's own text would be replaced as soon as the object wakes. Now it
    // stays until Localize is called.
    translation.LocalizeAtAwake = false;
  });
  EXPECT_EQ(Engine::Instantiate(button).Get<Engine::TextLabel>()->Text(), "OK");
  const Engine::GameObject& quiet = Engine::Instantiate(quietButton);
  EXPECT_EQ(quiet.Get<Engine::TextLabel>()->Text(), "as in the scene");
  quiet.Get<LocalizationTextComponent>()->Localize();
  EXPECT_EQ(quiet.Get<Engine::TextLabel>()->Text(), "OK");
}

}  // namespace
}  // namespace Game
