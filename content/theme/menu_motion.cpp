/*
 * Builds the animator controllers that bring menus in and out, and sets menus up to use them.
 * Sliding gives the menu its Animator and default animations, and adds the child that the clips
 * move by the name "Sliding". SlidingPanel adds a panel under one of the names in slidingPanels
 * and overwrites the choice of animations, so it has to come after Sliding, which would set them
 * back.
 */
#include "content/theme/menu_motion.h"

#include <array>

#include "engine/animation/animator.h"
#include "engine/animation/animator_controller.h"
#include "engine/ui/animated_properties.h"
#include "game/ui/menus/menu.h"

namespace Game::Theme {
namespace {

using Engine::AnimationClip;
using Engine::Pose;

constexpr float inSeconds = 0.24f, outSeconds = 0.14f;
constexpr float panelsApart = 0.06f;  // seconds
constexpr std::array slidingPanels{"FirstPanel", "SecondPanel", "ThirdPanel"};

Pose Faded(float alpha, std::string part = "") {
  return Pose().Set(std::move(part), Engine::UiProperty::groupAlpha, alpha);
}

// The outer ones wait beyond their sides, the middle one of three below.
Pose PanelAway(size_t place, size_t count) {
  constexpr float distance = 120;
  // Place 0 starts 120 to the left and the last place 120 to the right; the middle one of three
  // starts 60 below, half as far.
  const Engine::Vector3 side = place == 0           ? Engine::Vector3(-1, 0, 0)
                               : place + 1 == count ? Engine::Vector3(1, 0, 0)
                                                    : Engine::Vector3(0, -0.5f, 0);
  return Faded(0, slidingPanels[place]).Move(slidingPanels[place], side * distance);
}

AnimationClip ComingIn(float seconds) {
  return AnimationClip::Once("In", seconds)
      .Detail(0, Faded(0.2f))
      .Detail(inSeconds / 2, Faded(1))
      .Event(seconds, "OnAnimationInDone");
}

AnimationClip PanelsComingIn(size_t count) {
  // The clip lasts until the last panel has arrived: for three panels 0.24 + 2 * 0.06 = 0.36
  // seconds, with starts at 0, 0.06 and 0.12. The count must be at least 1, as count - 1 is
  // unsigned and would wrap.
  AnimationClip clip = ComingIn(inSeconds + panelsApart * static_cast<float>(count - 1));
  for (size_t place = 0; place < count; ++place) {
    const float start = panelsApart * static_cast<float>(place);
    const Pose there = Faded(1, slidingPanels[place]).Move(slidingPanels[place], {0, 0, 0});
    clip.Detail(start, PanelAway(place, count)).Detail(start + inSeconds, there, Engine::Ease::OutQuart);
  }
  return clip;
}

AnimationClip GoingOut(const Pose& there, const Pose& away) {
  return AnimationClip::Once("Out", outSeconds)
      .Key(0, there.With(Faded(1)))
      .Key(outSeconds, away.With(Faded(0)), Engine::Ease::InQuad)
      .Event(outSeconds, "prePopComplete");
}

std::shared_ptr<const Engine::AnimatorController> MenuMotion(const Pose& away, Engine::Ease arrival) {
  auto controller = std::make_shared<Engine::AnimatorController>();
  Engine::AnimatorLayer& layer = controller->AddLayer("Menu");
  layer.AddState("Still");
  // State and trigger both bear the text of the enum value, and the state can be entered from any
  // other.
  const auto play = [&](auto animation, const AnimationClip& clip, float blend) {
    const std::string name = ToText(animation);
    controller->AddTriggers({name.c_str()});
    layer.AnyGoesTo(layer.AddState(name, clip)).When(name).Over(blend);
  };
  play(MenuAnimationIn::OnePanelSlideIn, ComingIn(inSeconds).Key(0, away).Key(inSeconds, {}, arrival), 0);
  play(MenuAnimationIn::TwoPanelSlideIn, PanelsComingIn(2), 0);
  play(MenuAnimationIn::ThreePanelSlideIn, PanelsComingIn(3), 0);
  // Leaving blends over 0.04 seconds, since a menu may be closed while it is still arriving;
  // arrivals use no blend.
  play(MenuAnimationOut::BaseMenuOut, GoingOut({}, away), 0.04f);
  const Pose bothThere = Faded(1, slidingPanels[0]).With(Faded(1, slidingPanels[1]));
  play(MenuAnimationOut::BackpackMenuOut, GoingOut(bothThere, PanelAway(0, 2).With(PanelAway(1, 2))), 0.04f);
  return controller;
}

}  // namespace

Piece Sliding(Menu& menu, const Piece& parent, Arrival arrival) {
  // Both controllers are built on the first call and then shared by all menus, which is why they
  // are handed out as const.
  static const auto rising =
      MenuMotion(Pose().Move("Sliding", {0, -48, 0}).Scale("Sliding", 0.92f), Engine::Ease::OutBack);
  static const auto fromTheSide = MenuMotion(Pose().Move("Sliding", {120, 0, 0}), Engine::Ease::OutQuart);

  menu.menuAnimationIn = MenuAnimationIn::OnePanelSlideIn;
  menu.menuAnimationOut = MenuAnimationOut::BaseMenuOut;
  // The clips fade the menu through this group's alpha.
  menu.Object().Add<Engine::CanvasGroup>();
  menu.Object().Add<Engine::Animator>().SetController(arrival == Arrival::Rises ? rising : fromTheSide);
  return parent.Area("Sliding").Cover();
}

Piece SlidingPanel(Menu& menu, const Piece& place, size_t number) {
  constexpr std::array arrivals{MenuAnimationIn::OnePanelSlideIn, MenuAnimationIn::TwoPanelSlideIn,
                                MenuAnimationIn::ThreePanelSlideIn};
  // Panels are to be added in rising order, since the last call decides: number 1 leaves
  // TwoPanelSlideIn and BackpackMenuOut, number 2 then ThreePanelSlideIn and BaseMenuOut. A number
  // above 2 throws here, before it can index slidingPanels.
  menu.menuAnimationIn = arrivals.at(number);
  menu.menuAnimationOut = number == 1 ? MenuAnimationOut::BackpackMenuOut : MenuAnimationOut::BaseMenuOut;
  const Piece panel = place.Panel(slidingPanels[number]).Cover();
  // Its own group, because the panels fade one after the other, apart from the menu.
  panel.Object().Add<Engine::CanvasGroup>();
  return panel;
}

}  // namespace Game::Theme
