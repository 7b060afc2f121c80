#pragma once

#include "engine/physics/colliders.h"

namespace Game {

// One cell of a base's grid. Its box collider is what a tap hits.
class CellComponent : public Engine::Component {
 public:
  Engine::Vector2 GridPosition{0, 0};  // column and row
  // In the world. The top is where z is least.
  Engine::Vector3 AnchorTopLeft{0}, AnchorTopRight{0}, AnchorBottomLeft{0}, AnchorBottomRight{0}, AnchorCenter{0};
  Engine::Ref<CellComponent> NorthCell, SouthCell, EastCell, WestCell;  // north is the row before

  Engine::Box Box() const { return collider_->Bounds(); }  // all zero while the collider is off
  void SetBox(const Engine::Box& box) { collider_->FitTo(box); }
  bool TakesTaps() const { return collider_->IsActive(); }

 private:
  void OnCreated() override { collider_ = Object().Get<Engine::BoxCollider>(); }

  Engine::Ref<Engine::BoxCollider> collider_;
};

}  // namespace Game
