#pragma once

#include "content/kit/model.h"
#include "content/kit/studio.h"

namespace Game::Figures {

// Enters a thing that can be owned: its model, and the picture "2d/Items/<name>" of that.
class ItemModel {
 public:
  // What is held is drawn from the side, with its grip at the origin, its shaft along y and its edge or barrel along x.
  // As a model it faces along z, like all others. In its picture it leans to the right by so many degrees.
  static ItemModel Held(const std::string& name, float lean, Kit::Model::Builder build);
  // Goods are drawn about a metre across, and made half that: the size in which they lie on the ground.
  static ItemModel Goods(const std::string& name, Kit::Model::Builder build, const Kit::Shot& shot = {});

 private:
  ItemModel(const std::string& name, Kit::Model::Builder build, const Kit::Placement& placement, const Kit::Shot& shot);
};

}  // namespace Game::Figures
