/*
 * Assembles widgets that need a game component to run them. Each function builds its pieces first
 * or along the way, adds the component to the widget's object and hands it the labels, images and
 * buttons that it is to drive; clicks are wired to the component's methods. What comes back is a
 * Piece, so the caller can go on placing and sizing it. Labels made without a key stay empty until
 * their component writes to them.
 */
#include "content/theme/widgets.h"

#include "content/theme/button_feel.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/buttons/button_with_time.h"
#include "game/ui/buttons/search_bar_component.h"
#include "game/ui/buttons/ui_selector.h"
#include "game/ui/lists/list_scrolling.h"
#include "game/ui/look/menu_header.h"
#include "game/ui/look/notification_count.h"
#include "game/ui/look/remote_picture.h"
#include "game/ui/time/countdowns.h"

namespace Game::Theme {

namespace Anchor = Engine::Anchor;

Piece Progress(const Piece& parent, Tone tone, float height) {
  const Piece bar = parent.Bar(tone, height);
  bar.Object().Add<ProgressBar>().fillImage = bar;
  return bar;
}

Piece RemainingTime(const Piece& parent) {
  const Piece row = parent.Row("RemainingTime").Spaced(6).Untouchable();
  row.Icon(Symbol::Clock, 18).Toned(Tone::Accent);
  auto& time = row.Object().Add<RemainingTimeUI>();
  time.TimeTxt = row.Text().Toned(Tone::Dim);
  time.countdownTxt = row.Label();
  return row;
}

Piece PublishedPicture(const Piece& parent) {
  const Piece picture = parent.Picture();
  picture.Object().Add<RemotePicture>();
  return picture;
}

Piece Countdown(const Piece& parent) {
  const Piece bar = Progress(parent, Tone::Cool, Measure::thickBar).Named("Countdown");
  auto& countdown = bar.Object().Add<CountdownUI>();
  countdown.progressBar = bar;
  // Covers the whole bar, and as Number centres its letters, the time stands in the middle of it.
  countdown.countdownTxt = Piece(bar.Object()).Number().Cover();
  return bar;
}

Piece Selector(const Piece& parent) {
  const Piece row = parent.Row("Selector").On(Surface::Well).Padded(Space::tight);
  auto& selector = row.Object().Add<UiSelector>();
  const Piece left = row.RoundButton("LeftButton", Symbol::Left, Measure::tab);
  // The row lays its children out in the order of their creation, so the label is made between the
  // two buttons, and by growing it pushes them to the ends.
  selector.titleTxt = row.Label().Grow().Aligned(Anchor::centre);
  const Piece right = row.RoundButton("RightButton", Symbol::Right, Measure::tab);
  left.Get<Engine::Button>().Clicked.Subscribe<&UiSelector::SwitchLeft>(selector);
  right.Get<Engine::Button>().Clicked.Subscribe<&UiSelector::SwitchRight>(selector);
  return row;
}

Piece SearchBar(const Piece& parent, std::string_view placeholderKey) {
  const Piece row = parent.Row("SearchBar");
  auto& search = row.Object().Add<SearchBarComponent>();
  search.inputFieldTxt = row.Field("SearchField", placeholderKey).Grow();
  // Submitting the field and clicking the button start the same search. The words passed along are
  // dropped here. The field has to be assigned before this line reads it.
  search.inputFieldTxt->Submitted.Subscribe(search, [&search](const std::string&) { search.SearchButton_OnClick(); });
  const Piece button = row.RoundButton("SearchButton", Symbol::Search, Measure::field);
  button.Get<Engine::Button>().Clicked.Subscribe<&SearchBarComponent::SearchButton_OnClick>(search);
  return row;
}

Piece TimedButton(const Piece& parent, std::string name) {
  const Piece button = parent.Area(std::move(name)).On(Surface::MainButton).Height(Measure::roundButton).Pressable();
  button.Get<Engine::RectTransform>().Layout.SetLeastSize({3 * Measure::button, 0});
  // The look of the inactive state comes from a sprite of its own below, so the button need not
  // pale as well.
  button.Get<ButtonFeel>().Pales = false;
  auto& timed = button.Object().Add<ButtonWithTime>();
  timed.Bg = button;
  timed.BgActive = SpriteOf(Surface::MainButton);
  timed.BgInactive = SpriteOf(Surface::DisabledButton);

  // The button lifts its label further than this face is high, so the label stands in something that is scaled down.
  constexpr float scale = 0.6f;
  const Piece words = button.Area("Words").Cover(-Space::margin);
  // Everything inside shrinks with it: letters of 32 appear as 19.2, and a lift of 10 as 6.
  words.Object().Transform.SetLocalScale({scale, scale, 1});
  timed.buttonLabel = words.Title().Toned(Tone::Dark).Aligned(Anchor::centre).Cover();

  const Piece time = button.Row("Time").Spaced(Space::tight).Pin(Anchor::bottom, {0, Space::small}).Hidden();
  timed.timerContainer = time;
  timed.Ico = time.Icon(Symbol::Clock, 16).Toned(Tone::Dark);
  timed.timeLabel = time.Text().Toned(Tone::Dark);
  return button;
}

Piece Banner(const Piece& header, const Piece& title) {
  const Piece disc = header.Area("Banner").Size(Measure::smallRoundButton).On(HaloSprite(Tone::Plain));
  // Second among the header's children, whatever was added before it.
  disc.Object().SetPlaceAmongChildren(1);
  auto& banner = disc.Object().Add<MenuHeader>();
  banner.titleTxt = title;
  banner.BannerColorImg = disc;
  banner.BannerImg = disc.Picture().Cover();
  // A banner asks for the size of its picture, but the disc keeps it.
  Engine::RectTransform& picture = banner.BannerImg->Rectangle();
  picture.SizeChanged.Subscribe(picture, [&picture] { picture.Stretch(); });
  return disc;
}

// Hidden until a component has something to show. The callers give it its name and the component
// that fills it, and tabs move it from the corner to the top.
static Piece CornerBadge(const Piece& button) {
  return button.Badge(Tone::Bad, Measure::tag).Pin(Anchor::topRight, {-4, -7}).Hidden();
}

Piece CornerWord(const Piece& button) {
  const Piece badge = CornerBadge(button).Named("Widget");
  badge.Object().Add<ButtonWidget>().TagTxt = badge;
  return badge;
}

Piece CornerCount(const Piece& button) {
  const Piece badge = CornerBadge(button).Named("NotificationCount");
  badge.Object().Add<NotificationCount>().CountTxt = badge;
  return badge;
}

Piece WithScrollHints(const Piece& list) {
  const Piece frame(list.Object());
  auto& view = frame.Get<Engine::ScrollView>();
  const auto hint = [&](Symbol symbol, Engine::Vector2 edge) {
    const Piece disc = frame.RoundButton("MoreButton", symbol, Measure::pill).CentreOn(edge).Untouchable();
    // The edge is captured by value because it is gone by the time of a click. For the right edge,
    // (0.5 - 1) * 2 * 0.8 makes -0.8, so a view 500 wide glides by -400.
    disc.Get<Engine::Button>().Clicked.Subscribe(view, [&view, edge] {
      constexpr float share = 0.8f;  // of what is seen, so that the last row stays in sight
      view.GlideBy((Anchor::centre - edge) * 2.f * share * view.Viewport().Size());
    });
    return disc;
  };
  auto& hints = frame.Object().Add<ListScrollIndicator>();
  hints.ScrollRect = view;
  // Only the two ends of the list's own direction get a hint; the other two indicators stay unset.
  if (view.ScrollsHorizontally) {
    hints.LeftIndicator = hint(Symbol::Left, Anchor::left);
    hints.RightIndicator = hint(Symbol::Right, Anchor::right);
  } else {
    hints.TopIndicator = hint(Symbol::Up, Anchor::top);
    hints.BottomIndicator = hint(Symbol::Down, Anchor::bottom);
  }
  return list;
}

// Few cards are wider. On a high screen they keep their shape, and lie in its middle.
class CardSizes final : public Engine::UiComponent {
 public:
  // Has to be set before the first late frame, which uses it unchecked; Shelf does so right after
  // adding the component.
  Engine::Ref<Engine::LayoutGroup> Cards;

 private:
  void OnLateFrame() override {
    constexpr float greatestHeight = 540;
    Engine::Padding padding = Cards->Padding();
    // A height of 700 leaves (700 - 540) / 2 = 80 above and below; at 540 or less both are 0.
    padding.Top = padding.Bottom = std::max(0.f, Rectangle().Height() - greatestHeight) / 2;
    // Set only when it differs, so that a settled shelf does not ask for a new layout in each
    // frame.
    if (padding != Cards->Padding()) Cards->SetPadding(padding);
    ShareWidth();
  }

  // Shares the width among the active cards, between their usual width and 1.4 times that. With
  // 1000 of width, a gap of 14 and four cards, (1000 + 14) / 4 - 14 = 239.5 becomes 239; cards
  // that are usually 200 wide take it, as it is below 280. Seven cards would get 130, so they stay
  // at 200 and the list scrolls.
  void ShareWidth() {
    constexpr float greatestGain = 1.4f;
    std::vector<Engine::RectTransform*> cards;
    for (const auto& card : Cards->Object().Children()) {
      if (card->IsActiveSelf()) cards.push_back(card->Get<Engine::RectTransform>());
    }
    // Guards both front() and the division by the count.
    if (cards.empty()) return;
    // Measured once, before a card is widened. Measured again later, it would let the cards grow
    // by 1.4 time after time. Zero stands for not measured yet, so a card without a width is tried
    // again in the next frame.
    if (usualWidth_ == 0) usualWidth_ = cards.front()->Width();
    const auto count = static_cast<float>(cards.size());
    const float share = (Rectangle().Width() + Cards->Gap()) / count - Cards->Gap();
    const float width = std::clamp(std::floor(share), usualWidth_, greatestGain * usualWidth_);
    // Looking at the last card too catches one that was just added at the end with its usual
    // width.
    if (cards.front()->Width() == width && cards.back()->Width() == width) return;
    for (Engine::RectTransform* card : cards) card->SetWidth(width);
    // Wider than usual means that all of them fit, so an earlier scroll position has no use and
    // the list returns to its start.
    if (width > usualWidth_) Object().Get<Engine::ScrollView>()->SetNormalizedPosition(Engine::Horizontal, 0);
  }

  float usualWidth_ = 0;
};

Piece Shelf(const Piece& parent, std::string name, std::function<void(Engine::GameObject& root)> buildCard) {
  const Piece shelf = parent.SidewaysList(std::move(name)).Spaced(14).Listing(std::move(buildCard));
  shelf.Get<Engine::ScrollView>().CentresWhatFits = true;
  shelf.Object().Add<CardSizes>().Cards = shelf.Get<Engine::LayoutGroup>();
  return WithScrollHints(shelf);
}

// The base is initialized before the member, so the frame is added to a row that is already
// arranged, drawn and pressable. It starts hidden, for whoever selects the row to show.
ListRow::ListRow(Engine::GameObject& root)
    : Piece(Piece(root).Arranging(Engine::Horizontal).On(Surface::Card).Padded(Space::gap).Pressable()),
      Selection(Decoration(SpriteOf(Surface::CellFrame), "Selection").Toned(Tone::Accent).Hidden()) {}

}  // namespace Game::Theme
