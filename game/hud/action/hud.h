/*
 * Declares the HUD for play on foot and the two ways to reach it from elsewhere. It is a menu, and
 * it also serves the character and quest code through two interfaces, so that those need not know
 * this class. The public Refs are its widgets, while the private state follows the player from the
 * first character found to the one that is bound. Its methods are spread over three sources, with
 * the controls and the character plates apart from the main flow.
 */
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/scene.h"
#include "engine/ui/canvas/canvas_group.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/text/text_label.h"
#include "game/characters/controls/character_autoplay_component.h"
#include "game/characters/hud_contracts.h"
#include "game/core/owned_things.h"
#include "game/data/values/loot_list.h"
#include "game/homebase/base_scene.h"
#include "game/tutorial/quest_notices.h"
#include "game/ui/hub/recent_hud_actions.h"
#include "game/ui/menus/menu.h"

namespace Game {

class ActionButton;
class AutoplayButton;
class ColorSchemeManager;
class FakePlayerData;
class GameManager;
class HUDInputManager;
class HUDSkillBtn;
class HUDStarContainer;
class HudObjectiveNotification;
class ITargetable;
class Joystick;
class MiniMap;
class QuestNotificationManager;
struct EquipUsableItemEventArgs;
struct PublicPlayerData;
namespace UI {
class WeaponBox;
}

// What lies over the world while the player is on foot: in a level, or in a base. It waits for his character, and then
// ties its widgets to that. It is pushed with a HomebaseType.
class HUD final : public Menu, public ICharacterHud, public IQuestNotices {
 public:
  Engine::Ref<Engine::CanvasGroup> m_CanvasGroup;
  // Shown in an encounter unless it is a base defense or a boss fight.
  Engine::Ref<HUDStarContainer> HUDStars;
  Engine::Ref<Game::HudObjectiveNotification> HudObjectiveNotification;
  Engine::Ref<Game::QuestNotificationManager> QuestNotificationManager;
  Engine::Ref<MiniMap> miniMap;
  Engine::Ref<Engine::TextLabel> PlaceName;
  Engine::Ref<UI::WeaponBox> weaponBox;
  // Templates are shared and never changed through these pointers; OnLootCollected makes a new
  // icon from loot for each thing collected.
  std::shared_ptr<const Engine::Template> playerInfoPrefab, EnemyInfoPrefab, allyJoinedPrefab, loot;

  Engine::Ref<ActionButton> btn_backpack, btn_journal, btn_crafting, btn_chat;
  Engine::Ref<AutoplayButton> btn_autoplay;
  // The first is shown or hidden by InitUI according to what the hub says of the tool shed; the
  // second is restarted by PlayBackpackVFX.
  Engine::Ref<Engine::GameObject> ToolShedAvailContainer, backpackVFX;
  Engine::Ref<Engine::GameObject> backpackBtnTransform;  // that loot aims at

  Engine::Ref<Joystick> joystickArea;
  Engine::Ref<Engine::GameObject> JoystickTopContainer;
  Engine::Ref<ColorSchemeManager> JoystickHandleColorScheme;

  Engine::Ref<HUDSkillBtn> ShootBtn, interactBtn, runBtn, ConsumableBtn;
  Engine::Ref<Engine::GameObject> shootBtnContainer, ConsumableBtnContainer;
  Engine::Ref<Engine::GameObject> BandageBtn;  // while something else is ready
  Engine::Ref<Engine::TextLabel> ConsumableCount;
  Engine::Ref<Engine::CanvasGroup> hideOnSprintContainer;
  Engine::Ref<Engine::Image> sprintFill;
  Engine::Ref<Engine::GameObject> sprintContainer;  // grows to its full size when the character is there
  float sprintContainerScaleDuration = 0;
  float weaponBrokenRemoveDelay = 1;

  // The first push looks for the character and subscribes to the spawners; later ones only update
  // the type of base.
  void OnPush(const MenuArgument& param) override;
  void Show();
  void Hide();
  // Holds the objective notice closed until the animation of the quest notice has ended.
  void ShowQuestNotification(Quest quest, bool completed) override;
  void PlayBackpackVFX();

  // Static, as it needs only the menu stack and no HUD.
  static void OpenBackpack();
  static void OpenCrafting();
  void TriggerChat();
  // Does nothing outside a base or when the tycoon camera is already active. Otherwise it changes
  // the camera and closes the top menu.
  void ToggleToManageBase();

  // hud_controls.cpp
  void UpdateHUDAction(HUDActionType actionType, bool value);
  void ReleaseShootingButton() override;
  void UseBandage();

  // hud_characters.cpp. A character has one plate, however often it tells who it is.
  void AddPlayerInfo(CharacterComponent& character, const PlayerInfoEventArgs& info) override;
  void AddEnemyInfo(CharacterComponent& character, const PlayerInfoEventArgs& info);

 private:
  void OnCreated() override;
  void OnFrame() override;
  // The level can switch this whole object off through ActivationHUD, and input must not stay held
  // when that happens.
  void OnDisabled() override { OnResetInput(); }

  // On the way to the character
  void LoadUI(CharacterComponent* character);
  void LoadPeacefulUI();
  void LoadEncounterUI();
  void InitUI();
  // Goes on at once with a loaded character, and otherwise waits for its CharacterLoaded event.
  void OnMCReady(CharacterComponent& character);
  // Binds each new character once; a repeated call for the bound one returns without effect.
  void InitGameHud();
  void InitEncounterHud();
  void FollowLevel();

  void OnEquipableItemUpdated(const EquipUsableItemEventArgs& update);
  void OnLootCollected(Engine::GameObject& collectible, const std::string& image, Engine::Color);
  // Takes the items in the order in which they were lost and shows them in reverse.
  void ShowDeathScreen(const Items& items);
  // Waits before the popup, and drops it if the fallen character is gone or alive again by then.
  static Engine::Task<> ShowResultLater(Items lost, Engine::Ref<CharacterComponent> fallen);

  // hud_controls.cpp
  void ConnectControls();
  void BindControls();
  void OnDrag(Engine::Vector2 direction);
  void JostickUpdated(Engine::Vector2 direction);
  void ChangeAutoplayStatus(Autoplay status);
  void OnResetInput();
  void UpdateInteractBtn(CharacterComponent&, ITargetable*);
  void UpdateConsumableBtn();
  void OnConsumableTriggered(bool isPressed);
  void OnRunTriggered(bool active);
  void UpdateSprintGauge();

  // hud_characters.cpp
  void BindVitals();
  void BindWeapons();
  void InitTarget(ITargetable& target);
  void ShowPlate(CharacterComponent& character, const PlayerInfoEventArgs& info, const Engine::Template& look);
  void TriggerBattleJoinPopup(const std::function<void(bool)>& callback, FakePlayerData& fakePlayer);
  void FetchRoomPlayer(const std::string& playerID);
  void OnPlayerFetched(std::shared_ptr<PublicPlayerData> player);

  // Decides in LoadUI and InitGameHud whether this is a visit, so OnPush must set it before either
  // runs.
  HomebaseType homebaseType_ = HomebaseType::PlayerBase;
  // None outside a level. Once found it is kept, and FollowLevel is not called again.
  Engine::Ref<GameManager> gameManager_;
  // May be set before the character has loaded, so widgets are tied to bound_ and not to this.
  Engine::Ref<CharacterComponent> mc_;
  Engine::Ref<CharacterComponent> bound_;  // the same, once it is ready
  Engine::Ref<HUDInputManager> inputManager_;
  std::vector<Engine::Ref<CharacterComponent>> allTargets_;  // whose plates it sees to
  std::string fetchingPlayer_;
};

HUD* FindActionHud();
HUD& ActionHud();

}  // namespace Game
