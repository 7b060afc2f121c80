#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/gpu/texture.h"
#include "engine/ui/drawing/atlas.h"

namespace Engine {

class Dissolve;
struct ShownGraphic;

// Boxes, pictures and letters are all made of this, so that one draw call can hold them in any order.
// Lengths are pixels.
struct UiVertex {
  Vector4 Position;     // in clip space
  Vector2 Coordinates;  // of the texture
  Vector2 FromCentre;   // of the box
  Vector2 HalfSize;
  float Corners;
  float Border;
  float Sharpness;  // by how much the cover falls with each pixel across the edge
  Pixel Fill;
  Pixel BorderColor;
  friend bool operator==(const UiVertex&, const UiVertex&) = default;
};

// The triangles of many graphics, in as few runs as their textures allow. Making it needs no graphics context.
class CanvasMesh {
 public:
  struct Run {
    const Engine::Texture* Texture;
    uint64_t TextureEdition;
    const Engine::Dissolve* Dissolve;
    size_t First, Count;  // of the indices
    friend bool operator==(const Run&, const Run&) = default;
  };

  void Fill(std::span<const ShownGraphic> graphics);
  bool LooksAsBefore() const;  // as after the last Fill but one
  void AddFan(std::span<const UiVertex> corners, const Texture& texture, const Dissolve* dissolve);

  std::span<const UiVertex> Vertices() const { return filled_.vertices; }
  std::span<const uint32_t> Indices() const { return filled_.indices; }
  std::span<const Run> Runs() const { return filled_.runs; }
  Engine::Atlas& Atlas() { return atlas_; }

 private:
  struct Triangles {
    std::vector<UiVertex> vertices;
    std::vector<uint32_t> indices;
    std::vector<Run> runs;
    friend bool operator==(const Triangles&, const Triangles&) = default;
  };

  void Paint(std::span<const ShownGraphic> graphics);

  Engine::Atlas atlas_;
  Triangles filled_, before_;
};

}  // namespace Engine
