/*
 * Wraps a drawing in a placement, makes a model of it under the item's name, then a picture that
 * refers to the model by that name.
 */
#include "content/figures/items/item.h"

namespace Game::Figures {

ItemModel ItemModel::Held(const std::string& name, float lean, Kit::Model::Builder build) {
  // The turn brings x, where the edge points, onto z; the picture is therefore taken from the x
  // side.
  return {name, std::move(build), {.Turn = {0, -90, 0}}, {.From = {1, 0.22f, 0.16f}, .Roll = lean}};
}

ItemModel ItemModel::Goods(const std::string& name, Kit::Model::Builder build, const Kit::Shot& shot) {
  return {name, std::move(build), {.Scale = 0.55f}, shot};
}

ItemModel::ItemModel(const std::string& name, Kit::Model::Builder build, const Kit::Placement& placement,
                     const Kit::Shot& shot) {
  const Kit::Model model(
      name, [build = std::move(build), placement](Kit::Shape& shape) { shape.At(placement, [&] { build(shape); }); });
  const Kit::PictureOfModel picture("2d/Items/" + name, name, shot);
}

}  // namespace Game::Figures
