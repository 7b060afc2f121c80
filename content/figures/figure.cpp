/*
 * Keeps the figures by name and builds them on demand. Constructing a Figure enters its kind, its
 * body model, a template and a portrait; the latter two hold only the name and go through
 * AddFigure, which looks the kind up again. AddFigure assembles skeleton, anchors, body and
 * animator in that order, because later steps find bones by name. The remaining functions serve
 * menus and weapons.
 */
#include "content/figures/figure.h"

#include <map>

#include "content/figures/clips/weapon_clips.h"
#include "content/figures/figure_kind.h"
#include "content/figures/visuals.h"
#include "engine/render/renderers/skinned_renderer.h"
#include "engine/scene/scene.h"

namespace Game::Figures {

using Engine::AnimatorController;
using Engine::GameObject;

static std::map<std::string, FigureKind, std::less<>>& FigureKinds() {
  // Made on the first call, so a Figure constructed during static initialization finds it ready
  // whatever the order of source files. std::less<> allows a search by string_view.
  static std::map<std::string, FigureKind, std::less<>> kinds;
  return kinds;
}

// Controllers never change, so they outlast a game as the code that describes them does.
static std::shared_ptr<const AnimatorController> ControllerFor(Repertoire (*plays)()) {
  // Keyed by the function, so kinds with the same Plays share one controller, and plays() runs
  // once for each function.
  static std::map<Repertoire (*)(), std::shared_ptr<const AnimatorController>> controllers;
  auto& controller = controllers[plays];
  if (!controller) controller = MakeController(plays());
  return controller;
}

static void AddAnchors(GameObject& skeleton) {
  // Turns what is held by 90 degrees about x; the -90 in Hold's conversion relies on it, so the
  // two must change together.
  const Kit::Placement inFist{.Turn = {90, 0, 0}};
  Kit::AddPart(Kit::PartOf(skeleton, "RightHand"), "WeaponHand", inFist);
  Kit::AddPart(Kit::PartOf(skeleton, "LeftHand"), "OffHand", inFist);
  Kit::AddPart(Kit::PartOf(skeleton, "Head"), "FlashlightBone", {{0, 0.4f, 0.3f}});
  Kit::AddPart(skeleton, "CameraBone", {{0, 1, 0}});
}

Figure::Figure(const FigureKind& kind) {
  // A second kind under a name already entered is ignored here, as emplace keeps the first.
  FigureKinds().emplace(kind.Name, kind);
  // Copies the name alone, since kind is a reference that may be gone by the time a template or
  // portrait is built.
  const auto build = [name = kind.Name](GameObject& root) { AddFigure(root, name); };
  if (kind.Body) const Kit::Model body(kind.Name, kind.Body, kind.Physique);
  const Engine::Template visual("Figures/" + kind.Name, [build](GameObject& root) {
    build(root);
    AddVisualComponents(root);
  });
  const Kit::PictureOfModel portrait("2d/Portraits/" + kind.Name, build,
                                     {.From = {0.22f, 0.2f, 1}, .Frame = kind.Face});
}

std::vector<std::string> FigureNames() {
  std::vector<std::string> names;
  for (const auto& [name, kind] : FigureKinds()) names.push_back(name);
  return names;
}

Engine::Animator& AddFigure(GameObject& root, std::string_view name) {
  const auto found = FigureKinds().find(name);
  // Thrown before root is touched, so an unknown name leaves the object as it was.
  if (found == FigureKinds().end()) throw std::invalid_argument("There is no figure " + std::string(name));
  const FigureKind& kind = found->second;

  GameObject& skeleton = Kit::Skeleton(kind.Physique).AddTo(root);
  skeleton.Transform.SetLocalScale(Vector3(kind.Scale));
  AddAnchors(skeleton);
  if (kind.Body) ShowOnBones(root.AddChild("Body"), name, root);
  // Runs after bones, anchors and body are in place, so it can attach things to them.
  if (kind.Complete) kind.Complete(root);

  auto& animator = root.Add<Engine::Animator>();
  animator.SetController(ControllerFor(kind.Plays));
  return animator;
}

void ShowOnBones(GameObject& object, std::string_view model, GameObject& figure) {
  auto& renderer = object.Add<Engine::SkinnedRenderer>();
  renderer.SetMesh(Kit::MeshOf(model));
  renderer.BindTo(Kit::PartOf(figure, "Skeleton"));
}

std::shared_ptr<const AnimatorController> PosingController() {
  const auto controller = std::make_shared<AnimatorController>();
  // Must be the same name that ByGrip gets below, as the blend reads its grip number from it.
  controller->AddFloats({"WeaponEquippedType"});
  controller->AddLayer("Body").AddState("Idle", StandingAtEase());
  controller->AddLayer("Carry").AddState("Posing", ByGrip("WeaponEquippedType", PosingWith));
  return controller;
}

GameObject& PutInHand(GameObject& figure, std::string_view model) {
  return Kit::Place(Kit::PartOf(figure, "WeaponHand"), model, {}, "Figure");
}

Vector3 MuzzleOf(std::string_view model) {
  const auto mesh = Kit::MeshOf(model);
  // Averages the points within 0.01 of the greatest z. For a round barrel that gives the middle of
  // its mouth, not a spot on the rim.
  Vector3 sum(0);
  float count = 0;
  for (const Vector3 position : mesh->Data().Positions) {
    if (position.z < mesh->Bounds().max.z - 0.01f) continue;
    sum += position;
    ++count;
  }
  return sum / count;
}

}  // namespace Game::Figures
