/*
 * Tests memory budgets that nest, the decoding of what a peer sends, the queue of outgoing
 * messages, and the services for reports, push tokens and rewarded ads. A memory share gives back
 * what it holds when it is destroyed, which the tests provoke by resetting an optional. What the
 * push and ad services tell is collected by a subscriber or listener while the test steps frames.
 */
#include <atomic>
#include <thread>

#include <gtest/gtest.h>

#include "engine/async/completion_source.h"
#include "engine/device/files.h"
#include "engine/online/line/outbox.h"
#include "engine/online/line/wire.h"
#include "engine/online/services/push_messages.h"
#include "engine/online/services/reports.h"
#include "engine/online/services/rewarded_ads.h"
#include "engine/scene/frame_loop.h"

namespace Engine {
namespace {

// An exception other than Malformed passes through and fails the test, so an error of another kind
// isn't taken for a refusal.
template <class T>
bool IsRefused(const auto& sent) {
  try {
    Wire::Decode<T>(Wire::Encode(sent));
    return false;
  } catch (const Wire::Malformed&) {
    return true;
  }
}

TEST(MemoryBudget, OneAddressThatTakesAllItCanLeavesTheOthersTheirs) {
  const auto whole = std::make_shared<MemoryBudget>(5 << 20, nullptr);
  const auto address = [&] { return std::make_shared<MemoryBudget>(3 << 20, whole); };
  std::optional<MemoryShare> greedy(std::in_place, SIZE_MAX, address());
  MemoryShare hisOther(SIZE_MAX, greedy->Budget()), stranger(SIZE_MAX, address());
  // Of 5 MiB in all, greedy takes the 3 that its address may have. That leaves hisOther nothing,
  // while stranger can get 1 but not 3 from the remaining 2 until greedy is gone.
  EXPECT_TRUE(greedy->Resize(3 << 20));
  EXPECT_FALSE(hisOther.Resize(1 << 20));
  EXPECT_TRUE(stranger.Resize(1 << 20));
  EXPECT_FALSE(stranger.Resize(3 << 20));
  greedy.reset();
  EXPECT_TRUE(stranger.Resize(3 << 20));
}

TEST(MemoryBudget, ThreadsThatTakeAtTheSameTimeStayWithinItTogether) {
  // The inner limit is 1, so the parent's 1000 never decides; two holders at once can only mean
  // that two threads were both let in.
  MemoryBudget budget(1, std::make_shared<MemoryBudget>(1000, nullptr));
  std::atomic<int> holders = 0, crowds = 0;
  const auto takeAndGiveBack = [&] {
    for (int round = 0; round < 300'000; ++round) {
      if (!budget.Take(1)) continue;
      if (++holders > 1) ++crowds;
      --holders;
      budget.GiveBack(1);
    }
  };
  std::vector<std::thread> threads;
  for (int i = 0; i < 4; ++i) threads.emplace_back(takeAndGiveBack);
  for (std::thread& thread : threads) thread.join();
  EXPECT_EQ(crowds, 0);
}

TEST(Wire, RefusesWhatNoSoundPeerSends) {
  for (const Wire::Bytes& text : {Wire::Bytes{0xFF}, {'a', 0}, {0xC0, 0x80}, {0xED, 0xA0, 0x80}, {0xE2, 0x82}}) {
    EXPECT_TRUE(IsRefused<std::string>(text));
  }
  EXPECT_TRUE(IsRefused<Json>(std::string(100'000, '[')));
  EXPECT_TRUE(IsRefused<float>(INFINITY));
  EXPECT_TRUE(IsRefused<DateTime>(INT64_MIN));
  EXPECT_TRUE(IsRefused<int32_t>(int64_t{1})) << "too long";
  EXPECT_TRUE(IsRefused<std::vector<std::monostate>>(UINT32_MAX)) << "takes no bytes, but time and memory";
  EXPECT_TRUE((IsRefused<std::variant<std::monostate>>(uint8_t{1})));
  EXPECT_EQ(Wire::Decode<std::string>(Wire::Encode(std::string("é\xFF"))), "é\uFFFD") << "our own is mended";
}

TEST(Outbox, LeavesOutStatesForWhoIsBehindAndGivesUpOnWhoTakesNothing) {
  Outbox outbox(200'000);
  const Wire::Bytes message(70'000);
  outbox.PushUnlessBehind(message);
  // Left out, as the first message still waits; Push adds its message regardless, so two are
  // taken. Later, three times 70,000 bytes exceed the limit of 200,000, and the outbox ends with
  // an empty frame.
  outbox.PushUnlessBehind(message);
  outbox.Push(message);
  EXPECT_EQ(outbox.TakeMessages().Messages.size(), 2u);
  for (int i = 0; i < 3; ++i) outbox.Push(message);
  const Outbox::Taken taken = outbox.Take();
  EXPECT_TRUE(taken.End && taken.Frame.empty());
}

TEST(MemoryShare, ManyPeersTogetherStayWithinOneBudget) {
  std::optional<MemoryShare> first(std::in_place, SIZE_MAX);
  MemoryShare second(SIZE_MAX);
  // Shares made without a budget draw on a common one, which has room for 400 MiB but not for
  // twice that; the failed request still leaves room for a small one.
  EXPECT_TRUE(first->Resize(400 << 20));
  EXPECT_FALSE(second.Resize(400 << 20));
  EXPECT_TRUE(second.Resize(1000));
  first.reset();
  EXPECT_TRUE(second.Resize(400 << 20));
}

TEST(Reports, StayInAFileOfBoundedSizeWithoutSecrets) {
  Analytics::RecordEvent("early", {});
  Analytics::Start({.EnvironmentKey = "secret key", .UserId = "ABC"});
  Attribution::Start("secret key", "secret device");
  CrashReporter::ReportNonFatal("two\nlines");
  const std::string text = DataFiles().Read(reportFile);
  EXPECT_EQ(std::ranges::count(text, '\n'), 3);
  EXPECT_EQ(text.find("secret"), text.npos);

  for (int i = 0; i < 150; ++i) Analytics::RecordEvent("large", std::string(15'000, 'x'));
  EXPECT_EQ(DataFiles().List("").size(), 2u);
  for (const auto& [path, content] : DataFiles().ReadAll("")) EXPECT_LE(content.size(), largestReportFile);
}

TEST(PushMessages, TheDeviceKeepsItsToken) {
  Referable owner;
  std::vector<std::string> tokens;
  PushMessages::TokenReceived().Subscribe(owner, [&](const std::string& token) { tokens.push_back(token); });
  for (int twice = 0; twice < 2; ++twice) (void)PushMessages::CheckDependencies();
  for (int frame = 0; frame < 3; ++frame) FrameLoop::Step(0.02);
  ASSERT_EQ(tokens.size(), 2u);
  EXPECT_TRUE(tokens[0] == tokens[1] && !tokens[0].empty());
}

TEST(RewardedAds, AreShownOneAtATimeAndAlwaysEnd) {
  struct : IAdsListener {
    void OnAdStarted(const std::string&) override { heard += "started "; }
    void OnAdFinished(const std::string&, ShowResult result) override { heard += ToText(result) + " "; }
    void OnAdError(const std::string&) override { heard += "error "; }
    std::string heard;
  } listener;
  CompletionSource<ShowResult> card;
  RewardedAds::SetPresenter([&](const std::string&) { return card.Task(); });
  RewardedAds::AddListener(listener);
  EXPECT_FALSE(RewardedAds::IsReady("shop"));
  RewardedAds::Initialize("game", false);
  RewardedAds::Show("shop");
  RewardedAds::Show("shop");
  FrameLoop::Step(0.02);
  card.TrySetResult(ShowResult::Skipped);
  // The presenter holds card by reference, so the next ad gets the task of this new source and not
  // the completed one.
  card = {};
  RewardedAds::Show("shop");
  FrameLoop::Step(0.02);
  card.TrySetCancelled();
  // The second Show fails because the first ad is still running, and the cancelled card is told as
  // an error, so each start has an end.
  EXPECT_EQ(listener.heard, "started error Skipped started error ");
  EXPECT_TRUE(RewardedAds::IsReady("shop"));
}

}  // namespace
}  // namespace Engine
