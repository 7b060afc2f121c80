/*
 * Packs pictures into one square texture, on shelves from one edge to the other, and remembers
 * where each went. Letters and scaled copies of sprites are made when first asked for and found
 * again by their request or by source, area and size. What finds no room gets an empty rectangle
 * and sets the overflow flag. StartAgain then empties the atlas, perhaps at a larger size, after
 * which coordinates given out earlier no longer hold and must be asked for again.
 */
#include "engine/ui/drawing/atlas.h"

#include <algorithm>

namespace Engine {
namespace {

constexpr int usualAtlasSide = 2048, largestAtlasSide = 4096;

// The pixels of a row or column that lie under one of its copy. Those under an edge count by their share.
struct PixelsUnder {
  int First;
  std::vector<float> Shares;  // add up to 1

  // From 1.5 to 4 the first pixel is 1 and the shares are 0.2, 0.4 and 0.4.
  PixelsUnder(float from, float to, int end) : First(static_cast<int>(from)) {
    for (int pixel = First; pixel < end && static_cast<float>(pixel) < to; ++pixel) {
      const auto edge = static_cast<float>(pixel);
      Shares.push_back((std::min(edge + 1, to) - std::max(edge, from)) / (to - from));
    }
  }
};

// With the outermost ones once more, so that the copy's edges don't fade when it is filtered.
std::vector<PixelsUnder> PixelsUnderCopy(int first, int length, int copied, int end) {
  // Pixels of the picture for each of the copy: 100 copied to 40 gives 2.5. The clamp below makes
  // -1 repeat the first and 40 repeat the last.
  const float step = static_cast<float>(length) / static_cast<float>(copied);
  std::vector<PixelsUnder> all;
  for (int pixel = -1; pixel <= copied; ++pixel) {
    const float from = static_cast<float>(first) + step * static_cast<float>(std::clamp(pixel, 0, copied - 1));
    all.emplace_back(from, from + step, end);
  }
  return all;
}

Pixel MeanUnder(const Picture& picture, const PixelsUnder& columns, const PixelsUnder& rows) {
  Vector4 sum(0.5f);  // to the nearest
  for (int y = rows.First; const float ofRow : rows.Shares) {
    for (int x = columns.First; const float ofColumn : columns.Shares) {
      const Pixel pixel = picture.At(x++, y);
      sum += Vector4(pixel.r, pixel.g, pixel.b, pixel.a) * (ofColumn * ofRow);
    }
    ++y;
  }
  const glm::u8vec4 mean(glm::min(sum, 255.f));
  return {mean.r, mean.g, mean.b, mean.a};
}

Picture FramedCopy(const Picture& picture, PixelArea part, glm::ivec2 size) {
  const auto columns = PixelsUnderCopy(part.X, part.Width, size.x, picture.Width());
  const auto rows = PixelsUnderCopy(part.Y, part.Height, size.y, picture.Height());
  Picture copy({size.x + 2, size.y + 2});
  for (int y = 0; y < copy.Height(); ++y) {
    for (int x = 0; x < copy.Width(); ++x) copy.At(x, y) = MeanUnder(picture, columns[x], rows[y]);
  }
  return copy;
}

}  // namespace

size_t Atlas::RequestHash::operator()(const GlyphRequest& request) const {
  size_t hash = request.Glyph.Index;
  for (const int part :
       {int{request.Glyph.Face}, request.Size, request.Outline, request.Shift, int{request.IsSlanted}}) {
    hash = hash * 1000003 + static_cast<size_t>(part);
  }
  return hash;
}

const Texture& Atlas::Texture() {
  if (!texture_) Clear();
  return *texture_;
}

Rect Atlas::White() {
  if (!texture_) Clear();
  return white_;
}

const Atlas::Letter& Atlas::LetterOf(const GlyphRequest& request) {
  if (!texture_) Clear();
  // A letter that found no room keeps its empty entry, so it isn't drawn again until Clear. The
  // reference stays good until then too, as an unordered_map doesn't move its elements when it
  // grows.
  const auto [place, isNew] = letters_.try_emplace(request);
  if (isNew) {
    const GlyphPicture drawn = Fonts::Draw(request);
    const Rect coordinates = Add(drawn.Picture);
    if (!coordinates.IsEmpty()) {
      place->second = {coordinates, {drawn.Corner, drawn.Corner + drawn.Picture.Size().AsVector()}};
    }
  }
  return place->second;
}

std::optional<Rect> Atlas::CoordinatesOf(const Sprite& sprite, Vector2 shownPixels) {
  if (!texture_) Clear();
  const auto* source = dynamic_cast<const PictureTexture*>(sprite.Texture.get());
  // Never above the sprite's own size, since a larger copy would add no detail, and at least one
  // pixel each way.
  const glm::ivec2 size(glm::max(glm::min(glm::round(shownPixels), sprite.Size()), 1.f));
  constexpr int largestCopy = 512;
  if (!source || size.x > largestCopy || size.y > largestCopy) return std::nullopt;

  const PixelArea part = sprite.Area;
  Copy& copy = copies_[{source, part.X, part.Y, part.Width, part.Height, size.x, size.y}];
  // A source that changed is copied anew to another place; the old place stays taken until Clear.
  if (copy.Edition != source->Edition()) {
    const Rect framed = Add(FramedCopy(source->Picture(), part, size));
    // Takes off the frame of one pixel that FramedCopy put around the copy.
    copy = {source->Edition(), framed.Grown(-1.f / static_cast<float>(side_))};
  }
  if (copy.Coordinates.IsEmpty()) return std::nullopt;
  return copy.Coordinates;
}

bool Atlas::StartAgain(bool larger) {
  // From 1024 the first restart goes to 2048 in any case. From there only a larger one goes to
  // 4096, and a plain one just empties the atlas.
  if (larger && side_ == largestAtlasSide) return false;
  if (larger || side_ < usualAtlasSide) side_ *= 2;
  Clear();
  return true;
}

void Atlas::Clear() {
  texture_ = std::make_unique<PictureTexture>(Picture({side_, side_}));
  letters_.clear();
  copies_.clear();
  shelfX_ = shelfY_ = shelfHeight_ = 0;
  hasOverflowed_ = false;
  // A rectangle without size in the middle of the white block, so that filtering reads nothing but
  // white.
  const Vector2 middle = Add(Picture({4, 4}, {255, 255, 255, 255})).Centre();
  white_ = {middle, middle};
}

Rect Atlas::Add(const Picture& picture) {
  const int width = picture.Width() + 1, height = picture.Height() + 1;  // with a clear pixel between neighbours
  if (shelfX_ + width > side_) {
    // The next shelf starts below the tallest picture of this one.
    shelfY_ += std::exchange(shelfHeight_, 0);
    shelfX_ = 0;
  }
  // Still true on a fresh shelf if the picture is too wide or too little height is left.
  if (shelfX_ + width > side_ || shelfY_ + height > side_) {
    hasOverflowed_ = true;
    return {};
  }
  const Vector2 corner(shelfX_, shelfY_);
  texture_->Paste(picture, shelfX_, shelfY_);
  shelfX_ += width;
  shelfHeight_ = std::max(shelfHeight_, height);
  const auto side = static_cast<float>(side_);
  return {corner / side, (corner + picture.Size().AsVector()) / side};
}

}  // namespace Engine
