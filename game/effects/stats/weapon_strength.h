#pragma once

// What players compare weapons by.
namespace Game::GameplayEffects {

class WeaponGameplayStats;

float BestRange(const WeaponGameplayStats& weapon);        // up to which it seldom misses
float DamagePerSecond(const WeaponGameplayStats& weapon);  // at that range, with the pauses for reloading

}  // namespace Game::GameplayEffects
