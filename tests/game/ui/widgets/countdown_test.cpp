/*
 * Covers the ways in which the game writes and counts remaining time: text functions, labels,
 * progress bars, and the state of shop buttons with a cooldown. Two kinds of time are moved
 * separately: frames drive the widgets, and PassSeconds moves the clock that timers are measured
 * by. A widget shows a change of the clock only after a frame has passed. The callbacks write into
 * one list, which also shows their order.
 */
#include "game/data/records/shops/store_data.h"
#include "game/profile/clock/player_clock.h"
#include "game/profile/store/player_shop.h"
#include "game/ui/buttons/shop_button.h"
#include "game/ui/time/countdowns.h"
#include "game/ui/time/string_utilities.h"
#include "widget_fixture.h"

using namespace Engine;
using namespace Game;

class Countdowns : public WidgetFixture {
 protected:
  // The timer starts at the present server time, so PassSeconds alone decides how much of it is
  // over.
  static TimerInstance TimerOf(int seconds) { return {TimerType::Constructing, ServerClock::GetServerTime(), seconds}; }
};

TEST_F(Countdowns, NameTheTwoLargestUnits) {
  // Parts of a second are dropped, as in 45.9, but 59.9996 is close enough to count as a full
  // minute. Negative time counts as none. 191220 seconds are 2 days, 5 hours and 7 minutes, and
  // the minutes fall away. Where the second unit is 0, the long form leaves it out and keeps the
  // space before it, while the short form writes it.
  const std::tuple<double, const char*, const char*> cases[] = {{0, "", "0m 0s"},
                                                                {-5, "", "0m 0s"},
                                                                {45.9, "45 seconds", "0m 45s"},
                                                                {59.9996, "1 minute ", "1m 0s"},
                                                                {61, "1 minute 1 second", "1m 1s"},
                                                                {10'800, "3 hours ", "3h 0m"},
                                                                {191'220, "2 days 5 hours", "2d 5h"}};
  for (const auto& [seconds, atLength, inShort] : cases) {
    EXPECT_EQ(StringUtilities::GetLongCountdown(seconds), atLength);
    EXPECT_EQ(StringUtilities::GetShortCountdown(seconds), inShort);
  }
}

TEST_F(Countdowns, ALabelShowsWhileItRunsAndMayBeSetUpAgainByItsCallback) {
  auto& time = Make<RemainingTimeUI>(&Theme::RemainingTime);
  const auto& group = *time.Object().Get<CanvasGroup>();
  time.TimerComplete.Subscribe(time, [&] { told.push_back("over"); });
  // The first callback sets the label up again while it is running itself, so the new callback
  // must survive the end of the old one.
  time.Setup(1.5, "Ends in", false, [&] { time.Setup(1, "", false, [&] { told.push_back("second callback"); }); });
  // The label stays invisible until the first frame after the setup, when it has a text to show.
  EXPECT_EQ(group.Alpha, 0);
  Frames();
  EXPECT_EQ(group.Alpha, 1);
  EXPECT_EQ(time.countdownTxt->Text(), "0m 1s");
  // Three seconds cover both runs, 1.5 and 1. Each run raises TimerComplete before its callback,
  // hence "over" ahead of "second callback".
  FrameLoop::StepThrough(3);
  EXPECT_EQ(Told(), "over, over, second callback");
  EXPECT_EQ(group.Alpha, 0);
}

TEST_F(Countdowns, ALabelAsksTheClockOnceASecond) {
  auto& time = Make<RemainingTimeUI>(&Theme::RemainingTime);
  time.Setup(TimerOf(100), "", false);
  PassSeconds(30);
  // The clock is 30 seconds on, but the label still shows the full 100 after 50 frames. At 65
  // frames it has asked again and shows the 70 that are left.
  Frames(50);
  EXPECT_EQ(time.countdownTxt->Text(), "1m 40s");
  Frames(15);
  EXPECT_EQ(time.countdownTxt->Text(), "1m 10s");
}

TEST_F(Countdowns, ABarFillsAndEndsOnceButNotForATimerThatWasOver) {
  auto& countdown = Make<CountdownUI>(&Theme::Countdown);
  countdown.TimerComplete.Subscribe(countdown, [&] { told.push_back("over"); });
  const TimerInstance timer = TimerOf(100);
  countdown.Setup(timer);
  PassSeconds(25);
  Frames();
  // 25 of 100 seconds are over, a quarter of the bar.
  EXPECT_EQ(countdown.progressBar->fillImage->FillAmount(), 0.25f);
  // Together 105 seconds, past the end of the timer. The second frame would bring out a completion
  // that is raised more than once.
  PassSeconds(80);
  Frames(2);
  // The timer is over already at this setup, so no further completion may come.
  countdown.Setup(timer);
  Frames(2);
  EXPECT_EQ(Told(), "over");
}

TEST_F(Countdowns, NobodyWaitsLongerWhenAClockIsPutBack) {
  auto& countdown = Make<CountdownUI>(&Theme::Countdown);
  countdown.Setup(TimerOf(100));
  PassSeconds(-3600);
  // The clock went back by an hour, and this tells the countdown by how much. Without that, 3700
  // seconds would be left instead of 100.
  Profile().Clock.WasSetBack.Raise(std::chrono::hours(1));
  Frames();
  EXPECT_EQ(countdown.countdownTxt->Text(), "1m 40s");
}

namespace {

struct PriceTag {
  bool IsFree, IsGray;
  float Cost, OldCost;
};

// Fills a new button from an offer with the given price and conditions and returns its state as
// plain values. The profile plays a part too, so what a test writes there beforehand affects the
// result.
PriceTag PriceTagOf(uint32_t price, const char* conditions) {
  StoreData offer;
  offer.SetBundleID("Pack");
  offer.SetCurrencyPrices({{"HC", price}});
  offer.SetCustomData(Json(conditions));
  auto& button = Engine::Scenes::Active().Add("Price").Add<ShopButton>();
  StringUtilities::SetButtonShop(offer, button);
  return {button.IsFree(), button.IsGrayScale(), button.Cost(), button.OldCost()};
}

}  // namespace

TEST_F(Countdowns, ACooldownHasTheLastWordOnWhetherAnOfferIsGrey) {
  // The old price is given in the same currency as the price, so both reach the button: 150 now,
  // 200 before.
  const PriceTag reduced = PriceTagOf(150, R"({"OldPrices": [{"Currency": "HC", "Count": 200}]})");
  EXPECT_EQ(std::tuple(reduced.IsFree, reduced.Cost, reduced.OldCost), std::tuple(false, 150.f, 200.f));

  // From here the pack has been bought twice and was last taken free just now. The calls below
  // differ only in their conditions and in the time.
  Profile().Shop.LimitedPurchaseCount["Pack"] = 2;
  Profile().Shop.LastTimeGotFreePack["Pack"] = ServerClock::GetServerTime();
  // Two purchases are below a limit of 3, but they reach a limit of 2.
  EXPECT_FALSE(PriceTagOf(0, R"({"PurchaseMaxLimit": 3})").IsGray);
  EXPECT_TRUE(PriceTagOf(0, R"({"PurchaseMaxLimit": 2})").IsGray);
  EXPECT_TRUE(PriceTagOf(0, R"({"Cooldown": 1})").IsGray);
  // An offer for an ad isn't held up by the time of the last free pack, so it stays in colour
  // where the plain cooldown made it grey.
  EXPECT_FALSE(PriceTagOf(0, R"({"IsAd": true, "Location": "Shop", "AdsCooldown": 1})").IsGray);
  PassSeconds(60);
  // The limit of 2 is still reached, but the cooldown has run out after 60 seconds, and that
  // decides.
  EXPECT_FALSE(PriceTagOf(0, R"({"Cooldown": 1, "PurchaseMaxLimit": 2})").IsGray);
}
