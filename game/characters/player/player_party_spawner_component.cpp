/*
 * Spawns the local player's character, from a template or as an object of a room, and sets up what
 * depends on him. Both ways meet in PrepareLocalPlayer, which gives him a camera, prepares him and
 * then announces him. In a room the master goes on to make the enemies, and the allies of the
 * current encounter are noted for InviteFakePlayers to invite later. SpawnCharacters has to come
 * first, as it creates the list that the other steps add to. Computer-played members are loaded on
 * request by LoadFakePlayer, and TakeoverAI switches them off by their ID.
 */
#include "game/characters/player/player_party_spawner_component.h"

#include "engine/animation/constraints.h"
#include "engine/online/rooms/room_client.h"
#include "engine/render/cameras/camera.h"
#include "engine/scene/scene.h"
#include "game/characters/allies/ai_character_input_component.h"
#include "game/characters/allies/ai_player_component.h"
#include "game/characters/character/character_component.h"
#include "game/core/async/more_async.h"
#include "game/core/events/player_party_spawner_event_dispatcher.h"
#include "game/core/log/slog.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/fake_player_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/tables/item_tables.h"
#include "game/levels/game_manager_network.h"
#include "game/loading/asset_loader.h"
#include "game/loading/scene_changer.h"
#include "game/network/net_manager.h"
#include "game/network/players/public_player_data.h"
#include "game/network/rooms/net_encounters.h"
#include "game/network/rooms/room_network_async.h"
#include "game/presentation/cameras/top_down_camera_component.h"
#include "game/presentation/lighting_manager.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"

namespace Game {

using SpawnedObject = Engine::Ref<Engine::GameObject>;

// Null for an empty address or an unknown template, which callers take as nothing to set up.
static Engine::GameObject* InstantiateAt(const std::string& address, Engine::GameObject& parent) {
  const auto found = address.empty() ? nullptr : Engine::Catalogue::Find<Engine::Template>(address);
  return found ? &Engine::Instantiate(*found, &parent) : nullptr;
}

Engine::GameObject* PlayerPartySpawnerComponent::FindAvailableSpawnPositions() {
  // The second name ends in a space, so it isn't a repeat of the third. The first name that is
  // found wins.
  for (const std::string_view name : {"PlayerPartyPosition", "PlayerPartySpawner ", "PlayerPartySpawner"}) {
    if (Engine::GameObject* holder = Engine::Scenes::FindObject(name)) return holder;
  }
  return nullptr;
}

Engine::GameObject* PlayerPartySpawnerComponent::GetAvailableSpawnPosition(const Objects& characters,
                                                                           const Objects& spawnPositions) {
  // The number of characters already there is the index of the next place: with two spawned, the
  // third child is taken. Callers must therefore pass the list without the newcomer.
  const size_t next = characters.size();
  const Engine::GameObject* holder = FindAvailableSpawnPositions();
  if (holder && !holder->Children().empty()) {
    // A holder with too few children gives null; the given positions aren't tried then. They count
    // only if there is no holder or it has no children.
    return next < holder->Children().size() ? holder->Children()[next].get() : nullptr;
  }
  return next < spawnPositions.size() ? spawnPositions[next].Get() : nullptr;
}

Engine::Task<> PlayerPartySpawnerComponent::SpawnCharacters() {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  // Starts an empty list even on a repeated spawn. Until this has run once, SpawnNetworkMC returns
  // without doing anything.
  spawnedCharacters_.emplace();
  aiPlayers_.clear();
  pendingInvites_.clear();

  Engine::Ref<CharacterComponent> mainCharacter;
  if (mainCharacterAssetName.empty()) {
    SLog::Error(LogCat::RoomService, "PlayerPartySpawnerComponent mainCharacterAssetName is null");
  } else if (IsNetworkSpawn) {
    // Outside the homebase nothing is joined here, so the room must have been entered before. If
    // joining fails, the splash is loaded and the party isn't announced.
    if (isHomebase && !co_await JoinHomebaseRoom()) {
      MoreAsync::FireAndForgetTask(SceneChanger().LoadSplash(/*force=*/true));
      co_return;
    }
    // It calls SpawnAIPlayers with the character itself. mainCharacter stays null on this path, so
    // the call at the end adds no invites a second time.
    co_await SpawnNetworkMC();
  } else {
    const SpawnedObject player = co_await Load(mainCharacterAssetName, GetAvailableSpawnPosition({}, SpawnPositions));
    co_await PrepareLocalPlayer(player);
    mainCharacter = player->Get<CharacterComponent>();
  }
  SpawnAIPlayers(mainCharacter.Get());
}

// The connection is awaited before the join, and the result of the join alone decides. Without a
// room network the answer is false.
Engine::Task<bool> PlayerPartySpawnerComponent::JoinHomebaseRoom() {
  const Engine::Ref<RoomNetworkAsync> rooms = FindRoomNetwork();
  if (!rooms) co_return false;
  co_await rooms->ConnectToRoomService();
  co_return (co_await rooms->JoinOrCreateHomebaseRoom()).Success();
}

// The parameters are taken by value because the coroutine still needs them after it has waited,
// when a caller's temporaries may be gone.
Engine::Task<SpawnedObject> PlayerPartySpawnerComponent::Load(std::string address, SpawnedObject spawnPoint) {
  const auto found = co_await AssetLoader::GetAsync<Engine::Template>(address);
  // Ends the whole spawn for the main character, while LoadFakePlayer catches it and goes without
  // that member.
  if (!found) throw std::runtime_error("There is no character " + address + ".");
  if (!spawnPoint) co_return Engine::Instantiate(*found, &Object());
  co_return Engine::Instantiate(*found, spawnPoint->Transform.Position(), spawnPoint->Transform.Rotation(), &Object());
}

// All who come into a room have the same spawn point. The first stands on it, the others around him.
static Engine::Vector3 StepAsideInRoom() {
  constexpr Engine::Vector3 steps[] = {{0, 0, 0}, {1.5f, 0, -0.6f}, {-1.5f, 0, -0.6f}, {0, 0, -1.6f}};
  const Engine::RoomClient& room = Engine::RoomClient::Main();
  const auto own = std::ranges::find(room.Players(), room.LocalPlayer().ActorNumber, &Engine::RoomPlayer::ActorNumber);
  // The place in the room's list picks the step: the second player stands 1.5 to the side and 0.6
  // back. The remainder keeps the index within the four steps, so the fifth player (4 % 4 = 0)
  // gets the first one's place.
  return steps[static_cast<size_t>(own - room.Players().begin()) % std::size(steps)];
}

Engine::Task<> PlayerPartySpawnerComponent::SpawnNetworkMC() {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  if (!spawnedCharacters_ || !IsNetworkSpawn) co_return;
  // Null entries have to go first, since the size of the list picks the spawn point. If one of two
  // is null, the second point is next, not the third.
  std::erase(*spawnedCharacters_, nullptr);
  const Engine::GameObject* point = GetAvailableSpawnPosition(*spawnedCharacters_, SpawnPositions);
  // Without a free point he starts from the origin, still moved by his step.
  const Engine::Vector3 start = point ? point->Transform.Position() : Engine::Vector3(0);
  const SpawnedObject player =
      Engine::RoomClient::Main().Objects().Instantiate(NetworkMainCharacter, start + StepAsideInRoom());
  if (!player) throw std::runtime_error("The character " + NetworkMainCharacter + " can't be made in a room.");
  player->Name = "localPlayer";

  co_await PrepareLocalPlayer(player);
  // Just the master does this, or each device in the room would add its own set of enemies.
  if (Engine::RoomClient::Main().IsMaster()) SpawnRoomObjects();
  SpawnAIPlayers(player->Get<CharacterComponent>());
}

// Needs the list from SpawnCharacters. The camera gets the player handed to it because
// LocalPlayer() is set only further down, once he is prepared. OnMCInstantiated comes last, so its
// listeners find both him and LocalPlayer() ready.
Engine::Task<> PlayerPartySpawnerComponent::PrepareLocalPlayer(SpawnedObject player) {
  spawnedCharacters_->push_back(player);
  SpawnPlayerCamera(player.Get());
  const Engine::Ref<CharacterComponent> character = player->Get<CharacterComponent>();
  co_await character->PrepareEntity(/*isMainEntity=*/true);
  SetLocalPlayer(player.Get());
  OnMCInstantiated.Raise(character.Get());
}

void PlayerPartySpawnerComponent::SetLocalPlayer(Engine::GameObject* player) {
  // Stored before the event is raised, so a listener that asks for LocalPlayer() gets the new one.
  localPlayer_ = player;
  Event::PlayerPartySpawnerEventDispatcher::RaiseUpdateLocalPlayer(player);
}

void PlayerPartySpawnerComponent::SpawnRoomObjects() {
  Engine::SharedObjects& room = Engine::RoomClient::Main().Objects();
  if (!NetworkTestGameDesign.empty()) {
    if (Engine::GameObject* design = room.InstantiateRoomObject(NetworkTestGameDesign)) design->SetActive(true);
  }
  if (!EnemySpawnPositions) return;
  for (const auto& point : EnemySpawnPositions->Children()) {
    const auto* wish = point->Get<NetworkEnemySpawnerComponent>();
    // A child's own EnemyPrefab goes before the fallback. A child without the component, or with
    // an empty name, gets FallbackEnemy.
    const std::string enemy = wish && !wish->EnemyPrefab.empty() ? wish->EnemyPrefab : FallbackEnemy;
    Engine::GameObject* made =
        room.InstantiateRoomObject(enemy, point->Transform.Position(), point->Transform.Rotation());
    // Copies prepare themselves; the owner's is left to its spawner.
    auto* entity = made ? made->Get<EntityBaseComponent>() : nullptr;
    // Not awaited, so a slow enemy doesn't hold up those after it. They may still be preparing
    // when this method returns.
    if (entity) MoreAsync::FireAndForgetTask(entity->PrepareEntity(/*isMainEntity=*/false));
  }
}

void PlayerPartySpawnerComponent::SpawnAIPlayers(CharacterComponent* mainCharacter) {
  PlayerProfileComponent* profile = FindProfile();
  // Invites are noted only for a character spawned in a room with an encounter under way. Without
  // these, the party is announced all the same.
  if (mainCharacter && IsNetworkSpawn && profile && profile->Outing.HasEncounter()) {
    for (const auto& ally : profile->Outing.CurrentEncounter()->Allies) pendingInvites_.push_back(ally->BackendID);
  }
  // Listeners must expect null, which is passed when no main character was made on the path that
  // led here.
  OnPartyInstantiated.Raise(mainCharacter);
}

// The encounter is read at the time of the call, not when the invites were noted. The list isn't
// emptied here, so a second call would invite the same players again; SpawnCharacters clears it.
void PlayerPartySpawnerComponent::InviteFakePlayers() const {
  if (pendingInvites_.empty() || !FindNet()) return;
  const auto encounter = Profile().Outing.CurrentEncounter();
  if (!encounter) return;
  for (const std::string& invited : pendingInvites_) {
    Net().Encounters.SendInvite(invited, encounter->DataID(), encounter->ShellToLoad());
  }
}

// The data is held by pointer across the waits and then kept by the character, so it must outlive
// both. An empty template gives null without a log entry, and an exception gives null with one.
Engine::Task<SpawnedObject> PlayerPartySpawnerComponent::LoadFakePlayer(FakePlayerData* data, Objects spawned,
                                                                        Objects spawnPositions, bool isAlly,
                                                                        SpawnedObject mainCharacter) {
  const auto trace = SLog::ScopeTrace(LogCat::Loading, *this);
  if (data->Template().stringValue.empty()) co_return nullptr;
  try {
    const SpawnedObject fake = co_await Load(data->Template(), GetAvailableSpawnPosition(spawned, spawnPositions));
    const Engine::Ref<AICharacterInputComponent> input = fake->Get<AICharacterInputComponent>();
    const Engine::Ref<AIPlayerComponent> character = fake->Get<AIPlayerComponent>();
    if (isAlly) input->BecomeAlly(mainCharacter.Get());
    const WeaponData* weapon =
        MetaData().Items.GetWeaponBySubCategory(data->Weapon(), 1, Rarity::None, /*logError=*/true);
    // Weapon, level and data are set before PrepareEntity, so they are in place when it runs. An
    // unknown weapon leaves the subcategory null.
    character->SetWeapon(weapon ? weapon->SubCategory() : nullptr, data->WeaponLevel());
    character->FakePlayerData = data;
    co_await character->PrepareEntity(/*isMainEntity=*/false);

    // Filed only once preparing has succeeded. A member without an ID is still returned, but
    // TakeoverAI can't find him.
    if (!data->BackendID().empty()) aiPlayers_[data->BackendID()] = fake;
    // Moves the target to where he stands, so that it doesn't lie elsewhere at the start.
    if (input->PositionTarget()) input->PositionTarget()->Transform.SetPosition(character->Position());
    co_return fake;
  } catch (const std::exception& error) {
    SLog::Exception(LogCat::Spawner, error);
  }
  co_return nullptr;
}

void PlayerPartySpawnerComponent::TakeoverAI(const std::string& playerID) {
  SLog::Log(LogCat::RoomService, "Got takeover request for {0}", playerID);
  const auto found = aiPlayers_.find(playerID);
  // An unknown ID, or a member who is gone, is ignored after the log entry above.
  if (found == aiPlayers_.end() || !found->second) return;
  SLog::Log(LogCat::RoomService, "Found AI player, setting to inactive.");
  // He is switched off but not destroyed, and his entry stays in aiPlayers_ until the next
  // SpawnCharacters.
  found->second->SetActive(false);
}

void PlayerPartySpawnerComponent::SpawnPlayerCamera(Engine::GameObject* character) {
  if (!character) character = LocalPlayer();
  if (!character) return;
  Engine::Log::Information("CAMERA>> Spawning player camera for {0}", character->Name);
  // Has to come before ChangeTarget, because it is what finds or makes TopDownCamera.
  SpawnFollowCamera();
  // Made once and kept on later spawns; the homebase has none.
  if (!MinimapCamera && !isHomebase) SpawnMinimapCamera(*character);
  if (TopDownCamera) TopDownCamera->ChangeTarget(character);
  if (auto* lighting = Engine::Scenes::FindFirst<LightingManager>()) {
    lighting->UpdateValues(/*skipVisualEffects=*/false);
  }
}

void PlayerPartySpawnerComponent::SpawnFollowCamera() {
  const Engine::Camera* main = Engine::Camera::Main();
  if (GameCameraTemplate.empty()) {
    // Null if the main camera has no TopDownCameraComponent, and then nothing follows the
    // character.
    TopDownCamera = main ? main->Object().Get<TopDownCameraComponent>() : nullptr;
    return;
  }
  // On a second spawn the main camera is its own, which it would not make again.
  if (main && DestroyExistingCamera && !main->Object().IsBelow(Object())) Engine::DestroyNow(main->Object());
  // A camera that is already set is kept, and SpawnPlayerCamera merely turns it to the new
  // character.
  if (TopDownCamera) return;
  if (const Engine::GameObject* camera = InstantiateAt(GameCameraTemplate, Object())) {
    TopDownCamera = camera->GetBelow<TopDownCameraComponent>();
  }
}

void PlayerPartySpawnerComponent::SpawnMinimapCamera(Engine::GameObject& character) {
  // Placed beside this object, under the same parent, or below it when it has none.
  MinimapCamera = InstantiateAt(MinimapCameraTemplate, Object().Parent() ? *Object().Parent() : Object());
  auto* constraint = MinimapCamera ? MinimapCamera->Get<Engine::PositionConstraint>() : nullptr;
  // Replaces the whole list of sources, so the character is the only thing that the minimap
  // camera's position follows.
  if (constraint) constraint->Sources = {{.Object = character}};
}

}  // namespace Game
