/*
 * Answers what quest tasks ask about actors, deaths and encounters. The functions keep no state,
 * and missing things give false, null or a fallback.
 */
#include "game/quests/tasks/actor_filters.h"

#include "game/characters/entity/entity_base_component.h"
#include "game/characters/health/health_component.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/world/encounter_data.h"
#include "game/data/tables/encounter_tables.h"
#include "game/network/live/live_event.h"
#include "game/network/live/net_live_content.h"
#include "game/network/net_manager.h"
#include "game/profile/map/player_outing.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quests/quest_instance.h"
#include "game/weapons/behaviours/weapon_component.h"

namespace Game {

bool IsAmong(const EntityBaseComponent* actor, TargetClass classes, bool onlyLocalPlayer) {
  // For the local player alone, the classes are not looked at.
  return actor && (onlyLocalPlayer ? actor->IsMainEntity : HasFlag(classes, actor->TargetClass));
}

WeaponComponent* KillingWeapon(const DamageReceivedEventArgs& death) {
  return death.Inflictor ? death.Inflictor->Get<WeaponComponent>() : nullptr;
}

Engine::GameObject* Victim(const DamageReceivedEventArgs& death) {
  // The receiver is only asked for when the death has a context.
  return death.Context ? death.Receiver() : nullptr;
}

bool IsInEncounterOrNone(const std::string& encounterID) {
  // With "A" wanted, being in "B" gives false, but being in no encounter gives true.
  return encounterID.empty() || !Profile().Outing.HasEncounter() || Profile().Outing.EncounterID() == encounterID;
}

std::string EncounterKeyword(const std::string& encounterID, const QuestInstance& quest) {
  if (encounterID.empty()) return {};
  // Only an event's quest with a net manager looks among live encounters; any other uses the
  // tables.
  const NetManager* net = quest.IsEvent() ? FindNet() : nullptr;
  std::unique_ptr<EncounterData> ofEvent;
  for (const auto& event : net ? net->LiveContent.WorldMapCustomEncounters() : NetLiveContent::LiveEvents()) {
    // The first match wins. ofEvent owns the converted record and must live until the name has
    // been read.
    if (!ofEvent && event->EncounterID == encounterID) ofEvent = event->GetConvertedEncounterData();
  }
  const EncounterData* record = net ? ofEvent.get() : MetaData().Encounters.GetEncounter(encounterID);
  if (!record) {
    Engine::Log::Error("EncounterData not found for {0}encounterID:[{1}] QuestID:[{2}]", net ? "live event " : "",
                       encounterID, quest.QuestID);
  }
  // Without a record or a name, the ID itself serves as keyword.
  return record && !record->Name().empty() ? record->Name() : encounterID;
}

}  // namespace Game
