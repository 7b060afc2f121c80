#include "game/items/gacha/loot_commands.h"

#include <algorithm>

#include "backend_stand_in.h"
#include "gacha_fixture.h"
#include "game/items/gacha/reward_popups.h"
#include "log_lines.h"

namespace Game {
namespace {

// Writes each request for a screen down as a line of text, so that the tests can check the order
// of waiting, rewards and failures as well as their content.
class Screens : public Engine::Component, public IRewardPopups {
 public:
  std::vector<std::string> Shown;

  void ShowRewards(const RewardsLootParam& rewards) override {
    Shown.push_back(Engine::Format("{0} items, {1} opened, {2} of {3}", rewards.resourcesList.size(),
                                   rewards.gachaRewardDatas.size(), rewards.LootList.size(), rewards.Title));
  }
  void ShowGachaReward(const GachaRewardData& reward) override { Shown.push_back(reward.Data->ID()); }
  void ShowFailure(const std::string& title, const std::string&) override { Shown.push_back(title); }
  void ShowServerWait() override { Shown.push_back("wait"); }
  void HideServerWait() override { Shown.push_back("go on"); }
};

class LootConsole : public GachaFixture {
 protected:
  LootConsole() : screens_(metaData_->Object().Add<Screens>()), backend_(metaData_->Object().Add<BackendStandIn>()) {
    ShipTexts("EN", R"({"Egg_Title": "An egg", "UI_Title_PurchaseFailed": "Sorry"})");
    // The egg always contains another egg, which shows how deep the commands go when they open
    // things.
    LoadEgg(GachaType::Default,
            {R"({"ID": "Yolk", "Item": "Wood", "Weight": 1})", R"({"ID": "Yolk", "Item": "Egg", "Weight": -1})"});
  }
  // The name must be that of an existing command, because the entry found is run straight away.
  static bool Run(std::string_view name, const std::vector<std::string>& arguments) {
    const auto commands = LootCommands::All();
    return std::ranges::find(commands, name, &Engine::Command::name)->run(arguments);
  }
  std::vector<std::string> Shown() { return std::exchange(screens_.Shown, {}); }

  Screens& screens_;
  BackendStandIn& backend_;
};

TEST_F(LootConsole, OpensGachas) {
  EXPECT_TRUE(Run("OpenGacha", {"Egg", "-1", "-1"}));
  // Loot of a gacha opened directly is listed under its translated title. The egg found inside is
  // handed over unopened.
  EXPECT_EQ(Shown(), std::vector<std::string>{"0 items, 0 opened, 2 of An egg"});
  EXPECT_EQ(Print(player_.Received), "Egg:1 Wood:1");
  EXPECT_EQ(LootCommands::GachaAutoComplete(), std::vector<std::string>{"Egg"});
  EXPECT_EQ(LootCommands::LootTableAutoComplete(), std::vector<std::string>{"EggLoot"});

  LogLines log;
  Run("OpenGacha", {"", "-1", "-1"});
  Run("OpenGacha", {"Wood", "-1", "-1"});
  Run("OpenLootTable", {"Wood", "-1", "-1"});
  LootCommands::Debug_OpenLootTableOnline("Wood");
  // Four calls give three errors, since the empty id is passed over silently. The online command
  // must find the unknown id before it shows the wait.
  EXPECT_EQ(log.lines, (std::vector<std::string>{"The gacha id:[Wood] cannot be found in gachadata",
                                                 "The id:[Wood] cannot be found in loot tables data",
                                                 "The id:[Wood] cannot be found in loot tables data"}));
  EXPECT_EQ(Shown(), std::vector<std::string>()) << "above all no indicator that stays";
}

TEST_F(LootConsole, OpensTheGachasThatComeOutOfLootTables) {
  EXPECT_TRUE(Run("OpenLootTable", {"EggLoot", "-1", "-1"}));
  EXPECT_EQ(Shown(), std::vector<std::string>{"2 items, 1 opened, 0 of "}) << "but not those in gachas";
  // The table gives Wood and an egg, and opening that egg gives Wood and another egg. The opened
  // egg is received as well, which makes two of each.
  EXPECT_EQ(Print(std::exchange(player_.Received, {})), "Egg:2 Wood:2");

  LootCommands::Debug_OpenLootTableOnline("EggLoot");
  // The first answer is for the loot table. Its egg causes a second request, which the next answer
  // serves, and only then does the wait end.
  backend_.Answer({{"Egg", 1}, {"Gold", 1}});
  backend_.Answer({{"Gem", 1}});
  EXPECT_EQ(Shown(), (std::vector<std::string>{"wait", "go on", "2 items, 1 opened, 0 of "}));
  EXPECT_EQ(Print(player_.Received), "Egg:1 Gold:1 Gem:1");
}

TEST_F(LootConsole, LetsThePlayerGoOnWhenTheBackendFails) {
  Run("OpenGachaOnline", {"Egg", "1", "2"});
  EXPECT_EQ(Shown(), std::vector<std::string>{"wait"});
  backend_.Fail();
  // The wait goes before the failure is shown. Nothing is received for the failed draw, so the Gem
  // of the second try is all there is at the end.
  EXPECT_EQ(Shown(), (std::vector<std::string>{"go on", "Sorry"}));
  Run("OpenGachaOnline", {"Egg", "1", "2"});
  backend_.Answer({{"Gem", 1}});
  EXPECT_EQ(Shown(), (std::vector<std::string>{"wait", "go on", "Egg"}));
  EXPECT_EQ(Print(player_.Received), "Gem:1");
}

}  // namespace
}  // namespace Game
