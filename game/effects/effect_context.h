#pragma once

#include <memory>

#include "engine/base/guid.h"
#include "engine/scene/game_object.h"
#include "game/effects/gameplay_effect.h"
#include "game/effects/stats/gameplay_stat_collection.h"

namespace Game::GameplayEffects {

// One application of an effect: who caused it, what it may read of the source, and which target received it.
//
// It knows itself by its unique ID. A copy is the same application, a clone is another one.
class EffectContext {
 public:
  explicit EffectContext(std::shared_ptr<const GameplayEffect> effect)
      : Effect(std::move(effect)), UniqueID(Engine::Guid::New()) {}
  EffectContext(const EffectContext& application);  // with no context tags yet
  virtual ~EffectContext() = default;
  std::shared_ptr<EffectContext> Clone() const;

  // The causer is what applies the effect: a weapon's item, a component, an effect host; the instigator if it is left
  // out. What the effect reads of its source comes from the causer, else from the instigator, unless it is given.
  static std::shared_ptr<EffectContext> Create(std::shared_ptr<const GameplayEffect> effect,
                                               Engine::GameObject* instigator,
                                               Engine::Referable* effectCauser = nullptr,
                                               std::shared_ptr<GameplayStatCollection> sourceStats = nullptr,
                                               const GameplayTagCollection& sourceTags = GameplayTagCollection::Empty);

  std::shared_ptr<const GameplayEffect> Effect;
  Engine::Guid UniqueID;
  Engine::Ref<Engine::GameObject> Instigator;
  Engine::Ref<Engine::Referable> EffectCauser;
  std::shared_ptr<GameplayStatCollection> SourceStats;  // can be missing
  GameplayTagCollection SourceTags;
  GameplayTagCollection ContextTags;  // what calculations found out, such as "DamageResult.Critical"

  // Set by the host that accepts the application. The tags are those that the host has at any time.
  Engine::Ref<Engine::GameObject> Target;
  std::shared_ptr<GameplayStatCollection> TargetStats;
  std::shared_ptr<const GameplayTagCollection> TargetTags;

  friend bool operator==(const EffectContext& a, const EffectContext& b) { return a.UniqueID == b.UniqueID; }
};

std::string ToText(const EffectContext& context);

}  // namespace Game::GameplayEffects
