#include "content/buildings/works.h"

#include <cmath>

#include "content/kit/noise.h"
#include "content/weapons/bursts.h"
#include "engine/scene/frame_loop.h"

namespace Game::Buildings {
namespace {

using Engine::GameObject;
using Engine::Vector3;

constexpr float beatSeconds = 0.8f;

class Drive final : public Engine::Component {
 public:
  Engine::Ref<GameObject> Part;
  std::function<Vector3(float seconds)> TurnAt;

 private:
  void OnStarted() override { asBuilt_ = Part->Transform.LocalRotation(); }
  void OnFrame() override {
    seconds_ += Engine::Time::Delta();
    Part->Transform.SetLocalRotation(asBuilt_ * Engine::FromAngles(TurnAt(seconds_)));
  }

  Engine::Quaternion asBuilt_ = Engine::noRotation;
  float seconds_ = 0;
};

void AddDrive(GameObject& driver, GameObject& part, std::function<Vector3(float)> turnAt) {
  auto& drive = driver.Add<Drive>();
  drive.Part = part;
  drive.TurnAt = std::move(turnAt);
}

}  // namespace

void Turn(GameObject& driver, GameObject& part, float degreesASecond) {
  AddDrive(driver, part, [=](float seconds) { return Vector3(0, 0, degreesASecond * seconds); });
}

void Beat(GameObject& driver, GameObject& part, float degrees) {
  AddDrive(driver, part, [=](float seconds) {
    const float way = std::fmod(seconds / beatSeconds, 1.f);
    return Vector3(-degrees * Kit::Ramp(0.1f, 0.8f, way) * Kit::Ramp(1, 0.88f, way), 0, 0);
  });
}

void AddSmoke(GameObject& parent, Vector3 point, float size) {
  auto& smoke = Armoury::AddBurst(parent, "Smoke", 0, {2.2f, 3}, {point, {-90, 0, 0}});
  Armoury::KeepComing(smoke, 4);
  smoke.Emitter.ConeAngle = 8;
  smoke.StartSpeed = {0.7f * size, 0.9f * size};
  smoke.StartSize = {1.2f * size, 1.7f * size};
  smoke.Acceleration = {0.25f, 0, 0.1f};
  smoke.SizeOverLife = Engine::Curve::Linear({0, 0.3f}, {1, 1.2f});
  smoke.StartColor = Engine::Rgb(0xECE8E4, 0.65f);
  smoke.ColorOverLife = {{0, {0.6f, 0.6f, 0.6f, 0}}, {0.1f, {}}, {1, {1, 1, 1, 0}}};
}

void AddSparks(GameObject& parent, Vector3 point) {
  auto& sparks = Armoury::AddSparks(Kit::AddPart(parent, "Work", {point}), 12, 5);
  sparks.Loops = true;
  sparks.SetDuration(beatSeconds);
  sparks.SetStartLifetime({0.3f, 0.6f});
  sparks.StartSize = {0.16f, 0.26f};
}

void AddSawdust(GameObject& parent, Vector3 point) {
  auto& chips = Armoury::AddChips(Kit::AddPart(parent, "Work", {point}), 0, 0.14f, Kit::Palette::cutWood);
  Armoury::KeepComing(chips, 16);
  chips.StartSpeed = {3, 5};
}

}  // namespace Game::Buildings
