/*
 * Turns stored picture files into sprites for the base class to remember, and gives the rest of
 * the game access to the component that started last.
 */
#include "game/network/remote/remote_sprite_manager.h"

#include "engine/base/game_static.h"
#include "engine/device/files.h"
#include "engine/gpu/sprite.h"
#include "game/core/services.h"
#include "game/network/remote/file_manager.h"

namespace Game {

static Engine::GameStatic<Engine::Ref<RemoteSpriteManager>> theRemoteSprites;

RemoteSpriteManager* FindRemoteSprites() {
  return theRemoteSprites->Get();
}

RemoteSpriteManager& RemoteSprites() {
  return Existing(FindRemoteSprites());
}

void RemoteSpriteManager::OnStarted() {
  *theRemoteSprites = this;
}

std::shared_ptr<Engine::Sprite> RemoteSpriteManager::CreateContentFromFile(const std::string& path) {
  // On a first request, null makes the base class download the file. Asking here keeps a picture
  // that isn't stored yet from being logged as a failed read.
  if (!Engine::DataFiles().Exists(path)) return nullptr;
  std::optional<Engine::Picture> picture = Engine::DecodePicture(Manifests::FileManager::ReadFile(path));
  if (!picture) return nullptr;
  auto sprite = std::make_shared<Engine::Sprite>(std::make_shared<Engine::PictureTexture>(std::move(*picture)));
  sprite->Name = path;
  return sprite;
}

}  // namespace Game
