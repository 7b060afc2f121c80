#include "game/ui/hub/invitation_popups.h"

#include <algorithm>

#include "engine/base/newest.h"
#include "game/network/net_manager.h"
#include "game/network/players/player_manager.h"
#include "game/network/rooms/net_encounters.h"
#include "game/network/social/net_groups.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/popups/generic_popup.h"

namespace Game {

void InvitationPopups::OnCreated() {
  NetManager* net = FindNet();
  if (!net) return;
  net->Encounters.OnInviteReceived.Subscribe<&InvitationPopups::OnInviteReceived>(*this);
  net->Groups.OnGroupInviteReceived.Subscribe<&InvitationPopups::OnGroupInviteReceived>(*this);
  net->Groups.OnGroupInviteAccepted.Subscribe<&InvitationPopups::OnGroupInviteAccepted>(*this);
  net->Groups.OnGroupInviteDeclined.Subscribe<&InvitationPopups::OnGroupInviteDeclined>(*this);
  net->Groups.OnRemovedFromTeam.Subscribe<&InvitationPopups::OnRemovedFromTeam>(*this);
}

void InvitationPopups::OnInviteReceived(const Network::NetManagerInviteMessage& invitation) {
  const auto answer = [invitation](bool accepted) {
    NetEncounters& encounters = Net().Encounters;
    accepted ? encounters.JoinTargetBackendSession(invitation) : encounters.RefuseInvite(invitation);
  };
  Queue({invitation.BackendID, "UI_Menu_JoinRequest", "UI_Team_CallsToBattle", answer});
}

void InvitationPopups::OnGroupInviteReceived(const GroupInvitation& invitation) {
  const auto answer = [invitation](bool accepted) { Net().Groups.SendGroupResponse(invitation, accepted); };
  Queue({invitation.Inviter, "UI_Team_Invitation", "UI_Team_HasInvited", answer});
}

void InvitationPopups::OnGroupInviteAccepted(const std::string& playerID) {
  Queue({playerID, "UI_Team_Invitation", "UI_Team_HasJoined"});
}

void InvitationPopups::OnGroupInviteDeclined(const std::string& playerID) {
  Queue({playerID, "UI_Team_Invitation", "UI_Team_HasDeclined"});
}

void InvitationPopups::OnRemovedFromTeam(const std::string& playerID) {
  Queue({playerID, "UI_Team_Removed", "UI_Team_HasRemoved"});
}

// Whoever was met before he chose one is in the directory without it.
bool InvitationPopups::IsNameKnown(const News& news) {
  const auto player = PlayerDirectory().GetPlayerData(news.PlayerID);
  return player && !player->Name.empty();
}

// Who writes again and again has one popup, for what he has written last.
void InvitationPopups::Queue(News news) {
  constexpr size_t mostWaiting = 8;
  if (!IsNameKnown(news)) PlayerDirectory().FetchPublicUserdata(news.PlayerID);
  if (const auto earlier = FindWaiting(news); earlier != waiting_.end()) {
    *earlier = std::move(news);
  } else {
    Engine::AddToNewest(mostWaiting, waiting_, std::move(news));
  }
}

std::deque<InvitationPopups::News>::iterator InvitationPopups::FindWaiting(const News& like) {
  return std::ranges::find_if(
      waiting_, [&](const News& news) { return news.PlayerID == like.PlayerID && news.TextKey == like.TextKey; });
}

void InvitationPopups::OnFrame() {
  if (waiting_.empty() || Menus().GetActionCount() > 0 || Menus().GetMenu<GenericPopup>()) return;
  const auto next = std::ranges::find_if(waiting_, &IsNameKnown);
  if (next == waiting_.end()) return;
  const News news = std::move(*next);
  waiting_.erase(next);
  Show(news);
}

void InvitationPopups::Show(const News& news) {
  const std::string& name = PlayerDirectory().GetPlayerData(news.PlayerID)->Name;
  GenericPopupData popup{.title = LocalizationManager::Localize(news.TitleKey),
                         .dialogText = LocalizationManager::LocalizeWithVar(news.TextKey, name),
                         .buttonLabel = LocalizationManager::Localize(news.Answer ? "UI_Btn_Accept" : "UI_Team_Ok")};
  if (news.Answer) {
    handledInvite_ = false;
    popup.isAskedByPlayer = true;
    popup.callBackAction = [self = Engine::Ref(this), news] { self->Answer(news, /*accepted=*/true); };
    popup.cancelAction = [self = Engine::Ref(this), news] { self->Answer(news, /*accepted=*/false); };
  }
  Menus().Push(UIManager::GenericPopup, std::move(popup));
}

// Who has asked again meanwhile has his answer, too.
void InvitationPopups::Answer(const News& question, bool accepted) {
  if (std::exchange(handledInvite_, true)) return;  // by the first of two taps
  if (accepted) Menus().Pop();
  const auto again = FindWaiting(question);
  const auto answer = again == waiting_.end() ? question.Answer : again->Answer;
  if (again != waiting_.end()) waiting_.erase(again);
  answer(accepted);
}

}  // namespace Game
