#pragma once

#include "game/network/remote/remote_content_manager.h"

namespace Engine {
struct Sprite;
}

namespace Game {

// The pictures of news, events and offers.
class RemoteSpriteManager : public RemoteContentManager<Engine::Sprite> {
 public:
  static RemoteSpriteManager* Instance();

 private:
  void OnStarted() override;
  std::shared_ptr<Engine::Sprite> CreateContentFromFile(const std::string& path) override;
};

}  // namespace Game
