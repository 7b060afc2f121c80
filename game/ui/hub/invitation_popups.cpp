#include "game/ui/hub/invitation_popups.h"

#include "game/network/net_manager.h"
#include "game/network/players/public_player_data.h"
#include "game/network/rooms/net_encounters.h"
#include "game/network/social/group_requests.h"
#include "game/network/social/net_groups.h"
#include "game/ui/hub/ui_manager.h"

namespace Game {

static GenericPopupData Question(std::function<void()> onAccept, std::function<void()> onCancel) {
  return {.buttonLabel = LocalizationManager::Localize("UI_Btn_Accept"),
          .callBackAction = std::move(onAccept),
          .cancelAction = std::move(onCancel)};
}

static GenericPopupData TeamNews() {
  return {.buttonLabel = LocalizationManager::Localize("UI_Team_Ok")};
}

void InvitationPopups::OnCreated() {
  NetManager* net = FindNet();
  if (!net) return;
  net->Encounters.OnInviteReceived.Subscribe<&InvitationPopups::OnInviteReceived>(*this);
  net->Groups.OnGroupInviteReceived.Subscribe<&InvitationPopups::OnGroupInviteReceived>(*this);
  net->Groups.OnGroupInviteAccepted.Subscribe<&InvitationPopups::OnGroupInviteAccepted>(*this);
  net->Groups.OnGroupInviteDeclined.Subscribe<&InvitationPopups::OnGroupInviteDeclined>(*this);
  net->Groups.OnRemovedFromTeam.Subscribe<&InvitationPopups::OnRemovedFromTeam>(*this);
}

void InvitationPopups::OnInviteReceived(const std::string& playerID) {
  handledInvite_ = false;
  ShowAbout(playerID, "UI_Menu_JoinRequest", "UI_Team_CallsToBattle",
            Question([self = Engine::Ref(this)] { self->OnAcceptInvite(); }, [] { Net().Encounters.RefuseInvite(); }));
}

void InvitationPopups::OnAcceptInvite() {
  if (std::exchange(handledInvite_, true)) return;
  Menus().Pop();
  Net().Encounters.JoinTargetBackendSession();
}

void InvitationPopups::OnGroupInviteReceived(const std::string& playerID) {
  const auto accept = [] {
    Menus().Pop();
    Net().Groups.SendGroupResponse(/*accepted=*/true);
  };
  ShowAbout(playerID, "UI_Team_Invitation", "UI_Team_HasInvited",
            Question(accept, [] { Net().Groups.SendGroupResponse(/*accepted=*/false); }));
}

void InvitationPopups::OnGroupInviteAccepted(const std::string& playerID) {
  ShowAbout(playerID, "UI_Team_Invitation", "UI_Team_HasJoined", TeamNews());
}

void InvitationPopups::OnGroupInviteDeclined(const std::string& playerID) {
  ShowAbout(playerID, "UI_Team_Invitation", "UI_Team_HasDeclined", TeamNews());
}

void InvitationPopups::OnRemovedFromTeam(const std::string& playerID) {
  ShowAbout(playerID, "UI_Team_Removed", "UI_Team_HasRemoved", TeamNews());
}

void InvitationPopups::ShowAbout(const std::string& playerID, std::string_view titleKey, std::string textKey,
                                 GenericPopupData popup) {
  popup.title = LocalizationManager::Localize(titleKey);
  const auto request = std::make_shared<FetchPlayerDetailsRequest>(playerID);
  request->OnSuccess = [self = Engine::Ref(this), popup, textKey](FetchPlayerDetailsRequest& answered) mutable {
    if (!self) return;
    popup.dialogText = LocalizationManager::LocalizeWithVar(textKey, answered.PlayerData->Name);
    Menus().Push(UIManager::GenericPopup, popup);
  };
  request->ExecuteRequest();
}

}  // namespace Game
