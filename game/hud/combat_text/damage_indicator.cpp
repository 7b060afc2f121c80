/*
 * Turns the damage events of a character into floating texts at the place of this object.
 * OnCreated subscribes UpdateIndicator to the character's health; there the first damage type
 * selects a row of colours and sizes, and the hit becomes either a word or its amount. For a word,
 * SetNextLabelTag has to run before each SpawnLabel, which takes the tag out of nextLabelTag_ and
 * uses it unchecked.
 */
#include "game/hud/combat_text/damage_indicator.h"

#include "engine/base/colors.h"
#include "game/characters/character/character_component.h"
#include "game/characters/health/health_component.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/effect_tables.h"
#include "game/effects/gameplay_damage_data.h"
#include "game/effects/tags/drovask_tags.h"

namespace Game {

// The character has to be set by now. Without it, or without its health, nothing is subscribed and
// nothing tries again later.
void DamageIndicator::OnCreated() {
  HealthComponent* health = characterComponent ? characterComponent->Health() : nullptr;
  if (health) health->DamageReceivedEvent.Subscribe<&DamageIndicator::UpdateIndicator>(*this);
}

bool DamageIndicator::UpdateIndicator(const DamageReceivedEventArgs& args) {
  // The length is checked before the first type is read below.
  if (!textRendererParticleSystem || args.DamageType().Length() == 0) return false;
  const GameplayDamageData* data = GetDamageData(args.DamageType()[0]);
  // The row is needed even for a word, which takes its looks from another one: a damage type
  // without a row shows nothing at all.
  if (!data) return false;
  if (const std::string label = GetIndicatorLabel(args); !label.empty()) {
    SetNextLabelTag(args);
    return SpawnLabel(label);
  }
  // Comes after the words, since a miss or a resisted hit may well have an amount of 0 and still
  // has something to show.
  if (args.Amount <= 0) return false;
  SpawnAmountByDamageSeverity(*data, args);
  return true;
}

void DamageIndicator::SetNextLabelTag(const DamageReceivedEventArgs& args) {
  // All that isn't a miss gets the tag for resisting, which is right because the caller comes here
  // only with one of the two.
  nextLabelTag_ = args.IsMiss() ? &DrovaskTags::DamageResult::Miss : &DrovaskTags::DamageResult::LevelResist;
}

bool DamageIndicator::SpawnLabel(const std::string& label) {
  // The exchange leaves null behind, so a tag serves for one label.
  const GameplayDamageData* data = GetDamageData(*std::exchange(nextLabelTag_, nullptr));
  if (!data) return false;
  textRendererParticleSystem->SpawnParticle(Object().Transform.Position(), label,
                                            GetDamageColorFromHex(data->NormalColor()), data->NormalScale());
  return true;
}

void DamageIndicator::SpawnAmountByDamageSeverity(const GameplayDamageData& data,
                                                  const DamageReceivedEventArgs& args) const {
  const auto spawn = [&](const std::string& color, float scale) {
    // The hit goes along so that the renderer can choose a particle system by it and mark a
    // critical amount.
    textRendererParticleSystem->SpawnParticle(Object().Transform.Position(), args.Amount, GetDamageColorFromHex(color),
                                              scale, &args);
  };
  if (!HasSpecialDamage(args)) return spawn(data.NormalColor(), data.NormalScale());
  // Tested before critical, so a hit that is both looks glancing.
  if (args.IsGlancingHit()) return spawn(data.GlancingColor(), data.GlancingScale());
  spawn(data.CriticalColor(), data.CriticalScale());
}

std::string DamageIndicator::GetIndicatorLabel(const DamageReceivedEventArgs& args) {
  return args.IsMiss() ? "Miss" : args.IsResist() ? "Resist" : "";
}

GameplayDamageData* DamageIndicator::GetDamageData(const GameplayEffects::GameplayTag& tag) {
  return MetaData().Effects.GetGameplayDamageDataByTag(tag, /*exactMatch=*/false);
}

Engine::Color DamageIndicator::GetDamageColorFromHex(const std::string& hex) {
  // The tables hold the digits alone: "FF0000" is parsed as "#FF0000".
  return Engine::ParseColor("#" + hex).value_or(Engine::Color{});
}

bool DamageIndicator::HasSpecialDamage(const DamageReceivedEventArgs& args) {
  return args.IsCriticalHit() || args.IsGlancingHit();
}

}  // namespace Game
