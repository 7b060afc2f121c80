/*
 * Opens a menu beside a portrait, with the buttons that fit a player or the own group. The
 * container shows the blocker and the menu, then UpdateLayout sets flags, player and buttons,
 * measures the result and places it. For a player it opens at once; for the own group it waits for
 * the group to be fetched, with playerAvatar_ holding the portrait meanwhile. The button handlers
 * act on selectedPlayer_ or the own group, and closing doesn't clear the player.
 */
#include "game/screens/social/player_context_menu.h"

#include "engine/device/screen.h"
#include "game/core/services.h"
#include "game/data/player_facts.h"
#include "game/network/net_manager.h"
#include "game/network/players/public_player_data.h"
#include "game/network/social/net_groups.h"
#include "game/profile/map/player_people.h"
#include "game/profile/map/player_routes.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"
#include "game/screens/chat/chat_interface.h"
#include "game/screens/social/other_players.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

void PlayerItemContextMenu::UpdateLayout(Engine::GameObject& portrait, Player player,
                                         PlayerItemContextMenuDisplay flags) {
  // Default keeps the flags of the last opening.
  if (flags != PlayerItemContextMenuDisplay::Default) currentDisplayFlags_ = flags;
  SetData(std::move(player));
  // Buttons just shown or hidden may change the size, so the menu is laid out before it is
  // measured.
  Engine::Layouts::Update();
  PlaceBeside(Engine::RectTransform::Of(portrait));
}

bool PlayerItemContextMenu::HasDisplayFlag(PlayerItemContextMenuDisplay flag) const {
  // Every bit of the flag must be set: with 6 current, 2 is found, but 3 isn't, as 6 & 3 gives 2.
  return (static_cast<int>(currentDisplayFlags_) & static_cast<int>(flag)) == static_cast<int>(flag);
}

void PlayerItemContextMenu::SetData(Player player) {
  // Null stands for the own player, whose name and level are then shown instead.
  selectedPlayer_ = std::move(player);
  titleTxt->SetText(selectedPlayer_ ? selectedPlayer_->Name : Profile().Identity.PlayerName());
  LvlTxt->SetText(selectedPlayer_ ? selectedPlayer_->ShownLevel()
                                  : Engine::ToText(std::max(1, PlayerFacts().HQLevel())));

  const bool isAboutGroup = HasDisplayFlag(PlayerItemContextMenuDisplay::ShowGroupManagement);
  // The group flag wins over a given player: his buttons are then hidden.
  const bool isAboutPlayer = !isAboutGroup && selectedPlayer_;
  const bool isFriend = isAboutPlayer && OtherPlayers::IsFriend(*selectedPlayer_);
  const bool isLeader = FindNet() && Net().Groups.IsLeader();
  ShowPart(TeamUpButton, false);
  ShowPart(AddFriendButton, isAboutPlayer && !isFriend);
  ShowPart(RemoveFriendButton, isFriend);
  ShowPart(RemoveFromTeamButton, isAboutPlayer);
  // The button is shown to members as well, but enabled just for the leader.
  RemoveFromTeamButton->SetIsEnable(isLeader);
  ShowPart(PrivateChatButton, isAboutPlayer);
  ShowPart(VisitBaseButton, isAboutPlayer && HasVisitBase);
  ShowPart(LeaveTeamButton, isAboutGroup && !isLeader);
  ShowPart(DisbandTeamButton, isAboutGroup && isLeader);
}

// Its pivot is its upper left corner.
void PlayerItemContextMenu::PlaceBeside(Engine::RectTransform& portrait) {
  constexpr float gap = 10, bottomMargin = 20;
  const std::optional<Engine::Rect> beside = portrait.ScreenArea(), own = Rectangle().ScreenArea();
  if (!beside || !own) return;
  // Screen pixels for each unit of the menu: 300 pixels for a width of 200 give 1.5, and so a gap
  // of 15 pixels.
  const float scale = own->Width() / Rectangle().Width();

  Engine::Vector2 corner{beside->Maximum.x + gap * scale, beside->Maximum.y};
  // Past the right edge it goes to the portrait's left. On a screen 1000 wide, with a portrait
  // from 800 to 900 and a menu 300 wide at scale 1.5, 915 + 300 is too much, so the corner moves
  // to 800 - 15 - 300 = 485.
  if (corner.x + own->Width() > Engine::Screen::Size().x) corner.x = beside->Minimum.x - gap * scale - own->Width();
  // y counts upwards, so a corner lower than the menu's height would push its foot off the screen;
  // a menu 400 high at scale 1.5 gets its corner at 430.
  if (corner.y < own->Height()) corner.y = own->Height() + bottomMargin * scale;
  Object().Transform.SetPosition({corner, 0});
}

void PlayerItemContextMenu::ReleaseAllButtons() {
  for (const auto& button : {TeamUpButton, RemoveFromTeamButton, AddFriendButton, RemoveFriendButton, VisitBaseButton,
                             PrivateChatButton, LeaveTeamButton, DisbandTeamButton}) {
    button->ForceRelease();
  }
}

void PlayerItemContextMenu::Close() {
  PlayerContextMenu().CloseContextMenu();
}

void PlayerItemContextMenu::TeamUpButton_OnClick() {
  Net().Groups.AddGroupMember(selectedPlayer_->BackendID, /*isRealPlayer=*/true);
  Close();
}

// SetData hides this button without a player, so there is one here.
void PlayerItemContextMenu::RemoveFromTeam_OnClick() {
  Net().Groups.RemoveGroupMember(selectedPlayer_->BackendID);
  Close();
}

void PlayerItemContextMenu::AddToFriendList() {
  Profile().People.AddFriend(selectedPlayer_->BackendID);
  // Raised after the profile has changed, so listeners read the new state.
  FriendChanged.Raise();
  Close();
}

void PlayerItemContextMenu::RemoveFromFriendList() {
  Profile().People.RemoveFriend(selectedPlayer_->BackendID);
  FriendChanged.Raise();
  Close();
}

void PlayerItemContextMenu::OnPrivateChatClick() {
  // Without a chat window the click just closes the menu.
  if (ChatInterface* window = FindChatWindow()) {
    window->ShowPrivateChat(selectedPlayer_->BackendID);
    if (CloseOnPrivateChat) Menus().Pop();
  }
  Close();
}

void PlayerItemContextMenu::VisitPlayerBase() {
  Close();
  Profile().Routes.VisitPlayerBase(selectedPlayer_->BackendID);
}

void PlayerItemContextMenu::OnLeaveTeamClick() {
  Net().Groups.LeaveGroup();
  Close();
}

void PlayerItemContextMenu::OnDisbandTeamClick() {
  Net().Groups.DisbandGroup();
  Close();
}

PlayerContextMenuContainer* FindPlayerContextMenu() {
  const UIManager* hub = FindHub();
  return hub ? dynamic_cast<PlayerContextMenuContainer*>(hub->PlayerContextMenuContainer.Get()) : nullptr;
}

PlayerContextMenuContainer& PlayerContextMenu() {
  return Existing(FindPlayerContextMenu());
}

void PlayerContextMenuContainer::OnCreated() {
  NetManager* net = FindNet();
  if (!net) return;
  net->Groups.OnGroupInfoRetrieved.Subscribe<&PlayerContextMenuContainer::OnGroupInfoRetrieved>(*this);
  // After an error the portrait is dropped, so a later answer doesn't open the menu for it.
  net->Groups.OnGroupRequestError.Subscribe(*this, [this](GroupRequestError) { playerAvatar_ = nullptr; });
}

void PlayerContextMenuContainer::OpenForOwnGroup(Engine::GameObject& portrait) {
  playerAvatar_ = portrait;
  if (NetManager* net = FindNet()) net->Groups.FetchGroup(/*force=*/true);
}

// A late answer may find the player elsewhere.
void PlayerContextMenuContainer::OnGroupInfoRetrieved(const NetGroups::Ids& members) {
  // Taken and cleared at once: group news that nobody asked for here finds no portrait and opens
  // nothing.
  const Engine::Ref<Engine::GameObject> portrait = std::exchange(playerAvatar_, nullptr);
  if (!portrait || members.empty() || !Menus().IsTopKey(UIManager::SocialMenu)) return;
  Show();
  PlayerContextMenu->UpdateLayout(*portrait, nullptr, PlayerItemContextMenuDisplay::ShowGroupManagement);
}

void PlayerContextMenuContainer::OpenForTeamMember(std::shared_ptr<PublicPlayerData> member,
                                                   Engine::GameObject& portrait) {
  Show();
  PlayerContextMenu->CloseOnPrivateChat = false;
  PlayerContextMenu->UpdateLayout(portrait, std::move(member), PlayerItemContextMenuDisplay::ShowTeamUp);
}

void PlayerContextMenuContainer::OpenInSocialMenu(std::shared_ptr<PublicPlayerData> member,
                                                  Engine::GameObject& portrait) {
  OpenForTeamMember(std::move(member), portrait);
  // Must follow OpenForTeamMember, which sets it to false.
  PlayerContextMenu->CloseOnPrivateChat = true;
}

void PlayerContextMenuContainer::Show() {
  ShowPart(Blocker, true);
  ShowPart(PlayerContextMenu, true);
  PlayerContextMenu->ReleaseAllButtons();
}

void PlayerContextMenuContainer::CloseContextMenu() {
  // The blocker tells whether the menu is open; a second closing does nothing.
  if (!Blocker->IsActiveSelf()) return;
  PlayerContextMenu->ReleaseAllButtons();
  ShowPart(Blocker, false);
  ShowPart(PlayerContextMenu, false);
}

}  // namespace Game
