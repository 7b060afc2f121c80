#pragma once

#include <memory>
#include <string>

#include "engine/ui/canvas/canvas_group.h"
#include "game/core/events/player_gear_event_dispatcher.h"
#include "game/hud/vitals/experience.h"
#include "game/hud/vitals/health_bar_player.h"
#include "game/hud/vitals/status_icons.h"
#include "game/ui/hub/hub_widgets.h"

namespace Game {

class PlayerProfileComponent;
struct PlayerLevelupEventArgs;

// The player's portrait with his health, level and ailments. It lives in the hub, over whichever menu shows it.
class Vitals final : public Engine::Component, public IVitals, public Event::IPlayerGearEventHandler {
 public:
  Engine::Ref<HealthBarPlayer> healthBar;
  Engine::Ref<Game::XpCircle> XpCircle;
  Engine::Ref<StatusIcons> StatusContainer;
  Engine::Ref<Engine::TextLabel> playerName;
  Engine::Ref<Engine::GameObject> portrait;
  Engine::Ref<Engine::CanvasGroup> canvasGroup;
  float DelayForXp = 3;  // seconds for which new experience stands out

  // The preview is of gear that would change the most health by that much.
  void UpdateHealthbar(bool maxChanged, bool showPreview = false, float bonusDifference = 0, bool showDamage = false);
  void AddOrUpdateStatusEffect(const std::string& iconPath) { StatusContainer->AddOrFind(iconPath); }
  void RemoveStatusEffect(const std::string& iconPath) { StatusContainer->Remove(iconPath); }

  void Show() override;
  void Hide() override;
  void FadeIn(float duration);
  void FadeOut(float duration);

  void OpenEmojiList();  // among friends, the menu of the player's group instead

 private:
  void OnEnabled() override { ShowName(); }
  void OnStarted() override;
  void ShowName() const;
  void ShowLevel(int level, float share);
  void OnXPGained(int amount);
  void OnPlayerLevelUp(const PlayerLevelupEventArgs& levelUp);
  void ShowHealthInGear();
  void PlayerGearEventHandler_OnEquipGear(std::shared_ptr<GearInstance>) override { ShowHealthInGear(); }
  void PlayerGearEventHandler_OnUnequipGear(std::shared_ptr<GearInstance>) override { ShowHealthInGear(); }
};

Vitals* FindPlayerVitals();  // that of the hub
Vitals& PlayerVitals();

}  // namespace Game
