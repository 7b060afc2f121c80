// What the community event and the leaderboards share.
#pragma once

#include <memory>
#include <string>

namespace Game {

class GachaGroup;
struct LeaderboardEvent;
class RemainingTimeUI;
class TabItem;

void ShowEventOnTab(TabItem& tab, const LeaderboardEvent& event);  // and shows the tab
void ShowTimeLeft(RemainingTimeUI& time, const LeaderboardEvent& event);

std::shared_ptr<GachaGroup> LoadBox(const std::string& tableId);  // none for a plain loot table

// The last box in a bundle of the backend's catalogue, with the picture of that bundle.
struct BundledBox {
  static BundledBox Of(const std::string& catalogItemId);

  std::shared_ptr<GachaGroup> Group;  // none when there is no such bundle, or no box in it
  std::string Image;
};

}  // namespace Game
