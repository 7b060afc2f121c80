#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/ui/events/pointer_event.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"
#include "game/ui/lists/list_base.h"

namespace Game {

struct PublicPlayerData;

// One member of the player's group, pale while he is somewhere else. A tap opens the menu of what can be done with him.
class HudTeamMemberListItem final : public Engine::Component, public Engine::IClickHandler {
 public:
  Engine::Ref<Engine::Image> portrait;
  std::string DefaultPortrait;
  Engine::Ref<Engine::TextLabel> nameTxt;

  void SetData(const std::string& playerId);
  const std::shared_ptr<PublicPlayerData>& PlayerInstance() const { return playerInstance_; }  // may be none

 private:
  void OnPointerClick(const Engine::PointerEvent&) override;

  std::string backendID_;
  std::shared_ptr<PublicPlayerData> playerInstance_;
};

// The others of the player's group.
class HudTeamMemberContainer final : public Engine::Component {
 public:
  Engine::Ref<ListBase> TeamList;

  static void RefreshContent();

 private:
  void OnCreated() override;
  void OnStarted() override { RefreshContent(); }
  void OnGroupInfoRetrieved(const std::vector<std::string>& members);

  std::vector<std::string> teamMembersId_;
};

}  // namespace Game
