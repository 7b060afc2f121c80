/*
 * Sends vertices, indices and instances to buffers on the device and draws triangles from them.
 * Fill also records the layout in the vertex array, so Draw needs only to bind that array. The
 * buffers come into being when they are first filled, in the context open at that time.
 */
#include "engine/gpu/geometry.h"

#include <GLES3/gl3.h>

namespace Engine {

Geometry::Geometry(VertexLayout vertex, VertexLayout instance)
    : vertex_(std::move(vertex)), instance_(std::move(instance)) {}

// What is filled a second time will be filled again and again.
static void SendToBuffer(GLenum role, GpuName& buffer, std::span<const std::byte> bytes) {
  // This has to be asked before Get, which makes the buffer and so would hide that it is new.
  const GLenum usage = buffer.Exists() ? GL_STREAM_DRAW : GL_STATIC_DRAW;
  glBindBuffer(role, buffer.Get());
  glBufferData(role, static_cast<GLsizeiptr>(bytes.size()), bytes.data(), usage);
}

void Geometry::Fill(GpuName& buffer, const VertexLayout& layout, std::span<const std::byte> bytes, int divisor) {
  const bool isNew = !buffer.Exists();
  SendToBuffer(GL_ARRAY_BUFFER, buffer, bytes);
  // The vertex array remembers the buffer and its layout. New bytes under the same name need no
  // second description; after a change of context both names are new, and it is described again.
  if (!isNew) return;

  using Numbers = VertexAttribute::Numbers;
  glBindVertexArray(array_.Get());
  for (const auto& [location, count, offset, kind] : layout.Attributes) {
    glEnableVertexAttribArray(location);
    glVertexAttribPointer(location, count, kind == Numbers::Floats ? GL_FLOAT : GL_UNSIGNED_BYTE,
                          kind == Numbers::ByteShares, static_cast<GLsizei>(layout.Stride),
                          reinterpret_cast<const void*>(offset));
    glVertexAttribDivisor(location, divisor);
  }
}

void Geometry::SetIndices(std::span<const uint32_t> indices) {
  // The binding of an index buffer belongs to the vertex array that is bound, so the array comes
  // first.
  glBindVertexArray(array_.Get());
  SendToBuffer(GL_ELEMENT_ARRAY_BUFFER, indices_, std::as_bytes(indices));
}

void Geometry::Draw(size_t first, size_t count, size_t instances) {
  if (count == 0 || instances == 0) return;
  glBindVertexArray(array_.Get());
  if (indices_.Exists()) {
    // The start is given in bytes here: index 6 lies at byte 24.
    glDrawElementsInstanced(GL_TRIANGLES, static_cast<GLsizei>(count), GL_UNSIGNED_INT,
                            reinterpret_cast<const void*>(first * sizeof(uint32_t)), static_cast<GLsizei>(instances));
  } else {
    glDrawArraysInstanced(GL_TRIANGLES, static_cast<GLint>(first), static_cast<GLsizei>(count),
                          static_cast<GLsizei>(instances));
  }
  // 36 indices drawn 10 times count as 120 triangles.
  Gpu::AfterDraw(static_cast<int64_t>(count / 3 * instances));
}

void Geometry::DrawCover() {
  glBindVertexArray(0);
  glDrawArrays(GL_TRIANGLES, 0, 3);
  Gpu::AfterDraw(1);
}

}  // namespace Engine
