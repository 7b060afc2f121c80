#include <regex>

#include <gtest/gtest.h>

#include "engine/base/text.h"
#include "engine/device/files.h"
#include "game/ui/hub/menu_addresses.h"
#include "plays/played_game.h"

namespace Game {
namespace {

// A script of tests/plays/scripts/screens, and what stands in the base when it begins.
struct Tour {
  std::string Script;
  std::vector<std::string> Buildings;  // with none, it begins with a new player
};

void PrintTo(const Tour& tour, std::ostream* text) {
  *text << tour.Script;
}

const Tour tours[] = {{"start", {}},
                      {"buildings", {"Headquarters"}},
                      {"items", {"Headquarters", "Stash", "Workbench"}},
                      {"workshops", {"Headquarters", "Gunsmith", "Armory", "Sawpit"}},
                      {"map", {"Headquarters", "Well"}},
                      {"level", {"Headquarters", "Well"}},
                      {"defeats", {"Headquarters"}},
                      {"journal", {"Headquarters"}},
                      {"shop", {"Headquarters"}},
                      {"seasons", {"Headquarters"}},
                      {"social", {"Headquarters", "Mailbox"}}};

// Why no tour opens them.
const std::map<std::string, std::string> menusBesideTheTours = {
    {"CharacterNameMenu", "it is a scene of its own, and never stacked: the first hour plays it"},
    {"SeasonFactionPopup", "a player's circle is that of his land: nothing asks him to choose"},
    {"BattleJoinPopup", "the play of a companion opens it"},
    {"GachaRewardPopup", "only the console's boxes open it; those of the shop and of quests have the RewardsPopup"},
};

class PlayedScreens : public testing::TestWithParam<std::tuple<Tour, std::string>> {
 protected:
  // Whatever is worth a picture is proofread, once it has come to rest.
  void PlayAndProofread(std::string_view script) {
    game.PlayScript(script, [this](std::string_view line) {
      return line.starts_with("picture ")
                 ? Engine::Format("wait 1\nproofread\n{0}{1}", line, language == "EN" ? "" : "_fr")
                 : std::string(line);
    });
  }

  void Settle(const std::vector<std::string>& buildings) {
    game.PlayScript("age_gate");
    game.Play("run SkipFTUEOnboarding\nwait 1\nrun LoadScene Homebase false\nwait for MapButton");
    for (const std::string& building : buildings) {
      game.PlayScript("screens/preparation", [&](std::string_view line) { return Engine::Format(line, building); });
    }
  }

  const Tour& tour = std::get<0>(GetParam());
  const std::string& language = std::get<1>(GetParam());
  // Only the seasons need a server that can be cheated; its button would be in every picture.
  PlayedGame game{"tourist", tour.Script == "seasons" ? "--seed 1 --cheats" : "--seed 1"};
};

TEST_P(PlayedScreens, OpenReadWellAndClose) {
  game.Play("run ChangeLanguage " + language);
  if (!tour.Buildings.empty()) Settle(tour.Buildings);
  PlayAndProofread("screens/" + tour.Script);
}

INSTANTIATE_TEST_SUITE_P(, PlayedScreens, testing::Combine(testing::ValuesIn(tours), testing::Values("EN", "FR")),
                         [](const auto& play) { return std::get<0>(play.param).Script + std::get<1>(play.param); });

// A tour fails when a menu that it waits for doesn't come.
TEST(PlayedTours, OpenEveryMenu) {
  std::string steps;
  for (const Tour& tour : tours) steps += Engine::Files("tests/plays/scripts/screens").Read(tour.Script + ".txt");
  for (const std::string_view address : MenuAddresses::All()) {
    const std::string name(address.substr(address.find('/') + 1));
    const bool isOpened = std::regex_search(steps, std::regex("\nwait for menu:" + name + "\\s"));
    EXPECT_NE(isOpened, menusBesideTheTours.contains(name)) << name << " needs a tour or a reason, and not both";
  }
}

}  // namespace
}  // namespace Game
