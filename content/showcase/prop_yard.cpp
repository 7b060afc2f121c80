/*
 * Registers the scene "PropYard", which sets out one prop for every name that Props::NamesOfLooks
 * gives, and a list of commands to try on it. The commands keep no state: they look up the yard by
 * name, or the lighting by type, and return quietly when it is not there.
 */
#include <cstdlib>

#include "content/kit/model.h"
#include "content/kit/scenery/landscape.h"
#include "content/lighting/lighting.h"
#include "content/props/looks/looks.h"
#include "engine/animation/simple_animation.h"
#include "engine/assets/catalogue.h"
#include "engine/reflect/commands.h"
#include "engine/scene/scene.h"
#include "game/characters/health/health_component.h"

// ./play --scene PropYard: the looks of all props in rows. The commands below let them show what they can.
namespace Game::Showcase {

// The point is flat: its y becomes z on the ground.
static Engine::GameObject& PutInYard(Engine::GameObject& yard, std::string name, Engine::Vector2 point) {
  return Kit::AddPart(yard, std::move(name), {{point.x, 0, point.y}, {0, 180, 0}});
}

static const Engine::SceneContent propYardScene("PropYard", [](Engine::Scene& scene) {
  Engine::GameObject& yard = scene.Add("Yard");
  Kit::Ground(Kit::forest, {{-22, -14}, {22, 20}}, {{-13, -8}, {13, 9}}).Build(yard);
  int tall = 0, low = 0;
  for (const std::string& name : Props::NamesOfLooks()) {
    // The prop starts at the origin, since its row depends on the height that AddLook returns.
    Engine::GameObject& prop = PutInYard(yard, name, {0, 0});
    prop.Add<HealthComponent>();
    if (Props::AddLook(prop, name).Height > 2) {
      // Props higher than 2 share the back row, 3.2 apart: the third stands at x = -11.5 + 6.4 =
      // -5.1.
      prop.Transform.SetPosition({-11.5 + 3.2 * tall++, 0, 5.5});
    } else {
      // Low props fill rows of ten. The thirteenth has low = 12, so quot is 1 and rem is 2, which
      // puts it at x = -5.7, z = -2.5.
      const std::div_t place = std::div(low++, 10);
      prop.Transform.SetPosition({-10.5 + 2.4 * place.rem, 0, 1 - 3.5 * place.quot});
    }
    // Idle needs at least four entries here, as the index is not checked.
    if (name.ends_with("Epic")) Props::AddRarityLooks(prop).Idle[3]->SetActive(true);
  }
  Props::AddCampfireLook(PutInYard(yard, "Campfire", {8.7, -2.5}));
  Props::AddCampfireLook(PutInYard(yard, "Campfire", {11, -2.5})).Lit.SetActive(true);
  Props::AddExitLook(PutInYard(yard, "Exit", {0, -6.3}), {14, 2, 3});
  Lighting::AddActionView(scene);
});

// This acts on the first LightingManager found, so it is not bound to the yard.
static void SetLighting(std::string profile) {
  auto* lighting = Engine::Scenes::FindFirst<LightingManager>();
  if (!lighting) return;
  lighting->SetNewLighting(Lighting::Profile(profile), 0, false);
  lighting->UpdateValues(/*skipVisualEffects=*/false);
}

static void OpenProps() {
  const Engine::GameObject* yard = Engine::Scenes::FindObject("Yard");
  if (!yard) return;
  for (auto* animation : yard->GetAllBelow<Engine::SimpleAnimation>()) animation->Play();
}

static void StrikeProps(float damage) {
  const Engine::GameObject* yard = Engine::Scenes::FindObject("Yard");
  if (!yard) return;
  for (auto* health : yard->GetAllBelow<HealthComponent>()) health->ApplyDamage({.Amount = damage});
}

static std::vector<std::string> LightingProfileNames() {
  return Engine::Catalogue::Addresses<LightingData>();
}

static std::span<const Engine::Command> PropYardCommands() {
  // The array is static because the returned span only points at it; a plain local would be gone
  // on return.
  static const Engine::Command commands[] = {
      Engine::CommandFor<&SetLighting>("SetLighting", "shows any scene in that profile",
                                       {{"profile", &LightingProfileNames}}),
      Engine::CommandFor<&OpenProps>("OpenProps", "in the PropYard"),
      Engine::CommandFor<&StrikeProps>("StrikeProps", "in the PropYard; each has 100 health", {{"damage"}})};
  return commands;
}

static const Engine::CommandList propYardCommandList(&PropYardCommands);

}  // namespace Game::Showcase
