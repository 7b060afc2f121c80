/*
 * Builds the frames that screens and popups start from. Overlay makes a canvas of the root, Page
 * or a popup panel goes on top of it, and a private constructor then lays out header and content
 * alike for a plain root and for a menu. The root variants get an Entrance that fades them in; the
 * menu variants slide and have their back or close button wired to the menu stack. PanelRoom goes
 * on working after that and fits a panel's height to its list in each late frame.
 */
#include "content/theme/frames.h"

#include <algorithm>

#include "content/theme/marker_target.h"
#include "content/theme/menu_motion.h"
#include "engine/render/post/built_in_effects.h"
#include "engine/render/post/post_volume.h"
#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/canvas/canvas_scaler.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/ui_tweens.h"
#include "game/hud/input/key_shortcut.h"
#include "game/ui/look/world_label.h"
#include "game/ui/menus/menu_stack.h"

namespace Game::Theme {
namespace {

// Fades its object in whenever that is shown, and lets it grow to its size. It has the object's scale to itself.
class Entrance final : public Engine::Component {
 public:
  // The scale that growth starts from. Pages pass 1, so they just fade; popups pass 0.88.
  float FirstScale = 1;

 private:
  // The group is made here because OnEnabled already needs it.
  void OnAdded() override { group_ = Object().Add<Engine::CanvasGroup>(); }
  void OnEnabled() override {
    // Tweens left from an earlier showing are stopped first. Otherwise an object hidden and shown
    // again quickly would have two of them pulling at the same value.
    Engine::Tweens::Kill(*group_);
    Engine::Tweens::Kill(Object());
    group_->Alpha = 0.2f;
    Object().Transform.SetLocalScale(Engine::Vector3(FirstScale));
    // Both tweens ignore the time scale, so a screen that opens while the game is paused still
    // appears.
    Engine::UiTweens::Fade(*group_, 1, {.Seconds = 0.14f, .IgnoresTimeScale = true});
    Engine::Tweens::Scale(Object(), 1.f, {.Seconds = 0.24f, .Ease = Engine::Ease::OutBack, .IgnoresTimeScale = true});
  }

  Engine::Ref<Engine::CanvasGroup> group_;
};

// Where a panel stands. On a high screen it keeps its shape, and it leaves out what the panel's list doesn't need.
class PanelRoom final : public Engine::UiComponent {
 public:
  // Unset until EndBelow is called. Without an active list the panel takes the greatest height it
  // may have.
  Engine::Ref<Engine::ScrollView> List;

 private:
  void OnLateFrame() override {
    constexpr float least = 140, greatest = 720;
    // A third of the height that is left over goes above the panel and the rest below. With a
    // parent 1020 high the panel gets at most 720 and starts 100 from the top; with one of 600 it
    // fills all of it.
    const float all = Rectangle().Parent()->Height(), most = std::min(all, greatest), above = (all - most) / 3;
    const bool showsList = List && List->IsActive();
    // How much higher the list's view is than its content, less one unit of slack. A panel of 700
    // with a view of 500 and content of 300 has 199 to spare and shrinks to 501; the view is then
    // 301, the spare is 0 and the height settles. Longer content makes it negative, and the panel
    // grows.
    const float spare = showsList ? List->Rectangle().Height() - List->Content().Height() - 1 : 0;
    // std::clamp requires that its lower bound doesn't exceed the upper one, so the least height
    // gives way where the parent is lower than 140.
    const float height = showsList ? std::clamp(Rectangle().Height() - spare, std::min(least, most), most) : most;
    Rectangle().SetOffsets({0, all - above - height}, {0, -above});
  }
};

Piece Entering(const Piece& piece, float firstScale) {
  piece.Object().Add<Entrance>().FirstScale = firstScale;
  return Piece(piece.Object());
}

Piece Backdrop(const Piece& screen) {
  const Piece backdrop = screen.Area("Backdrop").Cover().On(Surface::Backdrop);
  BlurWorldBehind(backdrop);
  backdrop.Object().Add<CoversWorldLabels>();  // what hangs over the world isn't blurred with it
  return backdrop;
}

// The handler is tied to the button's own object. Escape goes through the same button, so key and
// click take one way out.
void CloseMenuWith(const Piece& button) {
  button.Get<Engine::Button>().Clicked.Subscribe(button.Object(), [] { Menus().CancelAndPop(); });
  OnEscape(button);
}

}  // namespace

Piece Overlay(Engine::GameObject& root) {
  root.Add<Engine::Canvas>().Rectangle().Stretch();
  root.Add<Engine::CanvasScaler>();
  root.Add<Engine::Raycaster>();
  return Piece(root);
}

Piece Overlay(Menu& menu) {
  const Piece screen = Overlay(menu.Object());
  // The canvas and the raycaster exist only after Overlay has run, so the menu gets its references
  // here.
  menu.MenuCanvas = screen;
  menu.MenuGraphicRaycaster = screen;
  return screen;
}

// The entrance is put on the column alone, so the backdrop doesn't fade along with it.
Piece ScreenFrame::Page(Engine::GameObject& root) {
  return Entering(Backdrop(Overlay(root)).SafeArea().Column("Page"), 1);
}

Piece ScreenFrame::Page(Menu& menu) {
  menu.BottomInputBlockerIsVisible = false;  // the backdrop is dark enough
  return Sliding(menu, Backdrop(Overlay(menu)).SafeArea(), Arrival::FromTheSide).Column("Page");
}

ScreenFrame::ScreenFrame(Menu& menu, std::string_view titleKey) : ScreenFrame(Page(menu), titleKey) {
  CloseMenuWith(MarkerTarget(BackButton));
}

// The base comes first, then the members in the order of their declaration. BackButton and
// TitleText are added to Header, so Header has to stay declared before them.
ScreenFrame::ScreenFrame(const Piece& page, std::string_view titleKey)
    : Piece(page.Cover().Padded(Space::margin, 20).Spaced(20).Row("Body").Grow().Filling().Spaced(14)),
      Header(page.Row("Header").Spaced(Space::usual)),
      BackButton(Header.RoundButton("BackButton", Symbol::Back)),
      TitleText(Header.Title(titleKey).Grow()) {
  // The body row was made first, as the base of this piece, so the header has to be moved in front
  // of it to stand on top.
  Header.Object().SetPlaceAmongChildren(0);
}

Piece ScreenFrame::NextPanel(float width) const {
  const auto isPlace = [](const auto& child) { return child->Name == "PanelPlace"; };
  // Panels are counted by the name of their place, and before the new one is added: the first gets
  // number 0, the second 1. Another name for the place would break the count.
  const auto number = static_cast<size_t>(std::ranges::count_if(Content().Children(), isPlace));
  const Piece place = width > 0 ? Area("PanelPlace").Width(width) : Area("PanelPlace").Grow();
  // The row decides the size of the place, and PanelRoom sets the offsets of this child within it,
  // so the two don't overwrite each other.
  const Piece room = place.Area("PanelRoom").Cover();
  room.Object().Add<PanelRoom>();
  // Needs a Menu on this object or above it, so this is for frames that were given a menu.
  return SlidingPanel(*Engine::Ref(Object().GetAbove<Menu>()), room, number);
}

// The list must already lie on a panel from NextPanel, since the PanelRoom above it is what takes
// the reference.
void ScreenFrame::EndBelow(const Piece& list) {
  Engine::Ref(list.Object().GetAbove<PanelRoom>())->List = list;
}

PopupFrame::PopupFrame(Engine::GameObject& root, std::string_view titleKey, float width)
    : PopupFrame(Entering(Overlay(root).Area("Shade").Cover().On(Surface::Shade).Panel("Popup"), 0.88f), titleKey,
                 width, false) {}

// The stack puts the shade behind it.
PopupFrame::PopupFrame(Menu& menu, std::string_view titleKey, float width)
    : PopupFrame(Sliding(menu, Overlay(menu), Arrival::Rises).Panel("Popup"), titleKey, width, true) {}

// Remembers whether there is a stack, because CloseButton is called later and has to know.
PopupFrame::PopupFrame(const Piece& panel, std::string_view titleKey, float width, bool isStacked)
    : Piece(panel.On(Surface::Popup).Padded(Space::margin).Spaced(Space::usual).Width(width)),
      Header(Column("Header").Spaced(Space::usual)),
      TitleText(Header.Heading(titleKey).Named("Title").Aligned(Engine::Anchor::centre)),
      isStacked_(isStacked) {
  CentreOn(Engine::Anchor::centre);
  Header.Line();
}

Piece PopupFrame::CloseButton() const {
  const Piece button =
      RoundButton("CloseButton", Symbol::Close, Measure::tab).CentreOn(Engine::Anchor::topRight, {6, 6});
  // Without a stack there is no menu to pop, so the button gets neither handler nor key here and
  // the caller has to add them.
  if (isStacked_) CloseMenuWith(MarkerTarget(button));
  return button;
}

void BlurWorldBehind(const Piece& cover) {
  auto& volume = cover.Object().Add<Engine::PostVolume>();
  volume.IsPrivate = true;
  volume.Profile.Add<Engine::WorldBlur>();
}

Piece OnKey(const Piece& button, Engine::KeyCode key) {
  button.Object().Add<KeyShortcut>().Key = key;
  return button;
}

Piece OnEscape(const Piece& button) {
  return OnKey(button, Engine::KeyCode::Escape);
}
Piece OnEnter(const Piece& button) {
  return OnKey(button, Engine::KeyCode::Return);
}
// Each OnKey adds a KeyShortcut of its own, so the area ends up with two, one per key.
Piece OnSpaceAndEnter(const Piece& area) {
  return OnKey(OnEnter(area), Engine::KeyCode::Space);
}

Piece Ornament(const Piece& column, Symbol symbol) {
  const Piece row = column.Row("Ornament").Aligned(Engine::Anchor::centre).Spaced(Space::usual);
  const auto stroke = [&] { row.Area("Stroke").On(BarSprite(Tone::Accent)).Width(Measure::joystick).Height(3); };
  stroke();
  row.Icon(symbol, Measure::tab).Toned(Tone::Accent);
  stroke();
  return row;
}

}  // namespace Game::Theme
