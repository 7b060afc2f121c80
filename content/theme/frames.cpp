#include "content/theme/frames.h"

#include "engine/render/post/built_in_effects.h"
#include "engine/render/post/post_volume.h"
#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/canvas/canvas_scaler.h"
#include "engine/ui/ui_tweens.h"

namespace Game::Theme {
namespace {

// Fades its object in whenever that is shown, and lets it grow to its size. It has the object's scale to itself.
class Entrance final : public Engine::Component {
 public:
  float FirstScale = 1;

 private:
  void OnAdded() override { group_ = Object().Add<Engine::CanvasGroup>(); }
  void OnEnabled() override {
    Engine::Tweens::Kill(*group_);
    Engine::Tweens::Kill(Object());
    group_->Alpha = 0.2f;
    Object().Transform.SetLocalScale(Engine::Vector3(FirstScale));
    Engine::UiTweens::Fade(*group_, 1, {.Seconds = 0.14f, .IgnoresTimeScale = true});
    Engine::Tweens::Scale(Object(), 1.f, {.Seconds = 0.24f, .Ease = Engine::Ease::OutBack, .IgnoresTimeScale = true});
  }

  Engine::Ref<Engine::CanvasGroup> group_;
};

Piece Entering(const Piece& piece, float firstScale) {
  piece.Object().Add<Entrance>().FirstScale = firstScale;
  return Piece(piece.Object());
}

Piece PopupPanel(Engine::GameObject& root, float width) {
  const Piece shade = Overlay(root).Area("Shade").Cover().On(Surface::Shade);
  return Entering(shade.Panel("Popup").On(Surface::Popup), 0.88f)
      .Padded(Space::margin)
      .Spaced(Space::usual)
      .Width(width)
      .CentreOn(Engine::Anchor::centre);
}

}  // namespace

Piece Overlay(Engine::GameObject& root) {
  root.Add<Engine::Canvas>().Rectangle().Stretch();
  root.Add<Engine::CanvasScaler>();
  root.Add<Engine::Raycaster>();
  return Piece(root);
}

Piece ScreenFrame::Page(Engine::GameObject& root) {
  const Piece backdrop = Overlay(root).Area("Backdrop").Cover().On(Surface::Backdrop);
  auto& volume = backdrop.Object().Add<Engine::PostVolume>();
  volume.IsPrivate = true;
  volume.Profile.Add<Engine::WorldBlur>();
  return Entering(backdrop.Column("Page"), 1).Cover().Padded(Space::margin, 20).Spaced(20);
}

ScreenFrame::ScreenFrame(const Piece& page, std::string_view titleKey)
    : Piece(page.Row("Body").Grow().Filling().Spaced(14)),
      Header(page.Row("Header").Spaced(Space::usual)),
      BackButton(Header.RoundButton("BackButton", Symbol::Back)),
      TitleText(Header.Title(titleKey).Grow()) {
  Header.Object().SetPlaceAmongChildren(0);
}

PopupFrame::PopupFrame(Engine::GameObject& root, std::string_view titleKey, float width)
    : Piece(PopupPanel(root, width)), TitleText(Heading(titleKey).Named("Title").Aligned(Engine::Anchor::centre)) {
  Line();
}

Piece PopupFrame::CloseButton() const {
  return RoundButton("CloseButton", Symbol::Close, Measure::tab).CentreOn(Engine::Anchor::topRight, {6, 6});
}

}  // namespace Game::Theme
