/*
 * Turns the bound record and the saved choices into stats, tags and effects. InitializeData calls
 * ApplyStats, GenerateEffects and ApplyGameplayEffects in this order. The effect IDs and instance
 * tags last, while the effect objects are built anew from them on each run. Effects on the stack
 * itself are applied at once; those for the holder and the target wait in granted_ until somebody
 * equips the stack or hits with it.
 */
#include <algorithm>
#include <utility>

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "game/core/sequences/sequence_extensions.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/records/items/perk_data.h"
#include "game/data/tables/effect_tables.h"
#include "game/data/tables/item_tables.h"
#include "game/effects/active_effects_container.h"
#include "game/effects/gameplay_effect_data.h"
#include "game/effects/stats/item_gameplay_stats.h"
#include "game/items/usable_item_instance.h"

// The stats and tags of a stack, and the effects that it chooses once.
namespace Game {

using GameplayEffects::EffectContext;
using GameplayEffects::GameplayEffectList;
using GameplayEffects::GameplayTagCollection;

std::shared_ptr<GameplayEffects::GameplayStatCollection> UsableItemInstance::GetGameplayStats() const {
  return stats_;
}

UsableItemInstance::ItemStats UsableItemInstance::MakeStats(const UsableItemData& data) const {
  return std::make_shared<GameplayEffects::UsableItemGameplayStats>(data);
}

// The set stays the same object, for those who hold it or listen to it. The effects on the stack work on the new
// values.
void UsableItemInstance::ApplyStats(const UsableItemData& data) {
  const ItemStats fresh = MakeStats(data);
  if (stats_) {
    // Only the stats of the fresh set are visited. One that the new record doesn't bring stays in
    // the old set with the value it had.
    for (const auto& [stat, value] : fresh->Own()) {
      if (!stats_->Contains(stat)) stats_->CreateStat(stat, value.Base);
      stats_->InitializeStat(stat, value.Base);
    }
  } else {
    stats_ = fresh;
  }
  // On the first run there is no container yet; ApplyGameplayEffects makes it and adds the stats
  // itself.
  if (activeEffects_) activeEffects_->AddStats(stats_);
}

int UsableItemInstance::MaximumDurability() const {
  // Without stats the maximum is 0, which RemainingDurabilityInPurcent takes as nothing left.
  return stats_ ? Engine::ToInteger(stats_->MaximumDurability()) : 0;
}
int UsableItemInstance::DurabilityLostByHit() const {
  return stats_ ? Engine::ToInteger(stats_->DurabilityLostByHit()) : 0;
}
int UsableItemInstance::DurabilityThreshold() const {
  return stats_ ? Engine::ToInteger(stats_->DurabilityThreshold()) : 0;
}

const GameplayTagCollection& UsableItemInstance::GetGameplayTags() const {
  // The stack's own tags replace those of the record and aren't joined with them here.
  // GenerateEffects therefore copies the record's tags into them first.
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
  // IDs that were loaded, copied or chosen at an earlier level are kept, so an upgrade doesn't
  // draw other perks.
  if (!effectIds_.empty()) return;
  effectIds_ = GetDefaultPerksIds();
  const UsableItemData& data = *BoundData();
  // Without a perk list the instance tags stay as they are; when there are none, GetGameplayTags
  // goes on answering with the record's.
  if (data.PerksList().empty()) return;

  instanceTags_.AddTags(data.GameplayTags());
  // The random tag has to be there before the loop, because the rows below test their requirements
  // against the tags of this stack.
  if (data.RandomGameplayTags().Length() > 0) {
    instanceTags_.AddTag(SequenceExtensions::RandomElement(data.RandomGameplayTags()));
  }
  // A row gives one effect at most. One that isn't found, or whose requirements aren't met, is
  // passed over.
  for (const std::string& id : data.PerksList()) {
    const PerkData* perks =
        FindRow(metaData.Items.PerksData, [&](const PerkData& row) { return row.ID() == Engine::Trim(id); });
    if (perks && perks->TagRequirements().RequirementsMet(GetGameplayTags())) ChoosePerk(*perks);
  }
}

// "3Sharp2" and "Sharp" are grades of one perk.
static std::string_view TrimEffectId(std::string_view id) {
  constexpr std::string_view digits = "0123456789";
  // From "3Sharp2" this leaves "Sharp2", and the next line "Sharp". When all are digits, the
  // search finds nothing, min() limits the cut to the whole text, and the result is empty.
  id.remove_prefix(std::min(id.find_first_not_of(digits), id.size()));
  return id.substr(0, id.find_last_not_of(digits) + 1);
}

void UsableItemInstance::ChoosePerk(const PerkData& perks) {
  // A copy, since candidates are struck out below and the record is shared.
  std::vector<std::string> choice = perks.Perks();
  std::erase_if(choice, [&](const std::string& id) {
    return std::ranges::find(effectIds_, TrimEffectId(id)) != effectIds_.end();
  });
  // When no candidate is left, the row grants nothing, and no random element is asked of an empty
  // list.
  if (!choice.empty()) effectIds_.push_back(SequenceExtensions::RandomElement(choice));
}

void UsableItemInstance::ApplyGameplayEffects(const MetaDataManagerComponent& metaData) {
  // The container is kept and only emptied, so a pointer that ActiveEffects() gave out before
  // stays valid when the record changes.
  if (activeEffects_) {
    activeEffects_->RemoveAllEffects();
    activeEffects_->RemoveAllTags();
  } else {
    activeEffects_ = std::make_unique<GameplayEffects::ActiveEffectsContainer>(ID());
    activeEffects_->AddStats(stats_);
  }
  // The lists are filled again from all IDs below. Without clearing them, each new record would
  // add every effect once more.
  equipEffectsToMySelf_.clear();
  granted_.ToOwner.clear();
  granted_.ToTarget.clear();
  for (const std::string& chosenId : effectIds_) {
    // Spaces inside go, too: "Sharp 2" is looked up as "Sharp2". The saved ID isn't changed.
    const std::string id = Engine::Replace(chosenId, " ", "");
    if (const GameplayEffectData* data = metaData.Effects.GetGameplayEffectData(id)) {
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
      return granted_.ToOwner.push_back(effect);
    case EGameplayEffectApplyTo::Target:
      return granted_.ToTarget.push_back(effect);
    default:
      Engine::Log::Error("{0} has an invalid EGameplayEffectApplyTo:[{1}]", data.ID(), data.EffectApplyTo());
  }
}

// An effect may ask for stats that items don't have. That must not cost the item either.
void UsableItemInstance::ApplyGameplayEffectsToMySelf() {
  // The loop runs over a copy of the list, so it stays valid even if applying an effect leads to a
  // change of the member.
  for (const auto& effect : GameplayEffectList(equipEffectsToMySelf_)) {
    // Made outside the try block, because the handler needs the same application to take it back.
    const auto application = EffectContext::Create(effect, nullptr, this);
    try {
      activeEffects_->ApplyEffect(application);
    } catch (const std::exception&) {
      Engine::Log::Error("{0} can't have the effect {1}: {2}", ID(), effect->ID, Engine::CaughtErrorText());
      activeEffects_->RemoveEffect(application);
    }
  }
  // RemoveAllTags has emptied a container that is used again, so the record's tags are added on
  // each run.
  activeEffects_->AddLooseTags(BoundData()->GameplayTags());
}

void UsableItemInstance::ApplyGameplayEffectToOwner(GameplayEffects::ActiveEffectsContainer& activeEffects,
                                                    Engine::GameObject* owner) {
  // Only the durability counts here. Whether the item can break at all isn't asked.
  if (durability_ > 0) granted_.ApplyToOwner(activeEffects, owner);
}

}  // namespace Game
