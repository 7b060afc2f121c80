/*
 * Brings one record to life in a slot: PreSpawnInit runs Instantiate at once or detaches it with a
 * delay, and MakeObject makes the object locally or as a shared room object. Identify then writes
 * down what it was placed as, before the enemy or fake player on it is prepared. Listeners hear of
 * it last, through OnSpawnEncounter. Objects can vanish during any co_await, so references are
 * tested again afterwards. spawnedObj_ keeps the latest object for IdentifyLatestAs and
 * BecomeAlly.
 */
#include <cmath>
#include <stdexcept>

#include "engine/async/waits.h"
#include "engine/base/log.h"
#include "engine/online/rooms/room_client.h"
#include "engine/scene/scene.h"
#include "game/characters/allies/ai_character_input_component.h"
#include "game/characters/animation/character_animator_component.h"
#include "game/characters/enemies/enemy_component.h"
#include "game/characters/patrol/character_patrolling_component.h"
#include "game/characters/targeting/targetable_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/core/async/more_async.h"
#include "game/core/game_layers.h"
#include "game/core/random/game_random.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/fake_player_data.h"
#include "game/data/records/weapons/weapon_data.h"
#include "game/data/records/world/encounter_spawnable_entity_data.h"
#include "game/data/tables/item_tables.h"
#include "game/data/tables/world_map_tables.h"
#include "game/effects/active_effects_container.h"
#include "game/effects/code_built_effects.h"
#include "game/levels/game_manager.h"
#include "game/levels/loot/chest_component.h"
#include "game/levels/loot/loot_component.h"
#include "game/levels/modules/visual_module_loader_component.h"
#include "game/levels/played_encounter.h"
#include "game/levels/spawning/encounter_spawner.h"
#include "game/levels/spawning/spawn_info.h"
#include "game/loading/asset_loader.h"
#include "game/network/net_manager.h"

// How one thing comes into its slot, learns what it is, and is made ready.
namespace Game {

using PlacedEntity = EncounterSpawner::Placed;

// Null doesn't have to mean failure: with a RandomSpawnDelay the object comes later, and only
// OnSpawnEncounter tells of it.
Engine::Task<PlacedEntity> EncounterSpawner::PreSpawnInit(EncounterSpawnableEntityData* record, Placed slot) {
  if (!record) co_return nullptr;
  if (RandomSpawnDelay <= 0) co_return co_await Instantiate(record, slot);
  // With a RandomSpawnDelay of 4, a draw of 0.25 waits one second.
  const float delay = GameRandom::NonDeterministic().NextFloat() * RandomSpawnDelay;
  MoreAsync::FireAndForgetTask(InstantiateWithDelay(delay, record, slot));
  co_return nullptr;
}

Engine::Task<> EncounterSpawner::InstantiateWithDelay(float delay, EncounterSpawnableEntityData* record, Placed slot) {
  co_await Engine::Seconds(delay);
  co_await Instantiate(record, slot);
}

Engine::Task<PlacedEntity> EncounterSpawner::Instantiate(EncounterSpawnableEntityData* record, Placed slot) {
  // Without a slot the spawner's own object serves as one, and so also takes the record's ID as
  // its name further down.
  if (!slot) slot = Object();
  const Placed placed = co_await MakeObject(record, slot);
  if (!placed) co_return nullptr;
  // Must be set before the preparation below, since PrepareFakePlayer ends in BecomeAlly, which
  // works on spawnedObj_ and not on an argument.
  spawnedObj_ = placed;
  Identify(*placed, *record);
  if (auto* visuals = IsLevelShared() ? placed->Get<VisualModuleLoaderComponent>() : nullptr) {
    co_await visuals->CreateVisualModule();
  }
  if (placed && placed->Get<EnemyComponent>()) co_await PrepareEnemy(placed->Get<EnemyComponent>());
  if (placed && placed->Get<AIPlayerComponent>()) co_await PrepareFakePlayer(placed);
  if (!placed) co_return nullptr;

  if (!nameSpawner.empty()) placed->Name = nameSpawner;
  if (slot) slot->Name = record->ID();
  // Raised only when the object has outlived all preparation, so a listener such as
  // TriggerDeathComponent gets a finished one.
  OnSpawnEncounter.Raise(*placed, *this);
  co_return placed;
}

Engine::Task<PlacedEntity> EncounterSpawner::MakeObject(EncounterSpawnableEntityData* record, Placed slot) {
  // A shared level uses this template only to learn that the record has one that loads; the room
  // object is made from the address of the first template instead.
  const auto found = co_await AssetLoader::GetAsync<Engine::Template>(record->GetRandomTemplate());
  if (!found || !slot) co_return nullptr;
  if (!IsLevelShared()) {
    Engine::GameObject& made = Engine::Instantiate(*found, slot.Get());
    made.Name = record->ID();
    co_return made;
  }
  Engine::RoomClient& room = Engine::RoomClient::Main();
  const GameManager& level = ActionLevel();
  const bool isStillJoining = level.IsPopulated() && !level.IsReady();  // who becomes the master then finds all there
  // On such a device Instantiate gets null and stops, so nothing is identified or prepared here
  // and OnSpawnEncounter stays silent.
  if (!room.IsMaster() || isStillJoining) {
    NetManager::SynchWarning("EncounterSpawner.Instantiate: We are not master, so we're skipping visuals?");
    co_return nullptr;
  }
  // A first template "Enemies/Wolf" is asked for as "NET_Enemies/Wolf".
  const std::string address = SharedAddress(record->Templates().front());
  NetManager::SynchLog("Network spawning " + address);
  Engine::GameObject* shared =
      room.Objects().InstantiateRoomObject(address, slot->Transform.Position(), slot->Transform.Rotation());
  if (!shared) co_return nullptr;
  shared->SetParent(slot.Get());
  shared->SetLayer(GameLayers::Targetable);
  co_return shared;
}

// False for an object that keeps none.
static bool WriteSpawnInfo(Engine::GameObject& object, const EncounterSpawnableEntityDataContainer& info) {
  // The character is tested first, so an object that is both keeps its info there. It takes four
  // fields without the level, while a chest takes the whole container.
  if (auto* character = object.Get<CharacterComponent>()) {
    character->SpawnedAs = {info.ID, info.Biome, info.Rarity, info.Data};
  } else if (auto* chest = object.Get<ChestComponent>()) {
    chest->SpawnedAs = info;
  } else {
    return false;
  }
  return true;
}

void EncounterSpawner::Identify(Engine::GameObject& placed, EncounterSpawnableEntityData& record) const {
  // FindFor in spawn_info.cpp looks up the record by this ID.
  if (auto* target = placed.Get<TargetableComponent>()) target->ID = record.ID();
  const auto info = EncounterSpawnableEntityDataContainer::Of(record);
  const bool keepsInfo = WriteSpawnInfo(placed, info);
  auto* loot = placed.GetBelow<LootComponent>();
  if (!loot) return;
  // An override wins for whatever was placed. Without one, only an object that is neither
  // character nor chest gets its loot data here, as the other two carry the info themselves.
  if (!LootTableOverride.empty()) {
    loot->SetLoot(LootTableOverride);
  } else if (!keepsInfo) {
    loot->SetData(info, &record);
  }
}

// A slot that is a spawner itself gets nothing: its record goes to what was placed last.
void EncounterSpawner::IdentifyLatestAs(EncounterSpawnableEntityData& record) const {
  // A delayed object that hasn't arrived yet counts as nothing placed, so this must be called
  // after Instantiate has set spawnedObj_.
  if (!spawnedObj_) throw std::logic_error(Object().Name + " has placed nothing that could become " + record.ID());
  auto info = EncounterSpawnableEntityDataContainer::Of(record);
  // The character or chest then keeps the new ID, biome and rarity but no record; the loot below
  // still gets the record as its own argument.
  info.Data = nullptr;
  WriteSpawnInfo(*spawnedObj_, info);
  // Unlike Identify, this reaches every loot component below the object, and does so for
  // characters and chests too.
  for (LootComponent* loot : spawnedObj_->GetAllBelow<LootComponent>()) {
    LootTableOverride.empty() ? loot->SetData(info, &record) : loot->SetLoot(LootTableOverride);
  }
}

Engine::Task<> EncounterSpawner::PrepareEnemy(Engine::Ref<EnemyComponent> enemy) {
  using namespace GameplayEffects;
  // Subscribed before the preparation, so that an animator which loads during it isn't missed.
  enemy->CharacterAnimatorLoaded.Subscribe<&EncounterSpawner::InitializeSpawn>(*this);
  co_await enemy->PrepareEntity(/*isMainEntity=*/false);
  if (!enemy) co_return;
  SetDifficulty(*enemy);  // first: a level brings its own health
  if (StartingHealthScaler > 0) {
    const NewEffect scale = GenericScaleEffect(GameplayStat::HealthMax, GameplayStat::HealthMax, StartingHealthScaler);
    enemy->ActiveEffects()->ApplyEffect(EffectContext::Create(scale, &Object()));
  }
  SetPatrollingPath(*enemy);
  // isTrigger_ is set by OnTriggered, so enemies who were set off by a trigger get a target at
  // once, and others start without one.
  if (const TargetableManagerComponent* targets = isTrigger_ ? enemy->TargetableManager() : nullptr) {
    enemy->SetCurrentTarget(targets->GetClosestTargetOfClasses(enemy->Position(), EnemyComponent::prey));
  }
}

Engine::Task<> EncounterSpawner::PrepareFakePlayer(Placed placed) {
  const Engine::Ref<AIPlayerComponent> player = placed->Get<AIPlayerComponent>();
  if (FakePlayerData* data = MetaData().WorldMap.GetFakePlayer(fakePlayerID)) {
    const WeaponData* weapon =
        MetaData().Items.GetWeaponBySubCategory(data->Weapon(), 1, Game::Rarity::None, /*logError=*/true);
    // Set before PrepareEntity runs. A weapon that isn't found is passed on as null, together with
    // the weapon level.
    player->SetWeapon(weapon ? weapon->SubCategory() : nullptr, data->WeaponLevel());
    player->FakePlayerData = data;
  }
  const Engine::Ref<AICharacterInputComponent> input = placed->Get<AICharacterInputComponent>();
  if (input) input->Force = shouldForceAI;  // before he sees a rock that he would break
  co_await player->PrepareEntity(/*isMainEntity=*/false);
  if (!input) co_return;
  // Puts his position target where he stands now that he is prepared.
  if (input->PositionTarget()) input->PositionTarget()->Transform.SetPosition(player->Position());
  if (isAlly && FindActionLevel()) BecomeAlly(ActionLevel().GetPlayer());  // who mostly comes first
}

// Has no effect while either the placed object or the player is missing, so a call that comes too
// early has to be repeated.
void EncounterSpawner::BecomeAlly(CharacterComponent* player) {
  auto* input = spawnedObj_ && player ? spawnedObj_->Get<AICharacterInputComponent>() : nullptr;
  if (input) input->BecomeAlly(&player->Object());
}

void EncounterSpawner::InitializeSpawn(CharacterComponent& enemy) {
  // Lets go first, so that SpawnID reaches the animator once for each subscription made in
  // PrepareEnemy.
  enemy.CharacterAnimatorLoaded.Unsubscribe<&EncounterSpawner::InitializeSpawn>(*this);
  if (enemy.CharacterAnimator()) enemy.CharacterAnimator()->InitializeSpawn(SpawnID);
}

void EncounterSpawner::SetDifficulty(EnemyComponent& enemy) const {
  // A level of 0 leaves the enemy with the one it has.
  if (Level() > 0) enemy.UpdateLevel(Level());
}

// Goes depth first, each parent before its children, and leaves out the holder: with A, its child
// A1 and then B, the order is A, A1, B.
static void CollectWayPoints(const Engine::GameObject& holder, std::vector<PlacedEntity>& wayPoints) {
  for (const auto& child : holder.Children()) {
    wayPoints.emplace_back(*child);
    CollectWayPoints(*child, wayPoints);
  }
}

void EncounterSpawner::SetPatrollingPath(EnemyComponent& enemy) {
  if (Paths.empty()) return;
  // Enemies share the paths in turn: with two usable paths, the first three enemies get 0, 1 and
  // 0.
  const PatrollingPath& path = Paths[currentPath_ % Paths.size()];
  if (path.WayPoints.empty() || !path.WayPoints.front()) {
    return Engine::Log::Information("[SPAWNER] Please set waypoints for spawner {0}", Object().Name);
  }
  CharacterPatrollingComponent& round =
      enemy.PatrollingComponent ? *enemy.PatrollingComponent : enemy.Object().Add<CharacterPatrollingComponent>();
  round.shouldPatrol = true;
  round.drawPath = path.DrawPath;
  round.pointOnPathTemplate = path.PointOnPathTemplate;
  // The component may have been on the enemy already, with points of its own.
  round.wayPoints.clear();
  CollectWayPoints(*path.WayPoints.front(), round.wayPoints);
  // The first way point is normally a holder whose descendants are the route. If it has no
  // children, the listed points are the route themselves.
  if (round.wayPoints.empty()) round.wayPoints = path.WayPoints;
  // Comes after all fields are filled, so that Init sees the new route.
  round.Init();
  ++currentPath_;
}

}  // namespace Game
