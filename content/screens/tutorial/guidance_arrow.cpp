#include "content/kit/model.h"
#include "engine/scene/scene.h"
#include "game/tutorial/arrow_guidance.h"

namespace Game {

// Three chevrons that lie on the ground before the player's feet, the farthest one largest.
static const Kit::Model guidanceArrowModel("GuidanceArrow", [](Kit::Shape& shape) {
  for (const float step : {0.0f, 1.0f, 2.0f}) {
    const float arm = 0.4f + 0.12f * step;
    const Kit::Paint amber = Kit::Glowing(Kit::Paint(0xF08A24).Towards(0xFFD25E, step / 2));
    shape.BothSides([&] {
      shape.Box({arm * 0.28f, 0, 1.1f + 0.42f * step}, {0.15f, 0.04f, arm}, amber, {.Bevel = 0, .Turn = {0, -45, 0}});
    });
  }
});

static const Engine::Template guidanceArrow("ArrowGuidancePlayer", [](Engine::GameObject& root) {
  root.Add<ArrowGuidance>();
  Kit::Show(root, "GuidanceArrow");
});

}  // namespace Game
