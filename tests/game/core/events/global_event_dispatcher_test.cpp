/*
 * Checks how events travel from the static Raise methods to the registered handlers. Both
 * registering and raising go through a dispatcher component in the scene, so without one nobody is
 * registered and nothing is heard. Handlers may register, unregister or be destroyed while an
 * event is under way.
 */
#include <gtest/gtest.h>

#include "engine/scene/scene.h"
#include "game/core/events/quest_event_dispatcher.h"
#include "log_lines.h"

namespace Game::Event {
namespace {

struct Listener : IQuestEventHandler {
  std::vector<std::string> heard;
  // Runs inside the handler's call, so that a test can change the registrations in the middle of
  // an event.
  std::function<void()> then = [] {};
  void QuestEventHandler_OnUICommand(std::string command, std::vector<std::string>) override {
    heard.push_back(command);
    then();
  }
};

TEST(EventDispatcher, CallsHandlersOnceInOrderOverACopy) {
  Engine::Scenes::Active().Add("Dispatchers").Add<QuestEventDispatcher>();
  Listener first, late;
  auto unregistered = std::make_unique<Listener>();
  auto freed = std::make_unique<Listener>();
  QuestEventDispatcher::Register(first);
  // Registering twice must count once: the first event is heard a single time.
  QuestEventDispatcher::Register(first);
  QuestEventDispatcher::Register(*unregistered);
  QuestEventDispatcher::Register(*freed);
  first.then = [&] {
    QuestEventDispatcher::Register(late);
    QuestEventDispatcher::Unregister(*unregistered);
    // Destroyed while the copy still names it and without being unregistered by the test; the
    // dispatcher must pass over it.
    freed.reset();
  };
  QuestEventDispatcher::RaiseUICommand("one", {});
  EXPECT_EQ(first.heard.size(), 1u);
  EXPECT_EQ(unregistered->heard.size(), 1u) << "it was still in the copy";
  EXPECT_EQ(late.heard.size(), 0u);

  first.then = [] {};
  QuestEventDispatcher::RaiseUICommand("two", {});
  EXPECT_EQ(unregistered->heard.size(), 1u);
  EXPECT_EQ(late.heard, std::vector<std::string>{"two"});
}

TEST(EventDispatcher, TheFirstOfAFamilyServesIt) {
  Listener listener;
  LogLines log;
  QuestEventDispatcher::Register(listener);
  EXPECT_EQ(log.lines, std::vector<std::string>{"Could not register Listener with QuestEventDispatcher."});

  Engine::GameObject& first = Engine::Scenes::Active().Add("First");
  Engine::GameObject& second = Engine::Scenes::Active().Add("Second");
  first.Add<QuestEventDispatcher>();
  second.Add<QuestEventDispatcher>();
  QuestEventDispatcher::Register(listener);
  // The registration went to the first dispatcher, so the end of the second must not disturb it.
  Engine::DestroyNow(second);
  QuestEventDispatcher::RaiseUICommand("heard", {});
  EXPECT_EQ(listener.heard.size(), 1u);
  Engine::DestroyNow(first);
  EXPECT_FALSE(QuestEventDispatcher::Exists());
  QuestEventDispatcher::RaiseUICommand("lost", {});
  EXPECT_EQ(listener.heard.size(), 1u);
}

}  // namespace
}  // namespace Game::Event
