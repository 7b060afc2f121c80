/*
 * Ties each action of the interface to the key of its sound, so that callers name the action and
 * the key is written in one place. Several constants hold the same key and therefore sound alike,
 * yet each keeps a name of its own. Changing a string here moves that one action to another sound,
 * while changing the table's entry reaches every constant that holds its key. A new string has to
 * match a key of the table.
 */
#pragma once

// The short names of the interface's sounds, as the table "SoundUIData" knows them.
namespace Game::SoundUIData {

inline constexpr char NO_SND[] = "";
inline constexpr char OPEN_CHAT_SND[] = "ChatOpen";
inline constexpr char CLOSE_MENU_SND[] = "CloseMenu";
// This key serves five actions, down to the fast forward button. To give one of them its own
// sound, change its string and leave the others.
inline constexpr char BUTTON_CLICK_SND[] = "SelectItem";
inline constexpr char BUTTON_NEXT_DIALOG_SND[] = "SelectItem";
inline constexpr char LIST_ITEM_SELECT_SND[] = "SelectItem";
inline constexpr char ROTATE_BUILDING_SND[] = "SelectItem";
inline constexpr char FAST_FORWARD_BUTTON_SND[] = "SelectItem";
inline constexpr char CRAFT_OVER_POPUP_SND[] = "CraftPopUpFinish";
inline constexpr char REVEAL_BUILDING_POPUP_SND[] = "RevealPopUpBuilding";
inline constexpr char REVEAL_WEAPON_POPUP_SND[] = "RevealPopUpWeapon";
inline constexpr char REVEAL_BUILDING_SND[] = "RevealBuilding";
inline constexpr char VALIDATE_BUILDING_SND[] = "ValidateBuilding";
// Confirming a structure shares its key with the tab buttons and not with VALIDATE_BUILDING_SND,
// so the two confirmations are separate sounds.
inline constexpr char VALIDATE_STRUCTURE_SND[] = "SwitchTab";
inline constexpr char TAB_BUTTON_CLICK_SND[] = "SwitchTab";
// Both cancellations share the key of unequipping an item.
inline constexpr char CANCEL_STRUCTURE_SND[] = "UnequipItem";
inline constexpr char CANCEL_BUILDING_SND[] = "UnequipItem";
inline constexpr char UNEQUIP_ITEM_SND[] = "UnequipItem";
inline constexpr char COLLECT_BUTTON_SND[] = "CollectAll";
inline constexpr char DRAG_ITEM_SND[] = "ClickItemSlot";
inline constexpr char DROP_ITEM_SND[] = "DropItemSlot";
inline constexpr char OPEN_MAP_SND[] = "OpenMap";
inline constexpr char GO_HOMEBASE_SND[] = "HomebaseButton";
inline constexpr char GO_ACTION_SND[] = "HomebaseButton";
inline constexpr char ARROW_BUTTON_SND[] = "ArrowButton";
inline constexpr char OPEN_POPUP_SND[] = "OpenPopup";
inline constexpr char SKIP_BUTTON_SND[] = "SkipButton";
inline constexpr char SELECT_ENCOUNTER_SND[] = "SelectEncounter";
inline constexpr char PICK_UP_ITEM_SND[] = "PickUpItem";
inline constexpr char CLAIM_REWARD_SND[] = "RewardClaim";
inline constexpr char REPAIR_ITEM_SND[] = "WeaponItemRepair";
inline constexpr char DESTROY_ITEM_SND[] = "WeaponItemDestroy";
inline constexpr char BUILD_BUTTON_SND[] = "BuildButton";
// The homebase variant below has the same key, while COLLECT_BUTTON_SND has another, "CollectAll".
inline constexpr char COLLECT_WEAPON_BUTTON_SND[] = "CollectWeapon";
inline constexpr char COLLECT_HOMEBASE_BUTTON_SND[] = "CollectWeapon";
inline constexpr char EXPLORE_BUTTON_CLICK_SND[] = "ExploreButton";
inline constexpr char OPEN_GUNSMITH_BUTTON_SND[] = "OpenGunsmith";
// Six menus open with this one key, from the armory to the leaderboards; the gunsmith, the
// backpack and the building menu have their own.
inline constexpr char OPEN_ARMORY_BUTTON_SND[] = "OpenJournal";
inline constexpr char OPEN_JOURNAL_BUTTON_SND[] = "OpenJournal";
inline constexpr char OPEN_SHOP_BUTTON_SND[] = "OpenJournal";
inline constexpr char OPEN_FRIENDS_BUTTON_SND[] = "OpenJournal";
inline constexpr char OPEN_NEWS_BUTTON_SND[] = "OpenJournal";
inline constexpr char OPEN_LEADERBOARDS_BUTTON_SND[] = "OpenJournal";
inline constexpr char OPEN_BACKPACK_BUTTON_SND[] = "OpenBackpack";
inline constexpr char OPEN_BUILDING_BUTTON_SND[] = "OpenBuildingMenu";
inline constexpr char SEND_MESSAGE_BUTTON_SND[] = "SendMessage";
inline constexpr char PLAY_COUNTDOWN_SND[] = "TimerCount";
// Some names from here on lack the ending _SND, so a search for that ending doesn't find all the
// sounds.
inline constexpr char PLAY_WAVE_STARTED[] = "WaveStarted";
inline constexpr char OPEN_POPUP_VICTORY[] = "VictoryPopup";
inline constexpr char OPEN_POPUP_DEFEAT[] = "DefeatPopup";
inline constexpr char OPEN_POPUP_NEW_FEATURE[] = "NewFeature";
inline constexpr char OPEN_POPUP_NEW_REWARD[] = "NewReward";
inline constexpr char OPEN_POPUP_GRIMOIRE_ROOM[] = "GrimoireRoomPopup";
inline constexpr char GO_IN_BUTTON_SND[] = "GoInButton";
inline constexpr char REPAIR_BUTTON_SND[] = "RepairButton";
inline constexpr char SALVAGE_BUTTON_SND[] = "SalvageButton";
inline constexpr char UPGRADE_BUTTON_SND[] = "UpgradeButton";
inline constexpr char NEW_BUILDING_REVEAL_BUTTON_SND[] = "NewBuildingRevealButton";
// The three stars have separate keys, so code that goes by a number of stars must choose the
// constant itself.
inline constexpr char PLAY_FIRST_STAR_PANEL[] = "FirstStar";
inline constexpr char PLAY_SECOND_STAR_PANEL[] = "SecondStar";
inline constexpr char PLAY_THIRD_STAR_PANEL[] = "ThirdStar";
inline constexpr char PLAY_LOOT_WON_PANEL[] = "LootWin";

}  // namespace Game::SoundUIData
