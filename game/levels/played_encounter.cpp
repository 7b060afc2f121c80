/*
 * Answers which encounter is being played, which live event belongs to it and whether the level is
 * shared, coping with an absent profile, network or level.
 */
#include "game/levels/played_encounter.h"

#include "engine/online/rooms/room_client.h"
#include "game/levels/game_manager.h"
#include "game/network/live/net_live_content.h"
#include "game/network/net_manager.h"
#include "game/profile/map/encounter_instance.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"

namespace Game {

Encounter PlayedEncounter() {
  PlayerProfileComponent* profile = FindProfile();
  // An outing without an encounter still passes if it is marked to generate a default one.
  if (!profile || (!profile->Outing.HasEncounter() && !profile->Outing.IsGenerateDefaultEncounter)) return nullptr;
  return profile->Outing.CurrentEncounter();
}

std::shared_ptr<LiveEvent> LiveEventOf(const EncounterInstance* encounter) {
  const NetManager* net = FindNet();
  return net && encounter ? net->LiveContent.GetEventRelatedToEncounter(*encounter) : nullptr;
}

bool IsLevelShared() {
  // The level is looked for first, because ActionLevel() is used right after.
  return FindActionLevel() && ActionLevel().IsNetworkSpawn() && Engine::RoomClient::Main().IsInRoom();
}

}  // namespace Game
