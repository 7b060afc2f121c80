/*
 * Takes over what is publicly known of another player and keeps his state, telling subscribers
 * when it changes.
 */
#include "game/profile/map/fake_player_instance.h"

#include "engine/base/numbers.h"
#include "engine/reflect/description.h"
#include "engine/scene/game_object.h"
#include "game/network/net_manager.h"
#include "game/network/players/public_player_data.h"

namespace Game {

static const Engine::Described<FakePlayerInstance> fakePlayerInstanceClass("Game.FakePlayerInstance");

void FakePlayerInstance::Describe(Engine::ClassDescription<FakePlayerInstance>& about) {
  about.SavesOnlyMarked().Field<&FakePlayerInstance::Timer>("inviteTimer").Saved();
}

void FakePlayerInstance::AssignData(std::shared_ptr<PublicPlayerData> data) {
  // The data is kept even when null; timestamp and level then stay as they were.
  data_ = std::move(data);
  if (!data_) return;
  LastOnlineTimestamp = Engine::DateTime(Engine::TimeSpan(data_->LastOnlineTimestamp));
  // A level that can't be parsed, or is 0, leaves the earlier Level standing: "12" sets 12, "0"
  // changes nothing.
  if (const float level = Engine::Parse<float>(data_->Level).value_or(0); level != 0) Level = level;
}

void FakePlayerInstance::Create(Engine::GameObject& figure) {
  FakePlayerObject = figure;
}

void FakePlayerInstance::InvitePlayerToParty() const {
  if (!IsOnline()) NetManager::SynchWarning("AFK player got invite.");
}

void FakePlayerInstance::SetState(NetPlayerState state) {
  // Setting the same state again raises nothing, and subscribers already find the new one in
  // State().
  if (state == state_) return;
  state_ = state;
  StateChanged.Raise(*this);
}

}  // namespace Game
