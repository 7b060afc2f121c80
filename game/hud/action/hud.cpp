/*
 * Drives the widgets shown over the world while the player is on foot. OnPush waits for a spawner
 * to deliver the local character, LoadUI chooses between a peaceful and an encounter layout, and
 * InitUI passes the character on to OnMCReady. Once that character is loaded, InitGameHud ties the
 * controls and vitals to it, and in a fight the weapons and targets too. Several events can lead
 * to the same step, so bound_ records who is already tied. Loot, quest notices and death are
 * handled as they are reported.
 */
#include "game/hud/action/hud.h"

#include "engine/async/waits.h"
#include "engine/base/log.h"
#include "engine/render/cameras/camera.h"
#include "game/characters/bosses/boss_component.h"
#include "game/characters/character/main_character.h"
#include "game/characters/player/player_party_spawner_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/core/async/more_async.h"
#include "game/core/localization/localization_manager.h"
#include "game/core/services.h"
#include "game/homebase/base_defense.h"
#include "game/homebase/scene/homebase_component.h"
#include "game/homebase/scene/homebase_world_manager_component.h"
#include "game/hud/action/ui_loot.h"
#include "game/hud/encounter/base_defence_ui_container.h"
#include "game/hud/encounter/hud_star_container.h"
#include "game/hud/minimap/mini_map.h"
#include "game/hud/quests/hud_objective_notification.h"
#include "game/hud/quests/quest_notifications.h"
#include "game/hud/vitals/vitals.h"
#include "game/hud/weapons/weapon_box.h"
#include "game/items/equip_usable_item_event_args.h"
#include "game/items/usable_item_instance.h"
#include "game/levels/collectibles/collectible_component.h"
#include "game/levels/game_manager.h"
#include "game/loading/loading_scene.h"
#include "game/network/net_manager.h"
#include "game/network/rooms/net_rooms.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/equipment/player_equipment.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_map.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/ui/buttons/action_button.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/optional_parts.h"
#include "game/ui/look/show_group.h"
#include "game/ui/navigation/screen_params.h"
#include "game/weapons/backpack/player_backpack_component.h"
#include "game/weapons/managers/entity_weapon_manager_component.h"

namespace Game {

static HomebaseComponent* BaseOf(UIManager& hub) {
  // The hub does not hand out the concrete type, so a cast is needed. The result is null where
  // there is no base scene, and callers take that as not being in a base.
  const auto* scene = dynamic_cast<HomebaseWorldManagerComponent*>(hub.HomebaseWorldManagerComponent());
  return scene ? scene->HomebaseComponent.Get() : nullptr;
}

HUD* FindActionHud() {
  return dynamic_cast<HUD*>(FindCharacterHud());
}

HUD& ActionHud() {
  return Existing(FindActionHud());
}

void HUD::OnCreated() {
  SetCharacterHud(*this);
  BottomInputBlockerIsEnable = false;
  KeepFtueGoDotVisible = true;
  ShowVitals = true;
  btn_backpack->ButtonClickSnd = "OpenBackpack";
  btn_journal->ButtonClickSnd = "OpenJournal";
  WritePart(btn_journal->ButtonLabel, LocalizationManager::Localize("UI_HUD_Journal"));
  WritePart(btn_backpack->ButtonLabel, LocalizationManager::Localize("UI_HUD_Equipment"));
  WritePart(btn_crafting->ButtonLabel, LocalizationManager::Localize("UI_Menu_Craft"));
  WritePart(btn_chat->ButtonLabel, LocalizationManager::Localize("UI_Menu_Chat"));

  ConnectControls();
  // The other half of ShowQuestNotification: the objective is kept closed while a quest notice
  // plays, and may open again when it is done.
  QuestNotificationManager->OnAnimationDone.Subscribe(*this,
                                                      [this] { HudObjectiveNotification->SetForceClose(false); });
  CollectibleComponent::OnCollected().Subscribe<&HUD::OnLootCollected>(*this);
  if (FindProfile()) Profile().Equipment.UsableItemUpdated.Subscribe<&HUD::OnEquipableItemUpdated>(*this);
  if (NetManager* net = FindNet()) {
    net->Rooms.PlayerEnteredRoom.Subscribe<&HUD::FetchRoomPlayer>(*this);
    net->Rooms.PlayerLeftRoom.Subscribe<&HUD::FetchRoomPlayer>(*this);
  }
}

void HUD::OnPush(const MenuArgument& param) {
  // Read before the base class runs, since that may complete the push. A later push only takes
  // over the new type and must not subscribe a second time.
  const bool isFirstPush = !PushIsComplete;
  Menu::OnPush(param);
  // Without a HomebaseType in the argument the earlier value stays, which is PlayerBase at first.
  if (const auto* type = param.As<HomebaseType>()) homebaseType_ = *type;
  if (!isFirstPush) return;

  if (UIManager->ChatInterface) {
    UIManager->ChatInterface->VisibilityChange.Subscribe(
        *this, [this](bool chatIsVisible) { ShowPart(JoystickTopContainer, !chatIsVisible); });
  }
  const auto spawners = Engine::Scenes::FindAll<PlayerPartySpawnerComponent>();
  // The scene where a name is entered is the one place where having no spawner is expected.
  if (spawners.empty() && !Engine::Scenes::Find(LoadingScene::EnterCharacterNameScene)) {
    Engine::Log::Error("HUD.OnPush(): Player party spawner not present so HUD will never be loaded!");
  }
  for (PlayerPartySpawnerComponent* spawner : spawners) {
    // The character may have been spawned before this menu was pushed. It is then used at once,
    // and otherwise awaited through the event.
    if (spawner->LocalPlayer()) {
      LoadUI(spawner->LocalPlayer()->Get<CharacterComponent>());
    } else {
      spawner->OnMCInstantiated.Subscribe<&HUD::LoadUI>(*this);
    }
  }
}

// A foreign base is tested first, since a visitor gets the peaceful layout whatever else is true.
// A level has no base and gets the encounter layout, as does the player's own base under the
// tycoon camera or with an encounter running. Walking through the own base without an encounter is
// what remains, and only there is the character camera switched on.
void HUD::LoadUI(CharacterComponent* character) {
  mc_ = character ? character : FindMainCharacter();
  HomebaseComponent* base = BaseOf(*UIManager);
  if (homebaseType_ == HomebaseType::OtherBase) {
    Engine::Log::Information("Showing HUD in other base!");
    LoadPeacefulUI();
  } else if (!base || base->TycoonCameraActive || Profile().Outing.HasEncounter()) {
    Engine::Log::Information("Showing HUD in action encounter");
    LoadEncounterUI();
  } else {
    Engine::Log::Information("Showing HUD in explore base");
    base->ActivateCharacterCamera();
    LoadPeacefulUI();
  }
}

void HUD::LoadPeacefulUI() {
  ShowPart(dynamic_cast<Component*>(UIManager->waterBar.Get()), true);
  ShowPart(shootBtnContainer, false);
  ShowPart(miniMap, false);
  InitUI();
}

void HUD::LoadEncounterUI() {
  ShowPart(dynamic_cast<Component*>(UIManager->waterBar.Get()), false);
  // Neither the defense of a base nor a boss fight shows the map.
  ShowPart(miniMap, !Engine::Scenes::FindFirst<IBaseDefense>() && !Engine::Scenes::FindFirst<BossComponent>());
  // With more than one spawner this can run again, and following the level twice would double its
  // subscriptions.
  if (!gameManager_) FollowLevel();
  if (!gameManager_) return InitUI();
  // The level may become ready after this HUD is gone, so the callback holds a Ref and tests it.
  gameManager_->RegisterForGameReadyEvent([hud = Engine::Ref(this)] {
    if (hud) hud->InitUI();
  });
}

void HUD::FollowLevel() {
  gameManager_ = FindActionLevel();
  if (!gameManager_) return;
  gameManager_->OnMCReady.Subscribe<&HUD::OnMCReady>(*this);
  gameManager_->ActivationHUD.Subscribe<&Engine::GameObject::SetActive>(Object());
  gameManager_->ResetInputHUD.Subscribe<&HUD::OnResetInput>(*this);
}

void HUD::InitUI() {
  ShowPart(ToolShedAvailContainer, UIManager->IsToolShedAvailble());
  // In a level its own character takes precedence over the one that the spawner gave.
  if (gameManager_) mc_ = gameManager_->mc;
  if (mc_) OnMCReady(*mc_);
}

void HUD::OnMCReady(CharacterComponent& character) {
  // Kept before the readiness test, because InitGameHud takes no argument and reads mc_ when the
  // character has loaded.
  mc_ = character;
  if (character.IsReady()) return InitGameHud();
  character.CharacterLoaded.Subscribe<&HUD::InitGameHud>(*this);
}

void HUD::InitGameHud() {
  // OnMCReady can be reached from InitUI and from the level for the same character, and binding
  // twice would double every handler. It also returns while there is neither a character nor an
  // earlier binding.
  if (bound_ == mc_) return;
  bound_ = mc_;
  BindControls();
  BindVitals();
  if (auto* backpack = bound_->Object().Get<PlayerBackpackComponent>()) {
    backpack->onLostBackpackOnDeath.Subscribe<&HUD::ShowDeathScreen>(*this);
  }
  if (gameManager_) gameManager_->HUDReady = true;

  // The shared gym has no encounter, and no base either.
  const bool isFight = Profile().Outing.HasEncounter() || !UIManager->HomebaseWorldManagerComponent();
  // On a visit homebaseType_ is not PlayerBase, so no fight widgets are set up there.
  if (isFight && homebaseType_ == HomebaseType::PlayerBase) InitEncounterHud();
}

void HUD::InitEncounterHud() {
  if (const auto encounter = Profile().Outing.HasEncounter() ? Profile().Outing.CurrentEncounter() : nullptr) {
    ShowPart(HUDStars, !Engine::Scenes::FindFirst<IBaseDefense>() && !Engine::Scenes::FindFirst<BossComponent>());
    HUDStars->Init(encounter->EncounterCompletion);
    if (encounter->Data()) WritePart(PlaceName, encounter->Name());
  }
  // The frame around the name is hidden with it, so that no empty box is left when there is no
  // encounter or its name is blank.
  ShowPart(PlaceName->Object().Parent(), !PlaceName->Text().empty());
  BindWeapons();

  TargetableManagerComponent* registry = bound_->TargetableManager();
  if (!registry) return;
  // Targets registered from now on come through the event, and the loop below catches up on those
  // that were there before.
  registry->TargetRegistered.Subscribe<&HUD::InitTarget>(*this);
  miniMap->SetTargetableManager(registry);
  for (ITargetable* target : registry->GetRegisteredTargets()) InitTarget(*target);
}

void HUD::OnFrame() {
  // The gauge and the consumable button need a character, so nothing is updated before one is
  // bound.
  if (!bound_) return;
  UpdateSprintGauge();
  UpdateConsumableBtn();
}

void HUD::Show() {
  ShowGroup(*m_CanvasGroup, true);
  if (auto* vitals = FindPlayerVitals()) vitals->Show();
}

void HUD::Hide() {
  ShowGroup(*m_CanvasGroup, false);
  if (auto* vitals = FindPlayerVitals()) vitals->Hide();
}

void HUD::ShowQuestNotification(Quest quest, bool completed) {
  QuestNotificationManager->ShowNotif(std::move(quest), completed);
  HudObjectiveNotification->SetForceClose(true);
}

void HUD::OpenBackpack() {
  Menus().Push(Game::UIManager::BackpackMenu);
}

void HUD::OpenCrafting() {
  Menus().Push(Game::UIManager::CraftingMenu);
}

void HUD::TriggerChat() {
  IChatWindow* chat = UIManager->ChatInterface.Get();
  if (chat) chat->InFullChat() ? chat->HideChatPanel() : chat->ShowChatPanel();
}

void HUD::ToggleToManageBase() {
  HomebaseComponent* base = BaseOf(*UIManager);
  if (!base || base->TycoonCameraActive) return;
  base->ActivateTycoonCamera();
  Menus().Pop();
}

void HUD::OnEquipableItemUpdated(const EquipUsableItemEventArgs& update) {
  // Other changes to equipment are ignored here; only a destroyed weapon is taken from the
  // character's hands, if there is a character with a weapon manager.
  if (update.EquipableOperation != EquipableOperation::destroyWeapon || !bound_ || !bound_->WeaponManager) return;
  bound_->WeaponManager->DeleteWeapon(update.Item);
}

// The icon starts at the point on the screen where the collectible stands in the world, and heads
// for the backpack button. Only the x and y of that point are kept and the depth is set to 0.
// Without a main camera there is no such point, and no icon is made.
void HUD::OnLootCollected(Engine::GameObject& collectible, const std::string& image, Engine::Color) {
  const Engine::Camera* camera = Engine::Camera::Main();
  if (!camera) return;
  auto& flying = *Engine::Instantiate(*loot, &Object()).Get<UILoot>();
  flying.Object().Transform.SetPosition({Engine::Vector2(camera->WorldToScreen(collectible.Transform.Position())), 0});
  flying.SetImage(image);
  flying.Target = backpackBtnTransform;
  ButtonBounce& bounce = *btn_backpack->Object().Get<ButtonBounce>();
  // The bounce owns this subscription and not the HUD, as it is the bounce that the handler uses.
  flying.OnLootDestroyed.Subscribe(bounce, [&bounce] { bounce.GotoState(ButtonBounce::States::Bounce); });
}

void HUD::PlayBackpackVFX() {
  // Switching it off first makes the effect start over when it is still active from the last time.
  backpackVFX->SetActive(false);
  backpackVFX->SetActive(true);
}

// A battle for the base has a result of its own.
void HUD::ShowDeathScreen(const Items& items) {
  Items lost(items.rbegin(), items.rend());  // what he wore and held lies last in the list, and is missed most
  const auto* backpack = bound_ ? dynamic_cast<const PlayerBackpackComponent*>(bound_->Backpack.Get()) : nullptr;
  if (backpack) std::ranges::copy(backpack->ToolsLostOnDeath(), std::back_inserter(lost));
  auto* battle = Object().GetBelow<BaseDefenceUiContainer>();
  if (battle && battle->BaseDefenceManager()) {
    battle->LostItems = std::move(lost);
    return;
  }
  if (Engine::Scenes::Find("BaseDefense_Event")) return;
  // The character is passed along, since bound_ may name another one by the time the wait is over.
  MoreAsync::FireAndForgetTask(ShowResultLater(std::move(lost), bound_));
}

// Static, and with parameters held by value, because the HUD and the caller's list may both be
// gone before the three seconds are over.
Engine::Task<> HUD::ShowResultLater(Items lost, Engine::Ref<CharacterComponent> fallen) {
  co_await Engine::Seconds{3};
  if (!fallen || !fallen->IsDead()) co_return;  // he has left the place, or a friend has helped him up
  ResultPopupPushParam result{
      .IsDead = true, .InBase = Profile().Map.CurrentViewMode == CameraViewMode::homebase, .Items = std::move(lost)};
  if (SoundManager* sound = FindGameSound()) sound->DeathStateActivation();
  Menus().Push(Game::UIManager::ResultScreenPopup, std::move(result));
}

}  // namespace Game
