/*
 * Builds the HUD parts that the hub keeps: the layers for plates and speech bubbles, and the block
 * with the player's portrait, name, health, status icons and emoji list. AddVitals creates the
 * Vitals component first, lets the helpers fill its fields, and then hands it to the UIManager and
 * its menu stack. Two small components work frame by frame, one choosing the colour of the health
 * bar and the other keeping the portrait in step with the profile.
 */
#include "content/screens/hud/hub_parts.h"

#include "content/screens/hud/plates.h"
#include "content/theme/hud_pieces.h"
#include "engine/assets/catalogue.h"
#include "engine/gpu/sprite.h"
#include "game/hud/speech/emoji_widgets.h"
#include "game/hud/speech/speech_bubble_manager.h"
#include "game/hud/vitals/vitals.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/ui_binder_component.h"

namespace Game::HudLook {

namespace {

const Engine::Template freeSpeechBubble("UI/SpeechBubble", [](Engine::GameObject& root) {
  KeepLegible(MakeSpeechBubble(Piece(root)).Pin(Anchor::bottom), root.Add<UiBinderComponent>());
});

const Engine::Template healthSeparator("UI/HealthSeparator", [](Engine::GameObject& root) {
  // Lower than the bar by 6, so that the line stops short of the bar's edges.
  Piece(root).Width(1.5f).Height(Measure::thickBar - 6);
  root.Add<Engine::Image>().Color = Engine::WithAlpha(Theme::Palette::night, 0.3f);
});

const Engine::Template ownStatusIcon("UI/OwnStatusIcon",
                                     [](Engine::GameObject& root) { MakeStatusIcon(Piece(root), 36); });

const Engine::Template emojiEntry("UI/EmojiListItem", [](Engine::GameObject& root) {
  auto& entry = root.Add<EmojiListItem>();
  const Piece button = Piece(root).On(Surface::RoundButton).Pressable();
  entry.icon = button.Picture().Cover(Space::small);
  button.Get<Engine::Button>().Clicked.Subscribe<&EmojiListItem::OnItemClicked>(entry);
});

// The bar turns red when it is nearly empty.
class WarningFill final : public Engine::UiComponent {
 private:
  // Runs late in the frame, so that a fill changed earlier in the same frame is already seen. A
  // fill of exactly 0.3 counts as low.
  void OnLateFrame() override {
    constexpr float little = 0.3f;
    auto& fill = *Object().Get<Engine::Image>();
    fill.Sprite = fill.FillAmount() <= little ? low_ : usual_;
  }

  // Both sprites are made once for the component, so the choice in each frame is just between two
  // ready ones.
  const Theme::SharedSprite usual_ = Theme::BarSprite(Tone::Good), low_ = Theme::BarSprite(Tone::Bad);
};

HealthBarPlayer& AddOwnHealthBar(const Piece& column) {
  const Piece bar = column.Bar(Tone::Good, Measure::thickBar).Named("HealthBar").Trailing(1, Tone::Bad);
  auto& health = bar.Object().Add<HealthBarPlayer>();
  health.HealthFillImage = bar;
  // WarningFill uses the Image on its own object without a check, so it must sit on the bar's
  // content, where that image is, and not on the frame around it.
  bar.Content().Add<WarningFill>();
  // The trail comes from the Trailing call above and is found by its name. The result is used
  // unchecked, so that call has to stay.
  health.DamageFillImage = Piece(*bar.Object().FindChild("Trail"));
  health.PerksFillImage = bar.Decoration(Theme::BarSprite(Tone::Plain), "Perks").Hidden();
  health.PerksFillImage->Fill = Engine::FillMethod::Horizontal;
  // The perks' part grows from the opposite end to an ordinary fill.
  health.PerksFillImage->FillsBackwards = true;
  health.GearPreviewBetterColor = Theme::ColorOf(Tone::Cool);
  health.GearPreviewWorstColor = Theme::ColorOf(Tone::Bad);
  health.BarContainer = bar.Area("Separators").Cover();
  health.BigBar = std::make_shared<Engine::Template>(healthSeparator);
  health.BigUnitAnimationIN = Engine::Ease::OutBack;
  health.HealthCountTxt = bar.Number().Cover();
  return health;
}

// The player's face comes with his profile.
class OwnFace final : public Engine::UiComponent {
  // Waits until there is a profile, then acts only when the name of the image changes. The name is
  // noted before the sprite is looked up, so a missing sprite leaves the old face in place and is
  // not searched for again in every frame.
  void OnFrame() override {
    if (!FindProfile() || Profile().Identity.ProfileImage == shown_) return;
    shown_ = Profile().Identity.ProfileImage;
    if (Engine::Catalogue::Find<Engine::Sprite>(shown_)) ImageUtil::Show(Object().Get<Engine::Image>(), shown_);
  }

  std::string shown_;
};

void AddOwnPortrait(const Piece& block, Vitals& vitals) {
  const Theme::Portrait portrait(block, "2d/Portraits/Drovask");
  Theme::MarkerTarget(portrait.Pin(Anchor::left))
      .Pressable()
      .Get<Engine::Button>()
      .Clicked.Subscribe<&Vitals::OpenEmojiList>(vitals);
  portrait.Face.Object().Add<OwnFace>();
  vitals.portrait = portrait;

  auto& ring = portrait.Object().Add<RadialProgressBar>();
  ring.Fill = portrait.Progress;
  // The second ring is put beside the progress ring, under the same parent, and then moved to the
  // first place among the children so that it is drawn beneath.
  ring.Delta = Piece(*portrait.Progress.Object().Parent()).Ring(Tone::Plain);
  ring.Delta->Object().SetPlaceAmongChildren(0);
  vitals.XpCircle = portrait.Object().Add<XpCircle>();
  vitals.XpCircle->ProgressBar = ring;
  vitals.XpCircle->Level = portrait.Level;
}

Piece AddEmojiList(const Piece& block) {
  const Piece panel = block.Panel("EmojiList").On(Surface::Popup).Padded(Space::gap).Hidden();
  PoppingUp(panel.Pin(Anchor::topLeft, {0, Measure::portrait + Space::small}));
  auto& list = panel.Object().Add<EmojiList>();
  // Five cells of 56 with four gaps of 6 make a row 304 wide, to which the panel adds its padding.
  list.content = panel.Grid(5, {56, 56}).Spaced(6);
  list.emojiItemPrefab = std::make_shared<Engine::Template>(emojiEntry);
  return panel;
}

}  // namespace

void AddWorldLayers(const Piece& screen, UIManager& hub) {
  // The layers span the whole screen, so they must let touches through or they would block
  // everything below them. The bubbles are added after the plates and so lie over them.
  const auto layer = [&](std::string name) { return screen.Area(std::move(name)).Cover().Untouchable(); };
  hub.PlayersInfoParent = layer("PlayersInfo");
  auto& bubbles = layer("SpeechBubbles").Object().Add<SpeechBubbleManager>();
  bubbles.speechBubblePrefab = std::make_shared<Engine::Template>(freeSpeechBubble);
  hub.SpeechBubbleManager = bubbles;
}

// AddVitals places the block by this same function, so a block that is given back returns to
// exactly the spot where it was built.
void PutInItsCorner(const Piece& vitals) {
  vitals.Pin(Anchor::topLeft, {22, Space::usual});
}

void AddVitals(const Piece& screen, UIManager& hub) {
  const Piece block = screen.SafeArea().Area("Vitals").Width(vitalsWidth).Height(Measure::portrait).Hidden();
  PutInItsCorner(CoveringLabels(block));
  auto& vitals = block.Object().Add<Vitals>();
  vitals.canvasGroup = AddGroup(block);

  const Piece panel = block.Row().On(Surface::Panel).Padded(12, 8).Width(Measure::hudPanel).Pin(Anchor::right);
  // Empty room at the left of the panel, since the portrait overlaps it there; without it the name
  // and the bar would begin under the face.
  panel.Area("BehindPortrait").Width(Space::margin);
  const Piece column = panel.Column().Grow().Spaced(Space::tight);
  vitals.playerName = column.Label().Named("Name").Verbatim().Height(22);
  vitals.healthBar = AddOwnHealthBar(column);
  // Comes after the panel, so that the portrait lies over the panel's end.
  AddOwnPortrait(block, vitals);

  // The offset is vitalsWidth, 294, and 10 more, so the icons begin just to the right of the
  // block. It has to be changed along with that width.
  const Piece ailments = block.Row("Status").Spaced(6).Pin(Anchor::left, {304, 0});
  vitals.StatusContainer = ailments.Object().Add<StatusIcons>();
  vitals.StatusContainer->GameplayEffectPrefab = std::make_shared<Engine::Template>(ownStatusIcon);

  hub.emojiList = AddEmojiList(block);
  hub.Vitals = vitals;
  // The menu stack gets the whole block and not the component, so it has the portrait, status
  // icons and emoji list in hand as one piece.
  hub.MenuStack->Vitals = block;
}

}  // namespace Game::HudLook
