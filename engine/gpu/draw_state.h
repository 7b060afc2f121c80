#pragma once

#include <optional>

#include "engine/gpu/pixels.h"

namespace Engine {

enum class Blending {
  Opaque,
  Alpha,  // of colours that are multiplied by their alpha
  Additive,
  Multiply,
};

// The front of a triangle is where its corners run clockwise; cross(b - a, c - a) points out of it.
enum class Faces { Front, Back, Both };
enum class DepthTest { Always, Nearer, Farther };

// How triangles meet what is drawn already. As it stands it suits flat things that lie over everything.
struct DrawState {
  Blending Blend = Blending::Alpha;
  Faces Shown = Faces::Both;
  DepthTest Depth = DepthTest::Always;
  bool WritesDepth = false;
  bool WritesColor = true;
  std::optional<PixelArea> Clip = std::nullopt;

  static constexpr DrawState Solid() { return {Blending::Opaque, Faces::Front, DepthTest::Nearer, true}; }
  static constexpr DrawState SeeThrough(Blending blend = Blending::Alpha) {
    return {blend, Faces::Both, DepthTest::Nearer};
  }

  void Apply() const;  // to what is drawn from now on
  friend bool operator==(const DrawState&, const DrawState&) = default;
};

}  // namespace Engine
