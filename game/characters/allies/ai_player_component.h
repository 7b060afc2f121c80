#pragma once

#include <array>

#include "game/characters/player/player_component.h"

namespace Game {

class AICharacterInputComponent;
class CategoryData;
class CollectibleComponent;

// Beside a wanderer: asks the player whether he wants him in his party.
class IBattleJoinPrompt : public virtual Engine::Referable {
 public:
  virtual void OpenBattleJoinPopup(CharacterComponent& member) = 0;
};

// A character that looks and fights like a player, and is played by the computer. It finds its targets; the input
// beside it decides what to do with them.
class AIPlayerComponent : public PlayerComponent {
 public:
  struct TargetsArgs {
    std::array<ITargetable*, 4> Targets{};  // to fight, to use, to pick up, for its consumable; each may be none
  };

  static constexpr float DELAI_BETWEEN_EMOJI = 10;

  float interactRange = 20, collectRange = 20;
  CategoryData* WeaponCategory = nullptr;  // with its level, what it carries unless it stands for a known player
  int WeaponLevel = 1;
  bool BringsHealthPack = false;  // with which it revives its leader, once
  bool canDoEmoji = true;
  float rangeHandShakeEmoji = 60;  // a squared distance
  bool force = false;              // a graph leads it: it doesn't aim or show emojis by itself
  bool isGathering = false;
  bool isCollected = false;  // what it wanted to pick up is gone

  Engine::Event<AIPlayerComponent&, const TargetsArgs&> OnChangeTargets;  // in each frame

  void SetWeapon(CategoryData* weaponCategory, int weaponLevel);  // before it is prepared
  Engine::Task<> PrepareEntity(bool isMainEntity) override;
  bool HasInit() const { return hasInit_; }  // it is equipped
  std::string PlayerID() const;              // of the real player whom it stands for; may be empty

  void UpdateTargets() override;
  ITargetable* CurrentCollectTarget() const { return currentCollectTarget_.Get(); }

  bool CanDoEmoji() const;
  void DoEmoji(bool random);
  static EmojiType randomEmoji();

 private:
  void OnCreated() override;
  void OnStarted() override;

  Engine::Task<> EquipLike(std::shared_ptr<PublicPlayerData> player);
  Engine::Task<> EquipAsFakePlayer();

  void ChooseEnemy();
  ITargetable* FindCollectible() const;
  ITargetable* FindResource() const;
  void SetCollectTarget(ITargetable* target);
  void Collect() { isCollected = true; }

  bool IsPlayerNear() const;
  void TriggerEmoji_EventHandler(CharacterComponent&, const EmojiEventArgs& emoji);

  Engine::Ref<AICharacterInputComponent> aiCharacter_;
  Engine::Ref<ITargetable> currentCollectTarget_;
  Engine::Ref<CollectibleComponent> collectible_;  // of that target
  float actualTime_ = 0;                           // since its last own emoji
  bool hasInit_ = false;
};

}  // namespace Game
