#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/text/text_label.h"
#include "game/ui/lists/list_base.h"
#include "game/ui/look/remote_picture.h"
#include "game/ui/menus/menu.h"

namespace Game {

class ActionButton;
class NewsEvent;

// A strip of the current news, and the selected one at large, with a button that follows its link.
class NewsMenu final : public Menu {
 public:
  Engine::Ref<ListBase> PromoList;  // its object scrolls
  Engine::Ref<Engine::TextLabel> titleTxt, descriptionTxt;
  Engine::Ref<RemotePicture> MainImage;
  Engine::Ref<ActionButton> GotoBtn;
  Engine::Ref<Engine::GameObject> Arrows;
  bool NewsMenuAlreadyShown = false;

  void OnPush(const MenuArgument& param) override;  // asks for the news
  void Setup();
  void ShowNoNewsAvailable();

  void selectPrevPromo() { SelectNeighbour(-1); }
  void SelectNextPromo() { SelectNeighbour(1); }
  void PrevPromo_btn_TouchTap() { selectPrevPromo(); }
  void NextPromo_btn_TouchTap() { SelectNextPromo(); }
  void Goto_btn_TouchTap();

 private:
  void RegisterBaseListeners() override;
  void SelectNeighbour(int step);
  Engine::Task<> SelectFirst();
  void PromoList_OnItemData(const ListEventData& cell);
  void PromoList_OnItemSelect(const ListEventData& cell);
  void PromoList_OnItemDeselect(const ListEventData& cell);
  Engine::ScrollView& Strip() const { return *PromoList->Object().Get<Engine::ScrollView>(); }

  std::vector<std::shared_ptr<NewsEvent>> liveEvents_;
  std::string gotoLink_;
};

}  // namespace Game
