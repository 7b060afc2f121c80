#pragma once

#include "content/screens/ui_hub.h"
#include "content/theme/frames.h"
#include "engine/ui/text/text_label.h"
#include "game/ui/hub/ui_manager.h"
#include "stock_fixture.h"
#include "ui_fixture.h"

namespace Game {

class EmptyHud final : public Menu {
  void OnCreated() override { BottomInputBlockerIsEnable = false; }
};

inline const Engine::Template emptyHud("Tests/EmptyHud",
                                       [](Engine::GameObject& root) { Theme::Overlay(root.Add<EmptyHud>()); });

inline const Engine::SceneContent hubAlone("Tests/Hub", [](Engine::Scene& scene) {
  AddUiHub(scene);
  scene.Add("Events").Add<Engine::EventSystem>();
});

// How a test opens and reads menus.
struct MenuFinger : Finger {
  static void ShowEmptyHud(UIManager& hub) {
    Frames();
    hub.ShowAllMenu();
    Menus().Unpopupables.emplace_back("EmptyHud");
    Open<EmptyHud>(emptyHud.Address());
  }

  // Until the stack has nothing left to do.
  static void Settle() {
    for (int frame = 0; frame < 200 && Menus().GetActionCount() > 0; ++frame) Frames();
    if (Menus().GetActionCount() > 0) throw std::runtime_error("The menu stack doesn't come to rest");
  }
  // Pushes a menu and lets it slide in.
  template <class T>
  static T& Open(std::string address, MenuArgument param = {}) {
    Menus().Push(std::move(address), std::move(param));
    return Shown<T>();
  }
  // The menu that is on top once all has come to rest. Throws when it is of another class.
  template <class T>
  static T& Shown() {
    Settle();
    Engine::FrameLoop::StepThrough(0.3);
    return dynamic_cast<T&>(*Engine::Ref(Menus().Top()));
  }
  static bool Reads(std::string_view words) {
    return std::ranges::any_of(Engine::Scenes::FindAll<Engine::TextLabel>(), [&](Engine::TextLabel* label) {
      return label->Words().find(words) != std::string::npos;
    });
  }
};

// A player who has nothing, before the UI hub, whose stack holds an empty HUD. Menus() is that stack.
class MenuFixture : public StockFixture, public MenuFinger {
 protected:
  MenuFixture() { ShowEmptyHud(hub); }

  UIManager& hub = *Engine::Scenes::Load("Tests/Hub").Roots().front()->Get<UIManager>();
};

}  // namespace Game
