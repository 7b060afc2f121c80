/*
 * Gathers what one application of an effect needs to know: who caused it, with which stats and
 * tags, and on whom. Create fills in the source side, searching the causer first and the
 * instigator after it; the target isn't set there. Copying and Clone differ in what they carry
 * over, so the choice between them matters.
 */
#include "game/effects/effect_context.h"

#include "game/core/log/pretty_print.h"
#include "game/effects/combatant.h"

namespace Game::GameplayEffects {

// Leaves out ContextTags on purpose of the member list: a plain copy doesn't take over the
// results, such as Hit or Critical, that calculations put there. A new field must be added here by
// hand, or copies will lack it.
EffectContext::EffectContext(const EffectContext& application)
    : Effect(application.Effect),
      UniqueID(application.UniqueID),
      Instigator(application.Instigator),
      EffectCauser(application.EffectCauser),
      SourceStats(application.SourceStats),
      SourceTags(application.SourceTags),
      Target(application.Target),
      TargetStats(application.TargetStats),
      TargetTags(application.TargetTags) {}

// For a copy that goes on from the present state under its own identity: the constructor above
// brings over the old UniqueID and no ContextTags, so both are set afterwards.
std::shared_ptr<EffectContext> EffectContext::Clone() const {
  auto clone = std::make_shared<EffectContext>(*this);
  clone->UniqueID = Engine::Guid::New();
  clone->ContextTags = ContextTags;
  return clone;
}

// The thing itself, or the first component of its object that is such a provider.
template <class Provider>
static Provider* FindProvider(Engine::Referable* thing) {
  // The thing itself goes first, so a component with its own stats or tags takes precedence over
  // others on its object. A null thing fails all three casts and gives null.
  if (auto* provider = dynamic_cast<Provider*>(thing)) return provider;
  if (auto* component = dynamic_cast<Engine::Component*>(thing)) return component->Object().Get<Provider>();
  if (auto* object = dynamic_cast<Engine::GameObject*>(thing)) return object->Get<Provider>();
  return nullptr;
}

static std::shared_ptr<GameplayStatCollection> FindStats(Engine::Referable* causer, Engine::GameObject* instigator) {
  const auto* provider = FindProvider<IGameplayStatProvider>(causer);
  // The instigator is asked only when the causer has no provider. A provider that returns no stats
  // ends the search as well.
  if (!provider && instigator) provider = instigator->Get<IGameplayStatProvider>();
  return provider ? provider->GetGameplayStats() : nullptr;
}

std::shared_ptr<EffectContext> EffectContext::Create(std::shared_ptr<const GameplayEffect> effect,
                                                     Engine::GameObject* instigator, Engine::Referable* effectCauser,
                                                     std::shared_ptr<GameplayStatCollection> sourceStats,
                                                     const GameplayTagCollection& sourceTags) {
  // Without a separate causer the instigator counts as its own. Both may be null.
  Engine::Referable* causer = effectCauser ? effectCauser : instigator;
  auto context = std::make_shared<EffectContext>(std::move(effect));
  context->Instigator = instigator;
  context->EffectCauser = causer;
  // Stats given by the caller win, and no search is made.
  context->SourceStats = sourceStats ? std::move(sourceStats) : FindStats(causer, instigator);

  // Tags from the causer, the caller, the instigator's character and the effect are gathered in
  // one collection; none of them replaces another.
  GameplayTagCollection& tags = context->SourceTags;
  if (const auto* provider = FindProvider<IGameplayTagProvider>(causer)) tags.AddTags(provider->GetGameplayTags());
  tags.AddTags(sourceTags);
  if (const auto* character = instigator ? instigator->Get<ICombatant>() : nullptr) {
    tags.AddTags(character->GetCharacterTags());
  }
  // Read through the context because the effect parameter was moved from above. The effect must
  // not be null.
  tags.AddTags(context->Effect->EffectTags);
  return context;
}

std::string ToText(const EffectContext& context) {
  return Engine::Format("[{0} ({1}), Instigator={2}, Target={3}]", context.Effect->ID, context.UniqueID,
                        PrettyPrint(context.Instigator), PrettyPrint(context.Target));
}

}  // namespace Game::GameplayEffects
