// The journal, and the two ways in which a quest is shown.
#include "game/screens/journal/journal_menu.h"

#include "content/screens/contests/contest_pieces.h"
#include "content/screens/shop/shop_pieces.h"
#include "content/theme/theme.h"
#include "game/screens/contests/community_event_container.h"
#include "game/screens/gacha/reward_tiles.h"
#include "game/screens/journal/objective_info_container.h"
#include "game/screens/journal/quest_list_item.h"
#include "game/tutorial/tutorial_object_component.h"
#include "game/ui/time/countdowns.h"

namespace Game::Theme {

static constexpr float questCardWidth = 280, questPictureSize = 128, purseWidth = 390;

// Serves both the card and the quest page, which are passed in as QuestView. The piece is returned
// so that the caller can place it: the card pins it to the bottom of its stage, while the page
// leaves it in the row of its heading.
static Piece TrackButton(QuestView& view, const Piece& parent) {
  const Piece button = parent.Row("TrackQuestButton").On(Surface::Pill).Height(Measure::tab).Pressable();
  button.Padded(Space::usual, 0).Aligned(Engine::Anchor::centre);
  auto& tracker = button.Object().Add<QuestTrackerContainer>();
  // The two looks differ in name and tone alone. Both are built at once, and the tracker keeps one
  // as its active and the other as its inactive content, so a change of state needs no rebuilding.
  const auto look = [&](std::string name, Tone tone) {
    const Piece row = button.Row(std::move(name)).Spaced(6);
    row.Icon(Symbol::Bookmark).Toned(tone);
    row.Label().Toned(tone);
    return row;
  };
  const Piece tracked = look("Tracked", Tone::Cool), untracked = look("Untracked", Tone::Plain);
  tracker.ActivContent = tracked;
  tracker.ActivText = tracked;
  tracker.InactivContent = untracked;
  tracker.InactivText = untracked;
  view.questTracker = tracker;
  view.TrackQuest_btn = button;
  return button;
}

// An offering's button may stand beside the one that leads to where its goods are found.
static void AddQuestButtons(QuestView& view, const Piece& column) {
  // The three buttons are built for each quest whatever its state, and stored through QuestView,
  // so the card and the page offer the same set.
  view.Goto_btn = column.Button<ActionButton>("GoToButton", {}, Symbol::Place);
  view.StartQuest_btn = column.MainButton<ActionButton>("OfferingButton", {});
  view.ClaimReward_btn = column.MainButton<ActionButton>("ClaimButton", {});
}

static void AddQuestStage(QuestListItem& card, const Piece& column) {
  const Piece stage = column.Stage().Grow();
  card.QuestImg = PublishedPicture(stage).Size(questPictureSize).CentreOn(Engine::Anchor::centre, {0, Space::gap});
  card.LoadingWheel = stage.Spinner(Measure::smallRoundButton).CentreOn(Engine::Anchor::centre);
  card.RemainingTime = RemainingTime(stage).Pin(Engine::Anchor::topLeft, {Space::gap, Space::gap});

  // Covers the whole stage with a shade. The spacers before and after the message share the free
  // height and so keep it in the middle.
  const Piece away = stage.Column("GoBack").Cover().On(Surface::CellShade).Padded(Space::usual);
  card.GoBackMessageContainer = away;
  away.Spacer();
  card.GoBackMessage = away.Message().Outlined();
  away.Spacer();
  // Made after the shade, so the button lies above it and is not dimmed when the message shows.
  TrackButton(card, stage).Pin(Engine::Anchor::bottom, {0, Space::small});
}

static void AddQuestRewards(QuestListItem& card, const Piece& column) {
  const Piece items = column.Grid(0, {Measure::smallCell, Measure::smallCell}).Aligned(Engine::Anchor::topLeft);
  card.RewardItemsContainer = items;
  // The slots are made with the same cell size as the grid that holds them. Change both together,
  // or the slots no longer fit their cells.
  card.RewardSlots = RewardRow(items, Measure::smallCell);
  card.RewardGachaContainer = BoxTile(column.Row("Box"), Measure::smallCell);
}

// Lays the card out from top to bottom in the order of the calls: title, stage, objective,
// rewards, buttons. The stage grows, so it takes the height that the other parts leave.
static void BuildQuestCard(Engine::GameObject& root) {
  auto& card = root.Add<QuestListItem>();
  const Piece column = Piece(root).Arranging(Engine::Vertical).On(Surface::Panel).Width(questCardWidth);
  // The card as a whole can be pressed, but its bounce is given no target.
  column.Padded(Space::usual).Pressable().Get<ButtonBounce>().target = nullptr;
  card.ColorManager = root.Add<ColorSchemeManager>();
  // The first of the frame's three colours has an opacity of 0. Choosing it makes the frame
  // invisible while its object stays active.
  const Engine::Color unseen = Engine::WithAlpha(ColorOf(Tone::Plain), 0);
  column.Decoration(SpriteOf(Surface::CellFrame), "Frame").Object().Add<ColorScheme>().Colors = {
      unseen, ColorOf(Tone::Cool), ColorOf(Tone::Accent)};
  // A second frame with the same sprite, kept apart from the coloured one so that it can be shown
  // or hidden without touching the colour scheme.
  card.ReadyToClaimBorder = column.Decoration(SpriteOf(Surface::CellFrame), "Ready").Toned(Tone::Accent).Hidden();
  card.titleTxt = column.Heading().Aligned(Engine::Anchor::centre);
  AddQuestStage(card, column);

  const Piece objective = column.Column("Objective").Spaced(6);
  card.ObjectiveContainer = objective;
  card.ObjectiveTxt = objective.Prose().Toned(Tone::Plain);
  card.ObjectiveProgressBar = Progress(objective, Tone::Accent);
  AddQuestRewards(card, column);
  AddQuestButtons(card, column);

  // These lines need AddQuestStage and AddQuestButtons to have run, because they reach the buttons
  // through the fields set there. The track button gets two separate components, so TrackTarget
  // and OwnTrackTarget can be set up differently.
  card.CardTarget = root.Add<TutorialObjectComponent>();
  card.ClaimTarget = card.ClaimReward_btn->Object().Add<TutorialObjectComponent>();
  card.OfferingTarget = card.StartQuest_btn->Object().Add<TutorialObjectComponent>();
  card.TrackTarget = card.TrackQuest_btn->Object().Add<TutorialObjectComponent>();
  card.OwnTrackTarget = card.TrackQuest_btn->Object().Add<TutorialObjectComponent>();
}

static const Engine::Template journalMenu(MenuAddresses::JournalMenu, [](Engine::GameObject& root) {
  auto& menu = root.Add<JournalMenu>();
  const ScreenFrame frame(menu, "UI_Menu_Journal");
  OnKey(frame.BackButton, Engine::KeyCode::J);
  menu.ClaimAllButton =
      frame.Header.MainButton<ActionButton>("ClaimAllButton", "UI_Btn_ClaimAll", Symbol::Check).Hidden();
  // An empty area that keeps a width of 390 free in the header, so the button before it does not
  // spread into that space.
  frame.Header.Area("RoomForPurse").Width(purseWidth);
  const Piece page = frame.NextPanel().Spaced(Space::gap);
  // Four tabs have a caption and a symbol and share the width by growing. The two for community
  // events are picture tabs. MenuTabs is assigned after the loop, when all six exist.
  const Tabs tabs(page, menu);
  using enum TabsType;
  tabs.Tab(JournalStoryQuest, "UI_Menu_Story", Symbol::Book).Height(Measure::button).Grow();
  tabs.Tab(JournalDailyQuest, "UI_Menu_Daily", Symbol::Sunset).Height(Measure::button).Grow();
  tabs.Tab(JournalEventQuest, "UI_Menu_Event", Symbol::Star).Height(Measure::button).Grow();
  tabs.Tab(JournalRepeatable, "UI_Menu_Repeatable", Symbol::Refresh).Height(Measure::button).Grow();
  for (const TabsType type : {JournalCommunityEventQuest0, JournalCommunityEventQuest1}) tabs.PictureTab(type);
  menu.MenuTabs = tabs;

  const Piece quests = page.Column("Quests").Grow();
  menu.QuestContainer = quests;
  menu.listTitleTxt = quests.Caption();
  const Piece cards = Shelf(quests, "Cards", &BuildQuestCard);
  // The shelf is both the list that receives the cards and the view that scrolls them, so both
  // fields refer to it.
  menu.QuestList = cards;
  menu.QuestScrollView = cards;
  menu.EmptyContent = EmptyNote(quests, "2d/Features/Journal", "UI_Txt_NoQuests");
  // Stands beside the Quests column and not inside it, so either one can be shown while the other
  // is hidden. The page starts with the quests.
  menu.CommunityEventContainer = CommunityEventPage(page).Hidden();
});

static void BuildObjectiveRow(Engine::GameObject& root) {
  auto& step = root.Add<JournalQuestObjectiveListItem>();
  const Piece row = Piece(root).Arranging(Engine::Horizontal).On(Surface::Card).Padded(Space::gap);
  // Starting from a width of 0 and growing, the words get what the label and the mark leave over.
  // A long objective then wraps and does not push those two out of the row.
  const Piece words = row.Column("Words").Width(0).Grow().Spaced(6);
  step.firstObjectiveTxt = words.Prose().Toned(Tone::Plain);
  step.progressBar = Progress(words, Tone::Accent);
  step.objectiveProgressTxt = row.Label();
  step.readyTag = Mark(row, Symbol::Check, Tone::Good);
}

static const Engine::Template questPage("UI/ObjectiveInfo", [](Engine::GameObject& root) {
  auto& page = root.Add<ObjectiveInfoContainer>();
  const Piece panel = Piece(root).Arranging(Engine::Vertical).On(Surface::Panel).Padded(Space::usual);
  page.ReadyToClaimBorder = panel.Decoration(SpriteOf(Surface::CellFrame), "Ready").Toned(Tone::Accent).Hidden();
  // The page has two faces: this note for when there is no quest to show, and the Quest column
  // below. They are separate children of the panel, so one can replace the other.
  page.QuestBriefContainer = EmptyNote(panel, "2d/Features/Journal", "UI_Txt_NoQuests");

  const Piece main = panel.Column("Quest").Grow();
  page.QuestMainContainer = main;
  const Piece head = main.Row("Head");
  page.QuestImg = PublishedPicture(head).Size(Measure::cell);
  page.QuestTitle = head.Heading().Grow();
  TrackButton(page, head);
  page.questDescriptionTxt = main.Prose();
  page.ObjectivesList = main.List("Objectives").Content();
  // The template is handed straight to the page, so the row needs no address to be found by.
  page.ObjectiveTemplate = Engine::Template::Unlisted("Objective", &BuildObjectiveRow);
  page.RewardTitle = main.Caption();
  page.RewardSlots = RewardRow(main.Row("Rewards"), Measure::costCell);
  AddQuestButtons(page, main);
});

}  // namespace Game::Theme
