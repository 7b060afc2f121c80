#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/ui/controls/virtual_list.h"
#include "engine/ui/text/text_label.h"
#include "game/ui/buttons/search_bar_component.h"

namespace Game {

struct PublicPlayerData;

// The friends, all players who were met, or those whom a search has found. The selection stays with its player when
// the rows change places.
class PlayersListComponent final : public Engine::Component {
 public:
  using Player = std::shared_ptr<PublicPlayerData>;
  static constexpr double searchSeconds = 15;  // after which the wait for the backend is given up

  Engine::Ref<Engine::GameObject> EmptyContainer;
  Engine::Ref<Engine::TextLabel> EmptyLabel;
  Engine::Ref<SearchBarComponent> searchBar;
  Engine::Ref<Engine::VirtualList> playersListView;
  Engine::Event<Player> PlayerSelected;  // or none
  Engine::Event<> ListSelectionCleared;

  void RefreshContent(bool showFriendOnly);  // ends a search, and goes to the top
  void RefreshRows();                        // the same list, as things stand now
  void ClearListSelection();
  void ReselectCurrentListItem();

 private:
  using Text = const std::string&;

  void OnCreated() override;
  void OnDestroyed() override { EndSearch(); }
  void buildCurListData();
  bool IsListed(const PublicPlayerData& player) const;
  void ShowRows(bool goesToTop);
  Engine::GameObject* BuildRow(int index);
  void OnRowClicked(Player player);
  void ShowSelection() const;

  Engine::Task<> Search(std::string text);
  bool EndSearch();  // whether one was running
  void OnSearchSucceeded(Text text);
  void OnSearchFailed(Text text);

  std::vector<Player> curListData_;
  std::string selectedId_;
  bool showFriendOnly_ = false;
  std::optional<std::string> runningSearch_, shownSearch_;  // in lower case
  int searchCount_ = 0;
};

}  // namespace Game
