#pragma once

#include <string>

namespace Engine {

// How a player proves to rooms and chat who he is.
struct AuthenticationValues {
  std::string UserName{};  // his player id at the backend; it becomes his user id
  std::string Token{};     // from Backend::GetRoomToken
};

// The first message on a line to rooms or chat.
struct Greeting {
  std::string ApplicationId{};
  AuthenticationValues Authentication{};
  std::string Version{};  // of the game; the chat keeps versions apart
};

}  // namespace Engine
