/*
 * Builds the first scene: the wide view of the camp, the title with its invitation to tap, and the
 * popups that can come before the game. The scene's builder creates SplashPage and DisconnectPopup
 * early, because AddTapToStart hands its pieces to both. LetEnter gives the title and the
 * invitation an animator each, and DisconnectPopup keeps these. The entrance lies within the front
 * area and the popups beside it, so the front can be hidden while a popup shows.
 */
#include "content/screens/start/hearth_view.h"
#include "content/screens/start/start_pieces.h"
#include "content/theme/theme.h"
#include "engine/animation/animator.h"
#include "engine/animation/animator_controller.h"
#include "engine/scene/scene.h"
#include "engine/ui/animated_properties.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/text/text_label.h"
#include "game/debug/performance/performance_monitor.h"
#include "game/loading/scene_loaders.h"
#include "game/network/client/app_version.h"
#include "game/network/client/version_fetcher.h"
#include "game/screens/about/age_gate_popup.h"
#include "game/screens/start/disconnect_popup.h"
#include "game/screens/start/saved_game_popup.h"
#include "game/screens/start/splash_page.h"
#include "game/screens/start/splash_parts.h"
#include "game/screens/start/version_check_popup.h"

namespace Game::Theme {
namespace {

using Engine::AnimationClip;
using Engine::Pose;

// Shared by the invitation and the plate of the connecting panel: change it here and the two stay
// in one place.
constexpr Engine::Vector2 invitationPlace{0, 84};

// Lets a clip drive the alpha of a text label below the animated object: the first function finds
// the label, the others read and write it. The casts hold because the first one looks for nothing
// but a TextLabel.
constexpr Engine::AnimatedProperty inkAlpha{
    [](Engine::GameObject& object) -> Engine::Component* { return object.GetBelow<Engine::TextLabel>(); },
    [](Engine::Component& label) { return static_cast<Engine::TextLabel&>(label).Color.a; },
    [](Engine::Component& label, float alpha) { static_cast<Engine::TextLabel&>(label).Color.a = alpha; }};

// Sets the ink to full in each pose, so a label that was faded by other means is visible again
// once this animator runs. The group's alpha alone does the fading.
Pose Showing(float alpha, float scale = 1) {
  return Pose().Set("", Engine::UiProperty::groupAlpha, alpha).Set("", inkAlpha, 1).Scale("", scale);
}

// Unseen at first. It enters after a while, or at once without "WithDelay", and then stays in its loop.
Engine::Animator& LetEnter(const Piece& piece, float delay, const AnimationClip& entrance, const AnimationClip& loop) {
  auto controller = std::make_shared<Engine::AnimatorController>();
  // True from the start, so the first entrance waits; setting it to false lets the piece in at
  // once.
  controller->AddBools({"WithDelay"}, true);
  Engine::AnimatorLayer& layer = controller->AddLayer("Entrance");
  // A single key holds the piece unseen for the whole length of the clip, and that length is the
  // delay.
  auto& waiting = layer.AddState("Waiting", AnimationClip::Once("Waiting", delay).Key(0, Showing(0)));
  auto& entering = layer.AddState("Entering", entrance);
  // Two ways lead to the same state: this one as soon as the flag is false, the next when the
  // waiting clip ends. Neither blends, as the entrance begins unseen itself.
  waiting.GoesTo(entering).Unless("WithDelay").Over(0);
  waiting.GoesTo(entering).AtEnd().Over(0);
  entering.GoesTo(layer.AddState("Staying", loop)).AtEnd();

  // The poses set the alpha of this group. It starts at zero so that the piece cannot flash up
  // before the animator's first step.
  piece.Object().Add<Engine::CanvasGroup>().Alpha = 0;
  auto& animator = piece.Object().Add<Engine::Animator>();
  animator.SetController(controller);
  return animator;
}

// The whole screen takes the tap.
void AddTapToStart(SplashPage& page, DisconnectPopup& disconnected, const Piece& screen) {
  // The title and the invitation are children of the tap area, and Space and Enter count as a tap
  // too.
  const Piece area = OnSpaceAndEnter(screen.TapAnywhere("TapToStart"));
  page.TapToStart = area;

  const Piece title = GameTitle(area, 124).CentreOn(Engine::Anchor::top, {0, 112});
  // Waits for 0.5 seconds, then shrinks from 1.18 to its real size in 1.1, so it rests after 1.6
  // seconds.
  disconnected.titleAnimator = LetEnter(
      title, 0.5f,
      AnimationClip::Once("Settle", 1.1f).Key(0, Showing(0, 1.18f)).Key(1.1f, Showing(1), Engine::Ease::OutQuart),
      AnimationClip::Loop("Rest", 1).Key(0, Showing(1)));

  const Piece invitation = area.Title("UI_Txt_TapToStart").Outlined().CentreOn(Engine::Anchor::bottom, invitationPlace);
  // Enters at 1.3 seconds, while the title is still settling, and is full at 1.7. It then
  // breathes: at second 1 of each loop it is down to 0.8 alpha and 0.94 size, and by second 2 it
  // is back.
  disconnected.tapAnimator =
      LetEnter(invitation, 1.3f, AnimationClip::Once("Appear", 0.4f).Key(0, Showing(0)).Key(0.4f, Showing(1)),
               AnimationClip::Loop("Breathe", 2).Key(0, Showing(1)).Key(1, Showing(0.8f, 0.94f)));

  auto& tap = area.Object().Add<SplashTap>();
  tap.title = title;
  tap.tapLabel = invitation;
}

// Its plate lies over the invitation to tap.
void AddConnectingPanel(const Piece& shield) {
  // The shield covers the entrance and takes the touches, so a second tap does not start anything
  // while connecting.
  shield.Cover().Object().Add<Engine::TouchArea>();
  const Piece plate = shield.Row("Plate").On(Surface::Popup).Width(Measure::popup).Height(Measure::largeRoundButton);
  plate.Aligned(Engine::Anchor::centre).Spaced(Space::usual).CentreOn(Engine::Anchor::bottom, invitationPlace);
  plate.Spinner(Measure::tab);
  shield.Object().Add<ConnectingPanel>().Text = plate.Label("UI_Txt_Connecting");
}

AgeGatePopup& AddAgeGate(Engine::GameObject& root) {
  auto& popup = root.Add<AgeGatePopup>();
  const PopupFrame frame(root, "UI_Menu_AgeGate");
  frame.Prose("UI_Txt_ageDescription").Aligned(Engine::Anchor::centre);
  const Piece entry = frame.Row("Entry").Aligned(Engine::Anchor::centre).Spaced(Space::usual);
  entry.Label("UI_Txt_yourAge");
  popup.inputFieldTxt = entry.Field("AgeField").Width(Measure::cell);
  // The warning and the accept button share this area, one in place of the other. Its fixed
  // height, a button with its lip, keeps the popup from changing size as they swap.
  const Piece verdict = frame.Area("Verdict").Height(Measure::button + Measure::lip);
  popup.UnderAgeWarning = verdict.Text().Toned(Tone::Bad).CentreOn(Engine::Anchor::centre);
  popup.AcceptButton = verdict.Column().Cover().MainButton("AcceptButton", "UI_Btn_Accept");
  frame.Line();
  popup.Legal = LegalButtons(frame);
  return popup;
}

// Title, description and both buttons get no text here; the popup's code has to set them before it
// is shown.
VersionCheckPopup& AddVersionCheck(Engine::GameObject& root) {
  auto& popup = root.Add<VersionCheckPopup>();
  const PopupFrame frame(root, {});
  popup.TitleTxt = frame.TitleText;
  popup.DescriptionTxt = frame.Prose().Aligned(Engine::Anchor::centre);
  const Piece buttons = frame.Row();
  // Both buttons grow, so they fill the row between them.
  popup.CancelButton = buttons.Button("SkipUpdateButton", {}).Grow();
  popup.ConfirmButton = buttons.MainButton("UpdateButton", {}).Grow();
  return popup;
}

void AddSavedGamePopup(Engine::GameObject& root) {
  auto& popup = root.Add<SavedGamePopup>();
  const PopupFrame frame(root, {}, Measure::widePopup);
  popup.TitleTxt = frame.TitleText;
  popup.DescriptionTxt = frame.Prose().Aligned(Engine::Anchor::centre);
  popup.ConfirmButton = frame.MainButton("SavedGameButton", "UI_Btn_Continue");
}

void FillDisconnectPopup(DisconnectPopup& popup) {
  const PopupFrame frame(popup.Object(), {});
  popup.TitleTxt = frame.TitleText;
  popup.DescriptionTxt = frame.Prose().Aligned(Engine::Anchor::centre);
  // The field holds the whole row, so switching it off removes the spinner together with the space
  // it takes.
  popup.LoadingAnimation = frame.Row("Waiting").Aligned(Engine::Anchor::centre);
  Piece(*popup.LoadingAnimation).Spinner(Measure::smallRoundButton);
  popup.OkButton = frame.MainButton("ReconnectedButton", "UI_Btn_OK");
  // Switched off last, after its parts are in place. The component was added while the object was
  // still active.
  popup.Object().SetActive(false);
}

// The order matters in three places: the view comes before the search for its camera, both
// components before AddTapToStart, and the entrance before the panel that covers it.
const Engine::SceneContent splashScene("Splash", [](Engine::Scene& scene) {
  Engine::GameObject& view = scene.Add("Hearth");
  AddHearthView(view, HearthShot::Wide);

  Engine::GameObject& root = scene.Add("SplashPage");
  root.Add<SplashLoaderManager>();
  root.Add<PerformanceMarker>().Scope = "Splash";
  auto& page = root.Add<SplashPage>();
  // Found by the name that the view gives its camera, so the two names have to stay the same. The
  // camera's object carries the swaying animator.
  page.AnimationContainer = view.FindChild("SplashCamera");

  const Piece screen = Overlay(root);
  const Piece front = screen.Area("Front").Cover();
  auto& disconnected = screen.Area("DisconnectPopup").Object().Add<DisconnectPopup>();
  // Hiding the front takes the entrance and both version numbers with it, but leaves the popups,
  // which hang on the screen.
  root.Add<SplashMenu>().toHide = front;
  const Piece entrance = front.Area("Entrance").Cover();
  // Page and popup get the same object, so either can switch the entrance on or off and the other
  // sees it.
  page.TapToStartContainer = disconnected.TapToStartContainer = entrance.Object();
  AddTapToStart(page, disconnected, entrance);
  AddConnectingPanel(entrance.Area("ConnectingPanel"));
  front.Number().Says(AppVersion::GetVersion()).Pin(Engine::Anchor::bottomRight, {Space::usual, Space::gap});
  // The fetcher gets an empty label to write to; the number at the right is known at once and is
  // set above.
  root.Add<VersionFetcher>().Text = front.Number().Pin(Engine::Anchor::bottomLeft, {Space::usual, Space::gap});

  FillDisconnectPopup(disconnected);
  page.DisconnectedPopup = disconnected.Object();
  page.AgeGatePopup = AddAgeGate(screen.Area("AgeGatePopup").Object());
  // The page gets no reference to this popup, unlike the other three.
  AddSavedGamePopup(screen.Area("SavedGamePopup").Object());
  page.VersionCheckPopup = AddVersionCheck(screen.Area("VersionCheckPopup").Object());
});

}  // namespace
}  // namespace Game::Theme
