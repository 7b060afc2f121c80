/*
 * Turns a layout function into a catalogue template named after region and module: the builder
 * sizes the root, runs the layout, and only then settles the site and fills the room that is left.
 */
#include "content/places/modules/module.h"

#include "content/places/site/fallow.h"
#include "engine/base/text.h"
#include "engine/scene/scene.h"
#include "game/levels/modules/module_slot_component.h"

namespace Game::Places {

Module::Module(const Region& region, std::string_view name, ModuleForm form, void (*layOut)(Site& site)) {
  const std::string address = Engine::Format("Modules/{0}/{1}", region.Name, name);
  const Engine::Template entry(address, [&region, form, layOut, seed = SeedOf(address)](Engine::GameObject& root) {
    // Half the width in metres: three units give 3 * 6 / 2 = 9, which puts the front edge at y =
    // -9.
    const float reach = static_cast<float>(form.Units) * moduleUnit / 2;
    root.Add<ModuleSizeComponent>().currentSize = Vector2(2 * reach);
    ClearFallowsBelow(root, reach);

    Site site(root, region, Around({0, 0}, Vector2(reach)), seed);
    layOut(site);
    site.Settle();
    site.AddHarvest();
    if (form.Guards + form.Pack > 0) site.AddEnemies(form.Guards, form.Pack);
    site.GrowFrame();
  });
}

}  // namespace Game::Places
