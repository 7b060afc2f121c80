/*
 * Builds what the HUD shows of an encounter: star goals, banners for a star or a new level, the
 * boss's bar and the panel of a base defence. The public functions add a component to a new piece,
 * fill its fields and return the piece for the caller to place. Movement comes from animation
 * clips that find their parts by name and call methods of the component by name. A name in a clip
 * must therefore match the piece or the method it means, and renaming one side alone breaks the
 * movement.
 */
#include "content/screens/hud/encounter_widgets.h"

#include "content/theme/marker_target.h"
#include "engine/render/particles/particle_system.h"
#include "game/hud/encounter/action_notifications.h"
#include "game/hud/encounter/base_defence_ui_container.h"
#include "game/hud/encounter/boss_ui_container.h"
#include "game/hud/encounter/hud_star_container.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/ui/buttons/action_button.h"

namespace Game::HudLook {

namespace {

using Engine::AnimationClip;
using Engine::Pose;

// The object goes away by itself when its particles stop, so whoever makes one has nothing to
// clear up.
const Engine::Template starSparkles("UI/StarSparkles", [](Engine::GameObject& root) {
  AddSparkles(Piece(root), 14, 1.6f).StopAction = Engine::ParticleStopAction::Destroy;
});

// The part swings in, stays, and fades.
AnimationClip Announcing(std::string name, const std::string& part, float seconds) {
  // With 2.6 seconds the part is opaque at 0.12, has swung past its full size and settled at 0.3,
  // starts to fade at 2.25 and is gone at 2.6. The time has to be above 0.65 seconds, or the fade
  // would start before the swing is over.
  return AnimationClip::Once(std::move(name), seconds)
      .Detail(0, Faded(part, 0).Scale(part, 0.5f))
      .Detail(0.12f, Faded(part, 1))
      .Detail(0.3f, Pose().Scale(part, 1), Engine::Ease::OutBack)
      .Detail(seconds - 0.35f, Faded(part, 1))
      .Detail(seconds, Faded(part, 0));
}

// Answers the emblem at its left end; the words go into the column.
Piece FrameActionBanner(ActionNotification& banner, AnimationClip clip,
                        const std::function<void(const Piece&)>& addWords) {
  const Piece row =
      Piece(banner.Object()).Arranging(Engine::Horizontal).On(Surface::Panel).Padded(Space::margin, Space::gap);
  // The banner exists before its clip plays, so it starts transparent; otherwise it could flash up
  // at full strength first.
  AddGroup(row.Spaced(Space::usual)).Alpha = 0;
  const Piece emblem = row.Area("Emblem").Size(Measure::smallRoundButton);
  addWords(row.Column().Spaced(0));
  // Both kinds of banner get their ending here: the event falls on the clip's last moment, when
  // the fade is complete. The clip is a copy, so the caller's own stays as it was.
  banner.myAnimator = AddClips(row, {clip.Event(clip.Length(), "EndNotification")});
  return emblem;
}

const Engine::Template starBanner("UI/StarActionNotification", [](Engine::GameObject& root) {
  auto& banner = root.Add<StarActionNotification>();
  const Piece emblem = FrameActionBanner(banner, Announcing("AnimationIn", "", 2.6f).Event(0.3f, "PlayVFX"),
                                         [&](const Piece& column) { banner.GoalTxt = column.Heading(); });
  emblem.Icon(Symbol::Star, Measure::smallRoundButton).Toned(Tone::Accent).Cover();
  banner.starVFX = AddSparkles(emblem.Area("Sparkles"), 26, 3);
  // The sparkles wait for the PlayVFX event at 0.3 seconds, the moment at which the banner has
  // finished swinging in.
  banner.starVFX->PlaysOnStart = false;
});

const Engine::Template levelUpBanner("UI/LevelUpActionNotification", [](Engine::GameObject& root) {
  auto& banner = root.Add<LevelUpActionNotification>();
  // The emblem swells from 0.8 seconds, is half as large again at 0.95 and back to normal at 1.2.
  // ShowActualLevel falls on the peak at 0.95, so the number changes while the emblem is largest.
  const AnimationClip clip = Announcing("AnimationIn", "", 3.4f)
                                 .Detail(0.8f, Pose().Scale("Emblem", 1))
                                 .Detail(0.95f, Pose().Scale("Emblem", 1.5f))
                                 .Detail(1.2f, Pose().Scale("Emblem", 1))
                                 .Event(0.95f, "ShowActualLevel");
  const Piece emblem = FrameActionBanner(banner, clip, [&](const Piece& column) {
    banner.GoalTxt = column.Heading().Toned(Tone::Accent);
    banner.HpGainTxt = column.Label().Toned(Tone::Good);
  });
  // The emblem itself becomes the badge, and the number is laid over it, so it swells along with
  // the emblem.
  banner.levelTxt =
      emblem.On(Theme::BadgeSprite(Tone::Accent)).Title().Toned(Tone::Dark).Aligned(Anchor::centre).Cover();
  banner.ActionStarted.Subscribe(banner, [] { PlayUISound("NewFeature"); });
});

void AddWaveLine(const Piece& column, BaseDefenceUiContainer& panel) {
  const Piece line = CoveringLabels(column.Row("Waves")).On(Surface::Pill).Padded(Space::usual, 6).Spaced(6);
  // Makes a sign with a figure beside it and answers the figure, since that is the part whose text
  // changes.
  const auto figure = [&](Symbol symbol, Tone tone) {
    const Piece pair = line.Row().Spaced(6).Padded(6, 0);
    pair.Icon(symbol).Toned(tone);
    return pair.Heading();
  };
  panel.waveCountContainer = line;
  panel.remainingWaveTxt = figure(Symbol::Flag, Tone::Accent);
  panel.waveRemainingTimeTxt = figure(Symbol::Clock, Tone::Cool);
  panel.ennemyCountTxt = figure(Symbol::Sword, Tone::Bad).Says("0");
  // The figure's parent is the pair that also holds the sword, so hiding this container removes
  // the sign together with the number.
  panel.ennemyCountContainer = panel.ennemyCountTxt->Object().Parent();

  const Piece skip = Theme::MarkerTarget(column.MainButton<ActionButton>("SkipWaveButton", {}, Symbol::Play)).Hidden();
  panel.skipWaveButton = skip.Width(210);
  // The label is read from the button through the field, so the button must be stored first.
  panel.skipWaveLabelTxt = panel.skipWaveButton->ButtonLabel;
  skip.Get<Engine::Button>().Clicked.Subscribe<&BaseDefenceUiContainer::SkipWaveButton_OnClick>(panel);
}

}  // namespace

Piece StarGoals(const Piece& parent) {
  const Piece row = parent.Row("Stars").On(Surface::Pill).Padded(Space::gap, 3).Spaced(2);
  auto& stars = row.Object().Add<HUDStarContainer>();
  stars.bounceCurve = Engine::Ease::OutBounce;
  stars.starVFXPrefab = std::make_shared<Engine::Template>(starSparkles);
  for (int goal = 0; goal < 3; ++goal) {
    // Each goal is two stars, one over the other: a faint one that stays and a bright one that
    // starts empty and is filled sideways. The bright ones go into the list from left to right, so
    // index 0 is the leftmost star.
    const Piece place = row.Icon(Symbol::Star, Measure::badge).Toned(Tone::Faint);
    stars.StarList.push_back(place.Icon(Symbol::Star).Toned(Tone::Accent).Cover().Filled(0));
    stars.StarList.back()->Fill = Engine::FillMethod::Horizontal;
  }
  return row;
}

// The manager and the container for its banners are the same column, so new banners appear
// directly in the piece that is returned.
Piece ActionBanners(const Piece& parent) {
  const Piece column = parent.Column("ActionBanners").Aligned(Anchor::top).Untouchable();
  auto& manager = column.Object().Add<ActionNotificationManager>();
  manager.NotificationContainer = column;
  manager.StarActionNotifPrefab = std::make_shared<Engine::Template>(starBanner);
  manager.LevelUpActionNotifPrefab = std::make_shared<Engine::Template>(levelUpBanner);
  return column;
}

Piece BossBar(const Piece& safeArea) {
  // The component and the animator sit on this outer piece, while the column inside is what gets
  // hidden and animated. Hiding the column thus leaves both of them running.
  const Piece place = safeArea.Area("Boss").Width(440).Height(56).Pin(Anchor::top, {0, 18}).Untouchable();
  auto& boss = place.Object().Add<BossUiContainer>();
  const Piece column = CoveringLabels(place.Column("BossBar").Cover().Spaced(0));
  // The poses below fade the column by its group, so it needs one of its own.
  AddGroup(column);
  boss.UiContainer = column;
  boss.BossNameTxt = column.Heading().Outlined().Aligned(Anchor::centre);
  const Piece bar = column.Bar(Tone::Bad, Measure::thickBar);
  boss.BossHealthBar = bar.Object().Add<FillBar>();
  boss.BossHealthBar->FillBar = bar;
  boss.BossLevelTxt = Piece(bar.Object()).Badge(Tone::Dark, 36).CentreOn(Anchor::left, {-6, 0});

  const auto stance = [](float alpha, float scale) { return Faded("BossBar", alpha).Scale("BossBar", scale); };
  // Die ends at an alpha of 0.4 and a scale of 0.9, which is just where Revive begins, so a boss
  // that comes back takes up the bar without a jump. Change the two together. Reveal starts from
  // nothing instead, at 0.6 of the size.
  boss.myAnimator = AddClips(
      place,
      {AnimationClip::Once("Reveal", 0.5f).Key(0, stance(0, 0.6f)).Key(0.5f, stance(1, 1), Engine::Ease::OutBack),
       AnimationClip::Once("Revive", 0.6f)
           .Key(0, stance(0.4f, 0.9f))
           .Key(0.25f, stance(1, 1.1f))
           .Key(0.6f, stance(1, 1)),
       AnimationClip::Once("Die", 0.8f).Key(0, stance(1, 1)).Key(0.1f, stance(1, 1.1f)).Key(0.8f, stance(0.4f, 0.9f))});
  return place;
}

Piece BaseDefencePanel(const Piece& safeArea) {
  constexpr Engine::Vector2 aboveTheFight{0.5f, 0.735f};  // below the button that calls the next wave
  const Piece whole = safeArea.Area("BaseDefence").Cover();
  auto& panel = whole.Object().Add<BaseDefenceUiContainer>();
  AddWaveLine(whole.Column().Aligned(Anchor::top).Pin(Anchor::top, {0, 20}), panel);

  const Piece title = whole.Column("BigTitle").Aligned(Anchor::top).Spaced(0).CentreOn(aboveTheFight).Untouchable();
  panel.bigTitle = title;
  panel.bigTitleTxt = title.Banner().Outlined();
  const Piece time = title.Title().Outlined();
  // The same piece serves as text and as container, so hiding the container hides the time but
  // leaves the title.
  panel.initTimeContainer = time;
  panel.initTimeTxt = time;
  // Stands beside the title and not inside it, because the clips fade the two separately although
  // they share one spot.
  panel.bigCountDownTxt = whole.Banner().Named("Countdown").Outlined().CentreOn(aboveTheFight).Untouchable();

  // Each clip puts out what the other shows, since it may cut that short.
  const auto digit = [](float alpha, float scale) { return Faded("Countdown", alpha).Scale("Countdown", scale); };
  // The number drops in from 1.8 times its size, is opaque at 0.15 seconds, rests at its true size
  // by 0.6 and is gone at 0.9. Played once a second, it leaves a tenth of a second before the next
  // number.
  panel.myAnimator = AddClips(whole, {Announcing("HUDbigTitleAnim", "BigTitle", 3).Detail(0, digit(0, 1)),
                                      AnimationClip::Once("HUDcountDownNumberAnim", 0.9f)
                                          .Detail(0, digit(0.3f, 1.8f).With(Faded("BigTitle", 0)))
                                          .Detail(0.15f, digit(1, 1.1f))
                                          .Detail(0.6f, digit(1, 1))
                                          .Detail(0.9f, digit(0, 0.8f))});
  return whole;
}

}  // namespace Game::HudLook
