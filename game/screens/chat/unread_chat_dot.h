#pragma once

#include "engine/scene/component.h"

namespace Game {

// On a button that opens the chat: there is a private message that the player hasn't read.
class UnreadChatDot final : public Engine::Component {
 public:
  Engine::Ref<Engine::GameObject> Dot;

 private:
  void OnCreated() override;
};

}  // namespace Game
