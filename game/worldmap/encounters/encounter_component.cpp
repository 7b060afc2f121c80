/*
 * Keeps one marker on the world map in step with its encounter, from the announcement to the
 * moment it is used up. SetInstance stores the encounter, tells the listeners and starts
 * UpdateVisual, which waits for the template and then lets DressVisual colour it and catch up with
 * the current filter. Since loading takes time, the methods that animate must cope with a marker
 * that has no visual yet. The completing flag bridges that gap: it is remembered during loading,
 * acted on afterwards, and makes the object destroy itself when it is disabled.
 */
#include "game/worldmap/encounters/encounter_component.h"

#include <algorithm>

#include "engine/animation/animator.h"
#include "engine/base/colors.h"
#include "engine/render/renderers/mesh_renderer.h"
#include "engine/scene/scene.h"
#include "game/core/async/more_async.h"
#include "game/loading/asset_loader.h"
#include "game/profile/map/player_map.h"
#include "game/profile/player_profile_component.h"
#include "game/profile/quest_book/player_quests.h"
#include "game/profile/quests/objective_instance.h"
#include "game/profile/quests/quest_instance.h"
#include "game/worldmap/camera/world_camera_component.h"
#include "game/worldmap/encounters/encounter_particle_state.h"
#include "game/worldmap/fog/fog_of_war_object.h"
#include "game/worldmap/world_map_component.h"

namespace Game {

void EncounterComponent::SetInstance(Encounter encounter) {
  instance_ = std::move(encounter);
  // Needs the encounter stored first, as it announces instance_. The visual follows later, so
  // listeners can't count on it yet.
  OnUIInit();
  MoreAsync::FireAndForgetTask(UpdateVisual());
}

void EncounterComponent::OnUIInit() {
  if (instance_) WorldMapComponent::EncounterFound().Raise(instance_);
}

void EncounterComponent::OnCreated() {
  StopSelectedVFX();
  if (spriteRenderer) defaultColor_ = spriteRenderer->Color;
}

// Can run more than once, on enabling and again through the base class, so it drops the old
// subscriptions before making new ones; otherwise one event would be handled twice.
void EncounterComponent::Init() {
  WorldMapComponent* map = WorldMap();
  if (!map) return;
  cameraListeners_.End();
  map->EncounterFiltered.Unsubscribe<&EncounterComponent::OnEncounterFiltered>(*this);
  map->EncounterFiltered.Subscribe<&EncounterComponent::OnEncounterFiltered>(*this);
  // An inactive marker still listens to the filter but not to the camera, whose listeners
  // OnDisabled ends as well.
  if (!IsActive()) return;
  if (WorldCameraComponent* camera = map->WorldCamera()) {
    camera->OnCameraMove.Subscribe<&EncounterComponent::OnCameraMove>(*this, cameraListeners_);
  }
  SetVisibility();
}

void EncounterComponent::OnDisabled() {
  cameraListeners_.End();
  if (isCompleting_) Engine::Destroy(Object());
}

void EncounterComponent::OnDestroyed() {
  WorldMapComponent::EncounterRemoved().Raise(instance_);
}

void EncounterComponent::OnCameraMove() {
  SetVisibility();
  CheckRange();
}

void EncounterComponent::SetVisibility() {
  VisibilityRadiusComponent::SetVisibility();
  // The particles are no part of what the base class handles here, so they get the alpha
  // separately, after it has done its work.
  if (particleState_) particleState_->SetAlpha(CurrentAlpha());
}

void EncounterComponent::CheckRange() {
  SetVisible(true);
  if (Player()) TellAvatarWhetherNear();
}

bool EncounterComponent::UseOutOfRangeEffect() const {
  return instance_ && instance_->IsRevealed;
}

bool EncounterComponent::CanBeDisplayed() const {
  return instance_ && !instance_->IsCompleted();
}

Engine::Task<> EncounterComponent::UpdateVisual() {
  if (!instance_ || !instance_->Data()) co_return;
  const std::string address = instance_->Data()->SpawnPrefab();
  std::shared_ptr<Engine::Template> visual;
  if (!address.empty()) visual = co_await AssetLoader::GetAsync<Engine::Template>(address);

  // Runs after the wait, so it also clears the visual of an earlier call that finished in the
  // meantime. Two loads thus don't leave two visuals on one marker.
  if (loadedVisual_) Engine::DestroyNow(*loadedVisual_);
  if (DefaultVisual) DefaultVisual->SetActive(!visual);
  if (visual) {
    loadedVisual_ = Engine::Instantiate(*visual, &Object());
    DressVisual();
  }
  // Completion may have been asked for while the template was loading, when there was nothing to
  // animate. It is played now, or, without a visual to play it on, the marker goes at once.
  if (!isCompleting_) co_return;
  if (visual) co_return CompleteEncounterSequence();
  Engine::Destroy(Object());
}

// The first filter means the whole story, which goes on in quests of another category.
static bool IsOfFilter(const QuestInstance& quest, EQuestCategory filter) {
  // It works one way only: a Main quest passes the Onboarding filter, but an Onboarding quest
  // doesn't pass the Main filter.
  return quest.Category == filter || (filter == EQuestCategory::Onboarding && quest.Category == EQuestCategory::Main);
}

void EncounterComponent::DressVisual() {
  const auto sprites = loadedVisual_->GetAllBelow<Engine::SpriteRenderer>(Engine::GameObject::Which::All);
  particleState_ = loadedVisual_->GetBelow<EncounterParticleState>(Engine::GameObject::Which::All);
  if (!sprites.empty()) spriteRenderer = sprites[0];
  if (sprites.size() > 1) {
    sprites[1]->Object().SetActive(!instance_->IsGeneratedAs(EncounterGenerationType::questEncounter));
    sprites[1]->SetSprite(GetBackgroundFromRarity());
  }
  const auto& quest = instance_->QuestInstance;
  const bool isOfTheStory = quest && IsOfFilter(*quest, EQuestCategory::Onboarding);
  // An encounter of the story keeps the colour its sprite was made with; others take that of their
  // rarity, and so does one of the story when there is no sprite to ask.
  defaultColor_ = isOfTheStory && spriteRenderer ? spriteRenderer->Color : instance_->GetRarityColor();
  if (spriteRenderer) spriteRenderer->Color = defaultColor_;  // as every filter leaves it
  if (particleState_) particleState_->SetColor(defaultColor_);
  ForgetSprites();
  if (Player()) SetVisibility();
  // A filter set before the visual was there has reached only the plain pin, so it is applied once
  // more.
  if (const auto filter = WorldMap() ? WorldMap()->QuestFilter() : std::nullopt) {
    OnEncounterFiltered(*filter, /*filterActive=*/true);
  }
}

// An event encounter whose rarity has no event background gets the common one of
// RarityBackgrounds, even if that map has an entry for its own rarity. Without a common one the
// result is null.
std::shared_ptr<Engine::Sprite> EncounterComponent::GetBackgroundFromRarity() const {
  const bool isOfAnEvent = instance_->IsGeneratedAs(EncounterGenerationType::eventEncounter);
  const Backgrounds& backgrounds = isOfAnEvent ? EventBackgrounds : RarityBackgrounds;
  if (backgrounds.contains(instance_->GetRarity())) return backgrounds.at(instance_->GetRarity());
  return RarityBackgrounds.contains(Rarity::Common) ? RarityBackgrounds.at(Rarity::Common) : nullptr;
}

void EncounterComponent::PlaySelectedVFX() {
  // A marker being used up can't be selected, which would overlay its last animation.
  if (!SelectedPrefab || isCompleting_) return;
  isSelected_ = true;
  SelectedPrefab->SetActive(true);
  Trigger("toSelect");
  // An unexplored encounter gets a second trigger, and its particles pass through IDLE before they
  // end, like those of the others, in FOCUSED.
  if (instance_ && instance_->IsUnexplored()) {
    Trigger("toSpawn");
    if (particleState_) particleState_->SetState(ParticleState::IDLE);
  }
  if (particleState_) particleState_->SetState(ParticleState::FOCUSED);
}

void EncounterComponent::StopSelectedVFX() {
  if (!SelectedPrefab) return;
  isSelected_ = false;
  SelectedPrefab->SetActive(false);
  // Deselecting during completion must leave the particles in CONSUMED.
  if (particleState_ && !isCompleting_) particleState_->SetState(ParticleState::IDLE);
}

void EncounterComponent::CompleteEncounterSequence() {
  // Set before anything is played: without a visual the rest does nothing, and UpdateVisual relies
  // on this flag to call the method again.
  isCompleting_ = true;
  Trigger("toConsume");
  if (particleState_) particleState_->SetState(ParticleState::CONSUMED);
}

void EncounterComponent::Trigger(const char* name) {
  // A trigger without a visual is lost, not kept for later.
  if (!loadedVisual_) return;
  if (auto* animator = loadedVisual_->GetBelow<Engine::Animator>(Engine::GameObject::Which::All)) {
    animator->SetTrigger(name);
  }
}

static bool LeadsTo(const QuestInstance& quest, const std::string& encounterID) {
  return quest.IsInProgress() && std::ranges::any_of(quest.Objectives(), [&](const auto& objective) {
           return !objective->IsCompleted() && std::ranges::count(objective->ObjectiveKeyWordID, encounterID) > 0;
         });
}

// The first case that fits decides alone. An encounter with a quest of its own goes by that
// quest's category, whatever its progress; an event encounter fits only the Event filter; the rest
// need a quest in progress with an open objective that names them.
bool EncounterComponent::IsSoughtIn(EQuestCategory filter) const {
  if (!instance_) return false;
  if (instance_->QuestInstance) return IsOfFilter(*instance_->QuestInstance, filter);
  if (instance_->IsGeneratedAs(EncounterGenerationType::eventEncounter)) return filter == EQuestCategory::Event;
  return std::ranges::any_of(Profile().Quests.Grimoire, [&](const auto& quest) {
    return IsOfFilter(*quest, filter) && LeadsTo(*quest, instance_->EncounterID());
  });
}

void EncounterComponent::OnEncounterFiltered(EQuestCategory category, bool filterActive) {
  const auto mode = IsSoughtIn(category) ? EncounterFilterMode::FilterIn : EncounterFilterMode::FilterOut;
  Highlight(filterActive ? mode : EncounterFilterMode::None);
  HighlightFigure(filterActive ? mode : EncounterFilterMode::None);
}

// It hides most of the pin.
void EncounterComponent::HighlightFigure(EncounterFilterMode mode) {
  if (!loadedVisual_) return;
  // FilterOut mixes in 70 percent of filterOutColor. The other modes mix in none, which also
  // undoes an earlier FilterOut.
  const float shade = mode == EncounterFilterMode::FilterOut ? 0.7f : 0;
  for (auto* part : loadedVisual_->GetAllBelow<Engine::MeshRenderer>(Engine::GameObject::Which::All)) {
    part->Tint = Engine::Mix({}, filterOutColor, shade);
  }
  if (mode == EncounterFilterMode::FilterIn) Trigger("toSelect");
}

void EncounterComponent::EffectorState() {
  auto* effector = Object().Get<FoWEffector>();
  const auto region = instance_ ? Profile().Map.GetMapRegion(instance_->RegionID) : nullptr;
  // Without a known region the effector stays as it was.
  if (effector && region) effector->SetEnabled(region->State() != RegionState::unlocked);
}

}  // namespace Game
