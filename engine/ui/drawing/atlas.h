#pragma once

#include <map>
#include <memory>
#include <optional>
#include <tuple>
#include <unordered_map>

#include "engine/gpu/sprite.h"
#include "engine/ui/rectangles/rect.h"
#include "engine/ui/text/fonts.h"

namespace Engine {

// One texture that holds the letters and small pictures of all canvases, each at the size at which it is seen.
class Atlas {
 public:
  struct Letter {
    Rect Coordinates;
    Rect Pixels;  // from the pen
  };

  const Engine::Texture& Texture();
  Rect White();
  const Letter& LetterOf(const GlyphRequest& request);
  // None for a sprite that is too large, or whose pixels are only on the device.
  std::optional<Rect> CoordinatesOf(const Sprite& sprite, Vector2 shownPixels);

  // What found no room has been left out. Starting again forgets all; it fails when the atlas can't grow any more.
  bool HasOverflowed() const { return hasOverflowed_; }
  bool StartAgain(bool larger);

 private:
  struct Copy {
    uint64_t Edition = 0;  // of its source
    Rect Coordinates;
  };
  struct RequestHash {
    size_t operator()(const GlyphRequest& request) const;
  };

  void Clear();
  Rect Add(const Picture& picture);

  int side_ = 1024;
  std::unique_ptr<PictureTexture> texture_;
  Rect white_;
  std::unordered_map<GlyphRequest, Letter, RequestHash> letters_;
  std::map<std::tuple<const Engine::Texture*, int, int, int, int, int, int>, Copy> copies_;
  int shelfX_ = 0, shelfY_ = 0, shelfHeight_ = 0;
  bool hasOverflowed_ = false;
};

}  // namespace Engine
