#include <csignal>
#include <cstdint>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <unistd.h>

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/device/assets.h"
#include "engine/scene/frame_loop.h"

// Every test starts a fresh game, on a device that holds nothing yet and speaks English. Its dice fall the same each
// time, but anew in each round of --gtest_repeat, and for another TEST_SEED.
class FreshGame : public testing::EmptyTestEventListener {
 public:
  FreshGame() {
    if (const char* seed = std::getenv("TEST_SEED")) seed_ = std::strtoull(seed, nullptr, 10);
    std::string folder = std::filesystem::temp_directory_path() / "game.XXXXXX";
    dataFolder_ = mkdtemp(folder.data());
    setenv("GAME_DATA_FOLDER", dataFolder_.c_str(), true);
    setenv("LC_ALL", "C", true);
  }
  ~FreshGame() override { std::filesystem::remove_all(dataFolder_); }

 private:
  void OnTestIterationStart(const testing::UnitTest&, int round) override { round_ = static_cast<uint64_t>(round); }
  void OnTestStart(const testing::TestInfo&) override {
    Engine::Log::SetQuiet(true);
    Engine::Assets::SetFolder(CONTENT_FOLDER);
    Engine::Random::SeedNext((seed_ + round_) * 1'000);
  }
  void OnTestEnd(const testing::TestInfo& test) override {
    if (test.result()->Failed()) std::printf("Replay with TEST_SEED=%ju\n", seed_ + round_);
    Engine::EndGame();
    std::filesystem::remove_all(dataFolder_);
  }

  std::filesystem::path dataFolder_;
  uint64_t seed_ = 1, round_ = 0;
};

// Writes each test's name when it begins and its verdict when it has ended, so that ./test also counts a crash. A test
// that takes longer than TEST_SECONDS is made to crash: with sanitizers, that prints where it hangs.
class Verdicts : public testing::EmptyTestEventListener {
 public:
  explicit Verdicts(const char* path) {
    file = std::fopen(path, "a");
    if (const char* seconds = std::getenv("TEST_SECONDS")) patience_ = static_cast<unsigned>(std::atoi(seconds));
    std::signal(SIGALRM, [](int) {
      Write(" takes too long\n");
      std::abort();
    });
  }
  ~Verdicts() override {
    if (file) std::fclose(file);
  }

 private:
  void OnTestStart(const testing::TestInfo& test) override {
    Write(test.test_suite_name(), ".", test.name());
    alarm(patience_);
  }
  void OnTestEnd(const testing::TestInfo& test) override {
    alarm(0);
    const testing::TestResult& result = *test.result();
    Write(result.Failed() ? " failed" : result.Skipped() ? " skipped" : " passed", "\n");
  }

  template <class... Words>
  static void Write(Words... words) {
    if (!file) return;
    (std::fputs(words, file), ...);
    std::fflush(file);
  }

  static inline std::FILE* file = nullptr;  // for the alarm, which rings only while nobody else writes
  unsigned patience_ = 0;
};

int main(int argc, char** argv) {
  testing::InitGoogleTest(&argc, argv);
  testing::TestEventListeners& listeners = testing::UnitTest::GetInstance()->listeners();
  if (const char* path = std::getenv("TEST_VERDICTS")) listeners.Append(new Verdicts(path));
  listeners.Append(new FreshGame);
  return RUN_ALL_TESTS();
}
