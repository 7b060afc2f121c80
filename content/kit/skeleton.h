#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "content/kit/paint.h"
#include "engine/scene/game_object.h"

namespace Game::Kit {

// The measures of a body, in metres; as they stand, the survivor's. Those of a limb are the right one's.
struct Physique {
  Vector3 Hips{0, 0.72f, 0};
  Vector3 Neck{0, 0.62f, 0.01f};     // from the hips
  Vector3 Shoulder{0.33f, 0.5f, 0};  // from the hips
  Vector3 Groin{0.14f, -0.02f, 0};   // from the hips
  float UpperArm = 0.27f;
  float Forearm = 0.29f;
  float Thigh = 0.32f;
  float Shin = 0.38f;
};

// The bones that all figures have, so that one clip and one piece of gear fit them all. A figure faces along z, and
// its limbs hang straight down.
//
//   Skeleton > Hips > Waist > Torso > Head
//                                   > RightArm > RightForearm > RightHand, and the left ones
//                   > RightThigh > RightShin > RightFoot, and the left ones
class Skeleton {
 public:
  explicit Skeleton(const Physique& physique = {});

  Vector3 PositionOf(std::string_view bone) const;  // at rest; throws std::invalid_argument for an unknown one
  Engine::GameObject& AddTo(Engine::GameObject& figure) const;  // answers the root bone

 private:
  struct Bone {
    std::string name;
    std::string parent;
    Vector3 offset;
  };
  std::vector<Bone> bones_;  // parents first
};

// The first object of that name on or below the root. Throws std::invalid_argument where there is none.
Engine::GameObject& PartOf(Engine::GameObject& root, std::string_view name);

}  // namespace Game::Kit
