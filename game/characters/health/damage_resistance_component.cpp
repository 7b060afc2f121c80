/*
 * Creates the two bounds and all the resistances in the constructor, so that they exist before an
 * effect or a calculation asks for them.
 */
#include "game/characters/health/damage_resistance_component.h"

namespace Game {

DamageResistanceComponent::DamageResistanceComponent() {
  using enum GameplayEffects::GameplayStat;
  CreateStat(DamageResistanceMin, -1);
  CreateStat(DamageResistanceMax, 1);
  for (const auto resistance :
       {DamageResistancePhysical, DamageResistanceFire, DamageResistanceFrost, DamageResistanceBleed,
        DamageResistanceAcid, DamageResistanceTank, DamageResistanceSniper, DamageResistanceStealth,
        DamageResistanceKiter, DamageResistanceAoE, DamageResistance_WG_Melee, DamageResistance_WG_SMG,
        DamageResistance_WG_Shotgun, DamageResistance_WG_Pistol, DamageResistance_WG_Heavy,
        DamageResistance_WG_SniperRifle, DamageResistance_WG_Bow, DamageResistance_WG_AssaultRifle}) {
    // Zero lies midway between the bounds. A new kind of resistance must join this list, or the
    // component will lack its stat.
    CreateStat(resistance, 0);
  }
}

}  // namespace Game
