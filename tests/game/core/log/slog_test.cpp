#include "game/core/log/slog.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/scene/scene.h"

namespace Game {
namespace {

// What reaches the engine's log.
struct Lines : Engine::Referable {
  std::vector<std::string> written;
  Lines() { Engine::Log::Written().Subscribe<&Lines::Hear>(*this); }
  void Hear(Engine::LogLevel level, const std::string& text) {
    const char* marks[] = {"", "W ", "E "};
    written.push_back(marks[static_cast<int>(level)] + text);
  }
};

template <class... Values>
void Write(LogVerbosity verbosity, std::string_view message, const Values&... values) {
  SLog::Instance().ExecLog(LogCat::Quest, verbosity, message, values...);
}

TEST(SLog, WritesCategoryValuesAndFrame) {
  Lines lines;
  Write(LogVerbosity::Warning, "{literal}");
  Write(LogVerbosity::Error, "no {0}", 3);
  Write(LogVerbosity::Error, "{0} of {1}", 3);
  Write(LogVerbosity::Log, "too much detail");
  EXPECT_EQ(lines.written,
            (std::vector<std::string>{"W Quest: {literal} [@0]", "E Quest: no <color='#95ed64'>3</color> [@0]",
                                      "E Quest: {0} of {1} [@0]"}));
}

struct Loader : Engine::Component {
  std::string Load() const { return SLog::ScopeTrace(LogCat::Loading, *this, {"Main", 2}).traceMessage; }
  static std::string Find() { return SLog::ScopeTrace(LogCat::Loading, typeid(Loader)).traceMessage; }
};

TEST(SLog, TraceScopesNameTheirMethod) {
  SLog::Instance().PrettyLogging = false;
  const Loader& loader = Engine::Scenes::Active().Add("Camp").Add<Loader>();
  EXPECT_EQ(loader.Load(), "Loader.Load(Main, 2) on Camp");
  EXPECT_EQ(Loader::Find(), "Loader.Find");
}

}  // namespace
}  // namespace Game
