#pragma once

#include <thread>

#include "engine/online/backend/backend_client.h"
#include "engine/scene/frame_loop.h"
#include "test_server.h"

namespace Engine {

// Lets frames pass until it is so; a minute is far more than a busy machine needs.
inline bool StepUntil(const std::function<bool()>& isSo) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(1);
  while (!isSo()) {
    if (std::chrono::steady_clock::now() > end) return false;
    FrameLoop::Step(0.001);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  return true;
}

// The game's own client on whatever link is set, waiting for each answer.
class SocketPlayer {
 public:
  SocketPlayer() { Client.SetTitle(TestServer::gameTitle); }

  template <class Request>
  std::optional<typename Request::Answer> Ask(const Request& request) {
    std::optional<typename Request::Answer> answer;
    Error.clear();
    Client.Send(
        request, [&](const auto& got) { answer = got; }, [&](const Backend::Error& error) { Error = error.Report(); });
    StepUntil([&] { return answer || !Error.empty(); });
    return answer;
  }
  bool LogIn() { return Ask(Backend::LoginWithAndroidDeviceId{"device"}).has_value(); }

  BackendClient Client;
  std::string Error;
};

}  // namespace Engine
