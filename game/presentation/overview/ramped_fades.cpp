/*
 * Lets animation clips fade figures and props by name. A fade puts on the see-through materials,
 * then RampAlpha moves the alpha a little each frame until it reaches 0 or 1. On the rig one
 * routine goes out, comes back and restores the opaque set, with fadeReady keeping a second fade
 * from starting. The props need two events, first StartPropsFade and later StopPropsFade, and get
 * their opaque set back after the second ramp.
 */
#include "game/presentation/overview/ramped_fades.h"

#include "engine/animation/animation_event.h"
#include "engine/async/waits.h"
#include "engine/scene/frame_loop.h"

namespace Game {

// The names are registered as a side effect of giving this constant its value during static
// initialisation; nothing reads it afterwards. Renaming a method is harmless to the clips only
// while its string stays as it is, odd spellings included.
[[maybe_unused]] static const bool areRampedFadesOffered = [] {
  using Engine::AnimationEventReceiver;
  using Rig = TycoonFSM_Animation_Utilities;
  using Props = Tycoon_Props_Fade_AnimEvent;
  AnimationEventReceiver<&Rig::ChangeNpcMatOpaque>("ChangeNpcMatOpaque");
  AnimationEventReceiver<&Rig::ChangeNpcMatTrasparent>("ChangeNpcMatTrasparent");
  AnimationEventReceiver<&Rig::ChangeGenericMatOpaqueFace>("ChangeGenericMatOpaqueFace");
  AnimationEventReceiver<&Rig::ChangeGenericMatOpaqueHead>("ChangeGenericMatOpaqueHead");
  AnimationEventReceiver<&Rig::ChangeGenericMatOpaqueUpper>("ChangeGenericMatOpaqueUpper");
  AnimationEventReceiver<&Rig::ChangeGenericMatOpaqueLower>("ChangeGenericMatOpaqueLower");
  AnimationEventReceiver<&Rig::ChangeGenericMatTransparentFace>("ChangeGenericMatTransparentFace");
  AnimationEventReceiver<&Rig::ChangeGenericMatTransparentHead>("ChangeGenericMatTransparentHead");
  AnimationEventReceiver<&Rig::ChangeGenericMatTransparentUpper>("ChangeGenericMatTransparentUpper");
  AnimationEventReceiver<&Rig::ChangeGenericMatTransparentLower>("ChangeGenericMatTransparentLower");
  AnimationEventReceiver<&Rig::FadeOutNPC>("FadeOutNPC");
  AnimationEventReceiver<&Rig::FadeOutGeneric>("FadeOutGeneric");
  AnimationEventReceiver<&Rig::ReadyRotationNPC>("ReadyRotationNPC");
  AnimationEventReceiver<&Rig::ReadyRotationProps>("ReadyRotationProps");
  AnimationEventReceiver<&Rig::ActivateRodiv>("ActivateRodiv");
  AnimationEventReceiver<&Props::StartPropsFade>("StartPropsFade");
  AnimationEventReceiver<&Props::StopPropsFade>("StopPropsFade");
  AnimationEventReceiver<&Props::ChangePropsMatOpaque>("ChangePropsMatOpaque");
  AnimationEventReceiver<&Props::ChangePropsMatTrasparent>("ChangePropsMatTrasparent");
  return true;
}();

// From 1 to 0 with a speed below zero, else the other way.
static Engine::Routine RampAlpha(FadingMesh mesh, float speed) {
  const float goal = speed < 0 ? 0 : 1;
  // The ramp starts at the end opposite its goal: a speed of -2 gives goal 0 and start 1, and
  // frames of 0.25 seconds then give 0.5 and 0. The exact comparison works because clamp returns
  // precisely 0 or 1 at the ends. A mesh already at its goal is left alone, and losing the
  // renderer or its material ends the loop.
  for (float alpha = 1 - goal; mesh.Mesh && mesh.Mesh->SharedMaterial() && mesh.Alpha() != goal;) {
    alpha = std::clamp(alpha + speed * Engine::Time::Delta(), 0.f, 1.f);
    mesh.SetAlpha(alpha);
    co_await Engine::NextFrame{};
  }
}

void TycoonFSM_Animation_Utilities::Change(const FadingMesh& mesh, bool isSeeThrough) {
  // All five meshes share this flag, and clips that switch materials directly change it too: after
  // ChangeNpcMatOpaque, FadeOutGeneric does nothing until a mesh is switched back.
  fadeReady = !isSeeThrough;
  mesh.SetSeeThrough(isSeeThrough);
}

void TycoonFSM_Animation_Utilities::FadeOutNPC() {
  if (fadeReady) (void)StartRoutine(FadeOutAndIn(npcMesh));
}

void TycoonFSM_Animation_Utilities::FadeOutGeneric() {
  // Tested once for all four parts, since each fade clears the flag as it begins and could shut
  // out the parts after it.
  if (!fadeReady) return;
  for (const FadingMesh* mesh : {&faceMesh, &headMesh, &upperMesh, &lowerMesh}) {
    (void)StartRoutine(FadeOutAndIn(*mesh));
  }
}

Engine::Routine TycoonFSM_Animation_Utilities::FadeOutAndIn(FadingMesh mesh) {
  // Leaves before Change: without a renderer both ramps have nothing to do, and fadeReady would be
  // set again while other parts are still fading.
  if (!mesh.Mesh) co_return;
  Change(mesh, /*isSeeThrough=*/true);
  co_await StartRoutine(RampAlpha(mesh, -fadeSpeed));
  // Waits for the ramp out to end, because both ramps write the same alpha.
  co_await StartRoutine(RampAlpha(mesh, fadeSpeed));
  Change(mesh, /*isSeeThrough=*/false);
}

void TycoonFSM_Animation_Utilities::ReadyRotationNPC() {
  if (npcTransform) npcTransform->Transform.SetRotation(Engine::FromAngles({0, 45, 0}));
}

void TycoonFSM_Animation_Utilities::ReadyRotationProps() {
  if (propsTransform) propsTransform->Transform.SetRotation(Engine::FromAngles({0, 45, 0}));
}

void TycoonFSM_Animation_Utilities::ActivateRodiv() {
  if (rodivMesh) rodivMesh->SetActive(true);
}

void Tycoon_Props_Fade_AnimEvent::StartPropsFade() {
  // Despite its name this puts the see-through set on, which has to happen before the ramp writes
  // any alpha.
  ChangePropsMatOpaque();
  (void)StartRoutine(RampAlpha(propsMesh, -fadeSpeed));
}

void Tycoon_Props_Fade_AnimEvent::StopPropsFade() {
  (void)StartRoutine(FadeIn());
}

Engine::Routine Tycoon_Props_Fade_AnimEvent::FadeIn() {
  co_await StartRoutine(RampAlpha(propsMesh, fadeSpeed));
  ChangePropsMatTrasparent();
}

}  // namespace Game
