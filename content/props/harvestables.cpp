/*
 * Defines what can be harvested, in two kinds. WorkedWithTool makes targets with health that yield
 * loot as they are damaged; GatheredByHand makes things to interact with, which do not stand in
 * the way. Both name the template after the look, so a look can appear once in the table.
 */
#include "content/props/prop.h"
#include "engine/scene/scene.h"
#include "game/levels/collectibles/breakable_component.h"
#include "game/levels/interaction/interactable_component.h"
#include "game/levels/loot/loot_component.h"

namespace Game::Props {

// It gives a little at each blow of its tool, which takes ten health, and the rest when it falls.
static Engine::Template WorkedWithTool(Body body, float health) {
  return {"Harvestables/" + body.Look, [body, health](Engine::GameObject& root) {
            // Adds the body's class to those already set, instead of replacing them.
            AddProp<TargetableComponent>(root, body).InteractTargetClassesPossible |= body.TargetClass;
            root.Add<BreakableComponent>().maxHealth = health;
            auto& loot = root.Add<LootComponent>();
            loot.LootOnDamage = true;
            loot.lastHitSupplement = 0;
          }};
}

// For who has no tool yet.
static Engine::Template GatheredByHand(const std::string& name) {
  return {"Harvestables/" + name, [name](Engine::GameObject& root) {
            // One name serves as look, entity ID and template name.
            AddProp<InteractableComponent>(root, {name, name, TargetClass::Lootable, /*StandsInTheWay=*/false}).Radius =
                1;
            auto& loot = root.Add<LootComponent>();
            loot.offsetY = 0;
            loot.DisableAfterMs = 900;
          }};
}

// At ten health a blow, 30 means three blows, the iron rock takes four and the salt crust two.
// Looks may share an entity: the five trees are all "Tree", and both plain rocks are "Rock".
static const Engine::Template harvestableTemplates[] = {
    WorkedWithTool({"Alder", "Tree", TargetClass::Wood}, 30),
    WorkedWithTool({"Birch", "Tree", TargetClass::Wood}, 30),
    WorkedWithTool({"Pine", "Tree", TargetClass::Wood}, 30),
    WorkedWithTool({"Willow", "Tree", TargetClass::Wood}, 30),
    WorkedWithTool({"DeadTree", "Tree", TargetClass::Wood}, 30),
    WorkedWithTool({"ResinStump", "ResinStump", TargetClass::Wood}, 30),
    WorkedWithTool({"Rock", "Rock", TargetClass::Stone}, 30),
    WorkedWithTool({"MossyRock", "Rock", TargetClass::Stone}, 30),
    WorkedWithTool({"IronRock", "IronRock", TargetClass::Iron}, 40),
    WorkedWithTool({"SaltCrust", "SaltCrust", TargetClass::Stone}, 20),
    GatheredByHand("Deadfall"),
    GatheredByHand("LooseStones"),
    GatheredByHand("FlaxBush"),
};

}  // namespace Game::Props
