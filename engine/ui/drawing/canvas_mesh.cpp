#include "engine/ui/drawing/canvas_mesh.h"

#include "engine/ui/canvas/shown_graphics.h"
#include "engine/ui/drawing/brush.h"
#include "engine/ui/graphics/graphic.h"

namespace Engine {

void CanvasMesh::Fill(std::span<const ShownGraphic> graphics) {
  Paint(graphics);
  for (bool isFresh = false; atlas_.HasOverflowed() && atlas_.StartAgain(/*larger=*/isFresh); isFresh = true) {
    Paint(graphics);
  }
}

void CanvasMesh::Paint(std::span<const ShownGraphic> graphics) {
  vertices_.clear();
  indices_.clear();
  runs_.clear();
  for (const ShownGraphic& shown : graphics) {
    Brush brush(*this, shown);
    if (brush.LeavesMarks()) shown.Graphic->Paint(brush);
  }
}

void CanvasMesh::AddFan(std::span<const UiVertex> corners, const Texture& texture, const Dissolve* dissolve) {
  if (runs_.empty() || runs_.back().Texture != &texture || runs_.back().Dissolve != dissolve) {
    runs_.push_back({&texture, dissolve, indices_.size(), 0});
  }
  const auto first = static_cast<uint32_t>(vertices_.size());
  vertices_.insert(vertices_.end(), corners.begin(), corners.end());
  for (uint32_t corner = first + 2; corner < vertices_.size(); ++corner) {
    indices_.insert(indices_.end(), {first, corner - 1, corner});
  }
  runs_.back().Count = indices_.size() - runs_.back().First;
}

}  // namespace Engine
