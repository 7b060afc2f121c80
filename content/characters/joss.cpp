#include "content/characters/enemy.h"
#include "content/figures/neighbour.h"
#include "engine/assets/catalogue.h"
#include "engine/graph/graph_owner.h"
#include "game/characters/enemies/aggro_component.h"
#include "game/characters/enemies/ai_base_enemy_component.h"
#include "game/characters/health/health_component.h"

namespace Game::Characters {

static const EnemyKind jossKind{
    {.Figure = "Joss", .CharacterID = "Joss", .Room = 0.7f}, {"StillHands"}, "VFX_Impact_Undead"};

// Maren's brother, whose graph keeps him deaf until he is spoken to, or struck.
static const Engine::Template jossTemplate("Enemies/Joss", [](Engine::GameObject& root) {
  auto& joss = AddEnemy<AIBaseEnemyComponent>(root, jossKind);
  root.Get<AggroComponent>()->hasAggroCircle = false;  // it would say that he hears
  Figures::AddEarshot(root, "Joss");
  auto& mind = root.Add<Engine::GraphOwner>();
  mind.Blackboard().Set("Joss", Engine::Ref(joss));
  mind.Start(*Engine::Catalogue::Find<Engine::BehaviourGraph>("Joss"));
  root.Get<HealthComponent>()->DamageReceivedEvent.Subscribe(
      mind, [&mind](DamageReceivedEventArgs&) { mind.Send("Struck"); });
});

}  // namespace Game::Characters
