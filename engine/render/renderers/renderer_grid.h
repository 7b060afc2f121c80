#pragma once

#include <unordered_map>
#include <vector>

#include "engine/base/linked_list.h"
#include "engine/render/cameras/camera_view.h"

namespace Engine {

class Renderer;

struct SeenRenderer {
  Engine::Renderer* Renderer;
  Box Bounds;
  int64_t ChangedAt = 0;  // the grid's round in which it last moved, or changed its mesh
};

// The active renderers, sorted into cubes of space by their middles. A cube that a camera doesn't see is passed over
// as a whole, and what stands still is measured once.
class RendererGrid {
  struct Cell;

 public:
  // What a renderer keeps for the grid.
  class Place : public Link {
   public:
    explicit Place(Renderer& renderer) : renderer_(renderer) {}

   private:
    friend class RendererGrid;
    Renderer& renderer_;
    Cell* cell_ = nullptr;
    size_t index_ = 0;
  };

  static RendererGrid& Get();

  void NoteChange(Place& place) { changed_.Add(place); }
  void Remove(Place& place);

  void TakeInChanges();  // begins a round
  int64_t Round() const { return round_; }
  // Those that the view shows, within a frustum that may be another than its own.
  void Find(const CameraView& view, const Frustum& within, std::vector<SeenRenderer>& found) const;

 private:
  struct Cell {
    uint64_t key = 0;
    Box bounds;  // only grows, until the cell is empty
    std::vector<SeenRenderer> renderers;
  };
  void Measure(Place& place);
  void TakeOutOfCell(Place& place);

  std::unordered_map<uint64_t, Cell> cells_;
  LinkedList<Place> changed_;
  int64_t round_ = 0;
};

}  // namespace Engine
