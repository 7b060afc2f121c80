// What the tutorial points with. All of them send out rings, which the eye finds at the edge of its sight.
#include "content/screens/tutorial/markers.h"

#include <algorithm>

#include "content/theme/theme.h"
#include "engine/scene/frame_loop.h"
#include "engine/ui/events/seen_controls.h"
#include "engine/ui/graphics/shape_sprite.h"
#include "game/hud/base/main_currency_container.h"
#include "game/tutorial/guide/guide.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/ui_binder_component.h"
#include "game/ui/look/world_label.h"

namespace Game::Theme {
namespace {

using Engine::Shape;
using Engine::ShapeSprite;

constexpr float dotSize = 26;
constexpr float dotShine = 4;  // around it, where no letter can be read
constexpr float beatSeconds = 1.2f;

// A ring that grows away from the marker's edge and fades, again and again.
class Ripple final : public Engine::UiComponent {
 public:
  float Reach = 0;
  float Phase = 0;  // of a beat

 private:
  void OnFrame() override {
    Phase = std::fmod(Phase + Engine::Time::Delta() / beatSeconds, 1.0f);
    const float distance = Reach * (1 - (1 - Phase) * (1 - Phase));
    Rectangle().SetOffsets({-distance, -distance}, {distance, distance});
    Object().Get<Engine::Image>()->Color.a = 1 - Phase;
  }
};

// Swings to and fro, as the thumb is to do.
class Sway final : public Engine::UiComponent {
  void OnFrame() override {
    angle_ += Engine::Time::Delta() * glm::pi<float>() / beatSeconds;
    Rectangle().SetAnchoredPosition(Engine::Vector2(std::sin(angle_), std::sin(2 * angle_) / 2) * 44.0f);
  }
  float angle_ = 0;
};

Shape Rim(float width) {
  return {.Corners = Shape::round, .Border = width, .BorderColor = Palette::amberBorder};
}

Shape Shine(float strength, float reach) {
  return {.Top = Engine::WithAlpha(Palette::amber.Bottom, strength),
          .Corners = Shape::round,
          .Softness = reach,
          .Glows = true,
          .Spread = reach / 3};
}

void AddRipples(const Piece& marker, float reach) {
  for (const float phase : {0.0f, 0.5f}) {
    auto& ripple = marker.Decoration(ShapeSprite::Of({Rim(3)}), "Ripple").Object().Add<Ripple>();
    ripple.Reach = reach;
    ripple.Phase = phase;
  }
}

void AddBead(const Piece& place) {
  const Shape edge{.Top = Palette::letterOutline, .Corners = Shape::round, .Spread = 2};
  Shape bead = Rim(2.5f);
  bead.Top = Palette::amber.Top;
  bead.Bottom = Palette::amber.Bottom;
  place.Decoration(ShapeSprite::Of({Shine(0.7f, 24), edge, bead}), "Bead");
}

Piece Glow(Engine::GameObject& root, float reach) {
  const Piece glow = Piece(root).Cover().Untouchable();
  glow.Decoration(ShapeSprite::Of({Shine(0.3f, 30), Rim(4)}), "Shine");
  AddRipples(glow, reach);
  return glow;
}

// Around the whole of the control on whose corner the dot sits, so that nobody takes the corner for a button.
class TargetOutline final : public Engine::UiComponent {
  void OnLateFrame() override {
    const Engine::GameObject& dot = *Object().Parent();
    const auto* target = dot.Get<UiBinderComponent>() ? nullptr : dot.Parent()->Get<Engine::RectTransform>();
    auto& image = *Object().Get<Engine::Image>();
    image.SetEnabled(target != nullptr);
    if (!target) return;  // it follows an object of the world

    const Engine::Rect area = target->Area().Moved(-Engine::Vector2(dot.Transform.LocalPosition()));
    Rectangle().SetSize(area.Size());
    Rectangle().SetAnchoredPosition(area.Centre());
    if (!image.Sprite) image.Sprite = OutlineOf(*target);
    beat_ += Engine::Time::UnscaledDelta() * glm::two_pi<float>() / beatSeconds;
    image.Color.a = 0.6f + 0.4f * std::cos(beat_);
  }

  static SharedSprite OutlineOf(const Engine::RectTransform& target) {
    const auto* face = dynamic_cast<const Engine::Image*>(target.With.Graphic.Get());
    const auto* shapes = face ? dynamic_cast<const ShapeSprite*>(face->Sprite.get()) : nullptr;
    Shape outline = Rim(3);
    outline.Spread = 5;
    outline.Corners = outline.Spread + (shapes ? shapes->Shapes.front().Corners : 12);
    return ShapeSprite::Of({outline});
  }

  float beat_ = 0;
};

// Just inside its control: who touches the dot touches the control. It sits at the upper right, where neither the next
// tab nor the screen's edge cuts it, or farther down where a word or another button is in the way. Of what a list cuts
// off, the upper left may be all that is seen.
class AtEdgeOfTarget final : public Engine::UiComponent {
  void OnLateFrame() override {
    Engine::GameObject& control = *Object().Parent();
    const auto* target = Object().Get<UiBinderComponent>() ? nullptr : control.Get<Engine::RectTransform>();
    const std::optional<Engine::Rect> shown = target ? target->ScreenArea() : std::nullopt;
    if (!shown) return;
    const Engine::Rect area = target->Area(), within = area.Grown(-2);
    const float scale = shown->Width() / area.Width();
    const bool isWide = area.Width() > 1.5f * area.Height();
    const float x = within.Maximum.x - (isWide ? dotSize / 2 : 0);
    const Engine::Vector2 places[] = {{x, within.Maximum.y},
                                      within.Maximum,
                                      {within.Maximum.x, area.Centre().y},
                                      {x, within.Minimum.y},
                                      {2 * area.Centre().x - x, within.Maximum.y}};
    const Engine::Rect purses = SeenPurses();
    const auto hasRoom = [&](Engine::Vector2 place, float room) {
      const Engine::Vector2 centre = shown->Minimum + (place - area.Minimum) * scale;
      const Engine::Rect covered = Engine::Rect::Around(centre, Engine::Vector2(2 * room * scale));
      return Engine::IsReachedAt(centre, control) && covered.SharedWith(purses).IsEmpty() &&
             Engine::DistanceToWordsOf(control, centre) >= room * scale;
    };
    const auto* best = std::end(places);
    for (const float room : {dotSize / 2 + dotShine, dotSize / 2, 0.f}) {
      if (best != std::end(places)) break;
      best = std::ranges::find_if(places, [&](Engine::Vector2 place) { return hasRoom(place, room); });
    }
    Rectangle().SetAnchoredPosition((best == std::end(places) ? places[0] : *best) - area.Centre());
  }

  // They lie over every menu, and touches pass through them.
  static Engine::Rect SeenPurses() {
    const MainCurrencyContainer* purses = FindMainCurrencies();
    if (!purses || !purses->IsActive()) return {};
    return Engine::RectTransform::Of(purses->Object()).ScreenArea().value_or(Engine::Rect{});
  }
};

// The dot shows what a touch would reach now.
class HiddenWhereNothingIsTouched final : public Engine::UiComponent {
  void OnLateFrame() override {
    Object().Get<Engine::CanvasGroup>()->Alpha = Hub().TopInputBlocker->IsActive() || IsBehindPanel() ? 0 : 1;
  }

  // Over an object that a panel of the HUD covers, it would seem to mean the panel.
  bool IsBehindPanel() const {
    const std::optional<Engine::Rect> area = Rectangle().ScreenArea();
    return Object().Get<UiBinderComponent>() && area && CoversWorldLabels::AnyOver(*area);
  }
};

const Engine::Template tutorialDot("UI/TutorialDot", [](Engine::GameObject& root) {
  const Piece dot = Piece(root).Size(dotSize).CentreOn(Engine::Anchor::centre).Untouchable();
  dot.Object().Add<HiddenWhereNothingIsTouched>();
  dot.Object().Add<AtEdgeOfTarget>();
  dot.Decoration(nullptr, "Outline").Size(dotSize).CentreOn(Engine::Anchor::centre).Object().Add<TargetOutline>();
  AddRipples(dot, 20);
  AddBead(dot);
});
const Engine::Template tutorialGlow("UI/TutorialGlow", [](Engine::GameObject& root) { Glow(root, 20); });
const Engine::Template tutorialShootGlow("UI/TutorialShootGlow", [](Engine::GameObject& root) { Glow(root, 32); });
const Engine::Template tutorialMoveGlow("UI/TutorialMoveGlow", [](Engine::GameObject& root) {
  const Piece thumb = Glow(root, 24).Area("Thumb").Size(dotSize).CentreOn(Engine::Anchor::centre);
  thumb.Object().Add<Sway>();
  AddBead(thumb);
});

void AddNamesForTesters(TutorialManager& presenter, const Piece& layer) {
  const Piece panel = layer.Panel("RegisteredNames").Width(Measure::popup).Pin(Engine::Anchor::top).Hidden();
  presenter.RegisteredNameContainer = panel;
  presenter.ActiveMenuText = panel.Label().Verbatim();
  presenter.ActiveCategoryText = panel.Text().Verbatim();
  presenter.RegisteredNameText = panel.Prose().Verbatim();
}

}  // namespace

TutorialManager& AddTutorial(const Piece& screen) {
  const Piece layer = screen.Area("Tutorial").Cover().Untouchable();
  auto& presenter = layer.Object().Add<TutorialManager>();
  presenter.Markers = {{HighlightType::dot, tutorialDot.Address()},
                       {HighlightType::Glow, tutorialGlow.Address()},
                       {HighlightType::GlowMove, tutorialMoveGlow.Address()},
                       {HighlightType::GlowRun, tutorialGlow.Address()},
                       {HighlightType::GlowShoot, tutorialShootGlow.Address()}};
  layer.Object().Add<Guide>();
  AddNamesForTesters(presenter, layer);
  return presenter;
}

}  // namespace Game::Theme
