// The grid of a base, and what it shows while the player builds.
#include "content/scenes/homebase/building_plot.h"

#include "content/buildings/measures.h"
#include "content/kit/model.h"
#include "engine/base/colors.h"
#include "game/core/game_layers.h"
#include "game/homebase/grid/grid_component.h"
#include "game/homebase/scene/base_defense_component.h"
#include "game/homebase/scene/homebase_component.h"

namespace Game::Homebase {
namespace {

using Buildings::cellSize;
using Buildings::plotReach;
using Engine::GameObject;
using Engine::Vector2;

constexpr Kit::Paint gridPaint = 0xFBF1DC, validPaint = 0x5CF060, invalidPaint = 0xFF1838;

// Lays a rectangle on the ground as two triangles that share the diagonal from least to most. Both
// go round the same way, so they face the same side. The corners are white, which leaves the
// colour to the tint of the renderer.
void DrawFlat(Kit::Shape& shape, Vector2 least, Vector2 most) {
  const auto corner = [](float x, float z) { return Kit::Shape::Corner{{x, 0, z}, 0xFFFFFF}; };
  shape.Grain = 0;
  shape.Triangle(corner(least.x, least.y), corner(least.x, most.y), corner(most.x, most.y));
  shape.Triangle(corner(least.x, least.y), corner(most.x, most.y), corner(most.x, least.y));
}

// The grid measures its ground by these, so the outer ones must not stick out.
const Kit::Model gridLinesModel("GridLines", [](Kit::Shape& shape) {
  constexpr float halfWidth = 0.04f;
  // One line more than there are cells, to close the last cell.
  for (int line = 0; line <= Buildings::cellsAcross; ++line) {
    const float middle = static_cast<float>(line) * cellSize - plotReach;
    const float from = std::max(middle - halfWidth, -plotReach), to = std::min(middle + halfWidth, plotReach);
    DrawFlat(shape, {from, -plotReach}, {to, plotReach});
    DrawFlat(shape, {-plotReach, from}, {plotReach, to});
  }
});

// Reaching 0.46 of a cell to each side, a mark covers 92% of the cell's width and leaves a gap to
// its neighbour.
constexpr float markReach = 0.46f * cellSize;
const Kit::Model cellFillModel("CellFill",
                               [](Kit::Shape& shape) { DrawFlat(shape, Vector2(-markReach), Vector2(markReach)); });
const Kit::Model cellRimModel("CellRim", [](Kit::Shape& shape) {
  // Draws the strip along one edge, 0.1 wide, and repeats it around the middle for the four sides.
  shape.Around(4, [&] { DrawFlat(shape, {-markReach, markReach - 0.1f}, Vector2(markReach)); });
});

// The height keeps flat pieces apart: lines at 0.06, fills at 0.08, rims at 0.09. In one plane
// they would flicker through each other.
Engine::MeshRenderer& AddFlat(GameObject& parent, std::string_view model, float height, Kit::Paint paint, float alpha) {
  GameObject& flat = Kit::Place(parent, model, {{0, height, 0}}, "Transparent");
  auto& renderer = *flat.Get<Engine::MeshRenderer>();
  renderer.Tint = Engine::WithAlpha(paint.Color, alpha);
  renderer.CastsShadows = false;
  return renderer;
}

// Red ones lie under what is in the way, so they shine through everything.
std::shared_ptr<Engine::Template> CellMark(bool isValid) {
  // Fill and rim share this material, and the template's function holds on to it, so it lives as
  // long as the template does.
  const auto material = std::make_shared<Engine::Material>("Transparent");
  if (!isValid) material->State = Engine::DrawState{.Depth = Engine::DepthTest::Always};
  return Engine::Template::Unlisted(isValid ? "ValidCell" : "InvalidCell", [isValid, material](GameObject& root) {
    const Kit::Paint paint = isValid ? validPaint : invalidPaint;
    AddFlat(root, "CellFill", 0.08f, paint, 0.45f).SetSharedMaterial(material);
    AddFlat(root, "CellRim", 0.09f, paint, 0.95f).SetSharedMaterial(material);
  });
}

void AddGrid(GameObject& root, bool isHomeBase) {
  auto& grid = root.Add<GridComponent>();
  grid.isHomeBase = isHomeBase;
  grid.CellWidth = grid.CellDepth = cellSize;
  grid.CellHeightPos = 0;
  // The lines serve the grid both as its mesh and as its object.
  grid.Mesh = grid.GridObject = AddFlat(root, "GridLines", 0.06f, gridPaint, 0.35f).Object();
  grid.LineMaterial = Engine::Material::Shared("Transparent");
  grid.CellsParent = root.AddChild("Cells");
  // A cell has a collider but nothing to draw; what the player sees of it comes from the marks.
  grid.CellObject = Engine::Template::Unlisted("Cell", [](GameObject& cell) {
    cell.SetLayer(GameLayers::Homebase);
    cell.Add<Engine::BoxCollider>();
    cell.Add<CellComponent>();
  });
}

// Shared by both kinds of base. The caller has already put the base component on the root, and the
// grid follows before the placement. isHomeBase goes to both of them, so that they can't disagree.
BuildingPlacementComponent& AddPlacement(GameObject& root, BaseBaseComponent& base, bool isHomeBase) {
  AddGrid(root, isHomeBase);
  base.referenceBuilding = root.AddChild("Middle");
  base.referencePlaceCameraGrid = Vector2(plotReach / cellSize + 1);  // centres the headquarters on the hearth

  auto& placement = root.Add<BuildingPlacementComponent>();
  placement.BaseComponent = base;
  placement.isHomeBase = placement.loadHomebaseArt = isHomeBase;
  placement.Structures = root.AddChild("Structures");
  placement.HighlightAnimationValidPrefab = CellMark(/*isValid=*/true);
  placement.HighlightAnimationInvalidPrefab = CellMark(/*isValid=*/false);
  placement.ValidColor = validPaint.Color;
  placement.InvalidColor = invalidPaint.Color;
  return placement;
}

}  // namespace

BuildingPlacementComponent& AddHomePlot(GameObject& root) {
  root.Tag = "Homebase";
  return AddPlacement(root, root.Add<HomebaseComponent>(), /*isHomeBase=*/true);
}

BuildingPlacementComponent& AddDefencePlot(GameObject& root) {
  root.Tag = "BaseDefense";
  // Kept in a variable to set the offset before the shared part takes over.
  auto& base = root.Add<BaseDefenseComponent>();
  base.BaseDefenseArtzoneOffset = {0, 0, 0};
  return AddPlacement(root, base, /*isHomeBase=*/false);
}

void AddSlab(GameObject& object, float width) {
  auto& slab = object.Add<Engine::BoxCollider>();
  slab.SetSize({width, 1, width});
  // The box is 1 high, so with its centre at -0.5 it reaches from -1 up to 0.
  slab.SetCenter({0, -0.5f, 0});
}

}  // namespace Game::Homebase
