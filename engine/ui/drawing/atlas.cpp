#include "engine/ui/drawing/atlas.h"

#include <algorithm>
#include <cmath>

namespace Engine {
namespace {

constexpr int usualAtlasSide = 2048, largestAtlasSide = 4096;

// The mean of the pixels under an area whose edges may cut through them.
Pixel MeanUnder(const Picture& picture, const Rect& area) {
  const glm::ivec2 first(area.Minimum);
  const glm::ivec2 end = glm::min(glm::ivec2(glm::ceil(area.Maximum)), {picture.Width(), picture.Height()});
  Vector4 sum(0);
  for (int y = first.y; y < end.y; ++y) {
    for (int x = first.x; x < end.x; ++x) {
      const Vector2 covered = area.SharedWith({{x, y}, {x + 1, y + 1}}).Size();
      const Pixel pixel = picture.At(x, y);
      sum += Vector4(pixel.r, pixel.g, pixel.b, pixel.a) * (covered.x * covered.y);
    }
  }
  const glm::u8vec4 mean(glm::min(sum / (area.Width() * area.Height()) + 0.5f, 255.f));
  return {mean.r, mean.g, mean.b, mean.a};
}

// With its outermost pixels once more around it, so that its edges don't fade when it is filtered.
Picture FramedCopy(const Picture& picture, PixelArea part, glm::ivec2 size) {
  const Vector2 origin(part.X, part.Y), step = Vector2(part.Width, part.Height) / Vector2(size);
  Picture copy({size.x + 2, size.y + 2});
  for (int y = 0; y < copy.Height(); ++y) {
    for (int x = 0; x < copy.Width(); ++x) {
      const Vector2 from = origin + step * Vector2(glm::clamp(glm::ivec2(x, y) - 1, glm::ivec2(0), size - 1));
      copy.At(x, y) = MeanUnder(picture, {from, from + step});
    }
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
  const glm::ivec2 size(glm::max(glm::min(glm::round(shownPixels), sprite.Size()), 1.f));
  constexpr int largestCopy = 512;
  if (!source || size.x > largestCopy || size.y > largestCopy) return std::nullopt;

  const PixelArea part = sprite.Area;
  Copy& copy = copies_[{source, part.X, part.Y, part.Width, part.Height, size.x, size.y}];
  if (copy.Edition != source->Edition()) {
    const Rect framed = Add(FramedCopy(source->Picture(), part, size));
    copy = {source->Edition(), framed.Grown(-1.f / static_cast<float>(side_))};
  }
  if (copy.Coordinates.IsEmpty()) return std::nullopt;
  return copy.Coordinates;
}

bool Atlas::StartAgain(bool larger) {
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
  const Vector2 middle = Add(Picture({4, 4}, {255, 255, 255, 255})).Centre();
  white_ = {middle, middle};
}

Rect Atlas::Add(const Picture& picture) {
  const int width = picture.Width() + 1, height = picture.Height() + 1;  // with a clear pixel between neighbours
  if (shelfX_ + width > side_) {
    shelfY_ += std::exchange(shelfHeight_, 0);
    shelfX_ = 0;
  }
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
