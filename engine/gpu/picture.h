#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/gpu/pixels.h"

namespace Engine {

// Pixels in memory, row by row from the bottom.
class Picture {
 public:
  Picture() = default;
  explicit Picture(PixelSize size, Pixel fill = {});

  PixelSize Size() const { return size_; }
  int Width() const { return size_.Width; }
  int Height() const { return size_.Height; }

  Pixel& At(int x, int y) { return pixels_[Place(x, y)]; }
  Pixel At(int x, int y) const { return pixels_[Place(x, y)]; }
  std::span<Pixel> Pixels() { return pixels_; }
  std::span<const Pixel> Pixels() const { return pixels_; }

  void Paste(const Picture& other, int x, int y);  // what doesn't fit is left out
  Picture Shrunk(int divisor) const;               // each pixel the mean of a square of so many across

 private:
  size_t Place(int x, int y) const { return static_cast<size_t>(y) * size_.Width + x; }

  PixelSize size_;
  std::vector<Pixel> pixels_;
};

std::string EncodePng(const Picture& picture);
// A PNG or JPEG file from anywhere. None when it is neither, broken, or more than 4096 pixels wide or high.
std::optional<Picture> DecodePicture(std::string_view file);

}  // namespace Engine
