/*
 * Offers the emojis to pick from, and keeps the state for emojis on show and for a pending request
 * to join. An EmojiItem joins a type with its picture, so a list can draw it and pass the choice
 * on to a character.
 */
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/base/subscriptions.h"
#include "engine/scene/component.h"
#include "game/characters/allies/ai_player_component.h"
#include "game/data/enumerations/emoji_type.h"
#include "game/network/rooms/emoji_instance.h"

namespace Game {

using BattleJoinCallback = std::function<void(bool accepts)>;

struct EmojiItem {
  EmojiType Type = EmojiType::None;
  std::string Image;

  void Select(CharacterComponent& character) const { character.ShowEmoji(Type); }
};

// On players, real or not: the emojis that one can show, and the request to join that a handshake leads to.
class EmojiManager final : public Engine::Component, public IBattleJoinPrompt {
 public:
  // Whoever shows the question has to call the callback with the answer, which leads to
  // BattleJoinMethod.
  Engine::Event<const BattleJoinCallback&, FakePlayerData&> TriggerBattleJoin;

  static std::vector<EmojiItem> GetAvailableEmojis();

  void TriggerBattleJoinPopup(CharacterComponent& character);
  void OpenBattleJoinPopup(CharacterComponent& member) override { TriggerBattleJoinPopup(member); }
  void BattleJoinMethod(bool accepts);
  void Destroy() { registryListeners_.End(); }

 private:
  void OnStarted() override;
  void OnTargetRegistered(ITargetable& target);
  void OnTargetUnregistered(ITargetable& target);
  void OnEmojiTriggered(CharacterComponent& character, const EmojiEventArgs& emoji);
  void OnEmojiRemoved(CharacterComponent& character);

  std::vector<EmojiInstance> activeInstances_;  // of all who came after it
  // Set when the question is raised and read when it is answered, so a newer question replaces an
  // older one.
  Engine::Ref<CharacterComponent> potentialAlly_;
  Engine::Ref<TargetableManagerComponent> registry_;
  // Holds the listeners on the registry, which Destroy ends.
  Engine::Subscriptions registryListeners_;
};

}  // namespace Game
