/*
 * Turns one application of an effect into bytes for another player and back again. The effect
 * itself crosses as its ID and is rebuilt from the receiver's own table row, objects cross as view
 * IDs and tags as hashes. Nothing in the data names its fields, so Serialize and Deserialize must
 * go through them in the same order. When Deserialize refuses an application, it stops where it is
 * and leaves the rest unread.
 */
#include "game/effects/effect_context_network.h"

#include <cmath>

#include "game/core/global_components_accessor.h"
#include "game/core/serialization/serialization_helper.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/effect_tables.h"
#include "game/effects/active_effects_component.h"
#include "game/effects/active_effects_container.h"
#include "game/effects/internal/effect_evaluation.h"
#include "game/effects/tags/gameplay_tags.h"

namespace Game::GameplayEffects {

// Writes none for a null object or when there is no room service. Deserialize refuses an
// application whose instigator or target arrives like that.
static void WriteObject(Engine::BinaryWriter& writer, const Engine::Ref<Engine::GameObject>& object) {
  const auto* views = GlobalComponentsAccessor::GetGlobalComponent<INetworkViews>();
  writer.Write(static_cast<int32_t>(views && object ? views->GetViewID(*object) : INetworkViews::none));
}

static Engine::GameObject* ReadObject(Engine::BinaryReader& reader) {
  const int32_t viewID = reader.Read<int32_t>();
  const auto* views = GlobalComponentsAccessor::GetGlobalComponent<INetworkViews>();
  return views && viewID != INetworkViews::none ? views->FindObject(viewID) : nullptr;
}

// Of the source's stats, those that the effect reads.
static void WriteSourceStats(Engine::BinaryWriter& writer, const EffectContext& context) {
  std::vector<GameplayStatData> sent;
  if (context.SourceStats) {
    for (const GameplayStat stat : Internal::GetCapturedSourceStats(*context.Effect)) {
      if (const GameplayStatData* held = context.SourceStats->Find(stat)) sent.push_back(*held);
    }
  }
  // Counted after the filter, since a stat that the source lacks is not sent: three captured stats
  // of which two are found give a count of 2.
  writer.Write(static_cast<int32_t>(sent.size()));
  for (const GameplayStatData& stat : sent) {
    writer.Write(static_cast<int32_t>(stat.Stat));
    writer.Write(stat.Base);
    writer.Write(stat.Current);
  }
}

// None when a stat stands twice.
static std::shared_ptr<GameplayStatCollection> ReadSourceStats(Engine::BinaryReader& reader) {
  auto stats = std::make_shared<GameplayStatCollection>();
  // A count of zero or less gives an empty collection, which is a valid answer and differs from
  // none.
  for (int32_t left = reader.Read<int32_t>(); left > 0; --left) {
    const auto stat = static_cast<GameplayStat>(reader.Read<int32_t>());
    const float base = reader.Read<float>();
    const float current = reader.Read<float>();
    if (stats->Contains(stat)) return nullptr;
    // Both numbers are read by now, so leaving the stat out keeps the reader at the start of the
    // next one. A Damage of NaN is dropped here, and IsSoundDamage then refuses an effect that
    // reads it.
    if (!std::isfinite(base) || !std::isfinite(current)) continue;
    stats->CreateStat(stat, base);
    stats->InitializeStat(stat, base, current);
  }
  return stats;
}

// An honest peer sends the damage that the effect deals, with all that it takes to work it out, and never heals by it.
static bool IsSoundDamage(const GameplayEffect& effect, const GameplayStatCollection& source) {
  const AffectedStatCollection read = Internal::GetCapturedSourceStats(effect);
  if (std::ranges::find(read, GameplayStat::Damage) == read.end()) return true;
  // CriticalChance alone may be absent. The loop also makes sure that Damage is there before it is
  // indexed below.
  for (const GameplayStat stat : read) {
    if (stat != GameplayStat::CriticalChance && !source.Contains(stat)) return false;
  }
  return source[GameplayStat::Damage].Base >= 0 && source[GameplayStat::Damage].Current >= 0;
}

static void WriteTags(Engine::BinaryWriter& writer, const GameplayTagCollection& tags) {
  writer.Write(static_cast<int32_t>(tags.Length()));
  for (const GameplayTag& tag : tags) writer.Write(tag.UniqueHash());
}

static GameplayTagCollection ReadTags(Engine::BinaryReader& reader) {
  GameplayTagCollection tags;
  for (int32_t left = reader.Read<int32_t>(); left > 0; --left) {
    // A hash without a known tag is skipped and doesn't spoil the rest.
    if (const GameplayTag tag = GameplayTags::FindTag(reader.Read<int32_t>())) tags.AddTag(tag);
  }
  return tags;
}

void EffectContextNetwork::Serialize(const EffectContext& context, Engine::BinaryWriter& writer) {
  writer.Write(std::string_view(context.Effect->ID));
  SerializationHelper::Write(writer, context.UniqueID);
  WriteObject(writer, context.Instigator);
  WriteObject(writer, context.Target);
  WriteSourceStats(writer, context);
  WriteTags(writer, context.SourceTags);
  WriteTags(writer, context.ContextTags);
}

std::shared_ptr<EffectContext> EffectContextNetwork::Deserialize(Engine::BinaryReader& reader) {
  const auto* metaData = FindMetaData();
  const GameplayEffectData* data = metaData ? metaData->Effects.GetGameplayEffectData(reader.ReadText()) : nullptr;
  if (!data) return nullptr;
  const Engine::Guid uniqueID = SerializationHelper::ReadGuid(reader);
  Engine::GameObject* instigator = ReadObject(reader);
  if (!instigator) return nullptr;
  Engine::GameObject* target = ReadObject(reader);
  auto* hostOwner = target ? target->Get<IActiveEffectsComponent>() : nullptr;
  ActiveEffectsContainer* host = hostOwner ? hostOwner->ActiveEffects() : nullptr;
  if (!host) return nullptr;

  const auto sourceStats = ReadSourceStats(reader);
  const auto effect = GameplayEffect::FromData(*data);
  if (!sourceStats || !IsSoundDamage(*effect, *sourceStats)) return nullptr;
  const GameplayTagCollection sourceTags = ReadTags(reader);
  // The stats are not null here, even when empty, so Create takes them as given. The causer is not
  // sent, so the instigator stands in for it.
  auto context = EffectContext::Create(effect, instigator, nullptr, sourceStats, sourceTags);
  context->ContextTags = ReadTags(reader);
  // Replaces the ID that Create made, so that this application compares equal to the sender's.
  context->UniqueID = uniqueID;
  host->SetAsTarget(*context);
  // Comes after SetAsTarget, so that the object from the data stands, whatever the host has set.
  context->Target = target;
  return context;
}

std::vector<uint8_t> EffectContextNetwork::SerializeToBytes(const EffectContext& context) {
  Engine::BinaryWriter writer;
  Serialize(context, writer);
  return writer.Bytes();
}

std::shared_ptr<EffectContext> EffectContextNetwork::DeserializeFromBytes(std::span<const uint8_t> bytes) {
  Engine::BinaryReader reader(bytes);
  return Deserialize(reader);
}

}  // namespace Game::GameplayEffects
