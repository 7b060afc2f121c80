#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/ui/controls/virtual_list.h"
#include "engine/ui/text/text_label.h"
#include "game/ui/buttons/search_bar_component.h"
#include "game/ui/hub/server_wait.h"

namespace Game {

struct PublicPlayerData;

// The friends, all players who were met, or those whom a search has found. The selection stays with its player when
// the rows change places.
class PlayersListComponent final : public Engine::Component {
 public:
  using Player = std::shared_ptr<PublicPlayerData>;

  Engine::Ref<Engine::GameObject> EmptyContainer;
  Engine::Ref<Engine::TextLabel> EmptyLabel;
  Engine::Ref<SearchBarComponent> SearchBar;
  Engine::Ref<Engine::VirtualList> PlayersListView;
  Engine::Event<Player> PlayerSelected;  // or none
  Engine::Event<> ListSelectionCleared;
  Engine::Event<std::string> TitleChanged;  // the key of what it lists

  void RefreshContent(bool showFriendOnly);  // ends a search, and goes to the top
  void RefreshRows();                        // the same list, as things stand now
  void ClearListSelection();
  void ReselectCurrentListItem();

 private:
  using Text = const std::string&;

  void OnCreated() override;
  void OnDestroyed() override { searchWait_.End(); }
  void buildCurListData();
  bool IsListed(const PublicPlayerData& player) const;
  void ShowRows(bool goesToTop);
  Engine::GameObject* BuildRow(int index);
  void OnRowClicked(Player player);
  void ShowSelection() const;

  void Search(std::string text);
  bool EndSearch(Text text);  // whether that is the one which is waited for
  void OnSearchSucceeded(Text text);
  void OnSearchFailed(Text text);

  std::vector<Player> curListData_;
  std::string selectedId_;
  bool showFriendOnly_ = false;
  // In lower case
  std::string lastSearch_;
  std::optional<std::string> shownSearch_;

  ServerWait searchWait_;
};

}  // namespace Game
