/*
 * Shows a picture by file name, from the game's own catalogue if it is there and otherwise by
 * download. Each new call first aborts the pending request, and Answered reports the outcome.
 */
#include "game/ui/look/remote_picture.h"

#include "engine/assets/catalogue.h"
#include "engine/gpu/sprite.h"
#include "engine/ui/ui_tweens.h"

namespace Game {

void RemotePicture::Show(const std::string& file, Options options) {
  Abort();
  if (auto shipped = Engine::Catalogue::Find<Engine::Sprite>(file)) {
    Show(std::move(shipped));
    return Answered.Raise(true);
  }
  RemoteSpriteManager* pictures = FindRemoteSprites();
  if (!pictures || file.empty()) return Answered.Raise(false);

  // Holds a Ref instead of a bare pointer, because the component may be gone when the answer
  // comes.
  const auto onAnswer = [self = Engine::Ref(this)](RemoteSpriteManager::DownloadRequest& answer) {
    if (!self) return;
    const bool hasCome = answer.Success;
    if (hasCome) self->Show(answer.Content);
    self->Answered.Raise(hasCome);
  };
  request_ = pictures->StartRequest(file, onAnswer, options.IsLocalized, options.IgnoresCache);
}

void RemotePicture::Show(std::shared_ptr<Engine::Sprite> sprite) {
  Abort();
  Engine::Image& image = Image();
  // Showing the same sprite again doesn't restart the fade.
  const bool isNew = std::exchange(image.OverrideSprite, sprite) != sprite;
  if (!isNew || FadeInSeconds <= 0) return;
  // A fade still running would go on changing the alpha that is set next.
  Engine::Tweens::Kill(image);
  image.Color.a = 0;
  Engine::UiTweens::Fade(image, 1, {.Seconds = FadeInSeconds});
}

void RemotePicture::Clear() {
  Abort();
  Image().OverrideSprite = nullptr;
}

void RemotePicture::Abort() {
  if (RemoteSpriteManager* pictures = FindRemoteSprites()) pictures->AbortRequest(request_);
  request_ = nullptr;
}

}  // namespace Game
