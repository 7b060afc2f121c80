// ./play --scene CaptureStudio: the survivor and Runa pose in gear and with weapons, for pictures and films.
#include "content/figures/clips/poses.h"
#include "content/figures/clips/repertoire.h"
#include "content/figures/clips/weapon_clips.h"
#include "content/figures/figure.h"
#include "content/figures/visuals.h"
#include "content/kit/model.h"
#include "content/kit/scenery/landscape.h"
#include "content/kit/skeleton.h"
#include "content/lighting/lighting.h"
#include "content/theme/theme.h"
#include "engine/animation/animator.h"
#include "engine/assets/catalogue.h"
#include "engine/render/cameras/camera.h"
#include "engine/scene/scene.h"
#include "engine/ui/controls/button.h"
#include "game/debug/capture/capture_tools.h"
#include "game/weapons/gear/character_gear_combiner_component.h"

namespace Game::TestScenes {
namespace {

using Clips = CaptureTool_ClipSelection;
using Figures::Grip;

// One row drives a button, an animator state and an outfit. Name "Tank" gives the button and the
// state "Tank_Gear" and the trigger "toTank_Gear", so a changed Name changes them together.
struct GearPose {
  std::string Name;
  void (Clips::*Play)();
  // Crouch goes to Figures::Crouch, ArmsOut is the third angle given to Figures::Arms, and Elbows
  // is its bend. Only CaptureController reads them, when the scene is made.
  float Crouch, ArmsOut, Elbows;
  // Set must be a key of the garments table in Dress, or empty. Dye is the last part of the
  // catalogue address and isn't read when Set is empty.
  std::string Set, Dye;  // none: what he starts in
};
// The button handlers keep references to these rows, so the table has to live as long as the
// program. A local copy would be gone by the first click.
const GearPose gearPoses[] = {{"Default", &Clips::Gear_Default_Clip, 0, 10, 15, "", ""},
                              {"Tank", &Clips::Gear_Tank_Clip, 0.3f, 28, 80, "Warden", "Alder"},
                              {"Stealth", &Clips::Gear_Stealth_Clip, 0.8f, 14, 55, "Hide", "Grey"},
                              {"Sniper", &Clips::Gear_Sniper_Clip, 0.1f, 6, 100, "Padded", "Green"},
                              {"Kiter", &Clips::Gear_Kiter_Clip, 0.5f, 45, 35, "Hide", "Brown"},
                              {"Aoe", &Clips::Gear_Aoe_Clip, 0.2f, 80, 60, "Padded", "Blue"}};

struct WeaponPose {
  std::string Name;
  void (Clips::*Play)();
  // The type is qualified because the member has the same name: with a plain Grip, that name would
  // change its meaning inside the struct, which the language doesn't allow.
  Figures::Grip Grip;
  std::string Model;
};
// "Sniper" is in both tables. The suffixes _Gear and _Weapon keep the two states and their
// triggers apart.
const WeaponPose weaponPoses[] = {{"Pistol", &Clips::Weapon_Pistol_Clip, Grip::Pistol, "RevolverRare"},
                                  {"Sniper", &Clips::Weapon_Sniper_Clip, Grip::LongRifle, "LongRifle"},
                                  {"2H_Light", &Clips::Weapon_2H_Light_Clip, Grip::Stuttergun, "Stuttergun"},
                                  {"2H_Heavy", &Clips::Weapon_2H_Heavy_Clip, Grip::Launcher, "PotLauncher"},
                                  {"Melee_Light", &Clips::Weapon_Melee_Light_Clip, Grip::Blade, "BillhookRare"},
                                  {"Melee_Heavy", &Clips::Weapon_Melee_Heavy_Clip, Grip::Tool, "Pickaxe"}};

// Builds a two-layer controller from both tables: Body holds the resting stance, and Poses gets
// one state for each row, reached by its own trigger. Each call makes a new controller, so the two
// sitters share none.
std::shared_ptr<const Engine::AnimatorController> CaptureController() {
  const auto controller = std::make_shared<Engine::AnimatorController>();
  controller->AddLayer("Body").AddState("Idle", Figures::StandingAtEase());
  Engine::AnimatorLayer& poses = controller->AddLayer("Poses");
  // A state without a motion, beside the posing ones.
  poses.AddState("None");
  // Registers the trigger before the transition that names it. "Pistol_Weapon" becomes a state of
  // that name, which can be entered from any other by "toPistol_Weapon", so poses can follow each
  // other in any order.
  const auto add = [&](const std::string& name, Engine::Motion motion) {
    const std::string trigger = "to" + name;
    controller->AddTriggers({trigger});
    poses.AnyGoesTo(poses.AddState(name, std::move(motion))).When(trigger);
  };
  for (const GearPose& pose : gearPoses) {
    const Engine::Pose held = Figures::Crouch(pose.Crouch).With(Figures::Arms({0, 0, pose.ArmsOut}, pose.Elbows));
    // With a single key at time 0 the loop has nothing to move between, so the pose is held still
    // for the picture.
    add(pose.Name + "_Gear", Engine::AnimationClip::Loop(pose.Name, 1).Key(0, held));
  }
  for (const WeaponPose& pose : weaponPoses) add(pose.Name + "_Weapon", Figures::PosingWith(pose.Grip));
  return controller;
}

// The figure's name serves twice, as the name of the part on the stage and as the figure to build.
// The animator is returned because the scene hands it to the clips.
Engine::Animator& AddSitter(Engine::GameObject& stage, const std::string& figure, float x, float heading) {
  Engine::Animator& animator = Figures::AddFigure(Kit::AddPart(stage, figure, {{x, 0, 0}, {0, heading, 0}}), figure);
  animator.SetController(CaptureController());
  return animator;
}

// Puts on a set piece by piece: for each slot it makes the garment from its template, hands it to
// the wearer with the mesh of that slot, and removes the garment again.
void Dress(CharacterGearCombinerComponent& wearer, const GearPose& pose) {
  // The order within a row is the slot order: the same index picks the garment here and the mesh
  // in SkinnedMeshes. A new set needs three names, from head to legs.
  static const std::map<std::string, std::array<std::string, 3>> garments{{"Hide", {"Cap", "Jerkin", "Breeches"}},
                                                                          {"Padded", {"Hood", "Coat", "Leggings"}},
                                                                          {"Warden", {"Helm", "Coat", "Greaves"}}};
  // Stands before the early return, so that a pose without a set, such as Default, gets this step
  // too.
  wearer.Init();
  if (pose.Set.empty()) return;
  for (size_t slot = 0; slot < 3; ++slot) {
    // For Kiter, slot 1 gives "Gear/HideJerkin/Brown". A set that isn't in the table makes at()
    // throw.
    const std::string address = "Gear/" + pose.Set + garments.at(pose.Set)[slot] + "/" + pose.Dye;
    Engine::GameObject& part = Engine::Instantiate(*Engine::Catalogue::Find<Engine::Template>(address));
    wearer.ChangeCaptureToolGear(&part, wearer.SkinnedMeshes()[slot]);
    // The garment was only needed for the change above. If it stayed, a loose piece of clothing
    // would be left in the scene after each click.
    Engine::DestroyNow(part);
  }
}

// The name is captured by value, as the template may be built after the caller's string is gone.
std::shared_ptr<const Engine::Template> HeldModel(const std::string& model) {
  return Engine::Template::Unlisted(model,
                                    [model](Engine::GameObject& root) { Kit::Place(root, model, {}, "Figure"); });
}

void AddCaptureButton(const Theme::Piece& column, const std::string& name, const std::string& label,
                      std::function<void()> action) {
  // The name identifies the object, while the label is what the player reads. They differ for the
  // rows of both tables: "Tank_Gear" shows as "Tank".
  const Theme::Piece button = column.Button(name, {});
  Theme::Piece(*button.Object().FindChild("Label")).Says(label);
  button.Get<Engine::Button>().Clicked.Subscribe(button.Object(), std::move(action));
}

Theme::Piece AddCapturePanel(const Theme::Piece& screen, Engine::Vector2 side) {
  using namespace Theme;
  return screen.Panel().Width(Measure::hudPanel).Pin(side, {Space::margin, 0}).Padded(Space::usual).Spaced(Space::gap);
}

// Call this once both animators are set: the female one is read right here, the male one when a
// gear button is clicked.
void AddCapturePanels(Engine::GameObject& root, Clips& clips, CaptureTool_WeaponSelection& hand) {
  auto& tool = root.Add<CaptureTool_UI_Poses>();
  tool.mcGirl = clips.femaleAnimator->Object();
  const Theme::Piece screen = Theme::Overlay(root);
  // Lies on the screen and not inside "Panels", which the tool gets as its menuPanel. Hiding that
  // area leaves this button in place to bring it back.
  const Theme::Piece toggle = screen.RoundButton("CaptureMenuButton", Theme::Symbol::Menu);
  toggle.Pin(Engine::Anchor::topLeft, {Theme::Space::margin, Theme::Space::margin});
  toggle.Get<Engine::Button>().Clicked.Subscribe<&CaptureTool_UI_Poses::Menu_Btn>(tool);

  // The area has to be declared first, since the three panels after it are made inside it. Gear
  // and weapons are pinned to the same side and would cover each other, so both start hidden.
  const Theme::Piece panels = screen.Area("Panels").Cover(), menu = AddCapturePanel(panels, Engine::Anchor::left),
                     gear = AddCapturePanel(panels, Engine::Anchor::right),
                     weapons = AddCapturePanel(panels, Engine::Anchor::right);
  tool.menuPanel = panels;
  tool.gearPanel = gear.Hidden();
  tool.weaponPanel = weapons.Hidden();
  AddCaptureButton(menu, "GearButton", "Gear", [&tool] { tool.Gear_Btn(); });
  AddCaptureButton(menu, "WeaponButton", "Weapons", [&tool] { tool.Weapon_Btn(); });
  AddCaptureButton(menu, "HideButton", "Runa", [&tool] { tool.Hide_Btn(); });
  for (const GearPose& pose : gearPoses) {
    // The captured references reach a row of the static table and components on the stage, not
    // locals of this function, so they still hold when the click comes.
    AddCaptureButton(gear, pose.Name + "_Gear", pose.Name, [&] {
      (clips.*pose.Play)();
      Dress(*clips.maleAnimator->Object().Get<CharacterGearCombinerComponent>(), pose);
    });
  }
  for (const WeaponPose& pose : weaponPoses) {
    // The label gets spaces, "2H Light", while the object keeps the underscore: "2H_Light_Weapon".
    AddCaptureButton(weapons, pose.Name + "_Weapon", Engine::Replace(pose.Name, "_", " "), [&] {
      (clips.*pose.Play)();
      hand.UpdateWeapon(*HeldModel(pose.Model));
    });
  }
}

void AddBackdrop(Engine::GameObject& root) {
  Kit::Ground ground(Kit::forest, {{-16, -8}, {16, 22}}, {{-6, -6}, {6, 4}});
  // Both figures stand near the middle of this yard, at x -0.95 and 0.95.
  ground.AddYard({0, -0.5}, 2.8f);
  Kit::Landscape land(root, ground);
  // Sine and cosine shift the plants off a straight line, yet the same way on each run, so
  // pictures can be taken again. At place -3 the tree stands at x -5.7 and z 7 + sin(-15), about
  // 6.35.
  for (int place = -5; place <= 5; ++place) {
    const auto x = static_cast<float>(place);
    // For negative odd places the remainder is -1, which still counts as true, so the two kinds
    // alternate on both sides of the middle.
    land.Put(place % 2 ? "Pine" : "LeafyTree", {1.9f * x, 7 + std::sin(5 * x)});
    land.Put("DarkPine", {2.2f * x + 1, 11});
    land.Put("Bush", {1.4f * x, 4.5f + 0.6f * std::cos(3 * x)});
  }
  land.Strew();
  ground.Build(root);
}

const Engine::SceneContent captureStudioScene("CaptureStudio", [](Engine::Scene& scene) {
  Engine::GameObject& stage = scene.Add("Stage");
  AddBackdrop(stage);
  Lighting::AddLight(stage);
  // Looking 16 degrees down from 3.4 high and 8 away, the middle of the view meets the figures
  // about 1.1 above the ground.
  Engine::GameObject& camera = Kit::AddPart(stage, "Camera", {{0, 3.4f, -8}, {16, 0, 0}});
  camera.Tag = "MainCamera";
  camera.Add<Engine::Camera>();

  auto& clips = stage.Add<Clips>();
  // A heading of 180 would face the camera squarely. 170 on the left and 195 on the right turn the
  // two slightly towards each other.
  clips.maleAnimator = AddSitter(stage, "Drovask", -0.95f, 170);
  clips.femaleAnimator = AddSitter(stage, "Runa", 0.95f, 195);
  // Given to Drovask alone, as Dress works on him and not on Runa.
  Figures::AddVisualComponents(clips.maleAnimator->Object());
  auto& hand = stage.Add<CaptureTool_WeaponSelection>();
  hand.weapon = HeldModel("Axe");
  hand.mcHandBone = Kit::PartOf(clips.maleAnimator->Object(), "WeaponHand");
  // Comes last, because the panels read the animators and keep references to the clips and the
  // hand.
  AddCapturePanels(scene.Add("CapturePanels"), clips, hand);
});

}  // namespace
}  // namespace Game::TestScenes
