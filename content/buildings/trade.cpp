/*
 * Turns the description of a trade into content, level by level, when a Building is constructed.
 * For each grade it enters the model, the goods if there are any, the template and a picture, all
 * named through the trade's own naming methods so that they find one another. The trade and style
 * are copied into the callbacks, which therefore don't depend on the constructor's locals.
 */
#include "content/buildings/trade.h"

#include "content/buildings/building_template.h"
#include "content/buildings/measures.h"
#include "content/kit/studio.h"
#include "engine/scene/scene.h"

namespace Game::Buildings {

float Trade::Width() const {
  return cellSize * static_cast<float>(Cells);
}

static void EnterPicture(const std::string& name, const Trade& trade, const Style& style) {
  const Kit::PictureOfModel picture("2d/Buildings/" + name,
                                    [trade, style](Engine::GameObject& stage) {
                                      Engine::GameObject& model = Kit::Place(
                                          stage, trade.ModelOf(style), {.Turn = {0, trade.IsWallPiece() ? 90 : 0, 0}});
                                      // Enliven gets the same two places here as its Works asks
                                      // for, so the picture shows fires and the like too.
                                      Engine::GameObject& atWork = model.AddChild("AtWork");
                                      if (trade.Enliven) trade.Enliven({model, atWork}, style);
                                      if (trade.DrawGoods) Kit::Place(model, trade.GoodsOf(style));
                                    },
                                    {.From = {-0.42, 0.55, 1}, .Size = {256, 256}});
}

Building::Building(Trade trade) {
  // Starts at 0 because the loop counts up before use. Level and grade may part: a trade of Thatch
  // and Plaster has Plaster at level 2.
  Style style{.Level = 0, .Tiles = trade.Tiles};
  for (const Grade grade : trade.Grades) {
    ++style.Level;
    style.Grade = grade;
    const Kit::Model model(trade.ModelOf(style), [draw = trade.Draw, style](Shape& shape) { draw(shape, style); });
    if (trade.DrawGoods) {
      const Kit::Model goods(trade.GoodsOf(style),
                             [draw = trade.DrawGoods, style](Shape& shape) { draw(shape, style); });
    }
    const Engine::Template object("Buildings/" + trade.RowOf(style),
                                  [trade, style](Engine::GameObject& root) { AddBuilding(root, trade, style); });
    EnterPicture(trade.RowOf(style), trade, style);
    // The middle level stands for the whole trade: the third of five, the first of two.
    if (static_cast<size_t>(style.Level) == (trade.Grades.size() + 1) / 2) EnterPicture(trade.Name, trade, style);
  }
}

}  // namespace Game::Buildings
