#pragma once

#include "game/effects/gameplay_effect.h"

namespace Game {
class CharacterData;
}

// Effects that code makes with values of the moment. Peers know an application by the effect's ID: those that hurt need
// a row of that ID in the table "GameplayEffects".
namespace Game::GameplayEffects {

using NewEffect = std::shared_ptr<GameplayEffect>;

NewEffect ForceHealth(float newAmount);
NewEffect ResetHealthToMax();
NewEffect ReviveEffect(float reviveHealth);  // to full health, unless the amount is above 0
NewEffect NetworkSynchronizeHealthEffect(float current, float max);
NewEffect GenericApplyDamageEffect(float damageAmount);
NewEffect GenericDamageEffect();                                                       // by the source's damage
NewEffect GenericHealEffect();                                                         // by the source's heal
NewEffect GenericScaleEffect(GameplayStat stat, GameplayStat statMax, float percent);  // a share of the other stat
NewEffect TempDamageOverTimeEffect(float damage, float duration, float period);
NewEffect TempHealOverTimeEffect();
NewEffect TempIncreaseMaxHealthEffect();
NewEffect TestSlowMovementEffect();

NewEffect InitBreakableStats(float health);
NewEffect InitCharacterHealth(const CharacterData& data);
NewEffect InitializePlayerHealthFromProfileEffect(float profileHealthPercent);  // of the source's maximum
NewEffect InitializeAggroStats(const CharacterData& data);
NewEffect InitializeCharacterStatsEffect(const CharacterData& data);

}  // namespace Game::GameplayEffects
