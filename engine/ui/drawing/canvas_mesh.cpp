/*
 * Gathers the triangles of all graphics in painting order. Fill puts the last result aside for
 * LooksAsBefore and has each graphic paint through a Brush, which calls AddFan; neighbours with
 * the same texture and dissolve share a run.
 */
#include "engine/ui/drawing/canvas_mesh.h"

#include <algorithm>

#include "engine/ui/canvas/shown_graphics.h"
#include "engine/ui/drawing/brush.h"
#include "engine/ui/graphics/graphic.h"

namespace Engine {

void CanvasMesh::Fill(std::span<const ShownGraphic> graphics) {
  std::swap(filled_, before_);
  Paint(graphics);
  // All is painted again after a restart, since the old coordinates are void. The first restart
  // mainly drops what is no longer used; later ones need a larger atlas, and the loop ends when
  // there is none.
  for (bool isFresh = false; atlas_.HasOverflowed() && atlas_.StartAgain(/*larger=*/isFresh); isFresh = true) {
    Paint(graphics);
  }
  for (Run& run : filled_.runs) run.TextureEdition = run.Texture->Edition();
}

// What dissolves does so by more than its triangles.
bool CanvasMesh::LooksAsBefore() const {
  return filled_ == before_ && std::ranges::none_of(filled_.runs, [](const Run& run) { return run.Dissolve; });
}

void CanvasMesh::Paint(std::span<const ShownGraphic> graphics) {
  filled_.vertices.clear();
  filled_.indices.clear();
  filled_.runs.clear();
  for (const ShownGraphic& shown : graphics) {
    Brush brush(*this, shown);
    if (brush.LeavesMarks()) shown.Graphic->Paint(brush);
  }
}

void CanvasMesh::AddFan(std::span<const UiVertex> corners, const Texture& texture, const Dissolve* dissolve) {
  auto& [vertices, indices, runs] = filled_;
  if (runs.empty() || runs.back().Texture != &texture || runs.back().Dissolve != dissolve) {
    runs.push_back({&texture, 0, dissolve, indices.size(), 0});
  }
  const auto first = static_cast<uint32_t>(vertices.size());
  vertices.insert(vertices.end(), corners.begin(), corners.end());
  // Five corners give the triangles 0 1 2, 0 2 3 and 0 3 4.
  for (uint32_t corner = first + 2; corner < vertices.size(); ++corner) {
    indices.insert(indices.end(), {first, corner - 1, corner});
  }
  runs.back().Count = indices.size() - runs.back().First;
}

}  // namespace Engine
