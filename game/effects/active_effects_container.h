#pragma once

#include "game/effects/events/gameplay_event_handler.h"
#include "game/effects/gameplay_cue_handler_component.h"
#include "game/effects/internal/effect_aggragator.h"
#include "game/effects/internal/timed_effects.h"

namespace Game::GameplayEffects {

GAME_ENUM(EffectEventType, Invalid, Added, Removed, PeriodicApplication)

struct EffectEventArgs {
  EffectEventType EventType;
  std::shared_ptr<EffectContext> EffectSpec;
};

// Times are seconds of the effect that grants the tag; 0 without one.
struct GameplayTagEvent {
  GameplayTag Tag;
  float Elapsed = 0;
  float Duration = 0;
};

// The effect host of an object or an item: its stats, its tags, and the effects at work on them.
//
// Its owner ticks it. Whoever listens may apply and remove effects in the middle of a notification.
class ActiveEffectsContainer final : public IGameplayStatProvider,
                                     public IGameplayTagProvider,
                                     public IGameplayEventHandler {
 public:
  explicit ActiveEffectsContainer(Engine::GameObject& owner) : owner_(owner), name_(owner.Name) {}
  explicit ActiveEffectsContainer(std::string name) : name_(std::move(name)) {}

  void SetAsTarget(EffectContext& context);
  // Answers the application, or none when the host's tags don't allow the effect.
  std::shared_ptr<EffectContext> ApplyEffect(std::shared_ptr<EffectContext> context);
  // False, and nothing changes, when the host doesn't hold the application: it was instant, refused, or has ended.
  bool RemoveEffect(std::shared_ptr<EffectContext> context);
  void RemoveAllEffects();  // the tags that they granted stay, see RemoveAllTags

  // The host finds the stats of all collections that it was given.
  void AddStats(std::shared_ptr<GameplayStatCollection> stats);
  void RemoveStats(const GameplayStatCollection& stats) { target_->RemoveStatCollection(stats); }

  // Tags that no effect grants.
  void AddLooseTag(const GameplayTag& tag);
  void RemoveLooseTag(const GameplayTag& tag);
  template <class Tags>
  void AddLooseTags(const Tags& tags) {
    for (const GameplayTag& tag : std::vector<GameplayTag>(tags.begin(), tags.end())) AddLooseTag(tag);
  }
  template <class Tags>
  void RemoveLooseTags(const Tags& tags) {
    for (const GameplayTag& tag : std::vector<GameplayTag>(tags.begin(), tags.end())) RemoveLooseTag(tag);
  }
  void RemoveAllTags() { tags_->Clear(); }  // tells nobody

  bool HasAnyTag(const GameplayTagCollection& tags) const { return tags_->HasAny(tags); }
  bool HasAllTags(const GameplayTagCollection& tags) const { return tags_->HasAll(tags); }
  bool HasTag(const GameplayTag& tag) const { return tags_->HasTag(tag); }
  bool HasTagExact(const GameplayTag& tag) const { return tags_->HasTagExact(tag); }

  void Update();  // by the time of the frame
  void UpdateWithTimeDelta(float timeStep);

  std::shared_ptr<GameplayStatCollection> GetGameplayStats() const override { return target_; }
  const GameplayTagCollection& GetGameplayTags() const override { return *tags_; }
  void OnGameplayEvent(Engine::GameObject* instigator, const GameplayEventData& gameplayEvent) override;

  const std::string& Name() const { return name_; }
  Engine::GameObject* Owner() const { return owner_.Get(); }

  Engine::Event<const EffectEventArgs&> OnEffectAdded;  // effects that last, also when they only renewed another
  Engine::Event<const EffectEventArgs&> OnEffectRemoved;
  Engine::Event<const EffectEventArgs&> OnPeriodicEffectApplied;
  Engine::Event<const PostEffectEventArgs&> OnPostEffectStatChanged;  // recomputed; the value can be the same
  Engine::Event<const GameplayTagEvent&> OnTagApplied;                // by the first who applies it
  Engine::Event<const GameplayTagEvent&> OnTagUpdated;                // its time was renewed
  Engine::Event<const GameplayTagEvent&> OnTagRemoved;                // by the last
  Engine::Event<const GameplayTagEvent&> OnCueApplied;                // the same for tags below "Cue"
  Engine::Event<const GameplayTagEvent&> OnCueUpdated;
  Engine::Event<const GameplayTagEvent&> OnCueRemoved;

 private:
  void AddLastingEffect(const std::shared_ptr<EffectContext>& context);
  void ApplyPeriodicEffect(std::shared_ptr<EffectContext> context);
  void UpdateStats(const std::shared_ptr<EffectContext>& context, const AffectedStatCollection& affected);
  void UpdateAffectedStatsByTag(const GameplayTag& tag);
  std::shared_ptr<EffectContext> CreateSelfContext();

  void AddEffectTags(EffectContext& context);
  void RemoveEffectTags(EffectContext& context);
  void ProcessTagEventAdded(const GameplayTag& tag);
  void ProcessTagEventUpdated(const GameplayTag& tag);
  void ProcessTagEventRemoved(const GameplayTag& tag);
  GameplayTagEvent EstimateTagProgress(const GameplayTag& tag) const;
  template <class Call>
  void TellCueHandlers(Call call);

  Engine::Ref<Engine::GameObject> owner_;  // none for an item's host
  std::string name_;
  std::shared_ptr<GameplayStatCollection> target_ = std::make_shared<GameplayStatCollection>();
  std::shared_ptr<GameplayTagApplications> tags_ = std::make_shared<GameplayTagApplications>();
  Internal::EffectAggragator activeEffects_;
  Internal::PeriodicEffectContainer periodicEffects_;
  Internal::DurationEffectContainer durationEffects_;
  std::vector<Engine::Guid> grantingTags_;  // once for each time that an application has granted its tags here
  CueHandlers cueHandlers_;
};

std::string ToText(const ActiveEffectsContainer& host);

}  // namespace Game::GameplayEffects
