/*
 * Follows which characters show an emoji and carries out the request to join as an ally. From
 * OnStarted on, characters that enter the target registry get listeners for their emoji events,
 * which keep activeInstances_ up to date, and lose them on leaving. The join request is a separate
 * path: TriggerBattleJoinPopup remembers the character and raises an event with a callback, and
 * the answer comes back through BattleJoinMethod.
 */
#include "game/hud/speech/emoji_manager.h"

#include <algorithm>

#include "engine/base/log.h"
#include "game/characters/allies/ai_character_input_component.h"
#include "game/characters/player/player_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/core/events/multiplayer_coop_event_dispatcher.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/presentation_tables.h"

namespace Game {

std::vector<EmojiItem> EmojiManager::GetAvailableEmojis() {
  std::vector<EmojiItem> emojis;
  // Both ends are included, and the loop relies on the values between them being consecutive. A
  // type numbered outside this range isn't offered.
  for (int number = static_cast<int>(EmojiType::Handwave); number <= static_cast<int>(EmojiType::Unavailable);
       ++number) {
    const auto type = static_cast<EmojiType>(number);
    emojis.push_back({type, MetaData().Presentation.GetEmojiImage(type)});
  }
  return emojis;
}

void EmojiManager::OnStarted() {
  registry_ = FindTargetables();
  if (!registry_) return;
  registry_->TargetRegistered.Subscribe<&EmojiManager::OnTargetRegistered>(*this, registryListeners_);
  registry_->TargetUnregistered.Subscribe<&EmojiManager::OnTargetUnregistered>(*this, registryListeners_);
}

void EmojiManager::OnTargetRegistered(ITargetable& target) {
  auto* character = target.Object().Get<CharacterComponent>();
  if (!character) return;
  // Ends earlier listeners first, so a target that is registered twice doesn't call the handlers
  // twice.
  OnTargetUnregistered(target);
  character->TriggerEmoji.Subscribe<&EmojiManager::OnEmojiTriggered>(*this);
  character->RemoveEmoji.Subscribe<&EmojiManager::OnEmojiRemoved>(*this);
}

void EmojiManager::OnTargetUnregistered(ITargetable& target) {
  auto* character = target.Object().Get<CharacterComponent>();
  if (!character) return;
  character->TriggerEmoji.Unsubscribe<&EmojiManager::OnEmojiTriggered>(*this);
  character->RemoveEmoji.Unsubscribe<&EmojiManager::OnEmojiRemoved>(*this);
  OnEmojiRemoved(*character);
}

void EmojiManager::OnEmojiTriggered(CharacterComponent& character, const EmojiEventArgs& emoji) {
  const auto isHis = [&](const EmojiInstance& shown) { return shown.Character == &character; };
  // There is one entry for each character at most. A second emoji is ignored here until the first
  // has been removed.
  if (std::ranges::none_of(activeInstances_, isHis)) activeInstances_.push_back({character, emoji.Type, emoji.Target});
}

void EmojiManager::OnEmojiRemoved(CharacterComponent& character) {
  std::erase_if(activeInstances_, [&](const EmojiInstance& shown) { return shown.Character == &character; });
}

void EmojiManager::TriggerBattleJoinPopup(CharacterComponent& character) {
  potentialAlly_ = character;
  if (!character.FakePlayerData) return;
  // The answer may come after this manager has gone, so the callback holds a Ref that it can test
  // instead of a bare pointer.
  const BattleJoinCallback callback = [manager = Engine::Ref(this)](bool accepts) {
    if (manager) manager->BattleJoinMethod(accepts);
  };
  TriggerBattleJoin.Raise(callback, *character.FakePlayerData);
}

void EmojiManager::BattleJoinMethod(bool accepts) {
  if (!accepts) return Engine::Log::Information("Player declined ally request!");
  const ITargetable* player = registry_ ? registry_->GetFirstTargetOfClasses(TargetClass::Player) : nullptr;
  auto* leader = player ? player->Object().Get<CharacterComponent>() : nullptr;
  // The character may have left between question and answer, and without a registry no player is
  // found; in either case a yes has no effect.
  if (!leader || !potentialAlly_) return;
  leader->JointWith(potentialAlly_->Object().Get<AICharacterInputComponent>());
  Event::MultiplayerCoopEventDispatcher::RaisePlayerJoin(potentialAlly_->Object().Get<PlayerComponent>());
}

}  // namespace Game
