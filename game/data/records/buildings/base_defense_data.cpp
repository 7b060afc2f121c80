/*
 * Describes base defences, their enemies and their waves to the reflection, so that their members
 * can be reached by name. The member names given here are also the ones a live event uses in its
 * data to overwrite a value.
 */
#include "game/data/records/buildings/base_defense_data.h"

#include "engine/reflect/description.h"

namespace Game {

// The registered name includes the namespace, whereas the DataType of an override is written
// without it.
static const Engine::Described<BaseDefenseData> baseDefenseData("Game.BaseDefenseData");
static const Engine::Described<BaseDefenseEnemyData> baseDefenseEnemyData("Game.BaseDefenseEnemyData");
static const Engine::Described<BaseDefenseWaveData> baseDefenseWaveData("Game.BaseDefenseWaveData");

void BaseDefenseData::Describe(Engine::ClassDescription<BaseDefenseData>& about) {
  // The growth is added per level and not compounded: with 0.25, two levels above the required one
  // add half.
  about.Base<OverridableData>()
      .Field<&BaseDefenseData::name_>("Name")
      .Field<&BaseDefenseData::minRequiredLevel_>("MinRequiredLevel")
      .Field<&BaseDefenseData::lootTableReward_>("LootTableReward")
      .Field<&BaseDefenseData::totalWaves_>("TotalWaves")
      .Field<&BaseDefenseData::growthPerLevel_>("GrowthPerLevel");
}

void BaseDefenseEnemyData::Describe(Engine::ClassDescription<BaseDefenseEnemyData>& about) {
  about.Base<OverridableData>().Field<&BaseDefenseEnemyData::prefab_>("Prefab");
}

void BaseDefenseWaveData::Describe(Engine::ClassDescription<BaseDefenseWaveData>& about) {
  // Enemies and EnemyCount belong together by position, so an override that changes the length of
  // one should change both.
  about.Base<OverridableData>()
      .Field<&BaseDefenseWaveData::waveNumber_>("WaveNumber")
      .Field<&BaseDefenseWaveData::enemies_>("Enemies")
      .Field<&BaseDefenseWaveData::enemyCount_>("EnemyCount")
      .Field<&BaseDefenseWaveData::enemyLevel_>("EnemyLevel")
      .Field<&BaseDefenseWaveData::minDelay_>("MinDelay")
      .Field<&BaseDefenseWaveData::maxDelay_>("MaxDelay")
      .Field<&BaseDefenseWaveData::timerNextWave_>("TimerNextWave");
}

}  // namespace Game
