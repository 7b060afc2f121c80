#pragma once

#include <string>

#include "engine/async/task.h"
#include "engine/base/handle.h"

namespace Engine {
class Image;
class SpriteRenderer;
}  // namespace Engine

namespace Game {

// Loads a sprite by its address and puts it into a target, which keeps what it shows until then. A sprite that isn't
// there is logged and clears the target. Of several requests for one target the last one wins, whichever loads first.
class ImageUtil {
 public:
  static Engine::Task<> UpdateSprite(Engine::Ref<Engine::Image> image, std::string assetName);
  static Engine::Task<> UpdateOverrideSprite(Engine::Ref<Engine::Image> image, std::string assetName,
                                             bool doNativeSize = false);
  static Engine::Task<> UpdateOverrideSprite(Engine::Ref<Engine::SpriteRenderer> spriteRenderer, std::string assetName);

  // The everyday call: the override sprite, and nobody waits. Nothing is loaded for an image that isn't there.
  static void Show(const Engine::Ref<Engine::Image>& image, std::string assetName, bool doNativeSize = false);
};

}  // namespace Game
