/*
 * Puts a building together under its root object. The model's height is measured first, then a
 * plot with collider and obstacle is made, and look, anchors and effects are hung on it. The
 * animator moves only the "Lift" object between plot and model, so the collider and the anchors
 * stay put while the building hovers, lands or turns. Wall pieces get a body to tap, other
 * buildings a second plot for their construction site.
 */
#include "content/buildings/building_template.h"

#include "content/buildings/building_effects.h"
#include "content/buildings/measures.h"
#include "content/buildings/zones/undergrowth.h"
#include "engine/animation/animator.h"
#include "engine/animation/animator_controller.h"
#include "engine/assets/catalogue.h"
#include "engine/navigation/navigation_obstacle.h"
#include "engine/physics/colliders.h"
#include "engine/render/renderers/outline.h"
#include "game/homebase/buildings/building_component.h"
#include "game/homebase/buildings/ui_placement_component.h"

namespace Game::Buildings {

using Engine::AnimationClip;
using Engine::GameObject;
using Engine::Pose;

static constexpr float hoverHeight = 0.6f, wallThickness = 0.6f;

// The poses find their target by name, so "Lift" must match the child that AddLook creates.
static const Engine::Asset<Engine::AnimatorController> buildingMotions("Animators/Building", [] {
  const Pose standing = Pose().Move("Lift", {0, 0, 0}), lifted = Pose().Move("Lift", {0, 0.45, 0});
  // Width and height change against each other, which nearly keeps the volume: 1.06 * 0.86 * 1.06
  // is about 0.97, and 0.96 * 1.14 * 0.96 about 1.05.
  const Pose squashed = standing.Scale("Lift", {1.06, 0.86, 1.06}),
             stretched = standing.Scale("Lift", {0.96, 1.14, 0.96});

  auto controller = std::make_shared<Engine::AnimatorController>();
  controller->AddTriggers({"toLift", "toLand", "toRotate", "toReveal"});
  controller->AddIntegers({"builderId"});
  Engine::AnimatorLayer& layer = controller->AddLayer("Body");
  auto& stand = layer.AddState("Stand");
  auto& hover = layer.AddState(
      "Hover", AnimationClip::Loop("Hover", 1.4f).Key(0, lifted).Key(0.7f, Pose().Move("Lift", {0, hoverHeight, 0})));
  // Ends in the pose with which Hover begins, so the change at its end shows no jump.
  auto& turn =
      layer.AddState("Turn", AnimationClip::Once("Turn", 0.2f).Key(0, lifted.Scale("Lift", 0.85f)).Key(0.2f, lifted));
  auto& land =
      layer.AddState("Land", AnimationClip::Once("Land", 0.4f).Key(0, lifted).Key(0.12f, squashed).Key(0.4f, standing));
  auto& rise = layer.AddState("Rise", AnimationClip::Once("Rise", 0.8f)
                                          .Key(0, standing.Scale("Lift", {0.8, 0.1, 0.8}))
                                          .Key(0.35f, stretched)
                                          .Key(0.55f, squashed)
                                          .Key(0.8f, standing));
  layer.AnyGoesTo(hover).When("toLift");
  layer.AnyGoesTo(land).When("toLand").Over(0.05f);
  // No blending here: the first key, shrunk to 0.85, has to show at once to be noticed within 0.2
  // seconds.
  layer.AnyGoesTo(turn).When("toRotate").Over(0);
  layer.AnyGoesTo(rise).When("toReveal").Over(0);
  turn.GoesTo(hover).AtEnd();
  land.GoesTo(stand).AtEnd();
  rise.GoesTo(stand).AtEnd();
  return controller;
});

// Keeps the plot's far edge on the edge of the anchor cell, whatever the width. A width of 6 gives
// -2, so the plot reaches from -5 to 1, and 1 is half a cell.
static Vector3 MiddleOf(const Trade& trade) {
  const float away = (cellSize - trade.Width()) / 2;
  return {away, 0, away};
}

// Lower than the roof, so that a tap just behind a building finds what stands there.
static GameObject& AddPlot(GameObject& turned, const Trade& trade, float height) {
  GameObject& plot = Kit::AddPart(turned, "Plot", {MiddleOf(trade)});
  // Leaves a gap of 0.25 on either side, so neighbouring plots don't touch.
  const float width = trade.Width() - 0.5f;
  const Vector3 size{trade.IsWallPiece() ? wallThickness : width, 0.65f * height,
                     trade.IsWallPiece() ? trade.WallLength : width};
  auto& collider = plot.Add<Engine::BoxCollider>();
  collider.SetSize(size);
  collider.SetCenter({0, size.y / 2, 0});
  // Takes the collider's box, so what can be tapped and what is walked around stay the same.
  plot.Add<Engine::NavigationObstacle>().SetShape(Engine::NavigationObstacle::Form::Box, size, collider.Center());
  ClearUndergrowth(plot, trade.IsWallPiece() ? 0.5f : trade.Width());
  return plot;
}

// A wall that is lifted hovers, and a tap anywhere on it tears it down.
static void AddTouchableBody(GameObject& shownWhileMoved, float length, float height) {
  // Reaches the wall's top at the highest point of Hover: a height of 2 gives 2.6.
  const float top = height + hoverHeight;
  auto& collider = shownWhileMoved.AddChild("Body").Add<Engine::BoxCollider>();
  collider.SetSize({wallThickness, top, length});
  collider.SetCenter({0, top / 2, 0});
}

static void AddLook(BuildingComponent& building, GameObject& plot, const Trade& trade, const Style& style) {
  GameObject& lift = plot.AddChild("Lift");
  GameObject& model = Kit::Place(lift, trade.ModelOf(style), {.Turn = towardsCamera});
  if (trade.Enliven) trade.Enliven({model, AddWorkShow(model)}, style);
  if (trade.DrawGoods) ShowWhileReady(building, Kit::Place(model, trade.GoodsOf(style)));

  auto& outline = lift.Add<Engine::Outline>();
  outline.SetEnabled(false);
  outline.ShowThroughThings();
  // Both fields hold the same outline, so switching one switches the other.
  building.outline = building.RootOutline = outline;
  building.AnimatorBulding = building.Object().Add<Engine::Animator>();
  building.AnimatorBulding->SetController(buildingMotions.Get());
}

static void AddAnchors(GameObject& root, GameObject& plot, const Trade& trade, float height) {
  auto& anchors = root.Add<UIPlacementComponent>();
  anchors.UIPlacementAnchor = UIPlacementAnchor::manual;
  // Up to a height of 3 the anchor sits on the top, above that it lags behind: 5 gives 4.2.
  anchors.TopUIPlacement = Kit::AddPart(plot, "Top", {{0, std::min(height, 0.6f * height + 1.2f), 0}});
  anchors.BottomUIPlacement = Kit::AddPart(plot, "Bottom", {{0, -0.6f * trade.Width(), 0}});
}

void AddBuilding(GameObject& root, const Trade& trade, const Style& style) {
  const float height = Kit::MeshOf(trade.ModelOf(style))->Bounds().max.y;
  auto& building = root.Add<BuildingComponent>();
  building.BuildingVisual = root.AddChild("Visual");
  GameObject& plot = AddPlot(*building.BuildingVisual, trade, height);
  AddLook(building, plot, trade, style);
  AddAnchors(root, plot, trade, height);
  AddEffects(building, plot, trade.Cells);
  if (trade.IsWallPiece()) {
    // arrowsEditMode is dereferenced, so it must be set by now.
    AddTouchableBody(*building.arrowsEditMode, trade.WallLength, height);
  } else {
    building.BuildingConstruction = root.AddChild("Construction");
    building.BuildingConstruction->SetActive(false);
    // The site counts as 2 high, whatever the finished model measures, so its collider is 1.3
    // high.
    AddSite(AddPlot(*building.BuildingConstruction, trade, 2), trade.Cells);
  }
  // Comes last, so that the trade finds visual, outline and animator in place.
  if (trade.Equip) trade.Equip(building, style);
}

// Searches below the visual only, because the construction site has a child named "Plot" too. The
// building must have come from AddBuilding.
GameObject& PlotOf(const BuildingComponent& building) {
  return *building.BuildingVisual->FindChild("Plot");
}

}  // namespace Game::Buildings
