#pragma once

#include "game/network/remote/remote_content_manager.h"

namespace Engine {
struct Sprite;
}

namespace Game {

// The pictures of news, events and offers.
class RemoteSpriteManager : public RemoteContentManager<Engine::Sprite> {
 public:
 private:
  void OnStarted() override;
  std::shared_ptr<Engine::Sprite> CreateContentFromFile(const std::string& path) override;
};

RemoteSpriteManager* FindRemoteSprites();
RemoteSpriteManager& RemoteSprites();

}  // namespace Game
