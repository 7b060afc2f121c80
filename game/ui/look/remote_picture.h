#pragma once

#include <string>

#include "engine/ui/graphics/image.h"
#include "game/network/remote/remote_sprite_manager.h"

namespace Game {

// Lets the image on its object show a picture that the backend names: of an offer, an event, a season, the news.
// Only the latest request counts. Until it is answered, and when it fails, the image keeps what it shows.
class RemotePicture final : public Engine::Component {
 public:
  struct Options {
    bool IsLocalized = true;
    bool IgnoresCache = false;
  };

  float FadeInSeconds = 0;
  Engine::Event<bool> Answered;  // whether it shows the file that was asked for; may come inside the call

  void Show(const std::string& file) { Show(file, {}); }
  void Show(const std::string& file, Options options);  // one that ships with the game needs no download
  void Show(std::shared_ptr<Engine::Sprite> sprite);
  void Clear();
  Engine::Image& Image() const { return *Engine::Ref(Object().Get<Engine::Image>()); }

 private:
  void OnDestroyed() override { Abort(); }
  void Abort();

  RemoteSpriteManager::Request request_;
};

}  // namespace Game
