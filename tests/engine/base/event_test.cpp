/*
 * Raises events whose handlers change the event, the other receivers or themselves in the middle
 * of the raise. Each listener records what it hears in a shared list, whose order is the order of
 * the calls. A raise walks the subscribers it began with and leaves out those that have died or
 * whose time was ended meanwhile, while a plain Unsubscribe or Clear counts from the next raise
 * on.
 */
#include "engine/base/event.h"

#include <functional>

#include <gtest/gtest.h>

#include "engine/base/subscriptions.h"

namespace Engine {
namespace {

using Heard = std::vector<std::string>;

struct Listener : Referable {
  Listener(std::string itsName, Heard& itsHeard) : name(std::move(itsName)), heard(itsHeard) {}
  void OnNews(const std::string& news) {
    heard.push_back(name + ": " + news);
    // The entry is made before the reaction, so whatever a nested raise records comes after it.
    if (react) react();
  }
  std::string name;
  Heard& heard;
  std::function<void()> react;
};

class EventTest : public testing::Test {
 protected:
  void SetUp() override {
    // Looks reaction up at the time of the call, which lets each test set it after the subscribing
    // is done.
    first.react = [this] { reaction(); };
    for (Listener* listener : {&first, second.get(), &third}) news->Subscribe<&Listener::OnNews>(*listener);
  }

  // The listeners keep a reference to this list, so it is declared before them and outlives them.
  Heard heard;
  std::unique_ptr<Event<const std::string&>> news = std::make_unique<Event<const std::string&>>();
  std::function<void()> reaction = [] {};
  Listener first{"1", heard};
  std::unique_ptr<Listener> second = std::make_unique<Listener>("2", heard);
  Listener third{"3", heard};
};

TEST_F(EventTest, SkipsAReceiverThatDiesDuringTheRaise) {
  reaction = [this] { second.reset(); };
  news->Raise("fire");
  EXPECT_EQ(heard, (Heard{"1: fire", "3: fire"}));
}

TEST_F(EventTest, SurvivesItsOwnDeathDuringTheRaise) {
  // The event dies while the first handler is running, and the raise still has to reach the other
  // two.
  reaction = [this] { news.reset(); };
  news->Raise("fire");
  EXPECT_EQ(heard, (Heard{"1: fire", "2: fire", "3: fire"}));
}

TEST_F(EventTest, WalksTheListAsItWasWhenTheRaiseBegan) {
  Listener late("late", heard);
  reaction = [&] {
    news->Unsubscribe<&Listener::OnNews>(third);
    news->Subscribe<&Listener::OnNews>(late);
    // Emptied before the nested raise, which would otherwise call it again without end. That raise
    // reaches 1, 2 and late. The outer one then goes on with its own list, in which 3 still stands
    // and late doesn't.
    reaction = [] {};
    news->Raise("again");
  };
  news->Raise("fire");
  EXPECT_EQ(heard, (Heard{"1: fire", "1: again", "2: again", "late: again", "2: fire", "3: fire"}));
}

TEST_F(EventTest, GoesOnForTheOthersWhenAHandlerClearsIt) {
  reaction = [this] { news->Clear(); };
  news->Raise("fire");
  news->Raise("again");
  EXPECT_EQ(heard, (Heard{"1: fire", "2: fire", "3: fire"}));
  EXPECT_FALSE(news->HasSubscribers());
}

TEST_F(EventTest, CallsOnceWhoWasTakenOutAndPutInAgain) {
  struct Shouter : Listener {
    using Listener::Listener;
  };
  Shouter shouter("!", heard);
  Listener& asListener = shouter;
  news->Clear();
  news->Unsubscribe<&Listener::OnNews>(shouter);  // there is none yet
  news->Subscribe<&Listener::OnNews>(shouter);
  news->Unsubscribe<&Listener::OnNews>(asListener);
  news->Subscribe<&Listener::OnNews>(asListener);
  // The method is inherited, so naming it through Shouter or through Listener has to mean the same
  // subscription. If one of these calls missed its match, the shout would be heard more than once.
  news->Unsubscribe<&Shouter::OnNews>(shouter);
  news->Subscribe<&Shouter::OnNews>(shouter);
  news->Raise("fire");
  EXPECT_EQ(heard, Heard{"!: fire"});
}

TEST_F(EventTest, GivesACopiedObjectNoListeners) {
  Event<const std::string&> copy(*news);
  copy.Raise("fire");
  // Assignment brings no listeners along either, and the source keeps its own.
  copy = *news;
  copy.Raise("fire");
  EXPECT_EQ(heard, Heard{});
  EXPECT_TRUE(news->HasSubscribers());
}

TEST(Event, EndsAHandlerWithItsOwner) {
  Event<std::string> said;
  Heard heard;
  auto owner = std::make_unique<Listener>("owner", heard);
  said.Subscribe(*owner, [&, note = std::string("kept")](std::string what) {
    owner.reset();  // the handler lives until it returns
    heard.push_back(note + " " + std::move(what));
  });
  // Subscribed behind a handler that frees the owner, so this one is never reached.
  said.Subscribe<&Listener::OnNews>(*owner);
  said.Raise("a text that is too long to be kept in place");
  said.Raise("nobody hears this");
  EXPECT_EQ(heard, Heard{"kept a text that is too long to be kept in place"});
  EXPECT_FALSE(said.HasSubscribers());
}

TEST(Event, EndsWhatWasSubscribedForATimeAtOnce) {
  Event<const std::string&> seen, said;
  Heard heard;
  auto guard = std::make_unique<Listener>("guard", heard);
  Subscriptions duty;
  const auto begin = [&] {
    seen.Subscribe<&Listener::OnNews>(*guard, duty);
    said.Subscribe<&Listener::OnNews>(*guard, duty);
    // Ends all four subscriptions while said is being raised. The one after it is skipped in the
    // same raise, and seen falls silent too. Calling begin again shows that duty can be used anew.
    said.Subscribe(*guard, duty, [&](const std::string&) { duty.End(); });
    said.Subscribe<&Listener::OnNews>(*guard, duty);
  };
  begin();
  said.Raise("stop");
  seen.Raise("smoke");
  begin();
  seen.Raise("fire");
  guard.reset();  // before the time is over
  said.Raise("stop");
  seen.Raise("ashes");
  EXPECT_EQ(heard, (Heard{"guard: stop", "guard: fire"}));
}

TEST(Event, GivesEachHandlerAnArgumentOfItsOwn) {
  // Static because a lambda passed as a template argument can't capture. Both handlers move from
  // their argument, so a shared one would reach the second empty.
  static Heard taken;
  Event<std::string> said;
  said.Subscribe<[](std::string what) { taken.push_back(std::move(what)); }>();
  said.Subscribe<[](std::string what) { taken.push_back(std::move(what)); }>();
  said.Raise("a text that is too long to be kept in place");
  EXPECT_EQ(taken[0], taken[1]);
}

}  // namespace
}  // namespace Engine
