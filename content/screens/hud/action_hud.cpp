/*
 * Builds the HUD shown during action, from the thumb stick and the skill buttons to the minimap,
 * menus and banners. The template at the end adds one HUD component and passes it to the functions
 * above it, which build their pieces on the safe area and store references to them in the HUD's
 * fields. That component is therefore the state they share, and a field must be filled before a
 * later line reaches through it. Plain buttons subscribe their clicks here, while skill buttons
 * are given the HUD and an action type instead. Things made later, such as map dots and flying
 * loot, are handed over as templates.
 */
#include <cmath>

#include "content/screens/chat/chat_window.h"
#include "content/screens/hud/encounter_widgets.h"
#include "content/screens/hud/shared_widgets.h"
#include "content/screens/hud/weapon_row.h"
#include "content/theme/hud_pieces.h"
#include "content/theme/marker_target.h"
#include "engine/animation/animator_controller.h"
#include "engine/assets/catalogue.h"
#include "engine/render/particles/particle_system.h"
#include "engine/ui/graphics/shape_sprite.h"
#include "game/hud/action/hud.h"
#include "game/hud/action/ui_loot.h"
#include "game/hud/encounter/hud_star_container.h"
#include "game/hud/input/autoplay_button.h"
#include "game/hud/input/hud_skill_btn.h"
#include "game/hud/input/joystick.h"
#include "game/hud/input/key_shortcut.h"
#include "game/hud/minimap/mini_map.h"
#include "game/hud/quests/hud_objective_notification.h"
#include "game/hud/quests/quest_notifications.h"
#include "game/hud/speech/emoji_widgets.h"
#include "game/hud/team/line_notice.h"
#include "game/hud/weapons/weapon_box.h"
#include "game/ui/hub/menu_addresses.h"

namespace Game::HudLook {

namespace {

using Engine::KeyCode;

// The buttons lie on arcs around the thumb, by their distances from the lower right corner.
constexpr Engine::Vector2 shootPlace{120, 116}, runPlace{246, 66}, interactPlace{232, 172}, consumablePlace{150, 246};
// Measured from shootPlace, the interact, consumable, run and backpack buttons lie about 125, 133,
// 136 and 149 away, the bandage 184 and autoplay 236. Moving shootPlace alone would spoil the
// arcs, so the others have to move with it.
constexpr Engine::Vector2 bandagePlace{230, 264}, backpackPlace{58, 252}, autoplayPlace{58, 344};

const Engine::Template minimapDot("UI/MinimapDot", [](Engine::GameObject& root) {
  Piece(root).Size(10).Untouchable();
  root.Add<Engine::Image>().Sprite = Theme::BadgeSprite(Tone::Plain);
  root.Add<StayInsideCamera>();
});

const Engine::Template flyingLoot("UI/Loot", [](Engine::GameObject& root) {
  const Piece icon = Piece(root).Size(Measure::smallCell).Untouchable();
  auto& loot = root.Add<UILoot>();
  AddSparkles(icon.Area("Sparkles"), 8, 1.2f);
  loot.texture = icon.Picture().Cover();
  // The curve is still at 0 when 0.35 has passed and has reached just 0.2 at 0.8, so nearly all of
  // its rise falls in the last fifth.
  loot.curve = Engine::Curve::Through({{0.35f, 0}, {0.8f, 0.2f}, {1, 1}});

  const auto controller = std::make_shared<Engine::AnimatorController>();
  Engine::AnimatorLayer& layer = controller->AddLayer("Loot");
  const auto size = [](float factor) { return Engine::Pose().Scale("", factor); };
  // The icon pops from half its size to 1.35 at 0.15 seconds, then settles to its true size by
  // 0.45, when the clip ends.
  const auto flight =
      Engine::AnimationClip::Once("Fly", 0.45f).Key(0, size(0.5f)).Key(0.15f, size(1.35f)).Key(0.45f, size(1));
  Engine::AnimatorState& flying = layer.AddState("Fly", flight).With<LootBehaviour>();
  // Landed has no clip, so it gives the state machine somewhere to rest once the flight has
  // played. There is nothing to blend into, hence the change in no time.
  flying.GoesTo(layer.AddState("Landed")).AtEnd().Over(0);
  root.Add<Engine::Animator>().SetController(controller);
});

void AddMinimap(const Piece& column, HUD& hud) {
  const Theme::Minimap map(column, {});
  hud.miniMap = map.Object().Add<MiniMap>();
  hud.miniMap->minimapDotPrefab = std::make_shared<Engine::Template>(minimapDot);
  hud.miniMap->Land = map.Map.Area("Land").Cover().Object().Add<Engine::RawImage>();
  hud.miniMap->Land->Corners = Engine::Shape::round;
  hud.miniMap->Land->Color = Engine::Rgb(0xB8C4CC);  // dimmed, so that the dots stand out

  // Overlaps the lower edge of the map and starts hidden. The HUD is given the text inside it, not
  // the row.
  const Piece place = map.Row("Place").On(Surface::Pill).Padded(12, 4).CentreOn(Anchor::bottom, {0, -6}).Hidden();
  hud.PlaceName = place.Text();
  hud.HUDStars = StarGoals(column).Hidden();
}

// Two groups stand side by side: the row of menu buttons and the column with the map.
void AddTopRight(const Piece& screen, HUD& hud) {
  const Piece corner = screen.Row("Corner").Aligned(Anchor::topRight).Spaced(20).Pin(Anchor::topRight, {22, 20});
  const Piece menus = CoveringLabels(corner.Row("Menus").Spaced(14));
  GemPurse(menus);
  hud.btn_chat = ChatButton(menus);
  // The crafting button lives inside this row, so showing or hiding the row is enough to bring the
  // button in or take it away.
  const Piece toolShed = menus.Row("ToolShedAvailable").Hidden();
  hud.ToolShedAvailContainer = toolShed;
  hud.btn_crafting = MenuButton(toolShed, "CraftingButton", Symbol::Repair, KeyCode::C);
  hud.btn_journal = MenuButton(menus, "JournalButton", Symbol::Book, KeyCode::J);
  const Piece bearings = corner.Column("Bearings").Aligned(Anchor::top).Spaced(Space::margin + Space::tight);
  AddMinimap(CoveringLabels(bearings), hud);

  // These lines reach the buttons through the HUD's fields, so they must stay below the
  // assignments. The chat handler needs this HUD and is subscribed with it; the other two are
  // subscribed without an object.
  hud.btn_chat->ButtonComponent()->Clicked.Subscribe<&HUD::TriggerChat>(hud);
  hud.btn_crafting->ButtonComponent()->Clicked.Subscribe<&HUD::OpenCrafting>();
  hud.btn_journal->ButtonComponent()->Clicked.Subscribe<&HudObjectiveNotification::OpenJournal>();
}

// Makes one round button that reports its action through HUDSkillBtn, so no click is subscribed.
// The piece that comes back can be stored as the skill or as another of the components on it. The
// icon starts without a sprite, and callers set it where they need one.
Piece SkillButton(const Piece& parent, HUD& hud, std::string name, HUDActionType action, float size,
                  Engine::Vector2 place) {
  const bool isMain = action == HUDActionType::ShootBtnPressed;
  const Piece button = parent.Area(std::move(name)).On(isMain ? Surface::MainRoundButton : Surface::RoundButton);
  CoveringLabels(Theme::MarkerTarget(button.Size(size).CentreOn(Anchor::bottomRight, place)));
  button.Object().Add<ColorScheme>().Colors = {Theme::Palette::white, Engine::Rgb(0xC8C8D0)};

  auto& skill = button.Object().Add<HUDSkillBtn>();
  skill.HUD = hud;
  skill.actionType = action;
  skill.canvas = AddGroup(button);
  skill.ColorManager = button.Object().Add<ColorSchemeManager>();
  skill.ButtonBounce = button.Object().Add<ButtonBounce>();
  skill.ButtonBounce->target = button;
  // The inset follows the size, so icons keep their proportion on buttons of all sizes: a button
  // of 84 leaves 12.6 on each side.
  skill.skillIcon = button.Picture().Cover(size * 0.15f);
  return button;
}

// A symbol's value is its character code, which the cast hands to the shape. This turns a symbol
// into a sprite, for fields that take no text, such as the icon of a skill.
Theme::SharedSprite SkillSign(Symbol symbol, Tone tone) {
  return Engine::ShapeSprite::Of(
      {{.Top = Theme::ColorOf(tone), .Spread = -5, .Symbol = static_cast<char32_t>(symbol)}});
}

void AddSkills(const Piece& screen, HUD& hud) {
  using enum HUDActionType;
  // Everything placed in this area shares one group, so the HUD can fade the fighting buttons
  // together while the player sprints.
  const Piece fighting = screen.Area("HiddenOnSprint").Cover();
  hud.hideOnSprintContainer = AddGroup(fighting);

  // A layer of its own lets the shoot button be switched off without touching its neighbours.
  const Piece shooting = fighting.Area("Shooting").Cover();
  hud.shootBtnContainer = shooting;
  hud.ShootBtn = SkillButton(shooting, hud, "ShootButton", ShootBtnPressed, Measure::attackButton, shootPlace);
  hud.ShootBtn->skillIcon->Sprite = SkillSign(Symbol::Sword, Tone::Dark);

  hud.interactBtn = SkillButton(fighting, hud, "InteractButton", InteractBtnPressed, 84, interactPlace);
  // Just the icon for the disabled state is set; the usual icon of this button is left without a
  // sprite here.
  hud.interactBtn->disabledIcon = SkillSign(Symbol::Hand, Tone::Faint);

  // The hidden part is this container and not the button, so the container is what must be shown
  // to bring in the button with its count.
  const Piece consuming = fighting.Area("Consuming").Cover().Hidden();
  hud.ConsumableBtnContainer = consuming;
  const Piece consumable =
      SkillButton(consuming, hud, "ConsumableButton", ConsumableBtnPressed, Measure::roundButton, consumablePlace);
  hud.ConsumableBtn = consumable;
  hud.ConsumableCount = consumable.Badge(Tone::Faint).CentreOn(Anchor::bottomRight, {Space::small, Space::small});

  const Piece bandage = fighting.RoundButton("BandageButton", Symbol::None).Hidden();
  CoveringLabels(Theme::MarkerTarget(bandage.CentreOn(Anchor::bottomRight, bandagePlace)))
      .Picture("2d/Items/HealthPack")
      .Cover(Space::tight);
  // The bandage is a plain button and no skill, so its click goes straight to the HUD. Here the
  // button itself is hidden, without a container around it.
  bandage.Get<Engine::Button>().Clicked.Subscribe<&HUD::UseBandage>(hud);
  hud.BandageBtn = bandage;

  // Added to the screen and not to the fighting area, because it must stay in reach when the rest
  // is hidden for the sprint.
  const Piece run = SkillButton(screen, hud, "RunButton", RunBtnPressed, Measure::largeRoundButton, runPlace);
  hud.runBtn = run;
  hud.runBtn->skillIcon->Sprite = SkillSign(Symbol::Run, Tone::Plain);
  const Piece gauge = run.Ring(Tone::Cool);
  // The ring starts at 0.6 of its size. The fill and the container are the same piece, so scaling
  // the container scales the gauge itself.
  gauge.Object().Transform.SetLocalScale({0.6f, 0.6f, 1});
  hud.sprintFill = gauge;
  hud.sprintContainer = gauge;
  hud.sprintContainerScaleDuration = 0.4f;
}

void AddBackpack(const Piece& screen, HUD& hud) {
  const Piece button = MenuButton(screen, "BackpackButton", Symbol::None, KeyCode::B, Measure::roundButton);
  CoveringLabels(button.CentreOn(Anchor::bottomRight, backpackPlace)).Picture("2d/Items/Backpack").Cover(Space::gap);
  button.Get<Engine::Button>().Clicked.Subscribe<&HUD::OpenBackpack>();
  hud.btn_backpack = button;
  hud.backpackVFX = AddSparkles(button.Area("Sparkles").Hidden(), 14, 2).Object();

  // Loot ends its flight short of what it aims at, by this much of the way from the screen's lower left corner.
  const float beyond = 1 / std::sin(1.f);
  // On a screen 1000 wide the button's centre is at (942, 252) from the lower left corner. The
  // factor is about 1.188, which puts the aim near (1119, 299), on the same line but farther out.
  // A flight that covers sin 1, about 0.841, of that way ends on the button. Both the anchor and
  // the offset must be multiplied, or the aim would leave the line.
  hud.backpackBtnTransform = screen.Area("LootAim").Size(0).CentreOn({beyond, 0}, backpackPlace * beyond);
  hud.loot = std::make_shared<Engine::Template>(flyingLoot);
}

void AddAutoplay(const Piece& screen, HUD& hud) {
  const Piece button = screen.RoundButton<AutoplayButton>("AutoplayButton", Symbol::Play);
  CoveringLabels(Theme::MarkerTarget(button.CentreOn(Anchor::bottomRight, autoplayPlace)));
  button.Note("UI_HUD_Autoplay").Toned(Tone::Plain).Outlined().CentreOn(Anchor::bottom, {0, -8});
  const Piece lit = button.Ring(Tone::Accent);
  lit.Object().Add<ColorScheme>().Colors = {Engine::Shape::clear, Theme::ColorOf(Tone::Accent)};
  // The ring starts in the first colour of its scheme, which is clear, so it is not seen until the
  // scheme turns to the second.
  lit.Get<Engine::Image>().Color = Engine::Shape::clear;
  button.Object().Add<KeyShortcut>().Key = KeyCode::P;
  hud.btn_autoplay = button;
  // Set through the HUD's field, so the line above has to come first.
  hud.btn_autoplay->ColorManager = button.Object().Add<ColorSchemeManager>();
}

void AddLineNotice(const Piece& banners) {
  const Piece words = banners.Row("LineNotice").On(Surface::Pill).Padded(Space::margin, Space::small).Untouchable();
  words.Spaced(Space::small).Icon(Symbol::Clock).Toned(Tone::Dim);
  words.Label("UI_HUD_LineBroken");
  // The component sits on the column and not on the row, since the row is hidden from the start
  // and the notice has to be active in order to show it.
  banners.Object().Add<LineNotice>().Words = words.Hidden();
}

const Engine::Template actionHud(MenuAddresses::ActionHUD, [](Engine::GameObject& root) {
  auto& hud = root.Add<HUD>();
  root.Add<EmojiUIManager>();
  const Piece overlay = Theme::Overlay(hud), screen = overlay.SafeArea();
  hud.m_CanvasGroup = AddGroup(overlay);
  // These templates are looked up by name, so a renamed template has to be renamed here as well.
  hud.playerInfoPrefab = Engine::Catalogue::Find<Engine::Template>("UI/PlayerInfo");
  hud.EnemyInfoPrefab = Engine::Catalogue::Find<Engine::Template>("UI/EnemyInfo");
  hud.allyJoinedPrefab = Engine::Catalogue::Find<Engine::Template>("UI/BattleJoinNotification");

  // The one piece fills two fields of different types, so the stick area must carry both
  // components. Its child is found by name and has to go on being called Display.
  const Piece stick = StickArea(screen);
  hud.joystickArea = stick;
  hud.JoystickTopContainer = stick.Object().FindChild("Display");
  hud.JoystickHandleColorScheme = stick;
  hud.weaponBox = CoveringLabels(WeaponRow(screen)).Pin(Anchor::bottom, {0, Space::usual}).Hidden();
  AddSkills(screen, hud);
  AddBackpack(screen, hud);
  AddAutoplay(screen, hud);

  Theme::AddChatStrip(screen);
  TeamList(screen).Pin(Anchor::topLeft, {22, 270});
  hud.HudObjectiveNotification = ObjectivePanel(screen);
  AddTopRight(screen, hud);
  BossBar(screen);
  BaseDefencePanel(screen);
  // One column holds the notice and both sorts of banners, so they stack downwards in the order in
  // which they are added and do not cover each other.
  const Piece banners =
      screen.Column("Banners").Aligned(Anchor::top).Pin(Anchor::top, {0, 136});  // below the start of a raid
  AddLineNotice(banners);
  hud.QuestNotificationManager = QuestBanners(banners);
  ActionBanners(banners);
});

}  // namespace

}  // namespace Game::HudLook
