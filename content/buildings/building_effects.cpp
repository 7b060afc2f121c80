/*
 * Draws and assembles what a building shows while it is built, upgraded, at work, ready or
 * destroyed. Models are made once under a name, and Kit::Place refers to them by that name.
 * AddEffects fills a building's effect slots with templates, each of which runs one of the Add
 * functions for the building's size in cells. What moves while a building works belongs to its
 * model: AddWorkShow marks it, and the working effect finds the mark and switches it.
 * ShowWhileReady ties finished goods to the states of the building's graph.
 */
#include "content/buildings/building_effects.h"

#include "content/buildings/measures.h"
#include "content/buildings/trade.h"
#include "content/weapons/bursts.h"
#include "content/weapons/flat_shapes.h"
#include "engine/assets/catalogue.h"
#include "engine/graph/graph_owner.h"
#include "engine/scene/scene.h"
#include "game/homebase/buildings/building_component.h"
#include "game/profile/buildings/production_resources_instance.h"
#include "game/profile/buildings/queue_building_instance.h"

namespace Game::Buildings {
namespace {

using Engine::GameObject;

constexpr Engine::Color triumphGold = Engine::Rgb(0xFFD860);

// Half the side of a square of so many cells, so the distance from its middle to an edge.
float ReachOf(int cells) {
  return cellSize * static_cast<float>(cells) / 2;
}

// One side of a square.
void DrawScaffoldSide(Shape& shape, float reach, float height) {
  DrawBeam(shape, {reach, 0, -reach}, {reach, height + 0.6f, -reach}, 0.13, Palette::paleWood);
  DrawBeam(shape, {-reach, 0.2, -reach}, {reach, height, -reach}, 0.08, Palette::cutWood);
  DrawBeam(shape, {-reach - 0.2f, height, -reach}, {reach + 0.2f, height, -reach}, 0.11, Palette::paleWood);
  DrawBlock(shape, {0, height + 0.06f, 0.25f - reach}, {2 * reach, 0.06, 0.4}, Palette::cutWood);
}

void DrawScaffold(Shape& shape, int cells) {
  const float reach = ReachOf(cells) - 0.2f;
  // One side is drawn and repeated at four turns. The height grows with the reach, so that larger
  // buildings get taller scaffolds.
  shape.Around(4, [&] { DrawScaffoldSide(shape, reach, 0.6f + 0.55f * reach); });
  DrawFlag(shape, {reach, 1 + 0.55f * reach, -reach}, 1.1, Palette::amberCloth);
}

// Drawn around its own foot, so that the site can put it in a corner. The rope hangs from near the
// tip of the arm, and the load shares its x and z; all three must be moved together.
void DrawCrane(Shape& shape) {
  DrawBlock(shape, {0, 0, 0}, {0.2, 3.3, 0.2}, Palette::wood);
  DrawBeam(shape, {0.5, 2.85, -0.4}, {-1.6, 3.3, 1.2}, 0.15, Palette::paleWood);
  DrawBeam(shape, {0, 2, 0}, {-0.8, 3.1, 0.6}, 0.1);
  DrawBeam(shape, {-1.5, 3.25, 1.12}, {-1.5, 2.2, 1.12}, 0.04, Palette::hemp);
  DrawStack(shape, {-1.5, 1.9, 1.12}, {1.1, 0.12, 0.22}, 3, Palette::cutWood);
}

// Drawn for two cells a side.
void DrawSite(Shape& shape) {
  DrawYard(shape, 3.8, {});
  DrawMasonry(shape, {0, 0, -0.3}, {2.7, 0.34, 2.2}, fieldstone);
  DrawBlock(shape, {0.3, 0.34, -0.3}, {1.7, 0.05, 1.8}, Palette::paleWood);
  DrawMasonry(shape, {0.3, 0.34, -1.25}, {2.1, 0.64, 0.3}, fieldstone);
  for (const float end : {-1.25f, 0.65f}) {
    shape.BothSides([&] {
      DrawBeam(shape, {1.2, 0.3, end}, {1.2, 1.6, end}, 0.16, Palette::cutWood);
      // Only the end at the back gets rafters, so the front stays open to view.
      if (end < 0) DrawBeam(shape, {1.4, 1.45, end}, {0, 2.5, end}, 0.15, Palette::cutWood);
    });
  }
  shape.BothSides([&] { DrawBeam(shape, {1.2, 1.55, -1.45}, {1.2, 1.55, 0.85}, 0.14, Palette::cutWood); });
  shape.At({{1.55, 0, -1.5}}, [&] { DrawCrane(shape); });
  DrawStack(shape, {0.8, 0, 1.35}, {1.5, 0.12, 0.3}, 4, {Palette::paleWood, Palette::cutWood});
  DrawStack(shape, {-1.1, 0, 1.35}, {0.5, 0.22, 0.32}, 3, fieldstone);
  DrawFlag(shape, {-1.2, 1.5, -1.25}, 1.2, Palette::amberCloth);
}

const Kit::Model siteModel("BuildingSite", DrawSite);
const Kit::Model malletModel("BuildersMallet", [](Shape& shape) {
  DrawBeam(shape, {0, 0, 0}, {0, 0, 0.9}, 0.1, Palette::redCloth);
  shape.Box({0, 0, 0.9}, {0.3, 0.52, 0.3}, Palette::steel);
});
const Kit::Model moveArrowModel("MoveArrow", [](Shape& shape) {
  // The plate is drawn upright in two dimensions and turned by 90 degrees to lie flat.
  shape.At({.Turn = {90, 0, 0}}, [&] {
    shape.Plate({{-0.25, 0}, {0.25, 0}, {0.25, 0.35}, {0.55, 0.35}, {0, 0.95}, {-0.55, 0.35}, {-0.25, 0.35}},
                Kit::Glowing(0xFFF4D8), {.Middle = {0, 0.45}, .Edge = Kit::Glowing(0xF0A030)});
  });
});

// The size is part of the name, which AddUpgradeWorks puts together in the same way. Scaffolds are
// made for 1 to 4 cells a side; a larger building needs another entry in the array below.
Kit::Model ScaffoldModel(int cells) {
  return {"Scaffold" + std::to_string(cells), [cells](Shape& shape) { DrawScaffold(shape, cells); }};
}
const std::array scaffoldModels{ScaffoldModel(1), ScaffoldModel(2), ScaffoldModel(3), ScaffoldModel(4)};

void AddBuildersDust(GameObject& parent, int cells) {
  Engine::ParticleSystem& dust = Armoury::AddClouds(parent, 0.9f * ReachOf(cells), Engine::Rgb(0xE8D8B8, 0.5f));
  Armoury::KeepComing(dust, 5);
  dust.SetStartLifetime({1, 1.5f});
}

// A burst of so many stars from a disc just within the plot, thrown upwards in a narrow cone. They
// grow quickly, then shrink to 0.3 of their size. Callers may change the result, as
// AddReadyGlitter does.
Engine::ParticleSystem& AddStars(GameObject& parent, int count, int cells) {
  auto& stars = Armoury::AddBurst(parent, "Stars", count, {0.8f, 1.4f}, {{0, 1.2, 0}, {-90, 0, 0}});
  Armoury::Draw(stars, Armoury::Star(), Engine::ParticleFacing::Camera);
  stars.Emitter = {.Radius = 0.9f * ReachOf(cells), .ConeAngle = 15};
  stars.StartSpeed = {1.5f, 4.5f};
  stars.StartSize = {0.2f, 0.42f};
  stars.Spin = {-200, 200};
  stars.Drag = 1;
  stars.StartColor = triumphGold;
  stars.SizeOverLife = Engine::Curve::Through({{0, 0}, {0.2f, 1}, {1, 0.3f}});
  return stars;
}

void AddTriumph(GameObject& parent, int cells) {
  Armoury::AddClouds(parent, 1.3f * ReachOf(cells), Armoury::dustColor);
  // The smallest pieces, such as walls, get dust only. From two cells on, the stars grow with the
  // size: 20 for two cells, 30 for three.
  if (cells == 1) return;
  Armoury::AddShockWave(parent, 1.7f * ReachOf(cells), triumphGold);
  AddStars(parent, 10 * cells, cells);
}

void AddCollapse(GameObject& parent, int cells) {
  Armoury::AddClouds(parent, 1.3f * ReachOf(cells), Armoury::dustColor);
  Armoury::AddChips(parent, 12 * cells, 0.3f, Palette::logs);
}

void AddUpgradeWorks(GameObject& parent, int cells) {
  Kit::Place(parent, "Scaffold" + std::to_string(cells), {.Turn = towardsCamera});
  AddBuildersDust(parent, cells);
}

void AddReadyGlitter(GameObject& parent, int cells) {
  // A burst of none, as the stars are to come steadily and not all at once; they also fly more
  // slowly than in a triumph.
  Engine::ParticleSystem& stars = AddStars(parent, 0, cells);
  Armoury::KeepComing(stars, 3);
  stars.StartSpeed = {1, 2};
}

// Has no behaviour of its own: it marks the object that WorkSwitch looks for.
class WorkShow final : public Engine::Component {};

// The effect that stands for work: what there is to see belongs to the model, and is only switched from here.
class WorkSwitch final : public Engine::Component {
  void OnEnabled() override { Switch(true); }
  // Asked anew in each frame, because the work may run out while the effect is still there.
  void OnFrame() override { Switch(HasWorkLeft()); }
  void OnDisabled() override { Switch(false); }

  // The effect lasts until somebody collects what is finished.
  bool HasWorkLeft() const {
    const auto* workshop =
        dynamic_cast<const QueueBuildingInstance*>(Object().GetAbove<BuildingComponent>()->Instance().get());
    // A building without a queue counts as at work for as long as the effect lasts.
    return !workshop || workshop->HasWorkLeft();
  }
  void Switch(bool isAtWork) {
    // The search includes inactive objects, since AddWorkShow leaves its object switched off.
    // Until something is found it is repeated at each call, and a model without such a part is
    // left as it is.
    if (!show_) show_ = Object().Parent()->Parent()->GetBelow<WorkShow>(GameObject::Which::All);
    if (show_) show_->Object().SetActive(isAtWork);
  }

  Engine::Ref<WorkShow> show_;
};

BuildingComponent::Template Effect(std::string name, void (*add)(GameObject&, int cells), int cells) {
  return Engine::Template::Unlisted(std::move(name), [=](GameObject& root) { add(root, cells); });
}

// It is made at the building's anchor, and ends by itself.
BuildingComponent::Template LooseEffect(std::string name, void (*add)(GameObject&, int cells), int cells,
                                        Vector3 middle) {
  return Engine::Template::Unlisted(std::move(name), [=](GameObject& root) {
    // This particle system is here for its stop action, which destroys the root when the effect is
    // over.
    root.Add<Engine::ParticleSystem>().StopAction = Engine::ParticleStopAction::Destroy;
    add(Kit::AddPart(root, "Plot", {middle}), cells);
  });
}

GameObject& AddMoveArrows(GameObject& plot, int cells) {
  GameObject& arrows = plot.AddChild("Arrows");
  // Hidden until the building is being moved.
  arrows.SetActive(false);
  for (const float heading : {0.f, 90.f, 180.f, 270.f}) {
    const Vector3 turn{0, heading, 0};
    // The same point in front of the plot is turned along with its arrow, so each arrow lies just
    // outside one edge.
    Kit::Place(arrows, "MoveArrow", {Engine::FromAngles(turn) * Vector3(0, 0.25, ReachOf(cells) + 0.2f), turn});
  }
  return arrows;
}

}  // namespace

void AddSite(GameObject& plot, int cells) {
  // The site is drawn for two cells, so that size has scale 1. Four cells double the ground plan,
  // but the height stops at 1.5 times.
  const float scale = static_cast<float>(cells) / 2;
  GameObject& site =
      Kit::Place(plot, "BuildingSite", {{0, 0, 0}, towardsCamera, {scale, std::min(scale, 1.5f), scale}});
  Beat(site, Kit::Place(site, "BuildersMallet", {{0.3, 1.88, 0.65}, {0, 90, 0}}), 55);
  // Hung on the plot and not on the scaled site, because the dust already goes by the number of
  // cells.
  AddBuildersDust(plot, cells);
}

void AddEffects(BuildingComponent& building, GameObject& plot, int cells) {
  building.InUseGameObject = plot.AddChild("Effects");
  building.arrowsEditMode = AddMoveArrows(plot, cells);
  building.VFX_UpgradeStart = Effect("UpgradeStart", AddCollapse, cells);
  building.VFX_BuildingUpgrade = Effect("Upgrading", AddUpgradeWorks, cells);
  // An upgrade and a piece of work that are finished look the same, so they share one template.
  building.VFX_UpgradeReady = building.VFX_InUseReady = Effect("Ready", AddReadyGlitter, cells);
  building.VFX_UpgradeReveal = Effect("Upgraded", AddTriumph, cells);
  building.VFX_InUseStart = Effect(
      "WorkStart", [](GameObject& root, int size) { Armoury::AddClouds(root, ReachOf(size), Armoury::dustColor); },
      cells);
  building.VFX_BuildingInUse = Effect("Working", [](GameObject& root, int) { root.Add<WorkSwitch>(); }, cells);
  building.VFX_InUseReveal = Effect("Collected", [](GameObject& root, int size) { AddStars(root, 10, size); }, cells);
  // A loose effect starts at the building's anchor, so the middle of the plot has to be passed
  // along.
  building.RevealVFX = LooseEffect("Revealed", AddTriumph, cells, plot.Transform.LocalPosition());
  building.DestroyVFX = LooseEffect("Collapse", AddCollapse, cells, {0, 0, 0});
}

GameObject& AddWorkShow(GameObject& model) {
  GameObject& show = model.AddChild("AtWork");
  // Off from the start; WorkSwitch turns it on when work begins.
  show.SetActive(false);
  show.Add<WorkShow>();
  return show;
}

// The handler keeps references to the building and the goods, so the building must live as long as
// the goods that the subscription is tied to.
void ShowWhileReady(BuildingComponent& building, GameObject& goods) {
  goods.SetActive(false);
  auto& owner = building.Object().Add<Engine::GraphOwner>();
  // Subscribed before the graph starts, so that the states it enters at once are heard too.
  owner.StateEntered.Subscribe(goods, [&building, &goods](const std::string& state) {
    // In two of the states the goods are shown and in the others hidden. Start alone says nothing
    // about them, so there the building's production is asked.
    if (state != "Start") return goods.SetActive(state == "State03" || state == "State05");
    // Anew after each look at the map and each upgrade, of which the badge that sends the others knows nothing.
    const auto& instance = building.Instance();
    auto* production = instance ? instance->ProductionResourcesInstance() : nullptr;
    // Without an instance or production the goods stay as they were, which is hidden at first.
    if (production) goods.SetActive(production->HasResourcesReadyToCollect());
  });
  owner.Start(*Engine::Catalogue::Find<Engine::BehaviourGraph>("Building"));
  building.fsmOwner = owner;
}

}  // namespace Game::Buildings
