/*
 * Sorts renderers into cells and finds those within a frustum. NoteChange only queues a place;
 * TakeInChanges measures the queue, and Find reads the bounds from then. A place and its entry in
 * the cell's list refer to each other, so both must change together.
 */
#include "engine/render/renderers/renderer_grid.h"

#include "engine/base/game_static.h"
#include "engine/base/numbers.h"
#include "engine/render/renderers/renderer.h"

namespace Engine {

static GameStatic<RendererGrid> rendererGrid;

RendererGrid& RendererGrid::Get() {
  return *rendererGrid;
}

static uint64_t KeyOfCellAt(Vector3 point) {
  constexpr float cellMetres = 16;
  constexpr int bitsAnAxis = 21;
  uint64_t key = 0;
  for (int axis = 0; axis < 3; ++axis) {
    const auto step = static_cast<uint32_t>(RoundToInteger(point[axis] / cellMetres));
    // Three axes of 21 bits fit into the key. A step of -1 becomes 0x1FFFFF, apart from 0 and 1.
    key = key << bitsAnAxis | (step & ((1u << bitsAnAxis) - 1));
  }
  return key;
}

void RendererGrid::Remove(Place& place) {
  place.Leave();
  TakeOutOfCell(place);
}

void RendererGrid::TakeOutOfCell(Place& place) {
  Cell* cell = std::exchange(place.cell_, nullptr);
  if (!cell) return;
  // The last entry fills the gap, so its place takes over the index. When A leaves A, B, C, then C
  // moves to 0.
  cell->renderers.back().Renderer->place_.index_ = place.index_;
  cell->renderers[place.index_] = cell->renderers.back();
  cell->renderers.pop_back();
  // The key is copied because erase destroys the cell that holds it.
  if (cell->renderers.empty()) cells_.erase(uint64_t(cell->key));
}

void RendererGrid::TakeInChanges() {
  ++round_;
  LinkedList<Place> restless;
  while (Place* place = changed_.PopFront()) {
    Measure(*place);
    // Set aside until the queue is empty; put back at once, they would keep the loop from ending.
    if (place->renderer_.IsRestless()) restless.Add(*place);
  }
  changed_.Take(restless);
}

void RendererGrid::Measure(Place& place) {
  place.renderer_.Object().Transform.Version();  // only a placement that was read tells of its next change
  const Box bounds = place.renderer_.Bounds();
  const uint64_t key = KeyOfCellAt(bounds.Center());
  if (!place.cell_ || place.cell_->key != key) {
    TakeOutOfCell(place);
    // The pointer stays good when the map grows, as an unordered_map doesn't move its elements.
    place.cell_ = &cells_.try_emplace(key, Cell{key, bounds, {}}).first->second;
    place.index_ = place.cell_->renderers.size();
    place.cell_->renderers.push_back({&place.renderer_, bounds, round_});
  }
  SeenRenderer& seen = place.cell_->renderers[place.index_];
  seen.Bounds = bounds;
  seen.ChangedAt = round_;
  place.cell_->bounds = BoxAround(place.cell_->bounds, bounds);
}

void RendererGrid::Find(const CameraView& view, const Frustum& within, std::vector<SeenRenderer>& found) const {
  found.clear();
  for (const auto& [key, cell] : cells_) {
    if (!within.Touches(cell.bounds)) continue;
    for (const SeenRenderer& seen : cell.renderers) {
      if (within.Touches(seen.Bounds) && seen.Renderer->IsShownIn(view)) found.push_back(seen);
    }
  }
}

}  // namespace Engine
