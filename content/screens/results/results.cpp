// The templates of what closes a fight.
#include "content/screens/hud/hud_motion.h"
#include "content/screens/popups/reward_popups.h"
#include "content/theme/marker_target.h"
#include "content/theme/menu_motion.h"
#include "content/theme/theme.h"
#include "engine/assets/catalogue.h"
#include "engine/ui/controls/scroll_view.h"
#include "game/screens/results/battle_join.h"
#include "game/screens/results/encounter_completion_menu.h"
#include "game/screens/results/result_popups.h"
#include "game/screens/results/ui_item_list.h"
#include "game/ui/rewards/main_popup_container.h"
#include "game/ui/rewards/rewards_list.h"

namespace Game::Theme {
namespace {

namespace Anchor = Engine::Anchor;

// Its message introduces the loot, so it stands above the row.
MainPopupContainer& AddResultBody(Menu& popup, Symbol emblem) {
  // The ornament is added after the frame has made its own parts, so it has to be moved to the
  // front to stand at the top.
  const PopupFrame frame(popup, {}, Measure::widePopup);
  Ornament(frame, emblem).Object().SetPlaceAmongChildren(0);
  MainPopupContainer& body = AddPopupContainer(frame);
  const auto& parts = frame.Content().Children();
  // The row's place is looked up instead of written down, so it stays right when the shared body
  // gains or loses a part. If the row is at 2 and the loot text at 3, the text is moved to 2 and
  // the row slides to 3.
  const auto row = std::ranges::find(parts, &body.rewardListScrollRect->Object(), [](auto& part) { return &*part; });
  body.lootTxt->Object().SetPlaceAmongChildren(static_cast<size_t>(row - parts.begin()));
  body.rewardListScrollRect->Object().SetActive(false);  // until there is something in it
  return body;
}

// This and the defence popup differ only in their component and emblem; the shared body does the
// rest.
const Engine::Template resultPopup(MenuAddresses::ResultScreenPopup, [](Engine::GameObject& root) {
  auto& popup = root.Add<ResultScreenPopup>();
  popup.mainPopupContainer = AddResultBody(popup, Symbol::Sunset);
});

const Engine::Template defenceResultPopup(MenuAddresses::BaseDefenceResultScreenPopup, [](Engine::GameObject& root) {
  auto& popup = root.Add<BaseDefenceResultScreenPopup>();
  popup.mainPopupContainer = AddResultBody(popup, Symbol::Armour);
});

// The root has no size and is centred, so the burst spreads evenly from the middle of whatever it
// is put on. The completion menu holds a copy of this template.
const Engine::Template starBurst("UI/StarBurst", [](Engine::GameObject& root) {
  const Piece middle = Piece(root).Size(0).CentreOn(Anchor::centre).Untouchable();
  const Piece glow = middle.Area("Glow").On(GlowSprite(Tone::Accent)).Size(130).CentreOn(Anchor::centre);
  HudLook::PoppingUp(glow).Get<Engine::Image>().Color.a = 0.35f;
  HudLook::AddSparkles(middle.Area("Sparks").Size(0).CentreOn(Anchor::centre), 28, 4.5f);
});

// A socket, and the gold that fills it.
EncounterCompletionMenu::Star AddEarnableStar(const Piece& parent, float size, Engine::Vector2 place, float degrees) {
  // The three icons hang on this one piece, so place and tilt apply to them together.
  const Piece star = parent.Area("Star").Size(size).CentreOn(Anchor::centre, place);
  star.Object().Transform.SetLocalRotation(Engine::FromAngles({0, 0, degrees}));
  // The back star is 16% larger and shifted by 2, so its rim shows around the socket as a shadow.
  // For a size of 132 it measures about 153.
  star.Icon(Symbol::Star, size * 1.16f).CentreOn(Anchor::centre, {0, -2}).Get<Engine::Image>().Color = Palette::shadow;
  star.Icon(Symbol::Star, size).CentreOn(Anchor::centre).Get<Engine::Image>().Color = Palette::button.Top;
  const Piece gold = star.Icon(Symbol::Star, size).Toned(Tone::Accent).CentreOn(Anchor::centre);
  // A horizontal fill lets the gold cover just a part of the socket, so the star can fill up
  // gradually.
  gold.Get<Engine::Image>().Fill = Engine::FillMethod::Horizontal;
  // The goal stays empty here, because a star can stand without a line of text. The completion
  // menu sets it afterwards.
  return {.Whole = star, .Fill = gold, .Goal = {}};
}

StarInfoListItem& AddGoalLine(const Piece& column) {
  const Piece line = column.Card("Goal").Padded(Space::usual, Space::small).Spaced(Space::usual);
  auto& goal = line.Object().Add<StarInfoListItem>();
  goal.Group = HudLook::AddGroup(line);
  goal.GoalTxt = line.Label().Grow();
  // Both marks are made in advance, so the item only has to choose which one to show.
  goal.GoalCompletedIcon = line.Icon(Symbol::Check, Measure::largeSymbol).Toned(Tone::Good);
  goal.GoalFailedIcon = line.Icon(Symbol::Close, Measure::largeSymbol).Toned(Tone::Bad);
  return goal;
}

UIItemList& AddItemList(const Piece& column, std::string headingKey) {
  const Piece section = column.Column("ItemList").Spaced(Space::small);
  auto& list = section.Object().Add<UIItemList>();
  // The list keeps the key and the caption is made without a text, so the heading is left to the
  // list.
  list.DescriptionID = std::move(headingKey);
  list.Description = section.Caption().Aligned(Anchor::centre);
  list.Separator = section.Line();
  const Piece cells = WithScrollHints(section.SidewaysList().Grow(0).Height(Measure::cell));
  // A few rewards stand in the middle instead of at the left edge; the list scrolls once they no
  // longer fit.
  cells.Get<Engine::ScrollView>().CentresWhatFits = true;
  list.RewardsGroup = HudLook::AddGroup(cells);
  list.Rewards = AddRewardsList(cells);
  return list;
}

// The panel has a fixed height and holds two screens in the same area: the goals, pinned 276 from
// the top, and the item lists, 304 from the top. They overlap, so they cannot be shown together.
// Stars, title, goals, lists and footer are separate pieces, most with a group of their own, so
// that the menu can bring them in step by step.
const Engine::Template completionMenu(MenuAddresses::EncounterCompletionMenu, [](Engine::GameObject& root) {
  auto& menu = root.Add<EncounterCompletionMenu>();
  menu.ShowHardCurrency = false;
  menu.BottomInputBlockerAlpha = 0;  // the deeper shade
  menu.StarVFXPrefab = std::make_shared<Engine::Template>(starBurst);
  const Piece screen = Sliding(menu, Overlay(menu), Arrival::Rises);
  const Piece panel = screen.Area("Panel").On(Surface::Popup).Width(Measure::widePopup).Height(540);
  menu.MainBackground = panel.CentreOn(Anchor::centre);

  // The menu moves stars and title to heights that count from a line each.
  const auto line = [&](float depth) { return panel.Area("Line").Size(0).CentreOn(Anchor::top, {0, depth}); };
  const Piece stars = line(100).Area("Stars").Size(0).CentreOn(Anchor::centre, {0, -16});
  menu.StarContainer = stars;
  // The outer stars stand 150 to either side and tilt by 14 degrees in opposite directions, around
  // a larger, upright one.
  menu.Stars = {AddEarnableStar(stars, 132, {-150, -14}, 14), AddEarnableStar(stars, 164, {0, 6}, 0),
                AddEarnableStar(stars, 132, {150, -14}, -14)};
  const Piece title = line(35).Title("UI_Txt_EncounterCompletion").Aligned(Anchor::centre).Width(Measure::popup);
  menu.Title = title;
  menu.TitleGroup = HudLook::AddGroup(title.CentreOn(Anchor::centre, {0, -195}));

  const Piece goals = panel.Column("Goals").Spaced(Space::small).Width(Measure::popup).Pin(Anchor::top, {0, 276});
  // Each star gets its own line, in the order of the stars. The loop goes by reference, as a copy
  // would lose the goal.
  for (auto& star : menu.Stars) star.Goal = AddGoalLine(goals);

  constexpr float listsScale = 1.2f;  // the loot is what he came for
  const Piece lists = panel.Column("Screen2").Spaced(Space::usual);
  // The width is divided by the scale because scaling comes after layout. If 600 are free, the
  // column is laid out 500 wide and appears as 600.
  menu.Screen2 = lists.Width((Measure::widePopup - 2 * Space::margin) / listsScale).CentreOn(Anchor::top, {0, 304});
  menu.Screen2->Transform.SetLocalScale(Engine::Vector3(listsScale));
  menu.LootedItems = AddItemList(lists, "UI_Txt_Looted");
  menu.BrokenItems = AddItemList(lists, "UI_Txt_BrokenOnTheWay");

  const Piece footer = panel.Column("Footer").Width(Measure::sidePanel).Pin(Anchor::bottom, {0, Space::margin});
  menu.ButtonGroup = HudLook::AddGroup(footer);
  const Piece button = footer.MainButton<ActionButton>("ActionButton", "UI_Btn_Continue");
  menu.ActionButton = button;
  button.Get<Engine::Button>().Clicked.Subscribe<&EncounterCompletionMenu::OnActionButtonClick>(menu);

  // Added after the panel, so it lies over everything there, the action button included. While it
  // is active a tap anywhere skips, and it must be switched off before the button can be tapped.
  const Piece blocker = screen.TapAnywhere("TapToSkip");
  menu.TapToSkipBlocker = blocker;
  blocker.Get<Engine::Button>().Clicked.Subscribe<&EncounterCompletionMenu::InputBlockerOnClick>(menu);

  // A button that shows because of a key would hear that one too.
  const Piece keys = OnEscape(OnSpaceAndEnter(screen.Area("Keys").Size(0).Pressable()));
  // The keys lead to the same handler as the visible button, but the blocker does not hold them
  // back. The handler must therefore cope with being called before that button can be tapped.
  keys.Get<Engine::Button>().Clicked.Subscribe<&EncounterCompletionMenu::OnActionButtonClick>(menu);
});

const Engine::Template completionProgress("UI/EncounterCompletionProgress", [](Engine::GameObject& root) {
  auto& progress = root.Add<UIEncounterCompletionProgress>();
  const Piece strip = Piece(root).Width(3 * Measure::costCell).Height(Measure::costCell);
  progress.StarContainerCanvasGroup = HudLook::AddGroup(strip);
  for (size_t star = 0; star < progress.Stars.size(); ++star) {
    // Subtracting 1 centres three stars on the strip: 0, 1 and 2 land one cell to the left, in the
    // middle and one cell to the right. With another number of stars both this and the strip's
    // width would have to change.
    const float x = Measure::costCell * (static_cast<float>(star) - 1);
    // Only the fill is kept, since the sockets stay as they are.
    progress.Stars[star] = AddEarnableStar(strip, Measure::smallCell, {x, 0}, 0).Fill;
  }
});

// Returns the picture and not the frame around it, so callers can assign the result directly to
// their avatar.
Piece AllysFace(const Piece& row, float size) {
  return row.Area("Face").Size(size).On(Surface::Sky).Picture().Cover(Space::tight);
}

const Engine::Template battleJoinPopup(MenuAddresses::BattleJoinPopup, [](Engine::GameObject& root) {
  auto& popup = root.Add<BattleJoinPopup>();
  const PopupFrame frame(popup, "UI_Title_BattleJoin");
  popup.avatar = AllysFace(frame.Row().Aligned(Anchor::centre), Measure::attackButton);
  popup.body = frame.Message();
  const Piece buttons = frame.Row();
  const Piece decline = buttons.Button("DeclineButton", "UI_Btn_Decline").Grow();
  // Both buttons grow and share the row. Only this one is a marker target, so a marker can point
  // to accepting but not to declining.
  const Piece accept = MarkerTarget(buttons.MainButton("AcceptButton", "UI_Btn_Accept").Grow());
  decline.Get<Engine::Button>().Clicked.Subscribe<&BattleJoinPopup::OnDeline>(popup);
  accept.Get<Engine::Button>().Clicked.Subscribe<&BattleJoinPopup::OnAccept>(popup);
});

// The banner only informs. It is untouchable, so it does not take taps from what it happens to
// cover.
const Engine::Template battleJoinBanner("UI/BattleJoinNotification", [](Engine::GameObject& root) {
  auto& banner = root.Add<BattleJoinNotification>();
  const Piece row = Piece(root).Arranging(Engine::Horizontal).On(Surface::Panel).Padded(Space::gap).Untouchable();
  banner.rect = row.Width(340).Pin(Anchor::right, {0, 70});  // above the buttons
  banner.avatar = AllysFace(row, Measure::smallCell);
  banner.text = row.Prose().Verbatim().Toned(Tone::Plain).Grow();
});

}  // namespace
}  // namespace Game::Theme
