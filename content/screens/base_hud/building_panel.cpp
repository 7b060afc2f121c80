// What floats over and below a building.
#include "content/screens/hud/hud_motion.h"
#include "content/screens/inbox/mailbox_badge.h"
#include "game/hud/buildings/building_ui.h"
#include "game/hud/buildings/collect_notification_item.h"
#include "game/screens/inbox/inbox_notification_item.h"
#include "game/tutorial/tutorial_object_component.h"
#include "game/ui/look/show_group.h"
#include "game/ui/look/ui_binder_component.h"
#include "game/ui/look/world_label.h"
#include "game/ui/time/countdowns.h"

namespace Game::HudLook {

namespace {

using Engine::AnimationClip;
using Engine::Pose;

// The panel names it after its building.
Piece NamedLater(const Piece& control) {
  control.Object().Add<TutorialObjectComponent>().HasMenuPrefix = false;
  return control;
}

// Gives an action button its caption, hung below the lower edge. The caption takes raycasts, so
// that a press on the words counts as well as one on the circle. The piece must carry an
// ActionButton; it is answered again, so that calls can be nested.
Piece Captioned(const Piece& button) {
  // A reference, so that the next line fills the button's own field.
  auto& label = button.Get<ActionButton>().ButtonLabel;
  label = button.Text().Outlined().CentreOn(Anchor::bottom, {0, -11});
  label->TakesRaycasts = true;
  return NamedLater(button);
}

Piece OptionButton(const Piece& row, std::string name, Symbol symbol) {
  return Captioned(row.RoundButton<ActionButton>(std::move(name), symbol, 60));
}

// A row that starts hidden. Placing and options get one each at the same spot, so the two are
// meant to be shown in turn.
Piece ButtonRow(const Piece& bottom, std::string name) {
  const Piece row = bottom.Row(std::move(name)).Spaced(Space::margin).CentreOn(Anchor::centre, {0, -24});
  return PoppingUp(CoveringLabels(row).Hidden());
}

// Makes the buttons for placing a building and those for one that stands. It reads the panel's
// lower binder and its title container, so both must be set before the call.
void AddPanelButtons(const Piece& bottom, BuildingUI& panel) {
  const Piece placing = ButtonRow(bottom, "Placement"), options = ButtonRow(bottom, "Options");
  // The rows and the title are kept in view together, within the margins set below, since the
  // title hangs lower than the buttons.
  panel.BottomUiBinderComponent->KeptInView = {placing, options, Engine::RectTransform::Of(*panel.TitleContainer)};
  panel.BottomUiBinderComponent->ViewMargin.Right = 150;  // beside the HUD's own buttons
  panel.BottomUiBinderComponent->ViewMargin.Top = 165;
  panel.BottomUiBinderComponent->ViewMargin.Bottom = 118;
  panel.buildingPlacementContainer = placing;
  panel.btn_cancelBuilding = Theme::OnEscape(OptionButton(placing, "CancelButton", Symbol::Close));
  panel.btn_cancelBuilding->Icon->Color = Theme::ColorOf(Tone::Bad);
  panel.btn_rotateBuilding = OptionButton(placing, "RotateButton", Symbol::Turn);
  panel.btn_confirmBuilding = Captioned(placing.MainRoundButton<ActionButton>("ConfirmButton", Symbol::Check, 60));

  panel.BuildingOptionsContainer = options;
  panel.btn_infoBuilding = OptionButton(options, "InfoButton", Symbol::Information);
  panel.btn_upgradeBuilding = OptionButton(options, "UpgradeButton", Symbol::Upgrade);
  panel.btn_upgradeBuilding->Icon->Color = Theme::ColorOf(Tone::Good);
  const Piece function = Captioned(options.MainRoundButton<ActionButton>("FunctionButton", Symbol::None, 60));
  panel.btn_functionBuilding = function;
  // The button was made without a symbol, so its icon is a picture of its own, with the forward
  // arrow until another sprite is set.
  panel.btn_functionBuilding->Icon = function.Picture().On(Theme::SpriteOf(Symbol::Forward)).Cover(Space::small);
  panel.btn_moveBuilding = OptionButton(options, "MoveButton", Symbol::Move);
  panel.btn_destroyBuilding = OptionButton(options, "DestroyButton", Symbol::Discard);
}

// Adds a group and hands it to the component that hides the timer behind the HUD. Answers the same
// piece, so it can wrap a chain of calls.
Piece BehindHud(const Piece& timer) {
  timer.Object().Add<HidesBehindHud>().Group = AddGroup(timer);
  return timer;
}

// Makes two timers, one for construction and one for the work queue, each with a countdown and a
// skip button. Both labels follow the one binder on the Timers area, apart from the binders of Top
// and Bottom.
void AddPanelTimers(const Piece& top, BuildingUI& panel) {
  panel.TimerBinder = top.Object().Add<UiBinderComponent>();
  const Piece building =
      BehindHud(top.Column("Construction").Aligned(Anchor::top).Spaced(6).Pin(Anchor::bottom).Hidden());
  building.Object().Add<WorldLabel>().Binder = panel.TimerBinder;
  panel.timerContainer = building;
  panel.countdownUI = Theme::Countdown(building).Width(140).Untouchable();
  panel.timerSkip_btn = building.Button<ActionButton>("SkipButton", {}, Symbol::Skip).Height(Measure::tab);

  // Two nested rows, because two things hide this timer: the outer group belongs to BehindHud and
  // the inner one to the queue. With a single group, one would overwrite what the other had set.
  const Piece working = BehindHud(top.Row("Work").Pin(Anchor::bottom)).Row("Queue").Spaced(Space::tight);
  working.Object().Add<WorldLabel>().Binder = panel.TimerBinder;
  panel.QueueTimerGroup = AddGroup(working);
  // The queue starts out of sight by its group, where the construction column starts as a hidden
  // object.
  ShowGroup(*panel.QueueTimerGroup, false);
  panel.queueCountdown = Theme::Countdown(working).Width(104).Untouchable();
  panel.queueTimerSkip = working.RoundButton<ActionButton>("QueueSkipButton", Symbol::Skip, Measure::tab);
}

const Engine::Template collectedLine("UI/CollectedLine", [](Engine::GameObject& root) {
  Piece(root).Arranging(Engine::Horizontal).Heading().Toned(Tone::Accent).Outlined();
});

// It springs up and nods. When it is collected it bursts, and what it held rises.
void AddCollectClips(const Piece& place) {
  // The names in these poses are those of the children that AddCollectBadge makes under the place;
  // rename one there and its part of the clip finds nothing.
  const auto size = [](float factor) { return Pose().Scale("Badge", factor); };
  // Holds the badge at size 0 while the lines are placed, so from the first such key on the badge
  // stays gone.
  const auto lines = [&](float alpha, float height) {
    return size(0).With(Faded("Lines", alpha)).Move("Lines", {0, height, 0});
  };
  // When collected, the badge shrinks from 1.25 to nothing in 0.15 seconds while the lines appear.
  // They rise from 24 to 56 by 1.1 seconds, then fade out on the way to 68. The event comes at
  // 1.45, just before the end at 1.5, when the lines are nearly invisible.
  AddClips(place, {AnimationClip::Once("ShowCollectNotification", 0.4f)
                       .Key(0, size(0.3f))
                       .Key(0.4f, size(1), Engine::Ease::OutBack),
                   AnimationClip::Once("CollectResourcesFadeOut", 1.5f)
                       .Key(0, size(1.25f).With(Faded("Lines", 0)).Move("Lines", {0, 0, 0}))
                       .Key(0.15f, lines(1, 24))
                       .Key(1.1f, lines(1, 56))
                       .Key(1.5f, lines(0, 68))
                       .Event(1.45f, "CollectAnimationCompleted")});
}

// Both badges are built alike and differ in their name and in Collect, the member function that a
// click calls on the badge. The name is put before the parts: Collect gives CollectBadge and
// CollectButton.
template <auto Collect>
CollectNotificationItem& AddCollectBadge(const Piece& top, BuildingUI& panel, std::string name) {
  const Piece place = top.Area(name + "Badge").Size(Measure::roundButton).Pin(Anchor::bottom);
  auto& badge = place.Object().Add<CollectNotificationItem>();
  AddGroup(place);
  badge.ParentBuildingUI = panel;

  const Piece shown = place.Area("Badge").Cover();
  badge.Container = shown;
  shown.Icon(Symbol::Down, Measure::pill).Toned(Tone::Accent).CentreOn(Anchor::bottom, {0, -5});
  const Piece button = NamedLater(shown.RoundButton(name + "Button", Symbol::None, 64).CentreOn(Anchor::centre));
  button.Ring(Tone::Accent);
  badge.iconImg = button.Picture().Cover(Space::small);
  badge.collectBtn = button;
  button.Get<Engine::Button>().Clicked.Subscribe<Collect>(badge);

  const Piece lines = place.Column("Lines").Aligned(Anchor::top).CentreOn(Anchor::centre).Untouchable();
  // Unseen until the collect clip raises the alpha of this group.
  AddGroup(lines).Alpha = 0;
  badge.resourcesListContainer = lines;
  badge.ResourceLinePrefab = std::make_shared<Engine::Template>(collectedLine);
  AddCollectClips(place);
  return badge;
}

// The binders and the title are set before AddPanelButtons, which reads them, so that call stays
// after them.
const Engine::Template buildingPanel("UI/BuildingUI", [](Engine::GameObject& root) {
  auto& panel = root.Add<BuildingUI>();
  // Top and Bottom have no size: each is a single point, from which the parts pinned or centred in
  // it are measured.
  const Piece whole = Piece(root).Cover(), top = whole.Area("Top").Size(0), bottom = whole.Area("Bottom").Size(0);
  panel.canvasGroup = AddGroup(whole);
  panel.TopUiBinderComponent = top.Object().Add<UiBinderComponent>();
  panel.BottomUiBinderComponent = bottom.Object().Add<UiBinderComponent>();

  const Piece title = bottom.Row("Title").On(Surface::Pill).Padded(Space::usual, 5).Untouchable();
  title.CentreOn(Anchor::centre, {0, -98});  // below the buttons, where it hides nothing of the building
  panel.TitleContainer = title.Hidden();
  panel.titleTxt = title.Label();
  AddPanelTimers(whole.Area("Timers").Size(0), panel);
  panel.InboxNotificationItem = Theme::MailboxBadge(top.Area("Mail").Size(0)).Pin(Anchor::bottom);
  panel.CollectNotificationItem =
      AddCollectBadge<&CollectNotificationItem::CollectNotificationHudItem_OnClick>(top, panel, "Collect");
  panel.InventoryCollectNotification =
      AddCollectBadge<&CollectNotificationItem::CollectAllQueuedInventoryItem_OnClick>(top, panel, "CollectItems");
  panel.btn_reveal = NamedLater(top.MainButton<ActionButton>("RevealButton", {}, Symbol::Eye)
                                    .Padded(Space::usual, 0)
                                    .Pin(Anchor::bottom)
                                    .Hidden());

  // Shown while a building is held; it must let touches through, or it would catch the press it
  // reports on.
  const Piece hold =
      top.Area("Hold").On(Surface::RoundButton).Size(Measure::roundButton).Pin(Anchor::bottom).Untouchable();
  hold.Icon(Symbol::Move, Measure::pill).CentreOn(Anchor::centre);
  panel.HoldNotificationContainer = hold;
  panel.HoldNotification = hold.Ring(Tone::Accent);
  AddPanelButtons(bottom, panel);
});

}  // namespace

}  // namespace Game::HudLook
