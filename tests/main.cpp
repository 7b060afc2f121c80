#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/scene/frame_loop.h"

// Every test starts a fresh game.
class FreshGame : public testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo&) override { Engine::Log::SetQuiet(true); }
  void OnTestEnd(const testing::TestInfo&) override { Engine::EndGame(); }
};

int main(int argc, char** argv) {
  testing::InitGoogleTest(&argc, argv);
  testing::UnitTest::GetInstance()->listeners().Append(new FreshGame);
  return RUN_ALL_TESTS();
}
