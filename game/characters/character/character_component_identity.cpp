/*
 * Makes known who the character is, to the HUD, to allies and to the other players' machines. In a
 * shared game the owner sends his backend ID; a copy accepts it only from that user, stores it and
 * asks the player directory for the public record. When the record arrives, one handler takes
 * looks and level from it and another fills in the HUD. Outside a shared game the profile or the
 * fake player's record supplies the same details directly.
 */
#include "engine/base/numbers.h"
#include "game/characters/allies/ai_character_input_component.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/character_stats_component.h"
#include "game/core/async/more_async.h"
#include "game/core/log/slog.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/character_data.h"
#include "game/data/records/characters/faction_data.h"
#include "game/data/records/characters/fake_player_data.h"
#include "game/data/tables/world_map_tables.h"
#include "game/network/client/net_connection.h"
#include "game/network/net_manager.h"
#include "game/network/players/player_manager.h"
#include "game/profile/player/player_identity.h"
#include "game/profile/player_profile_component.h"
#include "game/weapons/gear/character_gear_combiner_component.h"

namespace Game {

static std::string ColorOfFaction(const FactionData* faction) {
  return faction ? faction->Color() : "";
}

// BecomeAlly runs on every call that gets past the first check, even a repeated one. The entry in
// Allies then decides the rest: a second ally under the same name is neither logged nor announced
// through AllyJoined.
void CharacterComponent::JointWith(AICharacterInputComponent* otherAI) {
  if (!otherAI || TargetClass != TargetClass::Player) return;
  otherAI->BecomeAlly(&Object());
  const auto* partner = dynamic_cast<Component&>(*otherAI).Object().Get<CharacterComponent>();
  const Game::FakePlayerData* record = partner ? partner->FakePlayerData : nullptr;
  const std::string name = record ? record->Name() : "";
  if (!Allies.emplace(name, otherAI).second) return;

  Engine::Log::Information("{0} joined main character!", name);
  if (!record) return;
  PublicPlayerData ally;
  ally.Name = name;
  ally.Level = Engine::ToText(record->Level());
  ally.Image = record->Image();
  ally.Faction = record->Faction();
  ally.BackendID = record->BackendID();
  AllyJoined.Raise(ally);
}

void CharacterComponent::SetupPlayerInfo() {
  if (IsShared()) {
    if (!IsMine()) return TryInitBackendPlayerSync();  // his identity may have come before the HUD
    if (!FindNet()) return;
    const std::string id = Net().Connection.BackendID();
    // This call leaves out the sender, so the owner applies his ID himself in the next line.
    View()->Call<&CharacterComponent::ReceiveBackendID>(Engine::CallTarget::OthersBuffered, id);
    SynchCharacterBackendID(id);
  } else if (TargetClass == TargetClass::Player && FindProfile()) {
    UpdatePlayerInfo.Raise(*this, {.UIPlacement = uiPlacement,
                                   .IsNetworkPlayer = true,
                                   .PlayerName = Profile().Identity.PlayerName(),
                                   .Faction = ColorOfFaction(Profile().Identity.Faction()),
                                   .Level = Engine::ToText(EncounterSpawnableEntityLevel())});
  } else if (TargetClass == TargetClass::Ally && FakePlayerData) {
    UpdatePlayerInfo.Raise(*this, {.UIPlacement = uiPlacement,
                                   .PlayerName = FakePlayerData->Name(),
                                   .GuildName = FakePlayerData->GuildName(),
                                   .Faction = ColorOfFaction(MetaData().WorldMap.GetFaction(FakePlayerData->Faction())),
                                   .Level = Engine::ToText(FakePlayerData->Level())});
  }
}

void CharacterComponent::ReceiveBackendID(std::string id, Engine::CallSender sender) {
  if (id != sender.UserId) return;  // nobody passes as somebody else
  // This must be read before SynchCharacterBackendID fills BackendPlayerID. Read afterwards it
  // would be false, and TakeLevelOf would not be subscribed; without the check, each repeated call
  // would subscribe it again.
  const bool isFirst = BackendPlayerID.empty();
  SynchCharacterBackendID(id);

  // A stranger's level comes later. The stream would never make up for the health that his copy lacks until then.
  PlayerManager* directory = FindPlayerDirectory();
  if (isFirst && directory) directory->OnPlayerFetched.Subscribe<&CharacterComponent::TakeLevelOf>(*this);
}

void CharacterComponent::SynchCharacterBackendID(const std::string& id) {
  SLog::Log(LogCat::Synch, "SynchBackendID: {0}", id);
  // The ID is stored before anything else because both the sync and TakeLevelOf read it from the
  // field, and TakeLevelOf drops a record whose ID differs.
  BackendPlayerID = id;
  TryInitBackendPlayerSync();
  if (FindPlayerDirectory()) TakeLevelOf(PlayerDirectory().GetPlayerData(id));
}

// As a handler of OnPlayerFetched it also hears of other players, hence the comparison of IDs.
// Looks are taken before the level is parsed, so a level that is no number leaves the stats alone
// but still lets the looks change.
void CharacterComponent::TakeLevelOf(std::shared_ptr<PublicPlayerData> player) {
  if (!player || player->BackendID != BackendPlayerID) return;
  if (IsMine()) return;  // his own profile tells it, and has risen since this was fetched
  if (CharacterGearCombinerComponent) {
    MoreAsync::FireAndForgetTask(CharacterGearCombinerComponent->TakeLooks(player->Image));
  }
  const auto level = Engine::Parse<int>(player->PlayerLevel);
  if (!level || !CharacterStats) return;
  CharacterStats->ReloadStats(*level, TargetClass);
  ApplyMaxHealthOfData();
}

void CharacterComponent::TryInitBackendPlayerSync() {
  PlayerManager* directory = FindPlayerDirectory();
  if (BackendPlayerID.empty() || !directory) return;
  // ID and HUD can come in either order, so this is tried again from both sides. The flag is
  // touched only when there is a HUD: a first call without one leaves it false, a later call with
  // one subscribes, and further calls only fetch. Subscribing comes before the fetch so that an
  // immediate answer isn't missed.
  if (FindCharacterHud() && !std::exchange(isListeningForPlayer_, true)) {
    UpdatePlayerInfo.Subscribe<&ICharacterHud::AddPlayerInfo>(CharacterHud());
    directory->OnPlayerFetched.Subscribe<&CharacterComponent::PlayerManager_OnPlayerFetched>(*this);
  }
  directory->FetchPublicUserdata(BackendPlayerID);
}

void CharacterComponent::PlayerManager_OnPlayerFetched(std::shared_ptr<PublicPlayerData> player) {
  if (!player || player->BackendID != BackendPlayerID) return;
  // One matching record is enough for the HUD. The flag isListeningForPlayer_ stays true, which
  // keeps a later sync from adding the HUD to UpdatePlayerInfo twice.
  PlayerDirectory().OnPlayerFetched.Unsubscribe<&CharacterComponent::PlayerManager_OnPlayerFetched>(*this);
  UpdatePlayerInfo.Raise(*this, {.UIPlacement = uiPlacement,
                                 .IsNetworkPlayer = true,
                                 .PlayerName = player->Name,
                                 .Faction = ColorOfFaction(MetaData().WorldMap.GetFaction(player->Faction)),
                                 .Level = player->ShownLevel()});
}

}  // namespace Game
