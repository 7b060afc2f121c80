/*
 * Keeps a body as a flat list of named bones, each with an offset from its parent. From it come
 * positions at rest, by adding offsets up to the root, and a tree of objects below a figure.
 * Parents are looked up by name, so no two bones may share one.
 */
#include "content/kit/skeleton.h"

#include <algorithm>
#include <stdexcept>

namespace Game::Kit {

Skeleton::Skeleton(const Physique& physique)
    : bones_{{"Skeleton", "", {0, 0, 0}},
             {"Hips", "Skeleton", physique.Hips},
             {"Waist", "Hips", {0, 0, 0}},
             {"Torso", "Waist", {0, 0, 0}},
             {"Head", "Torso", physique.Neck}} {
  for (const std::string side : {"Right", "Left"}) {
    // Only x is flipped. The lower bones hang straight down from their parents and need no mirror.
    const Vector3 mirror{side == "Right" ? 1 : -1, 1, 1};
    bones_.insert(bones_.end(), {{side + "Arm", "Torso", physique.Shoulder * mirror},
                                 {side + "Forearm", side + "Arm", {0, -physique.UpperArm, 0}},
                                 {side + "Hand", side + "Forearm", {0, -physique.Forearm, 0}},
                                 {side + "Thigh", "Hips", physique.Groin * mirror},
                                 {side + "Shin", side + "Thigh", {0, -physique.Thigh, 0}},
                                 {side + "Foot", side + "Shin", {0, -physique.Shin, 0}}});
  }
}

Vector3 Skeleton::PositionOf(std::string_view bone) const {
  const auto found = std::ranges::find(bones_, bone, &Bone::name);
  if (found == bones_.end()) throw std::invalid_argument("The skeleton has no bone " + std::string(bone));
  // No bone is turned at rest, so offsets just add up: the default hands hang at 0.72 + 0.5 - 0.27
  // - 0.29 = 0.66 metres.
  return found->parent.empty() ? found->offset : PositionOf(found->parent) + found->offset;
}

Engine::GameObject& Skeleton::AddTo(Engine::GameObject& figure) const {
  Engine::GameObject& root = figure.AddChild(bones_.front().name);
  for (const Bone& bone : bones_) {
    // A parent must exist by now, or PartOf throws. The search starts at the new root, so
    // like-named objects elsewhere in the figure are not taken.
    if (!bone.parent.empty()) PartOf(root, bone.parent).AddChild(bone.name).Transform.SetLocalPosition(bone.offset);
  }
  return root;
}

static Engine::GameObject* FindPart(Engine::GameObject& root, std::string_view name) {
  if (root.Name == name) return &root;
  for (const auto& child : root.Children()) {
    if (Engine::GameObject* part = FindPart(*child, name)) return part;
  }
  return nullptr;
}

Engine::GameObject& PartOf(Engine::GameObject& root, std::string_view name) {
  if (Engine::GameObject* part = FindPart(root, name)) return *part;
  throw std::invalid_argument(root.Name + " has no part " + std::string(name));
}

}  // namespace Game::Kit
