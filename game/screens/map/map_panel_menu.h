#pragma once

#include "game/ui/menus/menu.h"

namespace Game {

struct TouchInfo;

// A panel at the side of the world map. The globe stays within reach, and a touch on it closes the panel.
class MapPanelMenu : public Menu {
 public:
  static MapPanelMenu* OnTop();  // none also when that one is closing
  static void CloseTop();        // if it is one
  void Close();                  // once, however often it is asked

 protected:
  void OnCreated() override;
  void RegisterFocusedListeners() override;
  void UnregisterFocusedListeners() override;

 private:
  void OnTouchBegin(const TouchInfo&) { Close(); }

  bool isOpen_ = false;
};

}  // namespace Game
