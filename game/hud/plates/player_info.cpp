/*
 * Events from the character, its health, the hub and the chat set a few flags here, and
 * updateVisibleElement works out from them which parts of the plate show. Setup may run
 * repeatedly, but Follow makes the subscriptions once for each new character. Damage and healing
 * feed one running number, whose end can carry out a hide that was put off. A tether on the
 * character shows the plate again and destroys it with the character.
 */
#include "game/hud/plates/player_info.h"

#include <cmath>

#include "engine/animation/tweens.h"
#include "engine/base/colors.h"
#include "game/characters/bosses/boss_component.h"
#include "game/characters/character/character_component.h"
#include "game/characters/character/character_stats_component.h"
#include "game/characters/health/health_component.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/characters/character_data.h"
#include "game/data/tables/presentation_tables.h"
#include "game/ui/bars/filling_bars.h"
#include "game/ui/hub/ui_manager.h"
#include "game/ui/look/image_util.h"
#include "game/ui/look/optional_parts.h"

namespace Game {

namespace {

// On the character. Its plate lies in another scene, and would stay behind when it leaves.
class PlateTether final : public Engine::Component {
 public:
  Engine::Ref<PlayerInfo> Plate;

 private:
  void OnEnabled() override {
    // Follow fills in Plate only after Add has returned, so it may still be empty here. A dead
    // character's plate is not brought back.
    if (Plate && !Plate->Character()->IsDead()) Plate->Show();  // a character that is put away hides it
  }
  void OnDestroyed() override {
    if (Plate) Engine::Destroy(Plate->Object());
  }
};

}  // namespace

PlayerInfo* PlayerInfo::Of(const CharacterComponent& character) {
  // The character knows its plate only by a more general type; a plate of another kind, or none,
  // gives null.
  return dynamic_cast<PlayerInfo*>(character.playerInfo.Get());
}

void PlayerInfo::Setup(CharacterComponent& character, const PlayerInfoEventArgs& playerArgs) {
  // Setting up the same character again must not add a second tether or subscribe the handlers
  // twice, which would count each hit double.
  if (character_ != &character) Follow(character);
  SetPlayerName(playerArgs.PlayerName);
  // Guild and class icon are cleared first, since an enemy sets no guild and a friend no icon, and
  // either could remain from an earlier call.
  GuildNameTxt->SetText({});
  ShowPart(CharacterClassIcon, false);
  IsEnemy() ? SetupEnemy(playerArgs) : SetupFriend(playerArgs);
  // This comes last because it refreshes the visible parts, and the guild's container depends on
  // the text set above.
  SetIsNetworkPlayer(playerArgs.IsNetworkPlayer);
}

void PlayerInfo::Follow(CharacterComponent& character) {
  character_ = character;
  character.Object().Add<PlateTether>().Plate = this;
  if (IsEnemy() && character.CharacterStats) {
    // The subscriber is the character, not the plate: new stats make it send its details again.
    character.CharacterStats->OnStatsChanged.Subscribe<&CharacterComponent::SetupPlayerInfo>(character);  // its level
  }
  HealthComponent* health = character.Health();
  if (!health) return;
  isDead_ = !health->Alive();
  // Without a maximum there is no ratio to show, so the bar is left as it is.
  if (health->Max() > 0) healthBar->SetAmount(health->HealthRatio());
  health->HealthChangedEvent.Subscribe<&PlayerInfo::OnHealthChanged>(*this);
  health->DamageReceivedEvent.Subscribe<&PlayerInfo::OnDamageReceived>(*this);
  health->DeathEvent.Subscribe<&PlayerInfo::OnDeath>(*this);
  health->RevivedEvent.Subscribe<&PlayerInfo::OnRevived>(*this);
}

bool PlayerInfo::IsEnemy() const {
  return character_ && character_->TargetClass == TargetClass::Enemy;
}

void PlayerInfo::SetupEnemy(const PlayerInfoEventArgs& playerArgs) {
  levelTxt->SetText(playerArgs.Level);
  const CharacterData* data = character_->Data();
  if (!data || data->CharacterClassIcon().empty()) return;
  ImageUtil::Show(CharacterClassIcon, data->CharacterClassIcon());
  ShowPart(CharacterClassIcon, true);
}

void PlayerInfo::SetupFriend(const PlayerInfoEventArgs& playerArgs) {
  GuildNameTxt->SetText(playerArgs.GuildName);
  const std::optional<Engine::Color> color = Engine::ParseColor("#" + playerArgs.Faction);
  if (!color) return;
  // The texts go halfway to the default colour, while the arrow below keeps the full one. A
  // faction that does not parse as a colour leaves all three untouched.
  const Engine::Color legible = Engine::Mix(*color, Engine::Color{}, 0.5f);
  TintPart(playerNameTxt, legible);
  TintPart(GuildNameTxt, legible);
  TintPart(PlayerArrow, *color);
}

void PlayerInfo::OnStarted() {
  SpeechBubble->QueueSpeechComplete.Subscribe<&PlayerInfo::OnQueueSpeechComplete>(*this);
  UIManager* hub = FindHub();
  if (!hub) return;
  // The timer is tied to this component, and ListenToChat looks up the hub afresh, as it may be
  // gone by then.
  Engine::Tweens::After(*this, 2, [this] { ListenToChat(); });  // not to the history that comes with the connection
  hub->OnTriggerSpeechBubble.Subscribe<&PlayerInfo::OnTriggerSpeechBubble>(*this);
  hub->OnRemoveSpeechBubble.Subscribe<&PlayerInfo::OnRemoveSpeechBubble>(*this);
  if (character_ && character_->IsMainCharacter()) {
    hub->OnWeaponDestroyed.Subscribe<&PlayerInfo::OnWeaponDestroyed>(*this);
  }
}

void PlayerInfo::SetIsNetworkPlayer(bool isNetworkPlayer) {
  isNetworkPlayer_ = isNetworkPlayer;
  updateVisibleElement();
}

void PlayerInfo::IsCurrentTarget(bool visibility) {
  isCurrentTarget_ = visibility;
  updateVisibleElement();
}

void PlayerInfo::updateVisibleElement() {
  if (!character_) return;
  // A dead character counts as gone only when its last number has finished, so the final hit can
  // still be read. A living enemy that is not the target shows level and health but no name; as
  // the target it shows all three, unless it is a boss.
  const bool isGone = isDead_ && !damageCount_;
  const bool isNamed =
      !isGone && !speechBubbleIsActive_ && !character_->IsMainCharacter() && (isCurrentTarget_ || !IsEnemy());
  const bool hasBarOnTop = character_->Object().Get<BossComponent>() != nullptr;  // with its name, level and health
  ShowPart(MainContainer, isNamed && !hasBarOnTop);
  ShowPart(StatusContainer, isNamed);
  ShowPart(PlayerArrow, isNamed && !IsEnemy());
  ShowPart(levelContainer, !isGone && IsEnemy() && !hasBarOnTop);
  ShowPart(healthBar, !isGone && (isCurrentTarget_ || IsEnemy()) && !hasBarOnTop);
  ShowPart(GuildNameContainer, isNetworkPlayer_ && !GuildNameTxt->Text().empty());
  if (isGone && SpeechBubble->IsDisplayed()) SpeechBubble->RemoveSpeechBubble();
}

void PlayerInfo::Show() {
  isHiding_ = false;
  Object().SetActive(true);
}

void PlayerInfo::Hide() {
  isHiding_ = true;
  // Switching the object off would cut short a running number, so only the wish is noted.
  // OnDamageCountDone calls Hide again, unless Show has withdrawn the wish in the meantime.
  if (!damageCount_) Object().SetActive(false);
}

void PlayerInfo::OnHealthChanged(HealthComponent&, const HealthChangedEventArgs& change) {
  if (change.MaxHealth > 0) healthBar->SetAmount(change.NewHealth / change.MaxHealth);
  // Losses are left to OnDamageReceived, or they would be counted twice. A new maximum or a
  // revival also moves health but is no healing. Going from 40 to 65 passes -25, whose sign marks
  // it as healing.
  const bool isHealed = change.IsHealedValue && !change.MaxChanged && !change.IsRevived();
  if (isHealed) ShowDamage(change.PreviousHealth - change.NewHealth);
}

void PlayerInfo::OnDamageReceived(DamageReceivedEventArgs& hit) {
  ShowDamage(hit.Amount);
}

void PlayerInfo::ShowDamage(float damage) {
  if (damage == 0 || IsEnemy()) return;
  const float amount = std::abs(damage);
  const bool isHealing = damage < 0;
  Object().SetPlaceAmongChildren(Object().Parent()->Children().size() - 1);  // over the plates of those who hit him
  // A running number takes in more of its own kind. If the kind differs it refuses, and a new
  // number takes its place here while the old one fades by itself.
  if (damageCount_ && damageCount_->UpdateAmt(amount, isHealing)) return;
  damageCount_ = Engine::Instantiate(*DamagePrefab, DamageContainer.Get()).Get<DamageCount>();
  damageCount_->SetAmount(amount, isHealing, [this](DamageCount& count) { OnDamageCountDone(count); });
}

void PlayerInfo::OnDamageCountDone(DamageCount& count) {
  // An older number, replaced by one of the other kind, ends without effect on the plate.
  if (damageCount_ != &count) return;
  damageCount_ = nullptr;
  updateVisibleElement();
  if (isHiding_) Hide();
}

void PlayerInfo::OnDeath(HealthComponent&, const DamageReceivedEventArgs&) {
  isDead_ = true;
  updateVisibleElement();
}

void PlayerInfo::OnRevived() {
  isDead_ = false;
  updateVisibleElement();
}

void PlayerInfo::AddOrUpdateStatusEffect(const std::string& icon, float elapsed, float duration) {
  // There may be no icon to show, and then no time is started.
  if (const Engine::GameObject* shown = StatusContainer->AddOrFind(icon)) {
    shown->Get<MotionFillingBar>()->StartAt(elapsed, duration);
  }
}

void PlayerInfo::ShowEmoji(EmojiType type) {
  const std::string image = MetaData().Presentation.GetEmojiImage(type);
  if (image.empty()) return;
  ImageUtil::Show(EmojiIcon, image);
  ShowPart(EmojiContainer, true);
}

void PlayerInfo::HideEmoji() {
  ShowPart(EmojiContainer, false);
}

void PlayerInfo::ShowReload(float reloadTime) {
  ReloadIcon->SetReloadTime(reloadTime);
  ShowPart(ReloadIcon, true);
}

void PlayerInfo::CancelReload() {
  ShowPart(ReloadIcon, false);
}

void PlayerInfo::OnWeaponDestroyed(float delay) {
  ShowPart(weaponBrokeIcon, true);
  // The earlier timer has to go, or it would hide the icon too soon: with a delay of 3 seconds and
  // a second loss after 2, the icon would vanish at 3 and not at 5.
  Engine::Tweens::Kill(*weaponBrokeIcon);
  Engine::Tweens::After(*weaponBrokeIcon, delay, [this] { ShowPart(weaponBrokeIcon, false); });
}

void PlayerInfo::ListenToChat() {
  const UIManager* hub = FindHub();
  // The hub or its chat may not exist when the delay is over; the plate then shows no chat
  // messages.
  if (hub && hub->ChatInterface) {
    hub->ChatInterface->DispatchNewUserMessage.Subscribe<&PlayerInfo::OnChatMessage>(*this);
  }
}

void PlayerInfo::OnTriggerSpeechBubble(const std::string& playerName, const std::string& message, float duration) {
  // The hub tells every listening plate, and each one picks out its own speech by the name it
  // shows.
  if (playerName != PlayerName()) return;
  SpeechBubble->ShowSpeechBubble(message, duration);
  speechBubbleIsActive_ = true;
  updateVisibleElement();
}

void PlayerInfo::OnRemoveSpeechBubble(const std::string& playerName) {
  if (playerName == PlayerName()) SpeechBubble->RemoveSpeechBubble();
}

void PlayerInfo::OnChatMessage(const std::string&, const std::string& senderName, const std::string& message) {
  // An enemy may bear the same name as a player, so enemies are kept out of the chat.
  if (senderName == PlayerName() && !IsEnemy()) SpeechBubble->QueueSpeechBubble(message);
}

void PlayerInfo::OnQueueSpeechComplete(UISpeechBubble&) {
  // With the bubble finished the name may come back, for updateVisibleElement hides it while the
  // flag is set.
  speechBubbleIsActive_ = false;
  updateVisibleElement();
}

}  // namespace Game
