/*
 * Builds the plates that float over characters, and the speech bubble and status icon that other
 * HUD code can use too. Friend and enemy plates come from one builder and differ by the tone
 * passed in, which picks the colour of the health bar and the size of the emoji. The builder
 * stacks its parts in a column and hands each to a field of PlayerInfo, which works them later.
 * Status icons and damage numbers are not placed at once: the plate gets their templates as
 * prefabs, with containers to put them in.
 */
#include "content/screens/hud/plates.h"

#include "engine/ui/graphics/shape_sprite.h"
#include "game/hud/plates/player_info.h"
#include "game/ui/bars/filling_bars.h"
#include "game/ui/look/motion_scaling.h"
#include "game/ui/look/ui_binder_component.h"

namespace Game::HudLook {

namespace {

using Engine::Curve;

Theme::SharedSprite Parchment(float corners) {
  const Theme::Gradient paper = Theme::Palette::parchment;
  return Engine::ShapeSprite::Of({{.Top = paper.Top,
                                   .Bottom = paper.Bottom,
                                   .Corners = corners,
                                   .Border = 2,
                                   .BorderColor = Theme::Palette::letterOutline}});
}

// Two beads lead down to the speaker.
Piece WithBeads(const Piece& bubble) {
  bubble.Decoration(Parchment(Engine::Shape::round), "Bead").Size(11).CentreOn(Anchor::bottom, {-4, -4});
  bubble.Decoration(Parchment(Engine::Shape::round), "Bead").Size(7).CentreOn(Anchor::bottom, {0, -12});
  return bubble;
}

const Engine::Template plateStatusIcon("UI/StatusIcon", [](Engine::GameObject& root) {
  auto& ring = root.Add<ProgressBar>();
  ring.fillImage = MakeStatusIcon(Piece(root), 26).Decoration(Theme::SpriteOf(Surface::Circle), "Time");
  // The circle named "Time" is filled around its centre, so the bar's value shows as a sector,
  // like a clock face. MakeStatusIcon returns the root's own piece, so the icon, its scaling and
  // both bar components share one object.
  ring.fillImage->Fill = Engine::FillMethod::Radial;
  root.Add<MotionFillingBar>().bar = ring;
});

const Engine::Template damageCount("UI/DamageCount", [](Engine::GameObject& root) {
  auto& count = root.Add<DamageCount>();
  count.label = Piece(root).Heading().Outlined().Aligned(Anchor::centre).Cover();
  count.DamageColor = Theme::ColorOf(Tone::Bad);
  count.HealingColor = Theme::ColorOf(Tone::Good);
  count.duration = 0.6f;  // less than between two blows, which would add up to one
  count.randomOffset = {16, 8, 0};
  // The curves run over the 0.6 s set above. The number drifts from 44 to 58 sideways and from -62
  // to -28 in height, with most of the climb in the first 0.18 s. It shrinks from 1.7 to 1.15
  // within 0.09 s, stays opaque until 0.42 s and then fades out.
  count.xOffsetCurve = Curve::Linear({0, 44}, {1, 58});
  count.yOffsetCurve = Curve::Through({{0, -62}, {0.3f, -38}, {1, -28}});
  count.scaleCurve = Curve::Through({{0, 1.7f}, {0.15f, 1.15f}});
  count.alphaCurve = Curve::Linear({0.7f, 1}, {1, 0});
});

void AddUtterances(const Piece& column, PlayerInfo& plate, float emojiSize) {
  plate.SpeechBubble = MakeSpeechBubble(column.Area("SpeechBubble"));
  plate.SpeechBubble->SpeechCompleteBehaviour = BubbleOnCompleteBehaviour::Hidden;

  const Piece emoji = PoppingUp(column.Area("Emoji").Size(emojiSize).On(Parchment(Engine::Shape::round)).Hidden());
  plate.EmojiContainer = emoji;
  // The margin grows with the bubble so that the picture keeps clear of the round edge: about 7.5
  // at size 58 and 4.7 at size 36.
  plate.EmojiIcon = emoji.Picture().Cover(0.13f * emojiSize);
}

void AddWeaponSigns(const Piece& column, PlayerInfo& plate) {
  // Hidden has no effect on the pop-up being in place: the bounce is already attached and plays
  // when PlayerInfo shows the sign.
  const Piece broken = PoppingUp(column.Area("WeaponBroke").Size(34).On(Theme::BadgeSprite(Tone::Bad)).Hidden());
  broken.Icon(Symbol::Repair).CentreOn(Anchor::centre);
  plate.weaponBrokeIcon = broken;

  const Piece reload = column.Area("Reload").Size(36).On(Surface::RoundButton).Hidden();
  reload.Icon(Symbol::Refresh, 18).CentreOn(Anchor::centre);
  plate.ReloadIcon = reload.Object().Add<UI::ReloadIcon>();
  plate.ReloadIcon->fill = reload.Ring(Tone::Accent);
}

void AddIdentity(const Piece& column, PlayerInfo& plate) {
  const Piece main = column.Column("Main").Aligned(Anchor::bottom).Spaced(-3);
  plate.MainContainer = main;
  const Piece line = main.Row("NameLine").Spaced(3);
  plate.CharacterClassIcon = line.Picture().Size(18);
  plate.playerNameTxt = line.Number().Named("Name").Verbatim();
  const Piece guild = main.Note().Named("Guild").Verbatim().Outlined();
  // Container and text are the same piece, so hiding the container hides the text with it. The
  // level in AddGauges works the same way.
  plate.GuildNameContainer = guild;
  plate.GuildNameTxt = guild;
}

void AddGauges(const Piece& column, PlayerInfo& plate, Tone side) {
  const Piece gauges = column.Row("Gauges").Spaced(-3);
  const Piece level = gauges.Badge(Tone::Dark, 22).Named("Level");
  plate.levelContainer = level;
  plate.levelTxt = level;
  const Piece bar = gauges.Bar(side, 12).Width(70).Trailing(1, Tone::Plain);
  plate.healthBar = bar.Object().Add<HealthBar>();
  plate.healthBar->fillImage = bar;
  // Trailing, two lines above the health bar's fields, makes the child "Trail". It has to exist by
  // now because the result of the search is dereferenced at once.
  plate.healthBar->damageImage = Piece(*bar.Object().FindChild("Trail"));
  // The trail behind the health waits before it catches up: with 0.8 s in all, it holds still for
  // the first 0.28 s and closes the gap in the remaining 0.52 s.
  plate.healthBar->animationCurve = Curve::EaseInOut({0.35f, 0}, {1, 1});
  plate.healthBar->time = 0.8f;
  plate.PlayerArrow = column.Icon(Symbol::Down, 16);
}

// It grows upwards from the point over the head.
void BuildPlate(Engine::GameObject& root, Tone side) {
  auto& plate = root.Add<PlayerInfo>();
  const Piece column = Piece(root).Arranging(Engine::Vertical).Aligned(Anchor::bottom).Spaced(0).Pin(Anchor::bottom);
  KeepLegible(column, root.Add<UiBinderComponent>());

  // The calls from here to AddGauges follow the order on screen from top to bottom. The column is
  // pinned at its bottom, so when a hidden bubble or sign appears, the name and health bar below
  // it stay where they are.
  AddUtterances(column, plate, side == Tone::Bad ? 36 : 58);  // a whole pack cries out at once
  AddWeaponSigns(column, plate);
  plate.StatusContainer = column.Row("Status").Spaced(2).Object().Add<StatusIcons>();
  plate.StatusContainer->GameplayEffectPrefab = std::make_shared<Engine::Template>(plateStatusIcon);
  AddIdentity(column, plate);
  AddGauges(column, plate, side);
  // With no size, the container is a mere point, and the offsets of a damage number count from
  // there.
  plate.DamageContainer = column.Area("Damage").Size(0).CentreOn(Anchor::bottom);
  plate.DamagePrefab = std::make_shared<Engine::Template>(damageCount);
}

const Engine::Template friendPlate("UI/PlayerInfo", [](Engine::GameObject& root) { BuildPlate(root, Tone::Good); });
const Engine::Template enemyPlate("UI/EnemyInfo", [](Engine::GameObject& root) { BuildPlate(root, Tone::Bad); });

}  // namespace

// Paper and text get a group each, so the text can fade while the paper stays. The text lies
// inside the paper, so fading the paper takes the text along.
Piece MakeSpeechBubble(const Piece& piece) {
  auto& bubble = piece.Object().Add<UISpeechBubble>();
  piece.Arranging(Engine::Vertical).Spaced(0);
  const Piece paper = WithBeads(piece.Row("Paper").On(Parchment(10)).Padded(9, 3));
  bubble.BubbleAlpha = AddGroup(paper);
  const Piece text = paper.Prose().Toned(Tone::Dark).Aligned(Anchor::centre).Verbatim();
  bubble.SpeechBubbleMessageTxt = text;
  bubble.BubbleTxtAlpha = AddGroup(text);
  // The beads are decorations and take no room in the column. This empty area holds the space for
  // them: the lower bead is 7 across and centred 12 below the paper, so it ends 15.5 down, just
  // past these 14.
  piece.Area("BelowPaper").Height(14).Width(0);
  return piece;
}

Piece MakeStatusIcon(const Piece& piece, float size) {
  piece.Size(size).On(Surface::RoundButton).Picture().Cover(size * 0.18f);
  auto& scaling = piece.Object().Add<MotionScaling>();
  // Each step gives a start, an end and a time. The icon grows from 0 to 1.2 in 0.12 s and settles
  // at 1 in another 0.1 s. A step has to start where the one before it ended, or the icon jumps.
  scaling.motionScaleListWhenAppear = {{0, 1.2f, 0.12f}, {1.2f, 1, 0.1f}};
  scaling.motionScaleListWhenDisappear = {{1, 0, 0.15f}};
  return piece;
}

}  // namespace Game::HudLook
