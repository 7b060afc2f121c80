#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/ui/events/pointer_event.h"
#include "engine/ui/graphics/image.h"
#include "game/ui/lists/list_base.h"

namespace Game {

struct PublicPlayerData;

// One place of the team. A tap on a member opens the menu of what can be done with him.
class TeamMemberListItem final : public ListItemBase, public Engine::IClickHandler {
 public:
  Engine::Ref<Engine::GameObject> taken;  // around the portrait
  Engine::Ref<Engine::Image> portrait;

  void SetData(const std::string& playerId);
  void SetEmpty() { Show(nullptr); }
  const std::shared_ptr<PublicPlayerData>& PlayerInstance() const { return playerInstance_; }  // may be none

 private:
  void OnPointerClick(const Engine::PointerEvent&) override;
  void Show(std::shared_ptr<PublicPlayerData> player);

  std::shared_ptr<PublicPlayerData> playerInstance_;
};

// All places of the player's team, taken or not.
class TeamMemberContainer final : public Engine::Component {
 public:
  Engine::Ref<ListBase> TeamList;
  Engine::Event<std::shared_ptr<PublicPlayerData>> MemberSelected;

  void Setup();
  static void RefreshContent();

 private:
  void OnCreated() override;
  void OnGroupInfoRetrieved(const std::vector<std::string>& ids);
  void FillSlot(const ListEventData& slot) const;

  std::vector<std::string> teamMembersId_;
};

}  // namespace Game
