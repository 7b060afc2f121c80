#include "game/ui/hub/invitation_popups.h"

#include <algorithm>

#include "engine/base/find.h"
#include "engine/online/rooms/room_client.h"
#include "engine/scene/frame_loop.h"
#include "game/levels/game_manager.h"
#include "game/loading/scene_changer.h"
#include "game/network/net_manager.h"
#include "game/network/players/player_manager.h"
#include "game/network/rooms/net_encounters.h"
#include "game/network/social/net_groups.h"
#include "game/profile/clock/server_clock.h"
#include "game/profile/map/player_people.h"
#include "game/profile/map/player_routes.h"
#include "game/profile/player_profile_component.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/hub/unasked_screens.h"
#include "game/ui/popups/generic_popup.h"

namespace Game {

static constexpr double secondsOfInterest = 120;  // after which there is hardly a fight to join

void InvitationPopups::OnCreated() {
  NetManager* net = FindNet();
  if (!net) return;
  net->Encounters.OnInviteReceived.Subscribe<&InvitationPopups::OnInviteReceived>(*this);
  net->Groups.OnGroupInviteReceived.Subscribe<&InvitationPopups::OnGroupInviteReceived>(*this);
  net->Groups.OnGroupInviteAccepted.Subscribe<&InvitationPopups::OnGroupInviteAccepted>(*this);
  net->Groups.OnGroupInviteDeclined.Subscribe<&InvitationPopups::OnGroupInviteDeclined>(*this);
  net->Groups.OnGroupInviteExpired.Subscribe<&InvitationPopups::OnGroupInviteExpired>(*this);
  net->Groups.OnRemovedFromTeam.Subscribe<&InvitationPopups::OnRemovedFromTeam>(*this);
}

// A call may have waited for the player while he was away.
static bool IsLongPast(const Network::NetManagerInviteMessage& invitation) {
  return ServerClock::GetServerTimestamp() - invitation.SentAt() > NetEncounters::secondsOfACall * 1000;
}

void InvitationPopups::OnInviteReceived(const Network::NetManagerInviteMessage& invitation) {
  if (IsLongPast(invitation)) return;
  const auto answer = [invitation](bool accepted) {
    NetEncounters& encounters = Net().Encounters;
    accepted ? encounters.JoinTargetBackendSession(invitation) : encounters.RefuseInvite(invitation);
  };
  Queue({.PlayerID = invitation.BackendID,
         .TitleKey = "UI_Menu_JoinRequest",
         .TextKey = "UI_Team_CallsToBattle",
         .Answer = answer,
         .IsCall = true,
         .IsWayBack = invitation.IsWayBack});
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

void InvitationPopups::OnGroupInviteExpired(const std::string& playerID) {
  Queue({playerID, "UI_Team_Invitation", "UI_Team_HasNoPlace"});
}

void InvitationPopups::OnRemovedFromTeam(const std::string& playerID) {
  Queue({playerID, "UI_Team_Removed", "UI_Team_HasRemoved"});
}

// Whoever was met before he chose one is in the directory without it.
bool InvitationPopups::IsNameKnown(const News& news) {
  const auto player = PlayerDirectory().GetPlayerData(news.PlayerID);
  return player && !player->Name.empty();
}

static bool IsInTheRoom(const std::string& playerID) {
  return std::ranges::count(Engine::RoomClient::Main().Players(), playerID, &Engine::RoomPlayer::UserId) > 0;
}

// What isn't a question follows from what the player has done himself.
InvitationPopups::Nearness InvitationPopups::NearnessOf(const News& news) {
  const std::string& id = news.PlayerID;
  if (!news.Answer || news.IsWayBack || Profile().People.IsFriend(id) || Net().Groups.IsGroupMember(id))
    return Nearness::Friend;
  return IsInTheRoom(id) ? Nearness::InTheRoom : Nearness::Stranger;
}

// Who writes again and again has one popup, for what he has written last.
void InvitationPopups::Queue(News news) {
  constexpr size_t mostWaiting = 8;
  news.Came = Engine::Time::UnscaledNow();
  if (PeaceFrom(news) > news.Came + secondsOfInterest) return;
  if (const auto earlier = FindWaiting(news); earlier != waiting_.end()) waiting_.erase(earlier);
  const bool isNameKnown = IsNameKnown(news);
  const std::string id = news.PlayerID;
  const auto place = std::ranges::upper_bound(waiting_, NearnessOf(news), std::greater(), &NearnessOf);
  waiting_.insert(place, std::move(news));
  if (waiting_.size() > mostWaiting) waiting_.pop_back();
  const bool isKept = std::ranges::count(waiting_, id, &News::PlayerID) > 0;
  if (isKept && !isNameKnown) PlayerDirectory().FetchPublicUserdata(id);
}

std::vector<InvitationPopups::News>::iterator InvitationPopups::FindWaiting(const News& like) {
  return std::ranges::find_if(waiting_, [&](const News& news) {
    return news.PlayerID == like.PlayerID && news.TextKey == like.TextKey && news.IsWayBack == like.IsWayBack;
  });
}

void InvitationPopups::OnFrame() {
  if ((waiting_.empty() && !asked_) || !FindHub() || !Hub().IsLoaded) return;
  // With the old scene a popup would go unseen, and who is setting out can't go elsewhere before he has arrived.
  if (SceneChanger().IsLoading() || Profile().Routes.IsStartingEncounter()) return;
  if (Menus().GetActionCount() > 0 || Menus().GetMenu<GenericPopup>() || IsPlayerWriting()) return;
  AskAgainIfUnanswered();
  std::erase_if(waiting_, &IsOver);
  const double now = Engine::Time::UnscaledNow();
  const auto next = std::ranges::find_if(
      waiting_, [&](const News& news) { return IsNameKnown(news) && !Disturbs(news) && now >= PeaceFrom(news); });
  if (next == waiting_.end()) return;
  const News news = std::move(*next);
  waiting_.erase(next);
  Show(news);
}

// It has gone with its scene, or another popup has taken its place.
void InvitationPopups::AskAgainIfUnanswered() {
  if (asked_ && FindWaiting(*asked_) == waiting_.end()) waiting_.insert(waiting_.begin(), *asked_);
  asked_.reset();
}

// A team stays, unless who leads it has come into the player's own.
bool InvitationPopups::IsOver(const News& news) {
  if (news.Answer && !news.IsCall) return Net().Groups.IsGroupMember(news.PlayerID);
  return news.IsCall && (Engine::Time::UnscaledNow() > news.Came + secondsOfInterest ||
                         (!news.IsWayBack && IsInTheRoom(news.PlayerID)));
}

bool InvitationPopups::Disturbs(const News& news) {
  return FindActionLevel() && NearnessOf(news) == Nearness::Stranger;
}

double InvitationPopups::PeaceFrom(const News& news) const {
  if (!news.Answer || news.IsWayBack) return 0;
  const double* peace = Engine::ValueOrNone(peaceFrom_, news.PlayerID);
  return std::max(peace ? *peace : 0, NearnessOf(news) == Nearness::Friend ? 0 : peaceFromOthers_);
}

void InvitationPopups::Show(const News& news) {
  const std::string& name = PlayerDirectory().GetPlayerData(news.PlayerID)->Name;
  GenericPopupData popup{.title = LocalizationManager::Localize(news.TitleKey),
                         .dialogText = LocalizationManager::LocalizeWithVar(news.TextKey, name),
                         .buttonLabel = LocalizationManager::Localize(news.Answer ? "UI_Btn_Accept" : "UI_Team_Ok")};
  if (news.Answer) {
    asked_ = news;
    popup.isAskedByPlayer = true;
    popup.callBackAction = [self = Engine::Ref(this), news] { self->Answer(news, /*accepted=*/true); };
    popup.cancelAction = [self = Engine::Ref(this), news] { self->Answer(news, /*accepted=*/false); };
  }
  Menus().Push(UIManager::GenericPopup, std::move(popup));
}

// Who has asked again meanwhile has his answer, too.
void InvitationPopups::Answer(const News& question, bool accepted) {
  if (!std::exchange(asked_, std::nullopt)) return;  // by the first of two taps
  if (accepted) Menus().Pop();
  const auto again = FindWaiting(question);
  const auto answer = again == waiting_.end() ? question.Answer : again->Answer;
  if (again != waiting_.end()) waiting_.erase(again);
  if (!accepted && !question.IsWayBack) GivePeace(question);
  answer(accepted);
}

// From a friend only for as long as it takes to get away. Another may have more accounts, so he is not the only one who
// has to wait.
void InvitationPopups::GivePeace(const News& refused) {
  const bool isFriend = NearnessOf(refused) == Nearness::Friend;
  const double now = Engine::Time::UnscaledNow();
  peaceFrom_[refused.PlayerID] = now + (isFriend ? 30 : 600);
  if (!isFriend) peaceFromOthers_ = now + 60;
}

}  // namespace Game
