#pragma once

#include "content/characters/body.h"
#include "engine/navigation/navigation_surface.h"
#include "engine/physics/colliders.h"
#include "engine/scene/scene.h"
#include "game/characters/health/health_component.h"
#include "game/characters/player/player_component.h"
#include "game/characters/targeting/targetable_component.h"
#include "game/characters/targeting/targetable_manager_component.h"
#include "game/core/game_layers.h"
#include "profile_fixture.h"

namespace Game {

// A level floor of 40 by 40 metres with a navigation mesh and a registry of targets, and what tests do on it.
class Arena {
 public:
  static constexpr double frameSeconds = 0.02;

  Arena() : arena_(Engine::Scenes::Active().Add("Arena")) {
    GameLayers::SetUp();
    arena_->Add<TargetableManagerComponent>();
    arena_->Add<Engine::NavigationSurface>().WalkableLayers = GameLayers::walkable;
    arena_->Get<Engine::NavigationSurface>()->Walker.CellSize = 0.4f;
    AddWall({0, -0.5f, 0}, {40, 1, 40}, GameLayers::MainGround);
  }

  TargetableManagerComponent& Registry() const { return *arena_->Get<TargetableManagerComponent>(); }

  static void RunFrames(int frames) {
    for (int frame = 0; frame < frames; ++frame) Engine::FrameLoop::Step(frameSeconds);
  }
  static void RunFor(double seconds) { RunFrames(static_cast<int>(std::lround(seconds / frameSeconds))); }
  // False when it hasn't come to that within so many seconds of the game.
  [[nodiscard]] static bool ComesTo(const std::function<bool()>& isReached, double seconds = 10) {
    for (double passed = 0; passed < seconds && !isReached(); passed += frameSeconds) RunFrames(1);
    return isReached();
  }

  // Prepared, registered as a target and with its weapons loaded.
  template <class Entity = CharacterComponent>
  static Entity& Spawn(const Engine::Template& from, Engine::Vector3 position, bool isMain = false) {
    auto& entity = *Engine::Ref<Entity>(Engine::Instantiate(from, position).template Get<Entity>());
    ProfileFixture::Await(entity.PrepareEntity(isMain));
    RunFrames(8);
    return entity;
  }
  template <class Entity = CharacterComponent>
  static Entity& Spawn(std::string_view address, Engine::Vector3 position, bool isMain = false) {
    const auto found = Engine::Catalogue::Find<Engine::Template>(address);
    if (!found) throw std::invalid_argument("No such template: " + std::string(address));
    return Spawn<Entity>(*found, position, isMain);
  }
  // With what the profile has at this moment.
  static PlayerComponent& SpawnPlayer(Engine::Vector3 position = {0, 0, 0}) {
    return Spawn<PlayerComponent>("Characters/Drovask", position, /*isMain=*/true);
  }
  // A stillwalker without senses or weapons.
  static CharacterComponent& SpawnDummy(Engine::Vector3 position, TargetClass side = TargetClass::Enemy) {
    const auto dummy = Engine::Template::Unlisted("Dummy", [side](Engine::GameObject& root) {
      Characters::AddCharacter<CharacterComponent>(root, {"Stillwalker", "Stillwalker", side});
    });
    return Spawn(*dummy, position);
  }
  // A thing with 100 health, such as a tree.
  TargetableComponent& AddTarget(TargetClass classes, Engine::Vector3 position = {0, 0, 0}) const {
    Engine::GameObject& object = arena_->AddChild(ToText(classes));
    object.Transform.SetPosition(position);
    object.Add<HealthComponent>();
    auto& target = object.Add<TargetableComponent>();
    target.targetClasses = classes;
    RunFrames(1);
    return target;
  }
  // The navigation mesh is made anew around it.
  Engine::GameObject& AddWall(Engine::Vector3 middle, Engine::Vector3 size, int layer = GameLayers::Default) const {
    Engine::GameObject& wall = arena_->AddChild("Wall");
    wall.SetLayer(layer);
    wall.Transform.SetPosition(middle);
    wall.Add<Engine::BoxCollider>().SetSize(size);
    arena_->Get<Engine::NavigationSurface>()->Build();
    return wall;
  }

  static ITargetable* AsTarget(const Engine::Component& component) { return component.Object().Get<ITargetable>(); }
  static void Hurt(const Engine::Component& victim, float amount, Engine::GameObject* inflictor = nullptr) {
    victim.Object().Get<HealthComponent>()->ApplyDamage({.Amount = amount, .Inflictor = inflictor});
  }

 private:
  Engine::Ref<Engine::GameObject> arena_;
};

// A new player's profile with the shipped tables, and an arena. Other fixtures derive from Arena as this one does.
class FightFixture : public ProfileFixture, public Arena {};

}  // namespace Game
