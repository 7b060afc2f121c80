// Explosions, and the fire that they leave.

#include "content/kit/scenery/fire.h"
#include "content/weapons/bursts.h"
#include "engine/animation/tweens.h"
#include "engine/scene/scene.h"
#include "game/presentation/sound/sound_manager.h"
#include "game/weapons/projectiles/projectile_explosion_component.h"

namespace Game::Armoury {
namespace {

// It takes its size from the explosion, whose maker sets that after the template is built.
class BlastLook final : public Engine::Component {
  void OnStarted() override {
    // A smaller radius is drawn as 1, so the sizes and speeds below never come to zero.
    const float radius = std::max(Object().Get<ProjectileExplosionComponent>()->radius, 1.0f);
    PlaySound("Play_attack_blast", Object());
    AddFireball(Object(), radius);
    AddEmbers(Object(), 0.8f * radius, 14 * radius);

    Engine::GameObject& flames = Kit::AddPart(Object(), "Flames");
    Kit::AddFire(flames, {0, 0, 0}, 0.9f);
    ParticleSystem& tongues = AddEmbers(flames, 0.85f * radius, 9 * radius);
    Draw(tongues, Kit::MeshOf("Flame"), Engine::ParticleFacing::Emitter, "Lit");
    // AddEmbers tips its part by -90 degrees about x. That is undone here, so that the box, which
    // is 0 high, lies along the ground: 4.55 by 4.55 for a radius of 3.5.
    tongues.Object().Transform.SetLocalRotation(Engine::noRotation);
    tongues.Emitter = {.Form = Engine::EmitterShape::Kind::Box, .BoxSize = {1.3f * radius, 0, 1.3f * radius}};
    tongues.StartSpeed = 0;
    tongues.StartSize = {0.35f, 0.7f};
    // The embers' two colours and their fade are taken back; the size curve alone brings each
    // tongue in and out.
    tongues.StartColor = {};
    tongues.OtherStartColor.reset();
    tongues.ColorOverLife.clear();
    tongues.SizeOverLife = Engine::Curve::Through({{0, 0}, {0.3f, 1}, {1, 0}});
    // The flames begin to shrink after 4 seconds and are all but gone at 4.7.
    Engine::Tweens::Scale(flames, 0.01f, {.Seconds = 0.7f, .Delay = 4});
  }
};

ProjectileExplosionComponent& AddBlast(Engine::GameObject& root) {
  // It can be added before the explosion that it looks up, since it does so only when it starts.
  root.Add<BlastLook>();
  return root.Add<ProjectileExplosionComponent>();
}

const Engine::Template fireBlast("AOEPrefab", [](Engine::GameObject& root) { AddBlast(root); });

const Engine::Template barrelBlast("AOEPrefabBarrel", [](Engine::GameObject& root) {
  ProjectileExplosionComponent& blast = AddBlast(root);
  blast.radius = 3.5f;
  blast.Impactdamage = 80;
  blast.zoneDamage = 10;
});

}  // namespace
}  // namespace Game::Armoury
