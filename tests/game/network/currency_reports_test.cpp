/*
 * Plays a run that is killed around the saving of its gems, and checks which reports the next
 * CurrencyReports takes over. The balance that was saved decides this, so the test sets it after
 * both reports are made. A second test checks that the new balance is in the save by the time the
 * backend is asked to take a price.
 */
#include "game/network/store/currency_reports.h"

#include "game/network/store/currency_codes.h"
#include "game/network/store/net_inventory.h"
#include "game/profile/save/save_load_manager.h"
#include "game/profile/save/saved_profile.h"
#include "game/profile/stock/player_resources.h"
#include "online_fixture.h"

namespace Game {
namespace {

class CurrencyAfterAKill : public OnlineFixture {
 protected:
  static void SetGems(int amount) { Profile().Resources.Currencies.SetQuantity(ResourceOfCurrency("HC"), amount); }
};

TEST_F(CurrencyAfterAKill, OnlyChangesThatWereSavedAreReportedAgain) {
  LogIn();
  // The run goes from 100 gems to 105 and then to 75. A save with 100 holds neither change, 105
  // only the reward and 75 both, so 0, 1 and 2 reports are left.
  for (const auto& [savedGems, reportsLeft] : {std::pair(100, 0u), {105, 1u}, {75, 2u}}) {
    CurrencyReports killedRun;
    SetGems(105);
    const CurrencyReport reward = killedRun.Add("accumulateCurrency", "HC", 5);
    SetGems(75);
    const CurrencyReport price = killedRun.Add("spendCurrency", "HC", 30);

    SetGems(savedGems);
    CurrencyReports nextRun;
    const std::vector<CurrencyReport> left = nextRun.TakeThoseOfLastRun();
    ASSERT_EQ(left.size(), reportsLeft) << savedGems;
    if (!left.empty()) EXPECT_EQ(left.front().Receipt, reward.Receipt);
    nextRun.Remove(reward);
    nextRun.Remove(price);
    EXPECT_TRUE(CurrencyReports().TakeThoseOfLastRun().empty());
  }
}

TEST_F(CurrencyAfterAKill, APriceIsSavedBeforeTheBackendHearsOfIt) {
  LogIn();
  Settle();
  server_.Hold("spendCurrency");
  SetGems(12345);
  Net().Inventory.SpendCurrency("HC", 7, 0);
  RunUntil([&] { return server_.Count("spendCurrency") == 1; });
  EXPECT_NE(SaveLoadManager::ReadSaveFileAsString(SavedProfile()).find("12345"), std::string::npos);
}

}  // namespace
}  // namespace Game
