/*
 * Loads a template by name, puts an instance of it into the level and prepares it according to the
 * component it carries. One coroutine does all of this: OnExecute starts it, and its end or its
 * exception ends the action. Results go out through graph parameters on the way, the object before
 * any preparing, a member's input and the finished flag only after it. An enemy takes level and
 * rarity from the current encounter where there is one, while a member takes its weapon from a
 * fake player's record. The condition at the end lets a graph wait for the flag.
 */
#include "engine/base/log.h"
#include "game/characters/allies/ai_character_input_component.h"
#include "game/characters/animation/character_animator_component.h"
#include "game/characters/character/character_stats_component.h"
#include "game/characters/enemies/enemy_component.h"
#include "game/characters/graph_tasks/flag_condition.h"
#include "game/core/async/more_async.h"
#include "game/core/owned_things.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/fake_player_data.h"
#include "game/data/tables/world_map_tables.h"
#include "game/loading/asset_loader.h"
#include "game/presentation/character_effects/ground_effect.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"

namespace Game {
namespace {

// Brings an enemy, a computer's player or any other template into the level, on this device.
// Waiting: for graph authors.
class SpawnTask : public Engine::ActionTask {
 public:
  static void Describe(Engine::ClassDescription<SpawnTask>& about) {
    about.Base<ActionTask>()
        .Field<&SpawnTask::templateName_>("TemplateName")
        .Field<&SpawnTask::encounterSpawnableEntitieID_>("EncounterSpawnableEntitieID")
        .Field<&SpawnTask::level_>("Level")
        .Field<&SpawnTask::enemyName_>("EnemyName")
        .Field<&SpawnTask::positionObject_>("positionObject")
        .Field<&SpawnTask::position_>("position")
        .Field<&SpawnTask::isEnemyTrigger_>("isEnemyTrigger")
        .Field<&SpawnTask::spawnID_>("SpawnID")
        .Field<&SpawnTask::fakePlayerID_>("fakePlayer_ID")
        .Field<&SpawnTask::isAlly_>("isAlly")
        .Field<&SpawnTask::shouldForceAI_>("shouldForceAI")
        .Field<&SpawnTask::canDoEmoji_>("canDoEmoji")
        .Field<&SpawnTask::parent_>("parent")
        .Field<&SpawnTask::leader_>("leader")
        .Field<&SpawnTask::spawnOver_>("SpawnOver")
        .Field<&SpawnTask::npcSpawn_>("NPCSpawn")
        .Field<&SpawnTask::spawnObject_>("SpawnObject");
  }

 private:
  using ObjectRef = Engine::Ref<Engine::GameObject>;

  // Returns at once. The action keeps running until the coroutine calls EndAction.
  void OnExecute() override { MoreAsync::FireAndForgetTask(SpawnAndEnd()); }

  // Catches everything, because nothing awaits this task: an exception that got out would leave
  // the action without its EndAction, and the graph waiting.
  Engine::Task<> SpawnAndEnd() {
    try {
      co_await SpawnTemplate();
      EndAction();
    } catch (...) {
      Engine::Log::Error("{0} could not be spawned: {1}", templateName_.Get(), Engine::CaughtErrorText());
      EndAction(false);
    }
  }

  Engine::Task<> SpawnTemplate() {
    const auto from = co_await AssetLoader::GetAsync<Engine::Template>(templateName_.Get());
    // A template that comes back null takes the normal way out: nothing is created and no
    // parameter is written.
    if (!from) co_return;
    const ObjectRef spawned = Engine::Instantiate(*from, Place(), Engine::noRotation, parent_.Get().Get());
    // Handed out before the waits below, so the graph can already reach the object while it is
    // being prepared.
    spawnObject_.Set(spawned);

    // A template with neither component is complete once it is instantiated and named.
    if (auto* enemy = spawned->Get<EnemyComponent>()) co_await PrepareEnemy(enemy);
    if (auto* member = spawned->Get<AIPlayerComponent>()) co_await PrepareMember(member);
    spawned->Name = templateName_.Get();
  }

  // Read afresh at each call. A member asks twice, before and after its preparation, so a position
  // object that moved meanwhile gives the newer place.
  Engine::Vector3 Place() const {
    return positionObject_.Get() ? positionObject_.Get()->Transform.Position() : position_;
  }
  static Game::Encounter Encounter() { return FindProfile() ? Profile().Outing.CurrentEncounter() : nullptr; }

  // The enemy comes as a Ref by value, since a coroutine's reference parameter could dangle across
  // the wait.
  Engine::Task<> PrepareEnemy(Engine::Ref<EnemyComponent> enemy) {
    const auto encounter = Encounter();
    // A graph level above 0 wins. With -1 and an encounter of level 12 the enemy gets 12, and
    // without an encounter it gets 1.
    const int level = level_.Get() > 0 ? level_.Get() : encounter ? encounter->Level : 1;
    enemy->SpawnedAs.ID = encounterSpawnableEntitieID_.Get();
    enemy->SpawnedAs.Rarity = encounter ? encounter->GetRarity() : Rarity{};
    enemy->EnemyNameOverride = enemyName_;
    // Subscribed before preparing starts, so that an animator which loads during the wait is not
    // missed.
    enemy->CharacterAnimatorLoaded.Subscribe<&SpawnTask::InitializeSpawn>(*this);

    co_await enemy->PrepareEntity(/*isMainEntity=*/false);
    SetDifficulty(*enemy, level);
    // Comes last, so the enemy already has the stats of its level when it picks a target and
    // raises the alarm.
    if (isEnemyTrigger_) Aggro(*enemy);
  }

  void InitializeSpawn(CharacterComponent& character) {
    // Leaves the event first, so the spawn is initialized once, even if the event is raised again
    // later.
    character.CharacterAnimatorLoaded.Unsubscribe<&SpawnTask::InitializeSpawn>(*this);
    character.CharacterAnimator()->InitializeSpawn(static_cast<float>(spawnID_));
  }

  static void SetDifficulty(EnemyComponent& enemy, int level) {
    enemy.CharacterStats->forceLevel = level;
    enemy.CharacterStats->ReloadStats(level, enemy.TargetClass);
  }

  static void Aggro(EnemyComponent& enemy) {
    enemy.TargetClosestPrey();
    enemy.StartAggro(/*doBroadcast=*/true);
  }

  Engine::Task<> PrepareMember(Engine::Ref<AIPlayerComponent> member) {
    FakePlayerData* fake = MetaData().WorldMap.GetFakePlayer(fakePlayerID_);
    // The exception ends in SpawnAndEnd, which logs it and lets the action fail.
    if (!fake) throw std::invalid_argument(Engine::Format("There is no fake player \"{0}\".", fakePlayerID_));
    member->SetWeapon(fake->Weapon(), fake->WeaponLevel());
    member->FakePlayerData = fake;
    member->canDoEmoji = canDoEmoji_;

    const Engine::Ref<AICharacterInputComponent> input = member->Object().Get<AICharacterInputComponent>();
    input->Force = input->canStillShoot = shouldForceAI_;
    // The target lies on the member itself during the wait below, and is moved to the wanted place
    // only when preparing is over.
    input->PositionTarget()->Transform.SetPosition(member->Position());

    co_await member->PrepareEntity(/*isMainEntity=*/false);
    npcSpawn_.Set(input);
    input->PositionTarget()->Transform.SetPosition(Place());
    if (isAlly_) input->BecomeAlly(leader_.Get().Get());
    // Set after the input parameter and the alliance, because a graph that waits for this flag may
    // use both at once.
    spawnOver_.Set(true);
    for (auto* effect : member->Object().GetAll<GroundEffect>()) effect->InitializeFor(Encounter());
  }

  Engine::GraphParameter<std::string> templateName_, encounterSpawnableEntitieID_;
  Engine::GraphParameter<ObjectRef> positionObject_, parent_, spawnObject_;
  Engine::Vector3 position_{0, 0, 0};  // unless an object gives it

  // Of an enemy
  Engine::GraphParameter<int> level_ = -1;  // below 1 it is the encounter's
  std::string enemyName_;
  int spawnID_ = 0;
  bool isEnemyTrigger_ = false;  // it is alarmed at once

  // Of a computer's player
  std::string fakePlayerID_;
  bool isAlly_ = false, shouldForceAI_ = false, canDoEmoji_ = false;
  Engine::GraphParameter<ObjectRef> leader_;
  Engine::GraphParameter<bool> spawnOver_;
  Engine::GraphParameter<Engine::Ref<AICharacterInputComponent>> npcSpawn_;
};

// Waiting: for graph authors.
struct SpawnToMoveCondition : FlagCondition {
  static void Describe(Engine::ClassDescription<SpawnToMoveCondition>& about) {
    // Carries the same name as the task's output, so a graph can bind both to one variable and
    // hold back a move until the spawn is over.
    about.Base<ConditionTask>().Field<&SpawnToMoveCondition::flag_>("SpawnOver");
  }
};

const Engine::Described<SpawnTask> spawnTaskClass("Game.SpawnTask");
const Engine::Described<SpawnToMoveCondition> spawnToMoveConditionClass("Game.SpawnToMoveCondition");

}  // namespace
}  // namespace Game
