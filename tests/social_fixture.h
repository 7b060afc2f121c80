/*
 * Logs the player in, connects him to the chat and lets a test add other chat users with Meet.
 * Their clients run only inside Pass, which steps the game and then serves each of them, so
 * messages need a Pass before a test can look at them.
 */
#pragma once

#include <deque>

#include "game/network/client/net_configuration.h"
#include "game/network/client/net_connection.h"
#include "game/network/social/chat_manager.h"
#include "online_fixture.h"

namespace Game {

// The player is logged in and connected to the chat. The test plays the others by hand: Pass lets them hear.
class SocialFixture : public OnlineFixture {
 protected:
  struct Other final : TestPlayer, Engine::IChatListener {
    Other(TestServer& server, const std::string& name, bool hasChosenIt) : TestPlayer(server, name) {
      if (hasChosenIt) Ask(Backend::SetDisplayName{name});
      Chat.Connect(Net().Configuration.ChatID(), SocialFixture::Chat().ChatAppVersion, Authentication());
    }
    void Tell(const std::string& text) { Chat.SendPrivateMessage(Net().Connection.BackendID(), text); }
    void OnPrivateMessage(const std::string& sender, const std::string& message, const std::string&) override {
      // His own messages are left out, so Told holds what others wrote.
      if (sender != Id()) Told.push_back(message);
    }
    bool WasTold(const std::string& beginning) const {
      return std::ranges::any_of(Told, [&](const std::string& text) { return text.starts_with(beginning); });
    }

    Engine::ChatClient Chat{*this};
    std::vector<std::string> Told;
  };

  SocialFixture() {
    LogIn();
    Chat().ConnectChatClient();
  }
  static ChatManager& Chat() { return *FindChat(); }
  Other& Meet(const std::string& name, bool hasChosenIt = true) {
    Other& other = others_.emplace_back(server_, name, hasChosenIt);
    Pass(0.2);
    return other;
  }
  void Pass(double seconds = 1) {
    // Frames last 0.05 seconds, so the 0.2 in Meet makes four of them.
    for (int frame = 0; frame < seconds * 20; ++frame) {
      Engine::FrameLoop::Step(0.05);
      for (Other& other : others_) other.Chat.Service();
    }
  }

 private:
  // A deque, because references returned by Meet must stay valid when more are added.
  std::deque<Other> others_;
};

}  // namespace Game
