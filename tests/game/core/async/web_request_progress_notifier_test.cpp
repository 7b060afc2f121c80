/*
 * Checks a notifier that reports the progress of a download whenever it is asked, until the
 * download has ended. The server holds its answer back until the first report has come, so the
 * test sees the start however fast the connection is.
 */
#include "game/core/async/web_request_progress_notifier.h"

#include <future>

#include <gtest/gtest.h>

#include "engine/device/local_server.h"
#include "engine/scene/frame_loop.h"

namespace Game {
namespace {

TEST(WebRequestProgressNotifier, ReportsUntilTheDownloadHasEnded) {
  std::promise<void> hasReported;
  const LocalServer server([hasBegun = hasReported.get_future().share()](const std::string&) {
    hasBegun.wait();
    return "HTTP/1.1 200 OK\r\nConnection: close\r\nContent-Length: 4\r\n\r\nwood";
  });
  std::vector<float> reported;
  const WebRequestProgressNotifier notifier(Engine::WebRequest{.Address = server.Address()}.Send(),
                                            [&](float progress) {
                                              reported.push_back(progress);
                                              // A promise takes its value only once and throws at
                                              // a second, so only the first report may set it.
                                              if (reported.size() == 1) hasReported.set_value();
                                            });
  while (!notifier.NotifyProgress()) {
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    Engine::FrameLoop::Step(0.001);
  }
  EXPECT_EQ(reported.front(), 0);
  EXPECT_EQ(reported.back(), 1);
}

}  // namespace
}  // namespace Game
