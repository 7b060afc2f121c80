/*
 * Registers the scene "Showcase": a grove, a fixed camera, a survivor and four foes, each walking
 * a closed round of stops. Rounds moves a figure frame by frame and drives its animator.
 * ShowcaseStart keeps the foes with the numbers for their plates until it starts; then it posts
 * the sound events, instantiates the HUD and adds a plate for each foe.
 */
#include "content/figures/figure.h"
#include "content/kit/model.h"
#include "content/showcase/grove.h"
#include "content/showcase/plates.h"
#include "engine/assets/catalogue.h"
#include "engine/render/cameras/camera.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "engine/sound/sound.h"

// The kit and the theme at work, without the game: figures go their rounds in a grove, below a HUD.
namespace Game::Showcase {
namespace {

using Engine::GameObject;
using Engine::Vector3;

// Goes from stop to stop, and does its deed at each.
class Rounds final : public Engine::Component {
 public:
  std::vector<Vector3> Stops;
  float Speed = 1;

 private:
  // Each frame does one of three things: wait out the pause, take a step, or arrive. While
  // walking, pause_ just sinks further below zero, which does no harm as arrival sets it afresh.
  void OnFrame() override {
    auto& animator = *Object().Get<Engine::Animator>();
    const float seconds = Engine::Time::Delta();
    pause_ -= seconds;
    animator.SetBool("Walking", pause_ <= 0);
    if (pause_ > 0) return;

    Engine::Transform& transform = Object().Transform;
    const Vector3 way = Stops[next_] - transform.Position();
    // A step is taken only if it falls short of the stop, so the figure cannot overshoot and turn
    // back. At speed 3.4 and 0.02 seconds, arrival is within 0.068. This also keeps a zero vector
    // away from normalize.
    if (glm::length(way) > Speed * seconds) {
      transform.SetPosition(transform.Position() + glm::normalize(way) * (Speed * seconds));
      transform.SetRotation(Engine::RotateTowards(transform.Rotation(), Engine::LookAlong(way), 480 * seconds));
      return;
    }
    // The remainder closes the round: with four stops, 3 is followed by 0.
    next_ = (next_ + 1) % Stops.size();
    pause_ = 1.8f;
    animator.SetTrigger("toAttack");
  }

  // It starts at 1 because AddWanderer puts the figure on stop 0, facing stop 1. A round therefore
  // needs at least two stops.
  size_t next_ = 1;
  float pause_ = 0;
};

GameObject& AddWanderer(Engine::Scene& scene, const std::string& figure, float speed, std::vector<Vector3> stops) {
  GameObject& wanderer = scene.Add(figure);
  wanderer.Transform.SetPosition(stops[0]);
  wanderer.Transform.LookAt(stops[1]);
  // Rounds dereferences the Animator every frame, so the figure has to bring one. The survivor at
  // 3.4 gets 1 here; the foes, at 1.8 or less, get 0.
  Figures::AddFigure(wanderer, figure).SetFloat("RelativeForwardSpeed", speed > 3 ? 1 : 0);
  auto& rounds = wanderer.Add<Rounds>();
  rounds.Stops = std::move(stops);
  rounds.Speed = speed;
  return wanderer;
}

void AddSurvivorOnRounds(Engine::Scene& scene) {
  GameObject& survivor =
      AddWanderer(scene, "Drovask", 3.4, {{-1.6, 0, 3}, {0.2, 0, -0.9}, {1.4, 0, -4}, {-2.2, 0, -1.8}});
  survivor.Get<Engine::Animator>()->SetFloat("WeaponShootingID", 1);
  Figures::PutInHand(survivor, "Axe");
  survivor.Add<Engine::SoundListener>();
}

void AddActionCamera(Engine::Scene& scene) {
  GameObject& camera = scene.Add("Camera");
  camera.Tag = "MainCamera";
  camera.Transform.SetRotation(Engine::FromAngles({48, 0, 0}));
  // Backing off along its own view keeps the same point in the middle at any tilt. The rotation
  // must be set first, since Forward depends on it.
  camera.Transform.SetPosition(Vector3(0, 0.4, 0.1) - camera.Transform.Forward() * 23.5f);
  camera.Add<Engine::Camera>();
}

class ShowcaseStart final : public Engine::Component {
 public:
  struct Foe {
    Engine::Ref<GameObject> Figure;
    float Height;
    int Level;
    float Health;
  };
  std::vector<Foe> Foes;

 private:
  void OnStarted() override {
    Engine::Sound::Post("Play_Launch_Music_Amb", Object());
    Engine::Sound::Post("Set_Parameters_Homebase", Object());
    GameObject& hud = Engine::Instantiate(*Engine::Catalogue::Find<Engine::Template>("Showcase/Hud"), &Object());
    // The figures must still exist at the start, as each is dereferenced. The key comes from the
    // object's name: "Thornback" gives "Thornback_Name".
    for (const Foe& foe : Foes)
      AddPlate(hud, *foe.Figure, foe.Height, foe.Figure->Name + "_Name", foe.Level, foe.Health);
  }
};

const Engine::SceneContent showcaseScene("Showcase", [](Engine::Scene& scene) {
  AddGrove(scene.Add("Grove"));
  AddActionCamera(scene);
  AddSurvivorOnRounds(scene);
  GameObject& interface = scene.Add("Interface");
  // Each entry is the figure, the height of its plate, its level and its health as a fraction.
  interface.Add<ShowcaseStart>().Foes = {
      {AddWanderer(scene, "Stillwalker", 1, {{3.4, 0, 0.4}, {2.1, 0, -0.8}, {3.6, 0, -3}}), 2.6, 2, 0.42},
      {AddWanderer(scene, "FrailStillwalker", 0.8, {{4.2, 0, 4.8}, {2.8, 0, 2.2}}), 2.3, 1, 1},
      {AddWanderer(scene, "Thornback", 1.4, {{6.6, 0, -0.2}, {5.2, 0, -1.3}, {4.6, 0, -3.6}}), 2.1, 3, 0.85},
      {AddWanderer(scene, "Cinderling", 1.8, {{6.9, 0, 3.8}, {6.2, 0, 2.3}, {4.8, 0, 1.2}}), 2.25, 3, 1}};
});

}  // namespace
}  // namespace Game::Showcase
