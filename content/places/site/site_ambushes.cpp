/*
 * Ties causes to effects: a zone, a death, a used spot, a timer or the server's clock on one side,
 * and enemies, hazards or sounds on the other. The methods that make a trigger return it, and it
 * is then handed to Ambush, Danger or Sound, which put it on a spawner's list or subscribe to its
 * OnTriggered. The cause must therefore be built before its effect.
 */
#include "content/places/site/site.h"
#include "content/weapons/danger_ground.h"
#include "engine/physics/colliders.h"
#include "engine/scene/scene.h"
#include "game/core/game_layers.h"
#include "game/levels/interaction/interactable_component.h"
#include "game/levels/spawning/encounter_spawner.h"
#include "game/levels/triggers/level_triggers.h"
#include "game/levels/triggers/sound_triggers.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/profile/clock/server_clock.h"
#include "game/weapons/telegraphs/damaging_telegraphed_area_component.h"

// What happens when a player has come so far, or has done something.
namespace Game::Places {
namespace {

// Fires whenever the server's clock comes to a multiple of so many seconds.
class ClockTrigger final : public TriggerBaseComponent {
 public:
  int Seconds = 1;

 private:
  // Whole periods since the clock's zero, from milliseconds: with 30 seconds, 95000 gives 3, and
  // the next stroke falls at 120000. Seconds is divided by and must not be 0.
  int64_t Stroke() const { return static_cast<int64_t>(ServerClock::GetServerTimestamp()) / 1000 / Seconds; }
  // Begins with the stroke that is already past, so that whoever comes in the middle of a period
  // waits for the next one.
  void OnStarted() override { latest_ = Stroke(); }
  void OnFrame() override {
    if (Stroke() <= latest_) return;  // the clock may be set back a little
    // Jumps to the present stroke, so several that passed within one frame raise the trigger once.
    latest_ = Stroke();
    OnTriggered.Raise();
  }

  int64_t latest_ = 0;
};

}  // namespace

void AddZone(Engine::GameObject& object, Zone zone) {
  object.SetLayer(GameLayers::IgnoreRaycast);
  auto& sphere = object.Add<Engine::SphereCollider>();
  sphere.SetTrigger(true);
  sphere.SetCenter(OnGround(zone.Middle));
  sphere.SetRadius(zone.Radius);
}

EncounterSpawner& Site::Ambush(const std::string& entity, const Points& places, Zone zone) {
  EncounterSpawner& spawner = Spawner(entity, EncounterSpawnType::enemy, places);
  spawner.EncounterId = entity;
  spawner.TriggerCondition = EncounterSpawner::Condition::TriggerZone;
  // The spawner's object is a plain child of the root, so the zone's middle counts from the site
  // as the places do.
  AddZone(spawner.Object(), zone);
  return spawner;
}

EncounterSpawner& Site::Ambush(const std::string& entity, const Points& places, TriggerBaseComponent& trigger) {
  EncounterSpawner& spawner = Spawner(entity, EncounterSpawnType::enemy, places);
  spawner.EncounterId = entity;
  spawner.TriggerCondition = EncounterSpawner::Condition::TriggerTimer;  // any trigger of the list will do
  spawner.TriggerList.emplace_back(trigger);
  return spawner;
}

// The music ends with him: his rows have the same `MinibossID`. Who runs away is rid of it at the next start.
EncounterSpawner& Site::Chief(const std::string& entity, Vector2 place, Zone zone) {
  EncounterSpawner& spawner = Ambush(entity, {place}, zone);
  spawner.Object().Add<TriggerMinibossSoundComponent>();
  return spawner;
}

TriggerBaseComponent& Site::Felled(EncounterSpawner& watched) {
  auto& trigger = watched.Object().Add<TriggerDeathComponent>();
  // The trigger sits on the spawner it watches, and learns of it through this list.
  trigger.encounterSpawners.emplace_back(watched);
  return trigger;
}

TriggerBaseComponent& Site::Used(Engine::GameObject& spot) {
  auto& trigger = spot.Add<TriggerInteractableCompoment>();
  trigger.interactableComponents.emplace_back(spot.Get<InteractableComponent>());
  return trigger;
}

TriggerBaseComponent& Site::After(float seconds) {
  auto& trigger = root_.AddChild("Timer").Add<TriggerTimerComponent>();
  trigger.Timer = seconds;
  return trigger;
}

TriggerBaseComponent& Site::Every(float seconds, float first, int times) {
  auto& whole = root_.AddChild("Times").Add<TriggerBaseComponent>();
  for (int time = 0; time < times; ++time) {
    // One timer for each time, all made at once: every 10 seconds from 5 on, three times, gives 5,
    // 15 and 25. They pass their signal to one trigger, so that the caller has a single one to
    // subscribe to.
    After(first + static_cast<float>(time) * seconds).OnTriggered.Subscribe(whole, [&whole] {
      whole.OnTriggered.Raise();
    });
  }
  return whole;
}

TriggerBaseComponent& Site::ByTheClock(int seconds) {
  auto& trigger = root_.AddChild("Clock").Add<ClockTrigger>();
  trigger.Seconds = seconds;
  return trigger;
}

void Site::Danger(const Armoury::Hazard& hazard, Vector2 point, TriggerBaseComponent& trigger) {
  DamagingTelegraphedAreaComponent& area = Armoury::AddHazard(root_, OnGround(point), hazard);
  // The position is asked for when the trigger fires, not while building, so it still holds if the
  // root has been moved since.
  trigger.OnTriggered.Subscribe(area, [&area] { area.Activate(area.Object().Transform.Position()); });
}

void Site::Sound(std::string event, Vector2 point, TriggerBaseComponent& trigger) {
  Engine::GameObject& source = Kit::AddPart(root_, "Sound", {OnGround(point)});
  trigger.OnTriggered.Subscribe(trigger, [&source, event = std::move(event)] { PlaySound(event, source); });
}

void Site::Sound(std::string event, Zone zone) {
  Engine::GameObject& source = Kit::AddPart(root_, "Sound", {OnGround(zone.Middle)});
  // The source already stands in the zone's middle, so its own zone is centred on (0, 0).
  AddZone(source, {{0, 0}, zone.Radius});
  source.Add<TriggerSoundPlayer>().soundEvent = std::move(event);
}

}  // namespace Game::Places
