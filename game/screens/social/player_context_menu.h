#pragma once

#include <memory>

#include "game/network/social/net_groups.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/hub/hub_widgets.h"

namespace Game {

enum class PlayerItemContextMenuDisplay { Default = 0, ShowTeamUp = 1, ShowGroupManagement = 4 };

// What can be done with a member of the team, or with the team itself. Each action closes it.
class PlayerItemContextMenu final : public Engine::UiComponent {
 public:
  using Player = std::shared_ptr<PublicPlayerData>;  // none for the player himself

  Engine::Ref<Engine::TextLabel> titleTxt, LvlTxt;
  Engine::Ref<ActionButton> TeamUpButton, RemoveFromTeamButton, AddFriendButton, RemoveFriendButton, VisitBaseButton,
      PrivateChatButton, LeaveTeamButton, DisbandTeamButton;
  bool HasVisitBase = false;
  bool CloseOnPrivateChat = true;  // the top menu gives way to the chat
  Engine::Event<> FriendChanged;

  void UpdateLayout(Engine::GameObject& portrait, Player player, PlayerItemContextMenuDisplay flags);
  bool HasDisplayFlag(PlayerItemContextMenuDisplay flag) const;
  void ReleaseAllButtons();

  void TeamUpButton_OnClick();
  void RemoveFromTeam_OnClick();
  void AddToFriendList();
  void RemoveFromFriendList();
  void OnPrivateChatClick();
  void VisitPlayerBase();
  void OnLeaveTeamClick();
  void OnDisbandTeamClick();

 private:
  void SetData(Player player);
  void PlaceBeside(Engine::RectTransform& portrait);
  static void Close();

  Player selectedPlayer_;
  PlayerItemContextMenuDisplay currentDisplayFlags_ = PlayerItemContextMenuDisplay::Default;
};

// The hub's one menu for players, before a blocker that closes it.
class PlayerContextMenuContainer final : public Engine::Component,
                                         public IPlayerContextMenu,
                                         public Engine::IClickHandler {
 public:
  Engine::Ref<PlayerItemContextMenu> PlayerContextMenu;
  Engine::Ref<Engine::GameObject> Blocker;

  void OpenForOwnGroup(Engine::GameObject& portrait) override;  // once the backend has told that there is one
  void OpenForTeamMember(std::shared_ptr<PublicPlayerData> member, Engine::GameObject& portrait) override;
  void OpenInSocialMenu(std::shared_ptr<PublicPlayerData> member, Engine::GameObject& portrait);
  void CloseContextMenu() override;

 private:
  void OnCreated() override;
  void OnPointerClick(const Engine::PointerEvent&) override { CloseContextMenu(); }
  void OnGroupInfoRetrieved(const NetGroups::Ids& members);
  void Show();

  Engine::Ref<Engine::GameObject> playerAvatar_;  // while the answer is awaited
};

PlayerContextMenuContainer* FindPlayerContextMenu();  // that of the hub
PlayerContextMenuContainer& PlayerContextMenu();

}  // namespace Game
