/*
 * Seats four pigeons around a building and gives them one looping clip that makes them peck, fly
 * off and return. Each bird hangs below a seat that holds its place and direction, so the clip
 * moves it in the seat's own space. Clip and birds are tied together only by name, through
 * NameOfPigeon. The clip's events, sent along the way, drive the fade on the same flock object.
 */
#include "content/buildings/pigeons.h"

#include "content/buildings/parts/parts.h"
#include "engine/animation/simple_animation.h"
#include "engine/render/materials/material.h"
#include "game/presentation/overview/stepped_fades.h"

namespace Game::Buildings {
namespace {

const Kit::Model pigeonModel("Pigeon", [](Shape& shape) {
  shape.Blob({0, 0.13, 0}, {0.22, 0.14, 0.14}, {Palette::steel, Palette::snow});
  shape.Blob({0.17, 0.3, 0}, 0.1, Palette::snow);
  shape.Rod({0.24, 0.3, 0}, {0.37, 0.28, 0}, 0.04, Palette::gold, {.Tip = 0, .Sides = 3});
  DrawBlock(shape, {-0.12, 0.14, 0}, {0.04, 0.27, 0.15}, Palette::iron, {0, 0, 65});
});

std::string NameOfPigeon(size_t pigeon) {
  return "Pigeon" + std::to_string(pigeon);
}

// All move alike, each along its own beak.
Engine::Pose Flock(Vector3 way, float pitch) {
  Engine::Pose pose;
  // This count must match the birds that AddPigeons places, or some would have no track.
  for (size_t pigeon = 0; pigeon < 4; ++pigeon) {
    pose = pose.Move(NameOfPigeon(pigeon), way).Turn(NameOfPigeon(pigeon), {0, 0, pitch});
  }
  return pose;
}

Engine::AnimationClip DayOfPigeons() {
  constexpr float leaving = 14, gone = 15.5f, returning = 21, landed = 22.5f;
  const Engine::Pose sitting = Flock({0, 0, 0}, 0), pecking = Flock({0, 0, 0}, -35);
  auto day = Engine::AnimationClip::Loop("Pigeons", 24);
  // Pecks start at 0, 2.6, 5.2, 7.8 and 10.4, so the last one is over well before the birds leave.
  for (float peck = 0; peck < leaving - 2; peck += 2.6f) {
    day.Key(peck, sitting).Key(peck + 0.2f, pecking).Key(peck + 0.4f, sitting);
  }
  // The repeated sitting key holds the birds still until 14. Without it they would drift off from
  // the last peck on.
  day.Key(leaving, sitting).Key(gone, Flock({3, 3.5, 0}, 30));
  // Between 15.5 and 21 the flock passes from in front of its seats to behind them, while the
  // events have it hidden. It sits again from 22.5, which matches the pose at 0 and closes the
  // loop.
  day.Key(returning, Flock({-3, 3, 0}, -15)).Key(landed, sitting);
  day.Event(gone - 0.6f, "StartFadeBirds").Event(gone, "DeactivatedVisualBirds");
  day.Event(returning, "ActivatedVisualBirds").Event(returning, "StopFadeBirds");
  return day;
}

}  // namespace

void AddPigeons(Engine::GameObject& parent, Vector3 perch) {
  const Kit::Placement seats[] = {{perch, {0, -25, 0}},
                                  {{-0.55, 0.05, 0.6}, {0, 200, 0}},
                                  {{0.45, 0.4, 0.35}, {0, 40, 0}},
                                  {{-0.1, 0.05, 0.75}, {0, -70, 0}}};
  Engine::GameObject& flock = parent.AddChild("Pigeons");
  auto& fade = flock.Add<Tycoon_MailBox_Birds_Fade>();
  const auto seeThrough = std::make_shared<Engine::Material>("Transparent");
  seeThrough->SetColor("_BaseColor", {});
  // The seats must number at least as many as the fade's birds.
  for (size_t pigeon = 0; pigeon < fade.Birds.size(); ++pigeon) {
    Engine::GameObject& bird = Kit::Place(Kit::AddPart(flock, "Seat", seats[pigeon]), "Pigeon");
    // The clip finds the bird by this name.
    bird.Name = NameOfPigeon(pigeon);
    auto* mesh = bird.Get<Engine::Renderer>();
    fade.Birds[pigeon] = {mesh, {mesh->SharedMaterial()}, {seeThrough}};
  }
  auto& animation = flock.Add<Engine::SimpleAnimation>();
  animation.PlaysAtStart = true;
  animation.AddClip(DayOfPigeons());
}

}  // namespace Game::Buildings
