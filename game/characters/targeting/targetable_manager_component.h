#pragma once

#include <memory>
#include <vector>

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/characters/targeting/target_query.h"

namespace Game {

// Knows all that can be aimed at in a level, in the order in which it came. A target matches when it has any of the
// classes that are asked for, and its object is active; of equally near ones, the first wins.
class TargetableManagerComponent : public Engine::Component {
 public:
  Engine::Event<ITargetable&> TargetRegistered;
  Engine::Event<ITargetable&> TargetUnregistered;  // before it leaves, and also for one that wasn't there
  Engine::Event<ITargetable&> UpdateTargets;       // it has got a new class
  Engine::Event<Engine::GameObject&> InteractionTriggered;

  void RegisterTarget(ITargetable& target);
  bool UnregisterTarget(ITargetable& target);
  void UpdateTarget(ITargetable& target) { UpdateTargets.Raise(target); }
  void ForgetSelections() { selections_.clear(); }  // after a change of a target's classes, life or activity
  void interactionTriggered(Engine::GameObject& tapped) { InteractionTriggered.Raise(tapped); }

  //   for (ITargetable* target : registry->GetTargetsOfClasses(TargetClass::Enemy))
  TargetQuery GetRegisteredTargets() const;
  TargetQuery GetTargetsOfClasses(TargetClass classes) const;  // the living
  TargetQuery GetTargetsOfClassesEvenDead(TargetClass classes) const;
  TargetQuery GetEnemyHaveAggro() const;

  ITargetable* GetFirstTargetOfClasses(TargetClass classes) const;
  ITargetable* GetRandomTarget(TargetClass classes) const;
  ITargetable* GetClosestTargetOfClasses(Engine::Vector3 position, TargetClass classes) const;
  ITargetable* GetClosestTargetOfClassesEvenDead(Engine::Vector3 position, TargetClass classes) const;
  // Of those that still hold something and can be walked to.
  ITargetable* GetClosestTargetOfClassesEnable(Engine::Vector3 position, CharacterComponent* character,
                                               TargetClass classes) const;
  ITargetable* GetClosestEnemy(Engine::Vector3 position, bool shouldBeActif) const;  // with nothing in between
  ITargetable* GetClosestEnemyHasAggro(Engine::Vector3 position) const;

 private:
  void OnAdded() override;
  std::shared_ptr<TargetSelection> SelectionOf(TargetClass classes, TargetQuery::Test test) const;

  std::vector<Engine::Ref<ITargetable>> registeredTargets_;
  // Everybody asks in every frame, and for the same few classes: a crowd that looks for its prey doesn't walk the
  // crowd.
  struct KnownSelection {
    TargetClass Classes;
    TargetQuery::Test Test;
    std::shared_ptr<TargetSelection> Selection;
  };
  mutable std::vector<KnownSelection> selections_;
};

TargetableManagerComponent* FindTargetables();  // the latest that was created
TargetableManagerComponent& Targetables();

}  // namespace Game
