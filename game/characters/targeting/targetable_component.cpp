/*
 * Keeps one object in the registry of targets and handles its highlight and the taps on it.
 * OnStarted registers it at once, after CharacterLoaded if its character is not ready, or through
 * RegisterLater while there is no registry. Death takes it out again unless it is a player or an
 * ally, and a revival brings back both registration and taps. The registry remembers its
 * selections, so a change that makes a target fit a question must be followed by ForgetSelections.
 */
#include "game/characters/targeting/targetable_component.h"

#include "engine/async/waits.h"
#include "engine/render/renderers/outline.h"
#include "game/characters/character/character_component.h"
#include "game/characters/health/health_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/core/game_layers.h"
#include "game/data/meta_data_manager_component.h"
#include "game/data/tables/presentation_tables.h"
#include "game/input/input_manager_component.h"
#include "game/presentation/outline/post_process_outline_component.h"
#include "game/weapons/consumables/consumable_icon_manager.h"

namespace Game {

// The object's own one, or else all below it.
template <class Outline>
static void FindOutlines(const Engine::GameObject& object, std::vector<Engine::Ref<Outline>>& outlines) {
  // References to destroyed outlines are dropped first, so a list that has lost them all is filled
  // anew, while one that still holds some is kept.
  std::erase(outlines, nullptr);
  if (!outlines.empty()) return;
  if (auto* own = object.Get<Outline>()) return outlines.push_back(own);
  for (Outline* outline : object.GetAllBelow<Outline>(Engine::GameObject::Which::All)) outlines.push_back(outline);
}

void TargetableComponent::OnEnabled() {
  if (targetableManager_) targetableManager_->ForgetSelections();  // which have only what was active
}

void TargetableComponent::OnStarted() {
  Object().SetLayer(GameLayers::Targetable);
  if (HealthComponent* health = Health()) {
    // Both stay subscribed after death, since UnregisterTarget leaves them alone; otherwise a
    // revival would go unheard.
    health->DeathEvent.Subscribe<&TargetableComponent::OnHealthDied>(*this);
    health->RevivedEvent.Subscribe<&TargetableComponent::OnHealthRevived>(*this);
  }
  ListenToTaps();

  auto* character = Object().Get<CharacterComponent>();
  if (character && !character->IsReady()) {
    character->CharacterLoaded.Subscribe<&TargetableComponent::RegisterTarget>(*this);
  } else {
    RegisterTarget();
  }
}

void TargetableComponent::OnDestroyed() {
  UnregisterTarget();
}

HealthComponent* TargetableComponent::Health() const {
  // Found on first use, as others may ask before OnStarted has run.
  if (!health_) health_ = Object().Get<HealthComponent>();
  return health_.Get();
}

bool TargetableComponent::IsDead() const {
  return !Health() || !Health()->Alive();
}

TargetableManagerComponent* TargetableComponent::TargetableManager() const {
  if (!targetableManager_) targetableManager_ = FindTargetables();
  return targetableManager_.Get();
}

void TargetableComponent::SetTargetClasses(TargetClass classes) {
  targetClasses = classes;
  // The field will do here: RegisterTarget fills it before it registers, so while it is empty
  // there is nothing to forget.
  if (targetableManager_) targetableManager_->ForgetSelections();
  UpdateTargetClass.Raise();
}

void TargetableComponent::AddNewTarget(TargetClass target) {
  // The classes change first, so that the registry sees the new ones in UpdateTarget.
  SetTargetClasses(targetClasses | target);
  if (TargetableManager()) TargetableManager()->UpdateTarget(*this);
}

void TargetableComponent::DeleteTarget(TargetClass target) {
  // Leaves while it still has its old classes, which listeners to TargetUnregistered can then
  // read.
  if (HasFlag(target, TargetClass::QuestObjective) && TargetableManager()) TargetableManager()->UnregisterTarget(*this);
  SetTargetClasses(static_cast<TargetClass>(static_cast<int32_t>(targetClasses) ^ static_cast<int32_t>(target)));
}

std::string_view TargetableComponent::TargetTypeString() const {
  using enum TargetClass;
  // The order decides for a target of several classes: a lootable enemy is an "Enemy". Toggle
  // looks up colors and widths by these names.
  if (IsAnyOf(Enemy)) return "Enemy";
  if (IsAnyOf(Ally | Wood | Stone | Iron | Chest | ShovelSpot | RopeSpot | Interactable | CampFire | Lootable)) {
    return "Interactable";
  }
  return IsAnyOf(Collectible) ? "Collectible" : "Neutral";
}

void TargetableComponent::RegisterTarget() {
  // The routine looks again in each frame and then calls this method once more, overrides
  // included.
  if (!TargetableManager()) return (void)StartRoutine(RegisterLater());
  TargetableManager()->RegisterTarget(*this);
  Toggle(!shouldBeInitialise);
}

Engine::Routine TargetableComponent::RegisterLater() {
  while (!TargetableManager()) co_await Engine::NextFrame{};
  RegisterTarget();
}

void TargetableComponent::UnregisterTarget() {
  if (TargetableManager()) TargetableManager()->UnregisterTarget(*this);
  if (auto* character = Object().Get<CharacterComponent>()) {
    // Otherwise a character that finishes loading later would register a target that has already
    // left.
    character->CharacterLoaded.Unsubscribe<&TargetableComponent::RegisterTarget>(*this);
  }
  StopListeningToTaps();
}

void TargetableComponent::OnHealthDied(HealthComponent&, const DamageReceivedEventArgs&) {
  // Raised before it leaves, so listeners still find it in the registry.
  OnDeath.Raise(*this);
  if (!IsAnyOf(TargetClass::Player | TargetClass::Ally)) return UnregisterTarget();
  if (TargetableManager()) TargetableManager()->ForgetSelections();
}

void TargetableComponent::OnHealthRevived() {
  // Needed even for those who never left: selections of the living that were made while it was
  // dead do not have it.
  RegisterTarget();
  ListenToTaps();
}

void TargetableComponent::Toggle(bool toggle) {
  if (auto* icon = Object().Get<ConsumableIconManager>()) icon->ChangeIcon(toggle);
  FindOutlines(Object(), OutlineList);
  FindOutlines(Object(), PostProcessOutlineList);
  const MetaDataManagerComponent* metaData = FindMetaData();
  // Without the tables the icon has changed already, but the outlines keep their looks.
  if (!metaData) return;

  const std::string_view type = toggle ? TargetTypeString() : "Neutral";
  for (const auto& outline : OutlineList) {
    outline->SetOutlineColor(metaData->Presentation.GetTargetColor(type));
    outline->SetOutlineWidth(metaData->Presentation.GetTargetWidth(type));
  }
  for (const auto& outline : PostProcessOutlineList) outline->SetColor(metaData->Presentation.GetTargetColor(type));
}

void TargetableComponent::ListenToTaps() {
  // Keeps it to one subscription however often this is called, at the start and after every
  // revival; with two, one tap would count double.
  StopListeningToTaps();
  InputManagerComponent* input = FindWorldInput();
  if (!input) return;
  input->OnColliderClick.Subscribe<&TargetableComponent::OnTapped>(*this);
  input->OnColliderHoldComplete.Subscribe<&TargetableComponent::OnTapped>(*this);
}

void TargetableComponent::StopListeningToTaps() {
  InputManagerComponent* input = FindWorldInput();
  if (!input) return;
  input->OnColliderClick.Unsubscribe<&TargetableComponent::OnTapped>(*this);
  input->OnColliderHoldComplete.Unsubscribe<&TargetableComponent::OnTapped>(*this);
}

void TargetableComponent::OnTapped(const std::vector<Engine::RayHit>& hits) {
  // Each listening target gets the hits of every tap, so it must look for itself or its own icon
  // among them. A hit on something else is passed over, since a later one may fit.
  for (const Engine::RayHit& hit : hits) {
    if (!CanLetPlayerInteract || !hit.Object || !IsAnyOf(InteractTargetClassesPossible)) continue;
    const bool isOnIcon = hit.Object->Tag == "IconInteract" && hit.Object == Icon;
    if ((!isOnIcon && hit.Object.Get() != &Object()) || !TargetableManager()) continue;
    TargetableManager()->interactionTriggered(Object());
    hasInteractedOnce = true;
  }
}

}  // namespace Game
