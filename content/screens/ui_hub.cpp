#include "content/screens/ui_hub.h"

#include "content/screens/base_hud/currency_bar.h"
#include "content/screens/chat/chat_window.h"
#include "content/screens/hud/hub_parts.h"
#include "content/screens/items/slot_input.h"
#include "content/screens/items/studios.h"
#include "content/screens/map/map_overlay.h"
#include "content/screens/social/player_context_menu.h"
#include "content/screens/toast.h"
#include "content/screens/tutorial/markers.h"
#include "content/theme/theme.h"
#include "engine/render/listed.h"
#include "engine/ui/canvas/canvas_group.h"
#include "game/loading/darkness.h"
#include "game/loading/scene_loaders.h"
#include "game/screens/items/slots/inventory_item_manager.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/pictures_ahead.h"
#include "game/ui/look/world_label.h"
#include "game/ui/popups/no_connection_popup.h"
#include "game/ui/toasts/notification_manager.h"

namespace Game::Theme {

// Popups on popups would make the world below them black: only the uppermost shade is seen. What hangs over the world
// goes behind a dark one.
class PopupShade final : public Engine::Listed<PopupShade> {
 private:
  void OnLateFrame() override {
    const std::span<PopupShade* const> later(std::ranges::find(AllActive(), this) + 1, AllActive().end());
    const bool isAlone = std::ranges::none_of(later, &PopupShade::IsDark);
    Object().Get<Engine::CanvasGroup>()->Alpha = isAlone ? 1 : 0;
    Object().Get<CoversWorldLabels>()->SetEnabled(IsDark());
  }

  bool IsDark() const { return Object().Get<Engine::Image>()->Color.a > 0; }
};

static const Engine::Template inputBlocker("UI/InputBlocker", [](Engine::GameObject& root) {
  Piece(root).Cover();
  root.Add<Engine::CanvasGroup>();
  root.Add<CoversWorldLabels>().SetEnabled(false);
  root.Add<PopupShade>();
  root.Add<Engine::Image>().Color = Palette::deepShade;
  root.Add<Engine::Button>();
});

static MenuStack& AddMenuStack(const Piece& screen, UIManager& hub) {
  auto& stack = screen.Area("MenuStack").Cover().Object().Add<MenuStack>();
  stack.UIManager = hub;
  stack.Unpopupables = {"HUD", "MetaHud"};
  stack.InputBlockerPrefab = std::make_shared<Engine::Template>(inputBlocker);
  stack.BottomInputBlockerColor = Palette::shade;
  return stack;
}

static Piece ServerWait(const Piece& screen) {
  const Piece wait = screen.Area("ServerWait").Cover().On(Surface::Shade);
  wait.Object().Add<Engine::CanvasGroup>();
  wait.Spinner().CentreOn(Engine::Anchor::centre);
  return wait.Hidden();
}

static NoConnectionPopup& AddNoConnectionPopup(const Piece& screen, UIManager& hub) {
  auto& popup = screen.Area("NoConnectionPopup").Hidden().Object().Add<NoConnectionPopup>();
  popup.UIManager = hub;
  const PopupFrame frame(popup.Object(), {});
  popup.TitleTxt = frame.TitleText;
  popup.DescriptionTxt = frame.Message();
  popup.ConfirmButton = frame.MainButton<ActionButton>("ConfirmButton", {});
  return popup;
}

static Darkness& AddDarkness(const Piece& screen) {
  Engine::GameObject& cover = screen.Area("Darkness").Cover().Untouchable().Object();
  auto& darkness = cover.Add<Darkness>();
  darkness.image = cover.Add<Engine::Image>();
  darkness.image->Color = Engine::WithAlpha(Palette::night, 0);
  return darkness;
}

// From the back to the front.
static UIManager& BuildHub(Engine::GameObject& root) {
  auto& hub = root.Add<UIManager>();
  const Piece screen = Overlay(root);
  HudLook::AddWorldLayers(screen, hub);
  AddMapOverlay(screen, hub);
  hub.MenuStack = AddMenuStack(screen, hub);
  HudLook::AddVitals(screen, hub);
  HudLook::AddCurrencyBar(screen);
  hub.InventoryItemManager = ItemLook::AddSlotInput(screen);
  AddChatWindow(screen, hub);
  AddPlayerContextMenu(screen, hub);
  hub.TutorialManager = AddTutorial(screen);
  hub.notificationManager = AddToasts(screen);
  hub.darkness = AddDarkness(screen);
  hub.TopInputBlocker = screen.Area("TopInputBlocker").Cover();
  hub.TopInputBlocker->Add<Engine::TouchArea>();
  hub.ServerWaitContainer = ServerWait(screen);
  hub.NoConnectionPopup = AddNoConnectionPopup(screen, hub);
  return hub;
}

}  // namespace Game::Theme

namespace Game {

UIManager& AddUiHub(Engine::Scene& scene) {
  UIManager& hub = Theme::BuildHub(scene.Add("UIManager"));
  ItemLook::AddStudios(scene);
  return hub;
}

void AddPicturesAhead(Engine::Scene& scene) {
  scene.Add("PicturesAhead").Add<PicturesAhead>().Fixed = {
      "2d/Items/HideCapBrown",   "2d/Items/HideJerkinBrown", "2d/Items/HideBreechesGrey",  // where nothing is worn
      "2d/Items/PaddedCoatBlue", "2d/Items/Revolver",        "2d/Items/Chest"};            // the backpack's tabs
}

static const Engine::SceneContent uiScene("UI", [](Engine::Scene& scene) {
  AddUiHub(scene);
  scene.Add("Loader").Add<UILoaderManager>();
});

}  // namespace Game
