/*
 * Loads sprites asynchronously and assigns them to images and sprite renderers. Every update goes
 * through LoadSpriteFor, which numbers the request, waits for the asset and tells the caller
 * whether its answer still counts. The numbers are shared by all callers, so a slow early load
 * can't overwrite a later choice.
 */
#include "game/ui/look/image_util.h"

#include <map>

#include "engine/base/game_static.h"
#include "engine/base/log.h"
#include "engine/gpu/sprite.h"
#include "engine/render/renderers/sprite_renderer.h"
#include "engine/ui/graphics/image.h"
#include "game/core/async/more_async.h"
#include "game/loading/asset_loader.h"

namespace Game {
namespace {

struct SpriteRequests {
  uint64_t Count = 0;
  std::map<const void*, uint64_t> LastFor;  // by the place that the sprite goes to, while it is on its way
};
Engine::GameStatic<SpriteRequests> spriteRequests;

// Answers nothing when a later request for that place has come meanwhile.
Engine::Task<std::optional<std::shared_ptr<Engine::Sprite>>> LoadSpriteFor(const void* place, std::string assetName,
                                                                           std::string_view kind) {
  // With requests 7 and 8 for one place, 7 finds 8 on record and gives up. If 8 has answered
  // first, its entry is gone and 7 gives up as well.
  const uint64_t request = spriteRequests->LastFor[place] = ++spriteRequests->Count;
  std::shared_ptr<Engine::Sprite> sprite = co_await AssetLoader::GetAsync<Engine::Sprite>(assetName);
  if (!sprite) Engine::Log::Error("Failed to update {0} for assetName: {1}", kind, assetName);

  const auto last = spriteRequests->LastFor.find(place);
  if (last == spriteRequests->LastFor.end() || last->second != request) co_return std::nullopt;
  spriteRequests->LastFor.erase(last);
  // A null sprite is still an answer, and clears the target; only nullopt leaves the target alone.
  co_return sprite;
}

}  // namespace

Engine::Task<> ImageUtil::UpdateSprite(Engine::Ref<Engine::Image> image, std::string assetName) {
  // The key is the address of the field, not of the image, so that a sprite and an override sprite
  // loading for one image don't cancel each other.
  const auto sprite = co_await LoadSpriteFor(image ? &image->Sprite : nullptr, std::move(assetName), "sprite");
  if (sprite && image) image->Sprite = *sprite;
}

Engine::Task<> ImageUtil::UpdateOverrideSprite(Engine::Ref<Engine::Image> image, std::string assetName,
                                               bool doNativeSize) {
  const void* place = image ? &image->OverrideSprite : nullptr;
  const auto sprite = co_await LoadSpriteFor(place, std::move(assetName), "override sprite");
  // Checked again after the wait, since the image may have been destroyed during the load.
  if (!sprite || !image) co_return;
  image->OverrideSprite = *sprite;
  // Must follow the assignment, as the size is taken from the sprite that is then in place.
  if (doNativeSize) image->SetNativeSize();
}

Engine::Task<> ImageUtil::UpdateOverrideSprite(Engine::Ref<Engine::SpriteRenderer> spriteRenderer,
                                               std::string assetName) {
  const auto sprite = co_await LoadSpriteFor(spriteRenderer.Get(), std::move(assetName), "override sprite renderer");
  if (sprite && spriteRenderer) spriteRenderer->SetSprite(*sprite);
}

void ImageUtil::Show(const Engine::Ref<Engine::Image>& image, std::string assetName, bool doNativeSize) {
  if (image) MoreAsync::FireAndForgetTask(UpdateOverrideSprite(image, std::move(assetName), doNativeSize));
}

}  // namespace Game
