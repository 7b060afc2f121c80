/*
 * Builds the scene where a new player enters a name: the close view of the camp, a form at the
 * right and a network popup. The scene's builder adds the loader manager and the menu to one
 * object and lays the canvas over it. AddNameForm and AddNetworkPopup then fill the menu's fields.
 */
#include "content/screens/start/hearth_view.h"
#include "content/theme/theme.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/text/text_label.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/screens/start/character_name_menu.h"
#include "game/screens/start/menu_hiding_loaders.h"

namespace Game::Theme {

static void AddNameForm(CharacterNameMenu& menu, const Piece& screen) {
  const Piece panel = screen.Panel().On(Surface::Popup).Padded(Space::margin).Spaced(Space::usual);
  // Pinned to the right, where the close shot leaves room beside the survivor.
  panel.Width(Measure::popup).Pin(Engine::Anchor::right, {Measure::cell, 0});
  panel.Heading("UI_Title_CharacterName").Aligned(Engine::Anchor::centre);
  panel.Line();
  panel.Prose("UI_Txt_CharacterName").Aligned(Engine::Anchor::centre);
  menu.inputFieldTxt = panel.Field("NameField", "UI_Txt_YourName");
  // The fixed height keeps the button below from moving when the verdict appears or goes.
  menu.ValidationTxt = panel.Text().Height(Measure::tag).Aligned(Engine::Anchor::centre);
  menu.ValidationGoodColor = ColorOf(Tone::Good);
  menu.ValidationBadColor = ColorOf(Tone::Bad);
  menu.ConfirmButton = panel.MainButton("ConfirmButton", "UI_Btn_Confirm");

  // Covers the form as well as the free space, so that showing it stops touches on the whole
  // screen. It is hidden at first, or nothing could be typed.
  menu.InputBlocker = screen.Area("InputBlocker").Cover().Hidden();
  menu.InputBlocker->Add<Engine::TouchArea>();
}

static void AddNetworkPopup(CharacterNameMenu& menu, const Piece& popup) {
  const PopupFrame frame(popup.Object(), "UI_Error_Network_Title");
  frame.Prose("UI_Error_Network_Disconnected").Aligned(Engine::Anchor::centre);
  menu.NetworkPopupButton = frame.MainButton("OkButton", "UI_Btn_OK");
  menu.NetworkPopup = popup.Hidden();
}

static const Engine::SceneContent nameScene("EnterCharacterName", [](Engine::Scene& scene) {
  AddHearthView(scene.Add("Hearth"), HearthShot::Close);
  // There may be no sound manager, and the scene then opens without changing the music.
  if (SoundManager* sound = FindGameSound()) sound->UpdateSoundMenu(MenuSound::NameChosing);

  Engine::GameObject& root = scene.Add("CharacterNameMenu");
  root.Add<EnterCharacterNameLoaderManager>();
  auto& menu = root.Add<CharacterNameMenu>();
  const Piece screen = Overlay(root);
  screen.Get<Engine::Canvas>().SortingOrder = 1;  // over the hub, which blocks all input while its menus are hidden
  AddNameForm(menu, screen);
  // Comes after the form and its blocker, so the popup is the later child of the screen and its
  // button stays within reach.
  AddNetworkPopup(menu, screen.Area("NetworkPopup"));
});

}  // namespace Game::Theme
