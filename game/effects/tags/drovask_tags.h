/*
 * Holds ready-made tags for code to compare with, grouped in nested structs that follow the dots
 * of the names. Each tag is built straight from its text and doesn't ask the registry, so it can
 * be made during static initialization. It equals a registered tag because both hash the same
 * name.
 */
#pragma once

#include "game/effects/tags/gameplay_tag.h"

namespace Game {

// The tags that code names. The table "GameplayTags" has a row for each, or peers would not know them.
struct DrovaskTags {
  using Tag = GameplayEffects::GameplayTag;

  struct ClassType {
    // The text decides, not the C++ name, and its case counts: "ClassType.AoE" would be another
    // tag.
    inline static const Tag AoE{"ClassType.AOE"};
  };
  struct DamageResult {
    inline static const Tag Critical{"DamageResult.Critical"};
    inline static const Tag Glancing{"DamageResult.Glancing"};
    inline static const Tag Miss{"DamageResult.Miss"};
    inline static const Tag LevelResist{"DamageResult.LevelResist"};
    inline static const Tag Hit{"DamageResult.Hit"};
  };
  struct DamageType {
    inline static const Tag Default{"DamageType.Physical"};
  };
  struct Events {
    struct Aggro {
      inline static const Tag Start{"Event.Aggro.Start"};
      inline static const Tag ReceivedBroadcast{"Event.Aggro.ReceiveBroadcast"};
    };
    struct Player {
      struct Combat {
        inline static const Tag Miss{"Event.Player.Combat.Miss"};
        inline static const Tag Resist{"Event.Player.Combat.Resist"};
      };
    };
  };
  struct UI {
    inline static const Tag Hide{"UI.Hide"};
  };
  struct WeaponGroupType {
    // A single level, so Matches accepts each tag below it, whatever its further parts.
    inline static const Tag WeaponGroup{"WeaponGroup"};
  };
};

}  // namespace Game
