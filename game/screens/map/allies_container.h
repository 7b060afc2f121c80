#pragma once

#include <memory>
#include <vector>

#include "game/ui/lists/list_base.h"

namespace Engine {
class Image;
class InputField;
class TextLabel;
}  // namespace Engine

namespace Game {

class FakePlayerInstance;
class MapExploreMenu;

// The row of one player who could come along.
class AlliesListItem final : public Engine::Component {
 public:
  Engine::Ref<Engine::Image> portraitImg;
  Engine::Ref<Engine::GameObject> selectedImg;
  Engine::Ref<Engine::TextLabel> playerNameTxt, lvlNumberTxt, clanNameTxt, messageTxt;

  void SetData(const std::shared_ptr<FakePlayerInstance>& playerInstance);
  bool IsSelected() const;
  void SetIsSelected(bool selected);
};

// Lists the players whom the player has met, and puts the one he picks into the slot of the encounter's panel.
// Waiting: for screen designers.
class AlliesContainer final : public Engine::Component {
 public:
  Engine::Ref<ListBase> alliesList;
  Engine::Ref<Engine::InputField> inputFieldTxt;

  void Show(MapExploreMenu& parentMenu);
  void Hide();
  void CloseButton_TouchTap() { Hide(); }
  void SearchButton_TouchTap();  // by a part of the name, in any case

 private:
  using Players = std::vector<std::shared_ptr<FakePlayerInstance>>;

  void ShowRows(Players players);
  void OnItemData(const ListEventData& row);
  void OnItemSelect(const ListEventData& row);
  void OnItemDeselect(const ListEventData& row);

  Engine::Ref<MapExploreMenu> parentMenu_;
  Players candidates_, filteredList_;
};

}  // namespace Game
