#pragma once

#include <functional>
#include <optional>
#include <tuple>

#include <gtest/gtest.h>

#include "engine/device/device_facts.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/network/net_manager.h"
#include "game/network/seasons/net_seasons.h"
#include "game/profile/player_profile_component.h"
#include "test_server.h"

namespace Game {

// Keeps the arguments of each raise of an event.
template <class... Args>
struct Heard : Engine::Referable, std::vector<std::tuple<std::decay_t<Args>...>> {
  explicit Heard(Engine::Event<Args...>& event) {
    event.Subscribe(*this, [this](Args... args) { this->emplace_back(args...); });
  }
  // The first argument of each
  auto Firsts() const {
    std::vector<std::tuple_element_t<0, std::tuple<std::decay_t<Args>...>>> firsts;
    for (const auto& raise : *this) firsts.push_back(std::get<0>(raise));
    return firsts;
  }
};

// Scene "Main" and the real server. A test arranges the server, then calls StartGame or LogIn.
class OnlineFixture : public testing::Test {
 protected:
  static void StartGame() { Engine::Scenes::Load("Main"); }
  // Until the profile is loaded and all that follows the login has been answered.
  void LogIn() {
    StartGame();
    RunUntil([] { return Net().Seasons.CurrentSeasonData() != nullptr; });
    Settle();
  }

  static void RunUntil(const std::function<bool()>& isReached) {
    for (int frame = 0; frame < 2000 && !isReached(); ++frame) Engine::FrameLoop::Step(0.02);
    if (!isReached()) throw std::runtime_error("It hasn't come to that after 2000 frames");
  }
  static void Settle() {  // long enough for any row of requests
    for (int frame = 0; frame < 30; ++frame) Engine::FrameLoop::Step(0.02);
  }
  template <class T>
  static T Await(Engine::Task<T> task) {
    RunUntil([&] { return task.IsCompleted(); });
    return task.Result();
  }

  TestPlayer& Me() {  // as the server knows him
    if (!me_) me_.emplace(server_, Engine::DeviceFacts::Get().UniqueIdentifier);
    return *me_;
  }

  TestServer server_;

 private:
  std::optional<TestPlayer> me_;
};

}  // namespace Game
