/*
 * Follows log calls from SLog to the engine's log and checks what arrives there, what is held back
 * and what outlives a restart. Lines listens to the engine's log and keeps each entry with a mark
 * for its level. Whether an entry gets through depends on the level of its category, on a running
 * Mute and on the verbosity of the call. Levels and focus live in memory and, when saved, in the
 * preferences, which is why the restart test ends the game several times.
 */
#include "game/core/log/slog.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/device/preferences.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/core/log/slog_behaviour_graph.h"
#include "game/core/log/slog_internals.h"

namespace Game {
namespace {

// What reaches the engine's log.
struct Lines : Engine::Referable {
  std::vector<std::string> written;
  Lines() { Engine::Log::Written().Subscribe<&Lines::Hear>(*this); }
  void Hear(Engine::LogLevel level, const std::string& text) {
    // Indexed by the number of the level, so LogLevel has to run from 0 to 2 with warnings at 1
    // and errors at 2.
    const char* marks[] = {"", "W ", "E "};
    written.push_back(marks[static_cast<int>(level)] + text);
  }
};

template <class... Values>
void Write(LogVerbosity verbosity, std::string_view message, const Values&... values) {
  SLog::ExecLog(LogCat::Quest, verbosity, message, values...);
}

TEST(SLog, WritesCategoryValuesAndFrame) {
  Lines lines;
  // Without values the message is not treated as a format, so the braces survive.
  Write(LogVerbosity::Warning, "{literal}");
  Write(LogVerbosity::Error, "no {0}", 3);
  // Two placeholders with one value would fail to format. The message is then written as it
  // stands, so the error is not lost.
  Write(LogVerbosity::Error, "{0} of {1}", 3);
  Write(LogVerbosity::Log, "too much detail");
  Write(LogVerbosity::None, "nothing");
  EXPECT_EQ(lines.written,
            (std::vector<std::string>{"W Quest: {literal} [@0]", "E Quest: no <color='#95ed64'>3</color> [@0]",
                                      "E Quest: {0} of {1} [@0]"}));
}

TEST(SLog, MutesOnlyTheDetails) {
  SLog::Internals::SetLogLevel(LogCat::Quest, LogVerbosity::Trace, SLog::Internals::SaveLogPrefBehavior::Manual);
  const auto isLogging = [](LogVerbosity verbosity) { return SLog::IsCurrentlyLogging(LogCat::Quest, verbosity); };
  {
    const auto outer = SLog::Mute();
    {
      // Mutes nest. The end of this inner one must not lift the outer one, which the checks after
      // the block show.
      const auto inner = SLog::Mute();
    }
    EXPECT_FALSE(isLogging(LogVerbosity::Log));
    EXPECT_TRUE(isLogging(LogVerbosity::Warning));
  }
  EXPECT_TRUE(isLogging(LogVerbosity::Trace));
}

TEST(SLog, KeepsLevelsAndFocusThroughARestart) {
  using Console = SLog::Internals;
  // Stands for closing and reopening the game: levels held in memory are gone afterwards, while
  // saved preferences are read again.
  const auto restart = [] {
    Engine::EndGame();
    Engine::Log::SetQuiet(true);
  };
  // Quest has no entry until somebody asks about it. The question on the next line enters it with
  // the default, Warning.
  EXPECT_FALSE(Console::GetLogLevels().contains(LogCat::Quest));
  EXPECT_FALSE(SLog::IsCurrentlyLogging(LogCat::Quest, LogVerbosity::Log));
  EXPECT_EQ(Console::GetLogLevels().at(LogCat::Quest), LogVerbosity::Warning);

  // Manual leaves the preferences alone, so Loot is back at Warning after the restart. Quest is
  // set with Automatic below, which saves "Verbose" under "Log.Quest".
  Console::SetLogLevel(LogCat::Loot, LogVerbosity::Verbose, Console::SaveLogPrefBehavior::Manual);
  Console::FocusLog(LogCat::Quest, true);
  // No verbosity has this name. Such a saved word is passed over and Chat starts at Warning.
  Engine::Preferences::SetText("Log.Chat", "Deafening");
  Console::SetLogLevel(LogCat::Quest, LogVerbosity::Verbose, Console::SaveLogPrefBehavior::Automatic);
  EXPECT_EQ(Engine::Preferences::Text("Log.Quest"), "Verbose");
  restart();
  EXPECT_EQ(Console::GetLogLevel(LogCat::Quest), LogVerbosity::Verbose);
  EXPECT_EQ(Console::GetLogLevel(LogCat::Loot), LogVerbosity::Warning);
  EXPECT_EQ(Console::GetLogLevel(LogCat::Chat), LogVerbosity::Warning);
  Lines lines;
  Write(LogVerbosity::Log, "found");
  EXPECT_EQ(lines.written, std::vector<std::string>{"<color='#92b4f2'>Quest: found</color> [@0]"});

  Console::SetAllLogLevels(LogVerbosity::Error);
  restart();
  EXPECT_EQ(Console::GetLogLevel(LogCat::Chat), LogVerbosity::Error);
  EXPECT_TRUE(SLog::IsFocusing(LogCat::Quest));
  // The reset has to clear the saved values too. That is why the focus is checked both before and
  // after the next restart, and the key of Chat must be gone.
  Console::ResetAllLogLevels();
  EXPECT_FALSE(SLog::IsFocusing(LogCat::Quest));
  restart();
  EXPECT_FALSE(SLog::IsFocusing(LogCat::Quest));
  EXPECT_EQ(Console::GetLogLevel(LogCat::Chat), LogVerbosity::Warning);
  EXPECT_FALSE(Engine::Preferences::Has("Log.Chat"));
}

TEST(SLog, SilencesTheBehaviourGraphs) {
  Lines lines;
  // Written before the component exists, to prove that graph messages do arrive as long as nothing
  // silences them.
  Engine::GraphLog::Write(Engine::LogLevel::Error, "heard");
  Engine::Scenes::Active().Add("Log").Add<SLogBehaviourGraph>();
  Engine::FrameLoop::Step(0);
  Engine::GraphLog::Write(Engine::LogLevel::Error, "not heard");
  EXPECT_EQ(lines.written, std::vector<std::string>{"E heard"});
}

struct Loader : Engine::Component {
  // Neither method passes its own name, yet the expected texts contain it, so renaming Load or
  // Find changes the results below. Given the component, the trace also ends with the name of its
  // object.
  std::string Load() const { return SLog::ScopeTrace(LogCat::Loading, *this, {"Main", 2}).traceMessage; }
  static std::string Find() { return SLog::ScopeTrace(LogCat::Loading, typeid(Loader)).traceMessage; }
};

TEST(SLog, TraceScopesNameTheirMethod) {
  SLog::SetPrettyLogging(false);
  const Loader& loader = Engine::Scenes::Active().Add("Camp").Add<Loader>();
  EXPECT_EQ(loader.Load(), "Loader.Load(Main, 2) on Camp");
  EXPECT_EQ(Loader::Find(), "Loader.Find");
}

}  // namespace
}  // namespace Game
