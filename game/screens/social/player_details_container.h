#pragma once

#include <memory>

#include "game/screens/social/other_players.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/buttons/currency_button.h"
#include "game/ui/items/inventory_slot.h"

namespace Game {

// Who a player is, what he carries, and what can be done with him. It borrows the survivor whom menus show.
class PlayerDetailsContainer final : public Engine::Component {
 public:
  using Player = std::shared_ptr<PublicPlayerData>;

  Engine::Ref<Engine::TextLabel> playerNameTxt, playerFaction, PlayerLevelTxt;
  Engine::Ref<Engine::GameObject> PlayerInfoContainer, EmptyChar, Character;
  Engine::Ref<Engine::GameObject> Content, NobodyChosen;  // one of them shows; may be none
  Engine::Ref<ActionButton> AddToTeamButton, RemoveFromTeamButton, AddFriendButton, RemoveFriendButton,
      PrivateChatButton;
  Engine::Ref<CurrencyButton> VisitBaseButton;
  Engine::Ref<InventorySlot> MainWeapon, SecondaryWeapon, HeadGear, ChestGear, LegGear;
  Engine::Event<> FriendChanged;

  void Setup(Player player);  // none empties it
  void SetEmpty() { Setup(nullptr); }
  void Refresh() { Setup(selectedPlayerInstance_); }
  void refreshButtons();
  void GiveBackCharacter();  // he wears the player's own things again

  void addToTeam_OnClick();
  void RemoveFromTeam_OnClick();
  void AddToFriendList();
  void RemoveFromFriendList();
  void OnPrivateChatClick();
  void VisitPlayerBase();

 private:
  void OnCreated() override;
  void ShowInformation();
  void ShowEquipment();
  void FillSlots();
  static void Dress(const OtherPlayers::Equipment& equipment, const std::string& portrait);

  Player selectedPlayerInstance_;
  OtherPlayers::Equipment equipment_;  // the cells don't own what they show
  bool hasBorrowedCharacter_ = false;
};

}  // namespace Game
