#pragma once

#include "content/weapons/bursts.h"

namespace Game {
class DamagingColliderComponent;
class DamagingTelegraphedAreaComponent;
class TelegraphedAreaComponent;
}  // namespace Game

namespace Game::Armoury {

// Ground that is marked before it is struck.
struct DangerGround {
  Engine::GameObject& Object;
  DamagingColliderComponent& Harm;
  TelegraphedAreaComponent& Mark;  // a red disc that fills from its middle: the blow lands when it is full
  ParticleSystem& Blow;            // switched off; what is seen of the blow goes below it
};
DangerGround AddDangerGround(Engine::GameObject& parent, Vector3 middle, float radius);

// The same without a weapon: a danger of the level, which strikes players and enemies whenever it is activated.
struct Hazard {
  float Radius = 1.9f;
  float Damage = 20;
  float Warning = 1.6f;        // seconds
  std::string Sound;           // of the blow
  bool SparesPlayers = false;  // then its ground is marked in another colour
  void (*Draw)(Engine::GameObject& blow, float radius);
};
DamagingTelegraphedAreaComponent& AddHazard(Engine::GameObject& parent, Vector3 middle, const Hazard& hazard);

void DrawIcefall(Engine::GameObject& blow, float radius);
void DrawBrine(Engine::GameObject& blow, float radius);  // from below
void DrawToll(Engine::GameObject& blow, float radius);   // of a bell

}  // namespace Game::Armoury
