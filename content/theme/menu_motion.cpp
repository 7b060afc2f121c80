#include "content/theme/menu_motion.h"

#include "engine/animation/animator.h"
#include "engine/animation/animator_controller.h"
#include "engine/ui/animated_properties.h"
#include "game/ui/menus/menu.h"

namespace Game::Theme {
namespace {

std::shared_ptr<const Engine::AnimatorController> MenuMotion(const Engine::Pose& away, Engine::Ease arrival) {
  constexpr float inSeconds = 0.24f, outSeconds = 0.14f;
  const auto faded = [](float alpha) { return Engine::Pose().Set("", Engine::UiProperty::groupAlpha, alpha); };
  const auto comeIn = Engine::AnimationClip::Once("In", inSeconds)
                          .Key(0, away)
                          .Key(inSeconds, {}, arrival)
                          .Detail(0, faded(0.2f))
                          .Detail(inSeconds / 2, faded(1))
                          .Event(inSeconds, "OnAnimationInDone");
  const auto goOut = Engine::AnimationClip::Once("Out", outSeconds)
                         .Key(0, faded(1))
                         .Key(outSeconds, away.With(faded(0)), Engine::Ease::InQuad)
                         .Event(outSeconds, "prePopComplete");

  auto controller = std::make_shared<Engine::AnimatorController>();
  Engine::AnimatorLayer& layer = controller->AddLayer("Menu");
  layer.AddState("Still");
  const Engine::AnimatorState& in = layer.AddState("In", comeIn);
  const Engine::AnimatorState& out = layer.AddState("Out", goOut);
  for (const char* trigger : {"OnePanelSlideIn", "TwoPanelSlideIn", "ThreePanelSlideIn"}) {
    controller->AddTriggers({trigger});
    layer.AnyGoesTo(in).When(trigger).Over(0);
  }
  for (const char* trigger : {"BackpackMenuOut", "BaseMenuOut"}) {
    controller->AddTriggers({trigger});
    layer.AnyGoesTo(out).When(trigger).Over(0.04f);
  }
  return controller;
}

}  // namespace

Piece Sliding(Menu& menu, const Piece& parent, Arrival arrival) {
  static const auto rising =
      MenuMotion(Engine::Pose().Move("Sliding", {0, -48, 0}).Scale("Sliding", 0.92f), Engine::Ease::OutBack);
  static const auto fromTheSide = MenuMotion(Engine::Pose().Move("Sliding", {120, 0, 0}), Engine::Ease::OutQuart);

  menu.menuAnimationIn = MenuAnimationIn::OnePanelSlideIn;
  menu.menuAnimationOut = MenuAnimationOut::BaseMenuOut;
  menu.Object().Add<Engine::CanvasGroup>();
  menu.Object().Add<Engine::Animator>().SetController(arrival == Arrival::Rises ? rising : fromTheSide);
  return parent.Area("Sliding").Cover();
}

}  // namespace Game::Theme
