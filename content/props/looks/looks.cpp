/*
 * Turns the name of a prop into a child object with a model, movement and sound. A table gives
 * each name its size, its material and a build function; AddLook finds the row, lets that function
 * place the models and clips, then adds the outline and the StruckLook that answers hits. The
 * clips address parts by the names given to them here, such as Body, Lid and Leaf, so a part and
 * its clip must be renamed together.
 */
#include "content/props/looks/looks.h"

#include "content/kit/scenery/pieces.h"
#include "content/props/looks/lands.h"
#include "content/props/looks/stuff.h"
#include "content/weapons/bursts.h"
#include "engine/animation/simple_animation.h"
#include "engine/render/renderers/outline.h"
#include "game/presentation/sound/sound_sources.h"

namespace Game::Props {
namespace {

using Engine::AnimationClip;
using Engine::GameObject;
using Engine::Pose;
using Engine::Vector3;
namespace Palette = Kit::Palette;

struct PropKind {
  std::string Name;
  float Radius, Height;
  Props::Stuff Stuff;
  void (*Build)(GameObject& look, const PropKind& kind);
  bool DiffersByLand = false;

  // Asked for when a look is built, not when the table is, so one row can give another model in
  // another encounter. A row that differs by land needs a ModelInEachLand of the same name, as the
  // plain name is then not looked for.
  std::string Model() const { return DiffersByLand ? ModelOfLand(Name) : "Props/" + Name; }
};

// Trees, cliffs and walls are too large for an ink line, and open around a survivor who stands behind them.
void BuildTall(GameObject& look, const PropKind& kind) {
  Kit::Place(look, kind.Model(), {}, "Tall");
}

void BuildInked(GameObject& look, const PropKind& kind) {
  Kit::Place(look, kind.Model(), {}, "Figure").Name = "Body";
}

void BuildPicked(GameObject& look, const PropKind& kind) {
  BuildInked(look, kind);
  // Off at first, so that nothing flies until the clip shows "Chips" at 0.1 s, when the body is
  // squashed flattest.
  Armoury::AddChips(look, 8, 0.14f, kind.Stuff.Chips).Object().SetActive(false);
  look.Add<AnimatorSoundEvent>();
  look.Add<Engine::SimpleAnimation>().AddClip(
      AnimationClip::Once("Pick", 0.4f)
          .Key(0, {})
          .Key(0.1f, Pose().Scale("Body", {1.15f, 0.75f, 1.15f}))
          .Key(0.24f, Pose().Scale("Body", {0.8f, 1.2f, 0.8f}).Move("Body", {0, 0.35f, 0}))
          .Key(0.4f, Pose().Scale("Body", 0).Move("Body", {0, 0.7f, 0}))
          .Detail(0.1f, Pose().Show("Chips", true))
          .Event(0.05f, "OnAnimSoundEvent", std::string("Play_hit_") + kind.Stuff.Sound));
}

// The whole crouches; then the lid goes a little too far, and settles.
void AddLid(GameObject& look, const PropKind& kind, Vector3 hinge, Vector3 turn, Vector3 shift = {0, 0, 0}) {
  BuildInked(look, kind);
  // The lid hangs from the body and so shares its crouch and stretch. BuildInked has to come
  // first, because it is what makes the "Body" looked up here.
  Kit::Place(*look.FindChild("Body"), kind.Model() + "Lid", {hinge}, "Figure").Name = "Lid";
  // A share of 1 is fully open. The locker's 115 degrees thus become about 129 at 1.12, fall back
  // to about 108 at 0.94, and come to rest at 115.
  const auto open = [&](float share) { return Pose().Turn("Lid", turn * share).Move("Lid", shift * share); };
  look.Add<Engine::SimpleAnimation>().AddClip(AnimationClip::Once("Open", 0.55f)
                                                  .Key(0, {})
                                                  .Key(0.1f, Pose().Scale("Body", {1.08f, 0.86f, 1.08f}))
                                                  .Key(0.3f, open(1.12f).Scale("Body", {0.96f, 1.08f, 0.96f}))
                                                  .Key(0.42f, open(0.94f))
                                                  .Key(0.55f, open(1)));
}

void BuildCrate(GameObject& look, const PropKind& kind) {
  // The lid slides off sideways as it tilts, by 1.3 radii: 0.715 for the crate with its radius of
  // 0.55, and 0.585 for the barrel with 0.45.
  AddLid(look, kind, {0, 0.78f, 0}, {0, 0, -68}, {1.3f * kind.Radius, -0.36f, 0});
}

void BuildLocker(GameObject& look, const PropKind& kind) {
  AddLid(look, kind, {0.43f, 0, 0.32f}, {0, 115, 0});
}

void BuildStrongbox(GameObject& look, const PropKind& kind) {
  AddLid(look, kind, Kit::chestHinge, {-110, 0, 0});
  // The lid is a child of the body, so both grow together and the hinge stays where it belongs on
  // the box.
  look.FindChild("Body")->Transform.SetLocalScale(Vector3(1.25f));
}

void BuildDoor(GameObject& look, const PropKind& kind) {
  BuildTall(look, kind);
  Kit::Place(look, "Props/DoorLeaf", {{0.6f, 0, 0.1f}}).Name = "Leaf";
  const Pose open = Pose().Turn("Leaf", {0, 100, 0});
  // Open from 0.5 to 1.4 s and shut again at 2, so the clip can be played anew for the next one
  // through.
  look.Add<Engine::SimpleAnimation>().AddClip(
      AnimationClip::Once("Open", 2).Key(0, {}).Key(0.5f, open).Key(1.4f, open).Key(2, {}));
}

constexpr Kit::Shades freshWood{Palette::paleWood, Palette::cutWood};
constexpr Stuff timberStuff{"wood", freshWood}, stoneStuff{"stone", Palette::rock};
constexpr Stuff metalStuff{"metal", {Palette::darkIron, Palette::steel}};
constexpr Stuff clothStuff{"plant", {Palette::leather, Palette::hemp}};

// The table is built at the first call and never changes afterwards, so references to its rows
// stay valid. A third value in a material is the crown, and it is this that makes StruckLook treat
// the prop as a tree.
const std::vector<PropKind>& PropKinds() {
  static const std::vector<PropKind> kinds = {
      {"Alder", 0.4f, 3.7f, {"wood", freshWood, Palette::leaves}, &BuildTall},
      {"Birch", 0.35f, 3.9f, {"wood", freshWood, Palette::autumnLeaves}, &BuildTall},
      {"Pine", 0.4f, 4, {"wood", freshWood, Kit::Shades(0x3C8658, Palette::snow)}, &BuildTall},
      {"Willow", 0.45f, 3.3f, {"wood", freshWood, Kit::Shades(0x3C7048, 0xB4C858)}, &BuildTall},
      {"DeadTree", 0.4f, 3.2f, {"wood", freshWood, Kit::Shades(0x8C7460, 0xD8C4A4)}, &BuildTall},
      {"Rock", 0.75f, 1.2f, stoneStuff, &BuildInked, /*DiffersByLand=*/true},
      {"MossyRock", 0.75f, 1.1f, stoneStuff, &BuildInked, /*DiffersByLand=*/true},
      {"IronRock", 0.75f, 1.3f, {"stone", {0x4C4C60, 0xD87840}}, &BuildInked},
      {"SaltCrust", 0.7f, 1.2f, {"stone", {0xE0C8C8, 0xFFFFFF}}, &BuildInked},
      {"ResinStump", 0.55f, 1.1f, {"wood", {Palette::bark, 0xFFB030}}, &BuildInked},
      {"Deadfall", 0.6f, 0.5f, timberStuff, &BuildPicked},
      {"LooseStones", 0.5f, 0.45f, stoneStuff, &BuildPicked, /*DiffersByLand=*/true},
      {"FlaxBush", 0.45f, 1.1f, {"plant", {0x74B04C, 0x90B4FF}}, &BuildPicked},
      {"Crate", 0.55f, 0.9f, timberStuff, &BuildCrate},
      {"Barrel", 0.45f, 0.9f, timberStuff, &BuildCrate},
      {"PowderKeg", 0.45f, 1, timberStuff, &BuildInked},
      {"Locker", 0.5f, 1.6f, metalStuff, &BuildLocker},
      {"StrongboxCommon", 0.65f, 1, timberStuff, &BuildStrongbox},
      {"StrongboxUncommon", 0.65f, 1, timberStuff, &BuildStrongbox},
      {"StrongboxRare", 0.65f, 1, metalStuff, &BuildStrongbox},
      {"StrongboxEpic", 0.65f, 1, metalStuff, &BuildStrongbox},
      {"StrongboxLegendary", 0.65f, 1, metalStuff, &BuildStrongbox},
      {"Backpack", 0.4f, 0.8f, clothStuff, &BuildInked},
      {"Door", 0.8f, 2.5f, timberStuff, &BuildDoor},
      {"CaveMouth", 1.6f, 3, stoneStuff, &BuildTall, /*DiffersByLand=*/true},
      {"CaveExit", 0.7f, 3, stoneStuff, &BuildTall},
  };
  return kinds;
}

}  // namespace

Look AddLook(GameObject& root, std::string_view name) {
  const auto kind = std::ranges::find(PropKinds(), name, &PropKind::Name);
  // Checked before anything is added, so an unknown name leaves the root as it was.
  if (kind == PropKinds().end()) throw std::invalid_argument("No prop is called \"" + std::string(name) + "\".");

  GameObject& look = root.AddChild("Look");
  kind->Build(look, *kind);
  look.Add<Engine::Outline>().SetOutlineWidth(0);
  // Stuff and Height are first read when a hit or a death arrives, so they can be set after the
  // component has been added.
  auto& struck = look.Add<StruckLook>();
  struck.Stuff = kind->Stuff;
  struck.Height = kind->Height;
  return {look, kind->Radius, kind->Height};
}

std::vector<std::string> NamesOfLooks() {
  std::vector<std::string> names;
  for (const PropKind& kind : PropKinds()) names.push_back(kind.Name);
  return names;
}

}  // namespace Game::Props
