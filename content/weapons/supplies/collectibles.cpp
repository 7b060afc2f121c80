// Items on the ground: "Collectibles/<name>". Each shows the model of the item that it is filled with.
#include "content/kit/model.h"
#include "content/kit/scenery/fire.h"
#include "content/theme/palette.h"
#include "engine/animation/animator.h"
#include "engine/animation/animator_controller.h"
#include "engine/assets/catalogue.h"
#include "engine/render/particles/particle_system.h"
#include "game/characters/health/health_component.h"
#include "game/characters/targeting/targetable_component.h"
#include "game/data/meta_data_manager_component.h"
#include "game/levels/collectibles/collectible_component.h"

namespace Game::Supplies {
namespace {

using Engine::AnimationClip;
using Engine::GameObject;
using Engine::Pose;

// Dresses a collectible once its item is known; until then the model part has no mesh.
class CollectibleLook final : public Engine::Component {
 public:
  // Both are set by BuildCollectible and must be there before Show runs.
  Engine::Ref<GameObject> Model;
  Engine::Ref<Engine::ParticleSystem> Glow;

 private:
  // The builder adds the CollectibleComponent after this one, so the lookup relies on OnCreated
  // coming after the whole object is built.
  void OnCreated() override {
    Object().Get<CollectibleComponent>()->ItemIsKnown.Subscribe<&CollectibleLook::Show>(*this);
  }

  // A thing's picture is called like its model. Large and small things come to about one size, and long ones lean.
  void Show() {
    const UsableItemData& item = *Object().Get<CollectibleComponent>()->ItemData();
    const std::string picture = item.Image();
    // The part after the last slash is the name: "2d/Items/Axe" gives "Meshes/Axe". Without a
    // slash, rfind returns npos, npos + 1 wraps to 0, and the whole string is used.
    const auto mesh = Engine::Catalogue::Find<Engine::Mesh>("Meshes/" + picture.substr(picture.rfind('/') + 1));
    // An item without a mesh of its own is shown as a bag.
    const auto shown = mesh ? mesh : Kit::MeshOf("TravellersBag");
    const Engine::Vector3 size = shown->Bounds().Size();
    const float longest = std::max({size.x, size.y, size.z});
    const bool isLong = longest > 0.9f && item.ItemType() != EItemType::Gear;
    // A long weapon of 1.8 is scaled by 1.3 / 1.8 = 0.72, a thing of 0.5 by 0.85 / 0.5 = 1.7. Long
    // gear counts as not long, so it gets 0.85 and does not lean. The mesh must have some extent,
    // as its longest side is the divisor.
    const float scale = (isLong ? 1.3f : 0.85f) / longest;
    const Engine::Quaternion lean = Engine::FromAngles({isLong ? 35 : 0, 0, 0});
    Model->Get<Engine::MeshRenderer>()->SetMesh(shown);
    Model->Transform.SetLocalScale(Engine::Vector3(scale));
    Model->Transform.SetLocalRotation(lean);
    // Brings the middle of the mesh to the origin of the part. The offset goes through the same
    // scale and lean as the mesh; otherwise a model whose origin lies at its grip would swing in a
    // circle as it turns.
    Model->Transform.SetLocalPosition(lean * (-scale * shown->Bounds().Center()));
    // The steps above Common are the index into the rarities table, so its order must follow the
    // enum. Common items keep the halo's first colour.
    const int aboveCommon = static_cast<int>(item.Rarity()) - static_cast<int>(Rarity::Common);
    if (aboveCommon > 0) Glow->StartColor = Engine::WithAlpha(Theme::Palette::rarities[aboveCommon].Border, 0.3f);
  }
};

// The clips move the part "Float", which BuildCollectible must call by that name. Drop leads to
// Hover by itself; Gather waits for its trigger and can break into either.
std::shared_ptr<Engine::AnimatorController> MakeFloating() {
  const auto raised = [](float height) { return Pose().Move("Float", {0, height, 0}); };
  const auto controller = std::make_shared<Engine::AnimatorController>();
  controller->AddTriggers({"toGather"});
  Engine::AnimatorLayer& layer = controller->AddLayer("Float");
  auto& drop = layer.AddState("Drop", AnimationClip::Once("Drop", 0.45f)
                                          .Key(0, raised(0.2f).Scale("Float", 0.2f))
                                          .Key(0.2f, raised(0.9f).Scale("Float", 1.15f))
                                          .Key(0.45f, raised(0)));
  auto& hover = layer.AddState("Hover", AnimationClip::Loop("Hover", 2.4f)
                                            .Key(0, raised(0).Turn("Float", {0, -30, 0}))
                                            .Key(1.2f, raised(0.16f).Turn("Float", {0, 30, 0})));
  // As long as animationCollectTime below; change both together, or the thing vanishes too early
  // or lingers after it has shrunk.
  auto& gather = layer.AddState("Gather", AnimationClip::Once("Gather", 0.45f)
                                              .Key(0, raised(0))
                                              .Key(0.22f, raised(1.2f).Scale("Float", 1.3f))
                                              .Key(0.45f, raised(1.6f).Scale("Float", 0.001f)));
  drop.GoesTo(hover).AtEnd();
  layer.AnyGoesTo(gather).When("toGather").Over(0.05f);
  return controller;
}
const Engine::Asset<Engine::AnimatorController> floatingController("Animators/Collectible", &MakeFloating);

// Three layers share the movement: the root stays on the ground, "Float" is animated, and "Model"
// below it takes the scale and lean from CollectibleLook. So the animation and the fitting never
// overwrite each other.
void BuildCollectible(GameObject& root, const std::string& name) {
  root.Add<Engine::NetworkView>();
  root.Add<HealthComponent>();  // allies look for it among the targets, which must live
  root.Add<TargetableComponent>().targetClasses = TargetClass::Collectible;

  GameObject& floating = Kit::AddPart(root, "Float", {{0, 0.55, 0}, {0, 150, 0}});
  auto& look = root.Add<CollectibleLook>();
  look.Model = Kit::AddPart(floating, "Model");
  look.Model->Add<Engine::MeshRenderer>().SetSharedMaterial(Engine::Material::Shared("Figure"));
  // The halo hangs from the root and not from "Float", so it stays in place while the thing bobs
  // and turns.
  look.Glow = Kit::AddHalo(root, {0, 0.5, 0}, 0.8f, Engine::Rgb(0xFFF0B0, 0.3f)).Get<Engine::ParticleSystem>();

  auto& collectible = root.Add<CollectibleComponent>();
  // A name that the data does not know leaves ItemID unset; such an object must be filled with an
  // item later.
  if (MetaData().Database.GetObjectAs<UsableItemData>(name)) collectible.ItemID = name;
  collectible.radiusPickUp = 4.6f;  // who was sent by a tap stops before a thing, and its loot may fall behind it
  collectible.animationCollectTime = 0.45f;
  collectible.particules = {look.Glow};
  collectible.animator = root.Add<Engine::Animator>();
  collectible.animator->SetController(floatingController.Get());
}

const Engine::AssetFamily<Engine::Template> collectibleTemplates("Collectibles/", [](std::string_view name) {
  // The view is copied into a string, because the builder is kept after the caller's characters
  // may be gone.
  return Engine::Template::Unlisted("Collectibles/" + std::string(name),
                                    [name = std::string(name)](GameObject& root) { BuildCollectible(root, name); });
});

}  // namespace
}  // namespace Game::Supplies
