#pragma once

#include <cstddef>
#include <span>
#include <vector>

#include "engine/gpu/gpu.h"

namespace Engine {

// One `layout(location = N) in` of a vertex shader, and where it lies in a vertex.
struct VertexAttribute {
  enum class Numbers { Floats, ByteShares, Bytes };  // shares run from 0 to 1

  int Location;
  int Count;
  size_t Offset;
  Numbers Kind = Numbers::Floats;
};

struct VertexLayout {
  size_t Stride = 0;
  std::vector<VertexAttribute> Attributes{};
};

// Triangles on the device. Unlike a texture it keeps no copy: it is filled while a context is open, and again when
// IsFilled says that it has been lost.
class Geometry {
 public:
  explicit Geometry(VertexLayout vertex, VertexLayout instance = {});

  bool IsFilled() const { return vertices_.Exists(); }
  template <class Vertices>
  void SetVertices(const Vertices& vertices) {
    Fill(vertices_, vertex_, std::as_bytes(std::span(vertices)), 0);
  }
  void SetIndices(std::span<const uint32_t> indices);
  template <class Instances>
  void SetInstances(const Instances& instances) {
    Fill(instances_, instance_, std::as_bytes(std::span(instances)), 1);
  }

  // With the program in use and the state applied. Counts indices, or vertices when it has no indices.
  void Draw(size_t first, size_t count, size_t instances = 1);
  // One triangle that covers the target, for a vertex shader that needs nothing but gl_VertexID.
  static void DrawCover();

 private:
  void Fill(GpuName& buffer, const VertexLayout& layout, std::span<const std::byte> bytes, int divisor);

  VertexLayout vertex_, instance_;
  GpuName array_{GpuName::Kind::VertexArray};
  GpuName vertices_{GpuName::Kind::Buffer}, indices_{GpuName::Kind::Buffer}, instances_{GpuName::Kind::Buffer};
};

}  // namespace Engine
