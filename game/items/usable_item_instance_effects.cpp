#include <algorithm>
#include <utility>

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "game/core/util/sequence_extensions.h"
#include "game/data/records/perk_data.h"
#include "game/effects/active_effects_component.h"
#include "game/effects/gameplay_effect_data.h"
#include "game/effects/item_gameplay_stats.h"
#include "game/items/usable_item_instance.h"

// The stats and tags of a stack, the effects that it chooses once, and those whom they reach.
namespace Game {

using GameplayEffects::EffectContext;
using GameplayEffects::GameplayEffectList;
using GameplayEffects::GameplayTagCollection;

std::shared_ptr<GameplayEffects::GameplayStatCollection> UsableItemInstance::GetGameplayStats() const {
  return stats_;
}

UsableItemInstance::NewStats UsableItemInstance::MakeStats(const UsableItemData& data) const {
  return std::make_shared<GameplayEffects::UsableItemGameplayStats>(data);
}

// The effects on the stack work on the new stats from now on.
void UsableItemInstance::ApplyStats(const UsableItemData& data) {
  const NewStats oldStats = std::exchange(stats_, MakeStats(data));
  if (!activeEffects_) return;
  activeEffects_->RemoveStats(*oldStats);
  activeEffects_->AddStats(stats_);
}

int UsableItemInstance::MaximumDurability() const {
  return stats_ ? Engine::ToInteger(stats_->MaximumDurability()) : 0;
}
int UsableItemInstance::DurabilityLostByHit() const {
  return stats_ ? Engine::ToInteger(stats_->DurabilityLostByHit()) : 0;
}
int UsableItemInstance::DurabilityThreshold() const {
  return stats_ ? Engine::ToInteger(stats_->DurabilityThreshold()) : 0;
}

const GameplayTagCollection& UsableItemInstance::GetGameplayTags() const {
  if (instanceTags_.Length() > 0) return instanceTags_;
  const UsableItemData* data = Data();
  return data ? data->GameplayTags() : GameplayTagCollection::Empty;
}

std::vector<std::string> UsableItemInstance::IDsOf(const GameplayEffects::GameplayEffectList& effects) {
  std::vector<std::string> ids;
  for (const auto& effect : effects) ids.push_back(effect->ID);
  return ids;
}

void UsableItemInstance::GenerateEffects(const MetaDataManagerComponent& metaData) {
  if (!effectIds_.empty()) return;
  effectIds_ = GetDefaultPerksIds();
  const UsableItemData& data = *BoundData();
  if (data.PerksList().empty()) return;

  instanceTags_.AddTags(data.GameplayTags());
  if (data.RandomGameplayTags().Length() > 0) {
    instanceTags_.AddTag(SequenceExtensions::RandomElement(data.RandomGameplayTags()));
  }
  for (const std::string& id : data.PerksList()) {
    const PerkData* perks =
        FindRow(metaData.PerksData, [&](const PerkData& row) { return row.ID() == Engine::Trim(id); });
    if (perks && perks->TagRequirements().RequirementsMet(GetGameplayTags())) ChoosePerk(*perks);
  }
}

// "3Sharp2" and "Sharp" are grades of one perk.
static std::string_view TrimEffectId(std::string_view id) {
  constexpr std::string_view digits = "0123456789";
  id.remove_prefix(std::min(id.find_first_not_of(digits), id.size()));
  return id.substr(0, id.find_last_not_of(digits) + 1);
}

void UsableItemInstance::ChoosePerk(const PerkData& perks) {
  std::vector<std::string> choice = perks.Perks();
  std::erase_if(choice, [&](const std::string& id) {
    return std::find(effectIds_.begin(), effectIds_.end(), TrimEffectId(id)) != effectIds_.end();
  });
  if (!choice.empty()) effectIds_.push_back(SequenceExtensions::RandomElement(choice));
}

void UsableItemInstance::ApplyGameplayEffects(const MetaDataManagerComponent& metaData) {
  if (activeEffects_) {
    activeEffects_->RemoveAllEffects();
    activeEffects_->RemoveAllTags();
  } else {
    activeEffects_ = std::make_unique<GameplayEffects::ActiveEffectsContainer>(ID());
    activeEffects_->AddStats(stats_);
  }
  equipEffectsToMySelf_.clear();
  equipEffectsToOwner_.clear();
  equipEffectsToTarget_.clear();
  for (const std::string& chosenId : effectIds_) {
    const std::string id = Engine::Replace(chosenId, " ", "");
    if (const GameplayEffectData* data = metaData.GetGameplayEffectData(id)) {
      AddEquipEffect(*data);
    } else {
      Engine::Log::Error("Cannot found the GameplayEffectData with effectID:[{0}]", id);
    }
  }
  ApplyGameplayEffectsToMySelf();
}

// A row that doesn't say whom its effect concerns must not cost the item, or the save that it is read from.
void UsableItemInstance::AddEquipEffect(const GameplayEffectData& data) {
  const std::shared_ptr<GameplayEffects::GameplayEffect> effect = GameplayEffects::GameplayEffect::FromData(data);
  switch (data.EffectApplyTo()) {
    case EGameplayEffectApplyTo::Self:
      return equipEffectsToMySelf_.push_back(effect);
    case EGameplayEffectApplyTo::Owner:
      return equipEffectsToOwner_.push_back(effect);
    case EGameplayEffectApplyTo::Target:
      return equipEffectsToTarget_.push_back(effect);
    default:
      Engine::Log::Error("{0} has an invalid EGameplayEffectApplyTo:[{1}]", data.ID(), data.EffectApplyTo());
  }
}

// An effect may ask for stats that items don't have. That must not cost the item either.
void UsableItemInstance::ApplyGameplayEffectsToMySelf() {
  for (const auto& effect : GameplayEffectList(equipEffectsToMySelf_)) {
    const auto application = EffectContext::Create(effect, nullptr, this, stats_);
    try {
      activeEffects_->ApplyEffect(application);
    } catch (const std::exception&) {
      Engine::Log::Error("{0} can't have the effect {1}: {2}", ID(), effect->ID, Engine::CaughtErrorText());
      activeEffects_->RemoveEffect(application);
    }
  }
  activeEffects_->AddLooseTags(BoundData()->GameplayTags());
}

// Whoever hears of an application may change this item, so the effects are a list of their own.
UsableItemInstance::EffectApplications UsableItemInstance::ApplyAll(GameplayEffects::GameplayEffectList effects,
                                                                    GameplayEffects::ActiveEffectsContainer& host,
                                                                    Engine::GameObject* instigator) {
  EffectApplications accepted;
  for (const auto& effect : effects) {
    auto application = host.ApplyEffect(GameplayEffects::EffectContext::Create(effect, instigator, this, stats_));
    if (application) accepted.push_back(std::move(application));
  }
  return accepted;
}

// Whoever equips what is equipped already gets its effects anew, not twice.
void UsableItemInstance::ApplyGameplayEffectToOwner(GameplayEffects::ActiveEffectsContainer& activeEffects,
                                                    Engine::GameObject* owner) {
  if (durability_ < 1) return;
  RemoveGameplayEffectFromOwner();
  ownerApplications_ = ApplyAll(equipEffectsToOwner_, activeEffects, owner);
}

void UsableItemInstance::RemoveGameplayEffectFromOwner() {
  for (const auto& application : std::exchange(ownerApplications_, {})) {
    auto* owner = application->Target ? application->Target->Get<GameplayEffects::IActiveEffectsComponent>() : nullptr;
    if (owner && owner->ActiveEffects()) owner->ActiveEffects()->RemoveEffect(application);
  }
}

static bool HasInfiniteEffect(const GameplayEffects::GameplayEffectList& effects) {
  return std::any_of(effects.begin(), effects.end(), [](const auto& effect) {
    return effect->DurationPolicy == GameplayEffects::GameplayEffectDurationPolicy::Infinite;
  });
}

UsableItemInstance::EffectApplications UsableItemInstance::ApplyGameplayEffectToTarget(
    GameplayEffects::ActiveEffectsContainer& activeEffects, Engine::GameObject* instigator) {
  std::erase_if(hits_, [](const Hits& hits) { return !hits.Target; });
  if (HasInfiniteEffect(equipEffectsToTarget_) && FindHits(activeEffects) != hits_.end()) return {};
  EffectApplications accepted = ApplyAll(equipEffectsToTarget_, activeEffects, instigator);
  auto hits = FindHits(activeEffects);
  if (hits == hits_.end()) hits = hits_.insert(hits, {activeEffects, {}});
  hits->Applications.insert(hits->Applications.end(), accepted.begin(), accepted.end());
  return accepted;
}

void UsableItemInstance::RemoveGameplayEffectFromTarget(GameplayEffects::ActiveEffectsContainer& activeEffects) {
  const auto hits = FindHits(activeEffects);
  if (hits == hits_.end()) return;
  const EffectApplications applications = std::move(hits->Applications);
  hits_.erase(hits);
  for (const auto& application : applications) activeEffects.RemoveEffect(application);
}

std::vector<UsableItemInstance::Hits>::iterator UsableItemInstance::FindHits(
    GameplayEffects::ActiveEffectsContainer& activeEffects) {
  return std::find_if(hits_.begin(), hits_.end(), [&](const Hits& hits) { return hits.Target == &activeEffects; });
}

}  // namespace Game
