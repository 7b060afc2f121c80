#pragma once

#include "engine/base/enumeration.h"

namespace Game {

// The tabs of all screens that have some.
GAME_ENUM(TabsType, Unavailable, Weapon, Gear, Consumable, Resource, Building, BuildingDefence, BuildingStructure,
          BuildingDecoration, LeaderboardFaction, LeaderboardPlayer, LeaderboardGeneric, LeaderboardZombies,
          LeaderboardCritters, LeaderboardPrimes, Tools, JournalStoryQuest, JournalDailyQuest, JournalEventQuest,
          JournalCommunityEventQuest0, JournalCommunityEventQuest1, JournalCommunityEventQuest2, InboxMessages,
          InboxItems, SocialMenu_Friends, ShopBundle, ShopHC, ShopSC, QuestItem, EncounterPanelDetails,
          EncounterPanelRequirements, SocialMenu_Players, SocialMenu_Guild, ShopCashBundle, ShopTab1, ShopTab2,
          ShopTab3, ShopTab4, ShopTab5, ShopTab6, LeaderboardTab1, LeaderboardTab2, LeaderboardTab3, LeaderboardTab4,
          LeaderboardTab5, LeaderboardPlayerRankTab, LeaderboardLeagueTab, InboxRewardsTab, JournalRepeatable, Research)

}  // namespace Game
