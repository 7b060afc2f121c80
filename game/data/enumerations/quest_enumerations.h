#pragma once

#include "engine/base/enumeration.h"

namespace Game {

GAME_ENUM(EQuestCategory, Main, FTUE, Repeatable, Event, Onboarding, Faction, Daily)

// Which pool a repeatable quest is drawn from.
GAME_ENUM(EQuestSubCategory, None = 0, BaseDefense = 2, Daily = 4, Weekly = 8, Repeatable = 16)

// When a value that the game reports meets a requirement.
GAME_ENUM(RequirementCompareMethod, none, greaterOrEquals, equals, cumulateAndCompare)

GAME_ENUM(QuestPageCategory, FTUE, Meta, Action)

// What a quest can ask for.
GAME_ENUM(EObjectiveType, None, PlayerReachLevel, ConstructBuilding, BuildingAtLevel, CraftItem, ItemAtLevel, ItemOwned,
          ItemLooted, ItemSpent, ResourceCollected, EnemyKilled, WeaponKills, ItemUsed, EncounterSpawn,
          EncounterStarted, EncounterCompleted, QuestCompleted, QuestTimerElapsed, HighlightUI, RedirectionMenu,
          SpeakTo, TriggerDialogue, DialogueCompleted, UnlockRegion, RevealBuilding, ChoosePlayerNameAndOrFaction,
          EquipItem, BackToBase, ClaimReward, Chapter, EnterPlayerName, ChooseFaction, TransformItem, CollectItem,
          RepairItem, RecycleItem, TrackQuest, DeathAmount, WeaponAtLevel, ItemCollected, RecoverItem, SelectEncounter,
          GoToWorldmap, BuildingEqualToLevel, OfferingResources, EncounterStarsCompletion, BuyShopBundle,
          MultiplayerCoop, InviteGroup, SkipTimer)

}  // namespace Game
