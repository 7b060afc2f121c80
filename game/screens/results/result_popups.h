#pragma once

#include <string>

#include "game/core/owned_things.h"
#include "game/data/enumerations/rarity.h"
#include "game/ui/menus/menu.h"

namespace Game {

class MainPopupContainer;

// One cell of a result, described without its item.
struct ResultScreenRessourcesList {
  Game::Rarity Rarity = Game::Rarity::None;
  int Level = 0;
  bool IsWeapon = false;
  std::string Image;
  int Quantity = 0;
  bool ShowQuantity = false;
};

// What the player has lost by dying, or takes along when he leaves. It is opened with a ResultPopupPushParam. A friend
// may still help the fallen up: then it goes.
class ResultScreenPopup final : public Popup {
 public:
  Engine::Ref<MainPopupContainer> mainPopupContainer;

  void OnPush(const MenuArgument& param) override;
  static Items populateResultScreenList(const Items& items, bool isDead);  // the living list what they have looted
  static void ActionButtonClick_BackToBase();  // or into the first level again, for a faction that has one

 private:
  void OnCreated() override;
  void RegisterFocusedListeners() override;

  bool isOfFallen_ = false;
};

// How the battle for the base has ended, or that he has fallen while friends fight on: then it goes when he is helped
// up, or when the battle ends. It is opened with a BaseDefenseResultPopupPushParam.
class BaseDefenceResultScreenPopup final : public Popup {
 public:
  Engine::Ref<MainPopupContainer> mainPopupContainer;

  void OnPush(const MenuArgument& param) override;
  static void ActionButtonClick_BackTWorld();

 private:
  void OnCreated() override;
  void RegisterFocusedListeners() override;

  bool isOfFallen_ = false;
};

}  // namespace Game
