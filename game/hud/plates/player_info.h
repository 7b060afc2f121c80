/*
 * PlayerInfo gathers the parts of a plate and the state that decides which of them show. Setup
 * must come first, since it binds the character whose events then drive the plate. Others reach it
 * through Of or through INamePlate, and may show or hide it, mark it as the current target, or add
 * effects, emojis and reload times. The parts are references that must be filled in beforehand, as
 * much of the code uses them unchecked.
 */
#pragma once

#include <memory>
#include <string>

#include "engine/scene/scene.h"
#include "game/characters/hud_contracts.h"
#include "game/hud/plates/damage_count.h"
#include "game/hud/speech/ui_speech_bubble.h"
#include "game/hud/vitals/status_icons.h"
#include "game/hud/weapons/slot_parts.h"
#include "game/ui/bars/health_bar.h"

namespace Game {

class HealthComponent;
struct DamageReceivedEventArgs;
struct HealthChangedEventArgs;

// The plate over a character: who it is, how it fares and what it says. It goes with the character.
class PlayerInfo final : public Engine::Component, public INamePlate {
 public:
  Engine::Ref<Engine::GameObject> MainContainer;  // with the name
  Engine::Ref<Engine::GameObject> GuildNameContainer, levelContainer, EmojiContainer, DamageContainer;
  Engine::Ref<StatusIcons> StatusContainer;  // whose icons have a MotionFillingBar
  Engine::Ref<Engine::TextLabel> playerNameTxt, GuildNameTxt, levelTxt;
  Engine::Ref<HealthBar> healthBar;
  Engine::Ref<Engine::Image> PlayerArrow, CharacterClassIcon, EmojiIcon, weaponBrokeIcon;
  Engine::Ref<UISpeechBubble> SpeechBubble;
  Engine::Ref<UI::ReloadIcon> ReloadIcon;
  // Copied into DamageContainer for each new number; further amounts of the same kind reuse the
  // running copy.
  std::shared_ptr<const Engine::Template> DamagePrefab;

  static PlayerInfo* Of(const CharacterComponent& character);  // may be none

  void Setup(CharacterComponent& character, const PlayerInfoEventArgs& playerArgs);  // again, when more is known
  CharacterComponent* Character() const { return character_.Get(); }
  // The label itself holds the name, and speech is matched against this text, so a change of name
  // also changes whose messages appear here.
  const std::string& PlayerName() const { return playerNameTxt->Text(); }
  void SetPlayerName(std::string name) { playerNameTxt->SetText(std::move(name)); }
  bool IsNetworkPlayer() const { return isNetworkPlayer_; }
  void SetIsNetworkPlayer(bool isNetworkPlayer);
  void IsCurrentTarget(bool visibility);  // makes it so

  void Show() override;
  void Hide() override;  // when its last number has faded

  void AddOrUpdateStatusEffect(const std::string& icon, float elapsed, float duration) override;
  void RemoveStatusEFfect(const std::string& icon) override { StatusContainer->Remove(icon); }
  void ShowEmoji(EmojiType type);
  void HideEmoji();
  void ShowReload(float reloadTime);
  void CancelReload();

 private:
  void OnStarted() override;
  void Follow(CharacterComponent& character);
  bool IsEnemy() const;
  void SetupEnemy(const PlayerInfoEventArgs& playerArgs);
  void SetupFriend(const PlayerInfoEventArgs& playerArgs);
  // To be called after a change to any flag it reads, as nothing refreshes the parts by itself.
  void updateVisibleElement();

  void OnHealthChanged(HealthComponent&, const HealthChangedEventArgs& change);
  void OnDamageReceived(DamageReceivedEventArgs& hit);
  void ShowDamage(float damage);  // a negative one is healing
  void OnDamageCountDone(DamageCount& count);
  void OnDeath(HealthComponent&, const DamageReceivedEventArgs&);
  void OnRevived();
  void OnWeaponDestroyed(float delay);

  void ListenToChat();
  void OnTriggerSpeechBubble(const std::string& playerName, const std::string& message, float duration);
  void OnRemoveSpeechBubble(const std::string& playerName);
  void OnChatMessage(const std::string& senderID, const std::string& senderName, const std::string& message);
  void OnQueueSpeechComplete(UISpeechBubble&);

  // Empty until the first Setup; IsEnemy and updateVisibleElement allow for that.
  Engine::Ref<CharacterComponent> character_;
  // The number that takes further amounts. While it is set, a dead character's plate stays up and
  // hiding waits.
  Engine::Ref<DamageCount> damageCount_;
  bool isNetworkPlayer_ = false, isCurrentTarget_ = false, speechBubbleIsActive_ = false;
  // isHiding_ remembers a wish to hide, which may still be waiting for a number to end.
  bool isDead_ = false, isHiding_ = false;
};

}  // namespace Game
