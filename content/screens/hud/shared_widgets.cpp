/*
 * Builds the quest panel, quest banners, gem purse, team list, joystick and menu buttons, mostly
 * by laying out pieces and storing them in the fields of the game component that runs them. Clicks
 * are bound here to methods of those components, so the component is added before the buttons that
 * call it. Two small classes do work of their own: one keeps the collapse button in reach while
 * the quest card slides away, the other draws lines through finished objectives. Quest banners and
 * team members are built later, from templates or a row builder handed over here.
 */
#include "content/screens/hud/shared_widgets.h"

#include "content/theme/hud_pieces.h"
#include "content/theme/item_pieces.h"
#include "content/theme/marker_target.h"
#include "content/theme/widgets.h"
#include "engine/animation/tweens.h"
#include "engine/ui/drawing/brush.h"
#include "engine/ui/graphics/shape_sprite.h"
#include "engine/ui/text/text_block.h"
#include "engine/ui/ui_tweens.h"
#include "game/hud/input/joystick.h"
#include "game/hud/input/key_shortcut.h"
#include "game/hud/quests/hud_objective_notification.h"
#include "game/hud/quests/quest_notifications.h"
#include "game/hud/team/hud_team.h"
#include "game/hud/vitals/hard_currency_container.h"
#include "game/screens/chat/unread_chat_dot.h"

namespace Game::HudLook {

namespace {

// Goes along with a card that slides out to the left, but stops at the edge of the screen.
class SlidingHandle final : public Engine::UiComponent {
 public:
  // Read in each late frame without a check, so it has to be set right after the component is
  // added, as ObjectivePanel does.
  Engine::Ref<Engine::RectTransform> Card;

 private:
  // The place given by the layout is noted once and later offsets are added to it. Adding them to
  // the current position instead would make the handle run away frame by frame.
  void OnStarted() override { home_ = Rectangle().AnchoredPosition(); }
  void OnLateFrame() override {
    // Runs late in the frame so that it sees where the card has moved to in the same frame. For a
    // card 300 wide, a slide to -100 moves the handle by -100, but a slide to -300 moves it by
    // -264, which leaves it 36 short of the full way.
    Rectangle().SetAnchoredPosition(home_ +
                                    Engine::Vector2(std::max(Card->AnchoredPosition().x, 36 - Card->Width()), 0));
  }

  Engine::Vector2 home_{0, 0};
};

// Strikes out each line of the text that it lies on.
class Strokes final : public Engine::Graphic {
 public:
  Engine::Ref<Engine::TextLabel> Text;

 private:
  void Paint(Engine::Brush& brush) override {
    constexpr float thickness = 3, overhang = 2;
    const Engine::Shape stroke{.Top = Theme::ColorOf(Tone::Good), .Corners = Engine::Shape::round};
    const std::span<const Engine::PlacedLetter> letters = Text->Letters();
    for (auto first = letters.begin(); first != letters.end();) {
      // Letters that share a baseline form one line, which relies on the letters coming in reading
      // order. The first letter always matches itself, so the run holds at least one letter and
      // the loop moves on. An empty text draws nothing.
      const auto end = std::find_if(first, letters.end(), [&](auto& each) { return each.Baseline != first->Baseline; });
      const Engine::Rect line{first->Cell.Minimum, std::prev(end)->Cell.Maximum};
      // Letter cells are measured in the space of the text, while the brush draws in the space of
      // this graphic, so its own offset within the text is taken away.
      const Engine::Vector2 middle = line.Centre() - Engine::Vector2(Object().Transform.LocalPosition());
      brush.Draw(Engine::Rect::Around(middle, {line.Width() + 2 * overhang, thickness}), stroke);
      first = end;
    }
  }
};

void AddObjectiveLine(const Piece& card, HudObjectiveItem& item) {
  const Piece line = card.Row("Objective").Spaced(Space::small);
  const Piece mark = line.Decoration(Theme::SpriteOf(Surface::Circle), "Mark").Size(18).Toned(Tone::Dim);
  mark.Pin(Anchor::left);
  // The mark is a decoration and takes no room in the row, so this empty area of the same width
  // keeps the words from running under it.
  line.Area("BehindMark").Width(18);
  const Piece done = mark.Decoration(Theme::BarSprite(Tone::Good), "Done").Hidden();
  done.Icon(Symbol::Check, 14).Toned(Tone::Dark).CentreOn(Anchor::centre);
  item.CompletedObjective = done;
  const Piece ready = mark.Decoration(Theme::BadgeSprite(Tone::Accent), "ReadyTag").Hidden();
  ready.Icon(Symbol::Gift, 12).Toned(Tone::Dark).CentreOn(Anchor::centre);
  item.readyTag = Pulsing(ready, "readyTag");

  // Starts with no width of its own and takes what the row has left, so a long objective does not
  // push the progress and the button out of the card.
  const Piece words = line.Prose().Toned(Tone::Plain).Width(0).Grow();
  item.ObjectiveTxt = words;
  item.ObjectiveProgress = line.Text().Named("Progress");
  const Piece go = line.RoundButton("GoToObjectiveButton", Symbol::Forward, Measure::pill).Hidden();
  // The quest is looked up at the moment of the click, so the button follows whichever quest the
  // item holds by then.
  go.Get<Engine::Button>().Clicked.Subscribe(
      item, [&item] { HudObjectiveNotification::OnGoToObjective(item.QuestInstance); });
  item.GotoButton = go;

  const Piece stroke = words.Area("Stroke").Cover();
  stroke.Get<Engine::RectTransform>().SetPivot(Anchor::left);  // it grows from there
  stroke.Object().Add<Strokes>().Text = words;
  item.StrokeContainer = AddGroup(stroke);
  // Transparent rather than hidden: the strokes are in place and appear once the group's alpha is
  // raised.
  item.StrokeContainer->Alpha = 0;
}

HudObjectiveItem& AddObjectiveItem(const Piece& holder, HudObjectiveNotification& panel) {
  auto& item = holder.Object().Add<HudObjectiveItem>();
  AddGroup(holder);
  const Piece card = holder.Panel("ObjectiveButton").Width(Measure::hudPanel).Padded(12, Space::gap).Spaced(6);
  item.Content = AddGroup(CoveringLabels(card).Pin(Anchor::topLeft));
  Theme::MarkerTarget(card.Pressable())
      .Get<Engine::Button>()
      .Clicked.Subscribe<&HudObjectiveNotification::ClickObjective>(panel);
  // Without a sound name the press on the card is silent. The component is fetched, not added, so
  // this has to come after the card was made pressable.
  card.Get<ButtonBehaviour>().ButtonClickSnd.clear();

  const Piece title = card.Row("Title").Spaced(6);
  title.Icon(Symbol::Bookmark).Toned(Tone::Accent);
  item.titleTxt = title.Label().Toned(Tone::Accent).Grow();
  title.Area("BehindArrow").Width(22);
  const Piece task = card.Column("Task").Spaced(6);
  item.Line = task;
  task.Line();
  AddObjectiveLine(task, item);
  item.progressBar = Theme::Progress(card, Tone::Accent, Measure::thinBar);
  return item;
}

void BuildQuestBanner(Engine::GameObject& root, std::string_view titleKey) {
  auto& banner = root.Add<QuestNotification>();
  const Piece column = Piece(root).Arranging(Engine::Vertical).On(Surface::Panel).Aligned(Anchor::centre);
  AddGroup(column.Padded(44, 12).Spaced(2));
  const Piece line = column.Row().Spaced(6);
  line.Icon(Symbol::Bookmark, 18).Toned(Tone::Accent);
  banner.title = line.Caption(titleKey).Toned(Tone::Accent);
  banner.subTitle = column.Heading();
  // OutBack runs a little past its end value before it settles, which gives the bounce.
  banner.bounceCurve = Engine::Ease::OutBack;
}

const Engine::Template questBanner("UI/QuestNotification",
                                   [](Engine::GameObject& root) { BuildQuestBanner(root, {}); });
const Engine::Template objectiveBanner("UI/ObjectiveNotification", [](Engine::GameObject& root) {
  BuildQuestBanner(root, "UI_Txt_ObjectiveCompleteNotification");
});

void BuildTeamMember(Engine::GameObject& root) {
  auto& member = root.Add<HudTeamMemberListItem>();
  const Piece frame = Piece(root).Size(Measure::smallRoundButton).On(Surface::RoundButton);
  member.portrait = frame.Decoration(Theme::SpriteOf(Surface::Sky)).Cover(Space::tight).Picture().Cover();
  // The portrait is a square picture, and the rounded corners cut it to the circle of the frame.
  member.portrait->Corners = Engine::Shape::round;
  member.DefaultPortrait = "2d/Portraits/fakePlayer001";
  const Piece name = Piece(root).Note().Verbatim().Toned(Tone::Plain).Outlined().Aligned(Anchor::centre);
  // Slightly wider than the portrait and hung on its lower edge. As it is untouchable, a tap on
  // the name is not caught by it.
  member.nameTxt = name.Width(Measure::smallRoundButton + 12).CentreOn(Anchor::bottom, {0, -9}).Untouchable();
}

}  // namespace

Piece ObjectivePanel(const Piece& safeArea) {
  const Piece place = safeArea.Area("Objectives").Width(Measure::hudPanel).Height(44).Pin(Anchor::topLeft, {22, 122});
  auto& panel = place.Object().Add<HudObjectiveNotification>();
  // The card lives on a layer of its own inside the place. The collapse button is a child of the
  // place instead, so it does not leave with the card and SlidingHandle can decide how far it
  // follows.
  const Piece sliding = place.Area("Sliding").Cover();
  panel.ObjectiveItemContainer = sliding;
  panel.ObjectiveItem = AddObjectiveItem(sliding.Area("Item").Cover(), panel);

  const Piece arrow = place.RoundButton("CollapseButton", Symbol::Left, 32).CentreOn(Anchor::topRight, {20, 21});
  arrow.Get<Engine::Button>().Clicked.Subscribe<&HudObjectiveNotification::ToggleObjectiveContainer>(panel);
  arrow.Object().Add<SlidingHandle>().Card = sliding;
  panel.CollapseButton = arrow;
  panel.ArrowIco = arrow.Object().FindChild("Icon");
  // The dot hangs on the button, not on the card, so it can still be seen while the card is slid
  // away.
  panel.QuestDot = Pulsing(arrow.Dot(Tone::Accent).CentreOn(Anchor::topRight, {3, 3}).Hidden());
  return place;
}

Piece QuestBanners(const Piece& parent) {
  // Untouchable, so a banner passing by does not catch touches meant for what lies under it.
  const Piece column = parent.Column("QuestBanners").Aligned(Anchor::top).Untouchable();
  auto& manager = column.Object().Add<QuestNotificationManager>();
  manager.content = column;
  manager.questCompletedPrefab = std::make_shared<Engine::Template>(questBanner);
  manager.objectiveCompletedPrefab = std::make_shared<Engine::Template>(objectiveBanner);
  return column;
}

Piece GemPurse(const Piece& parent) {
  const Theme::Purse purse(parent, "2d/Items/Gem");
  purse.Object().Add<HardCurrencyContainer>().HardCurrencyLabel = purse.Amount;
  return Piece(purse.Object());
}

Piece TeamList(const Piece& parent) {
  // The row is both the list and the holder: BuildTeamMember is handed over as the builder of its
  // entries, and the container receives the same row.
  const Piece row = parent.Row("Team").Spaced(Space::usual).Listing(&BuildTeamMember);
  row.Object().Add<HudTeamMemberContainer>().TeamList = row;
  return row;
}

Piece StickArea(const Piece& safeArea) {
  // Used twice, for where the ring is first placed and for where it glides back to. The two must
  // agree, or the ring would settle somewhere else after its first use.
  constexpr Engine::Vector2 rest{144, 134};
  const Piece area = safeArea.Area("JoystickContainer").Width(330).Height(290).Pin(Anchor::bottomLeft);
  // The touch area spans the whole 330 by 290 corner, so a thumb need not land on the ring itself.
  Theme::MarkerTarget(area).Object().Add<Engine::TouchArea>();
  const Theme::Joystick ring(area.Area("Display").Cover());
  Theme::MarkerTarget(ring.CentreOn(Anchor::bottomLeft, rest), "MoveButton");
  Theme::MarkerTarget(ring.Knob, "btn_move").Object().Add<ColorScheme>().Colors = {
      Engine::WithAlpha(Theme::Palette::white, 0.8f), Theme::Palette::white};
  ring.Knob.Object().Add<ColorSchemeManager>();

  auto& stick = area.Object().Add<FloatingJoystick>();
  stick.background = ring;
  stick.handle = ring.Knob;
  stick.SetHandleRange(0.62f);
  stick.SetDeadZone(0.12f);
  stick.DragStarted.Subscribe(*stick.background, [&stick, rest](Engine::Vector2) {
    // A glide that is still under way is stopped first, so that it cannot pull against the thumb
    // or against a new glide. The ring sets off for its rest, in 0.2 s, if the stick has no input.
    Engine::Tweens::Kill(*stick.background);
    if (!stick.HasInput()) Engine::UiTweens::Move(*stick.background, rest, {.Seconds = 0.2f});
  });
  return area;
}

Piece MenuButton(const Piece& parent, std::string name, Symbol symbol, Engine::KeyCode key, float size) {
  const Piece button = Theme::MarkerTarget(parent.RoundButton<ActionButton>(std::move(name), symbol, size));
  auto& action = button.Get<ActionButton>();
  action.ButtonLabel = CoveringLabels(button.Note().Toned(Tone::Plain).Outlined().CentreOn(Anchor::bottom, {0, -8}));
  action.ButtonLabel->TakesRaycasts = true;  // fingers aim at the name too
  // Read back from the label, so it must come after the label has been toned.
  action.regularColor = action.ButtonLabel->Color;
  button.Object().Add<KeyShortcut>().Key = key;
  return button;
}

Piece ChatButton(const Piece& parent) {
  const Piece button = MenuButton(parent, "ChatButton", Symbol::Chat, Engine::KeyCode::T);
  button.Object().Add<UnreadChatDot>().Dot = Pulsing(button.Dot(Tone::Accent).CentreOn(Anchor::topRight, {8, 8}));
  return button;
}

}  // namespace Game::HudLook
