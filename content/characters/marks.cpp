/*
 * Supplies the visible marks of a character: first the effect templates with their addresses, then
 * the functions that hang the matching components on a character. Those functions find templates
 * in the catalogue by address, so an address that changes here must change where it is looked up
 * too; impact addresses also come in from callers. Sinking is the part that runs over time: a
 * death starts a routine that waits, lowers the body and puts it back if the character lives
 * again.
 */
#include "content/characters/marks.h"

#include "content/weapons/bursts.h"
#include "engine/assets/catalogue.h"
#include "engine/scene/frame_loop.h"
#include "engine/scene/scene.h"
#include "game/characters/cues/icon_cue_handler_component.h"
#include "game/characters/cues/speech_cue_handler_component.h"
#include "game/characters/cues/visual_cue_handler_component.h"
#include "game/characters/health/health_component.h"
#include "game/presentation/hits/blink_on_damage.h"
#include "game/presentation/hits/death_vfx.h"
#include "game/presentation/hits/impact_vfx.h"
#include "game/weapons/visuals/visual_character_loader_component.h"

namespace Game::Characters {
namespace {

using Engine::ParticleSystem;
using Engine::Rgb;

// Dots that keep rising from the body, or falling from it.
void AddAilment(Engine::GameObject& root, Engine::Color dark, Engine::Color light, float lift) {
  // The sign of lift decides the look: bleeding passes -5 and drops fast, chilled passes -1 and
  // settles slowly, corroded passes 2 and rises.
  ParticleSystem& dots = Armoury::AddEmbers(root, 0.4f, 22);
  Armoury::Draw(dots, Engine::Mesh::Quad(), Engine::ParticleFacing::Camera, "Puff");
  dots.StartSize = {0.22f, 0.4f};
  dots.StartColor = dark;
  dots.OtherStartColor = light;
  dots.StartSpeed = 0.5f;
  dots.Acceleration = {0, lift, 0};
}

const Engine::Template burningCue("Cues/Burning", [](Engine::GameObject& root) {
  Armoury::AddEmbers(root, 0.4f, 22).StartSize = {0.2f, 0.5f};  // whom it burns must stay visible
});
const Engine::Template bleedingCue("Cues/Bleeding", [](Engine::GameObject& root) {
  AddAilment(root, Rgb(0x901020), Rgb(0xE83040), -5);
});
const Engine::Template chilledCue("Cues/Chilled",
                                  [](Engine::GameObject& root) { AddAilment(root, Rgb(0x80C8FF), Rgb(0xF0FAFF), -1); });
const Engine::Template corrodedCue("Cues/Corroded",
                                   [](Engine::GameObject& root) { AddAilment(root, Rgb(0x58A020), Rgb(0xD0FF60), 2); });

// The shades are captured by value, since the builder runs after this call has returned.
Engine::Template Splinters(std::string address, Kit::Shades stuff) {
  return {std::move(address), [stuff](Engine::GameObject& root) {
            Armoury::AddChips(Armoury::PlayOnce(root), 7, 0.16f, stuff).SetStartLifetime({0.25f, 0.4f});
          }};
}

const Engine::Template impactEffects[] = {
    Splinters("VFX_Impact_Undead", {0x8C5A9C, 0x9CC4D0}), Splinters("VFX_Impact_Critter", {0x6B4630, 0xC9553C}),
    Splinters("VFX_Impact_Human", {0x901020, 0xE83040}),  Splinters("VFX_Impact_Magical", {0xB8482A, 0xFFC24A}),
    Splinters("VFX_Blood_Splat", {0x901020, 0xE83040}),
};

const Engine::Template deathBurst("VFX_Death_Burst", [](Engine::GameObject& root) {
  // The chips start from a part 0.9 above the ground, at chest height, while the cloud stays on
  // the root.
  Engine::GameObject& chest = Kit::AddPart(Armoury::PlayOnce(root), "Chest", {{0, 0.9f, 0}, {25, 0, 0}});
  Armoury::AddChips(chest, 26, 0.32f, {0x4A3C50, 0x9C90A4}).Emitter.Radius = 0.3f;
  Armoury::AddClouds(root, 1.1f, Rgb(0x8C8494, 0.8f));
});

const Engine::Template burstingArm("Effects/BurstingArm", [](Engine::GameObject& root) {
  Armoury::AddChips(Armoury::PlayOnce(root), 30, 0.4f, {Kit::Palette::bark, Kit::Palette::cutWood}).Emitter.Radius =
      0.4f;
  Armoury::AddFlash(root, 1.4f, Rgb(0xB8FF70));
  Armoury::AddSparks(root, 24, 9).StartColor = Rgb(0xB8FF70);
});

const Engine::Template graveDust("Effects/GraveDust", [](Engine::GameObject& root) {
  Armoury::AddClouds(Armoury::PlayOnce(root), 1.2f, Rgb(0x9C90A4, 0.6f));
});

// An enemy is taken away two seconds after its death.
class Sinking final : public Engine::Component {
  void OnStarted() override { Object().Get<HealthComponent>()->DeathEvent.Subscribe<&Sinking::OnDeath>(*this); }
  void OnDeath(HealthComponent&, const DamageReceivedEventArgs&) { (void)StartRoutine(Sink()); }

  // Lying and sinking take 1.4 + 0.55 = 1.95 seconds, just inside the two seconds after which the
  // enemy is taken away. Lengthen either and the body vanishes before it is fully down.
  Engine::Routine Sink() {
    constexpr float lyingSeconds = 1.4f, sinkingSeconds = 0.55f, depth = 1.1f;
    co_await Engine::Seconds(lyingSeconds);
    const Engine::Ref<HealthComponent> health = Object().Get<HealthComponent>();
    const Engine::Ref<Engine::GameObject> body = Object().Get<VisualCharacterLoaderComponent>()->Visual;
    // Checked only after the wait, because by then the character may be alive again, or its body
    // gone or hidden. In those cases there is no dust and nothing moves.
    if (health->Alive() || !body || !body->IsActiveSelf()) co_return;

    Engine::Instantiate(graveDust, Object().Transform.Position() - Object().Transform.Forward() * 0.4f);
    // Kept so that the sinking is measured from one fixed height and can be undone at the end.
    const Engine::Vector3 standing = body->Transform.LocalPosition();
    // There is no end at way = 1; the loop runs until the body is gone or the character is alive
    // again, so a body that stays longer remains underground.
    for (float way = 0; body && !health->Alive(); way += Engine::Time::Delta() / sinkingSeconds) {
      // The square makes the fall start slowly: halfway in time the body is a quarter of the depth
      // down, 0.275 of 1.1. The cap of 2 stops it at 2.2 below its standing height.
      body->Transform.SetLocalPosition(standing - Engine::up * (depth * std::min(way * way, 2.f)));
      co_await Engine::NextFrame();
    }
    // A character that came back to life would otherwise stand in the ground.
    if (body) body->Transform.SetLocalPosition(standing);
  }
};

}  // namespace

void AddCues(Engine::GameObject& root, bool hasWords) {
  Engine::GameObject& cues = root.AddChild("Cues");
  auto& speech = cues.Add<SpeechCueHandlerComponent>();
  speech.AdditionalOffset = {0, 0.9f, 0};
  speech.HasWords = hasWords;
  auto& icons = cues.Add<IconCueHandlerComponent>();
  auto& visuals = cues.Add<VisualCueHandlerComponent>();
  // One name yields three strings: "Burning" becomes the tag "Cue.Visual.Burning", the icon
  // "2d/Status/Burning" and the template "Cues/Burning". A new ailment needs a template under that
  // address as well as an entry here.
  for (const std::string ailment : {"Burning", "Bleeding", "Chilled", "Corroded"}) {
    const std::string tag = "Cue.Visual." + ailment;
    icons.IconCues.push_back({tag, "2d/Status/" + ailment});
    visuals.VisualCues.push_back({tag, Engine::Catalogue::Find<Engine::Template>("Cues/" + ailment), {0, -0.5f, 0}});
  }
}

void AddBlink(Engine::GameObject& root) {
  auto& blink = root.Add<BlinkOnDamage>();
  blink.blinkColor = {2.2f, 1.25f, 1.1f, 1};
  // The flash holds full strength for the first 35 percent of its course and then fades to
  // nothing.
  blink.animationCurve = Engine::Curve::Through({{0, 1}, {0.35f, 1}, {1, 0}});
}

void AddBursting(Engine::GameObject& root) {
  root.Add<DeathVFX>().VFXTemplate = Engine::Catalogue::Find<Engine::Template>("VFX_Death_Burst");
}

void AddSinking(Engine::GameObject& root) {
  root.Add<Sinking>();
}

void AddImpacts(Engine::GameObject& root, std::string_view effect, float height) {
  auto& impacts = root.Add<ImpactVFX>();
  impacts.VFXTemplate = Engine::Catalogue::Find<Engine::Template>(effect);
  impacts.Offset = {0, height, 0};
}

}  // namespace Game::Characters
