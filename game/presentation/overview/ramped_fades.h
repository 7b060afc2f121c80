// What the clips of the base's overview call to let figures and props fade smoothly. A method that says Opaque takes
// the opaque material off, and one that says Transparent puts it back on.
// Waiting: for animators.
#pragma once

#include "game/presentation/overview/fading_mesh.h"

namespace Game {

// On the rig of a settler. Each of its fades goes out and back in.
class TycoonFSM_Animation_Utilities final : public Engine::Component {
 public:
  bool fadeReady = true;  // no fade begins while another runs
  float fadeSpeed = 1;    // alpha a second
  FadingMesh npcMesh, faceMesh, headMesh, upperMesh, lowerMesh;
  Engine::Ref<Engine::GameObject> rodivMesh, npcTransform, propsTransform;

  void ChangeNpcMatOpaque() { Change(npcMesh, true); }
  void ChangeNpcMatTrasparent() { Change(npcMesh, false); }
  void ChangeGenericMatOpaqueFace() { Change(faceMesh, true); }
  void ChangeGenericMatOpaqueHead() { Change(headMesh, true); }
  void ChangeGenericMatOpaqueUpper() { Change(upperMesh, true); }
  void ChangeGenericMatOpaqueLower() { Change(lowerMesh, true); }
  void ChangeGenericMatTransparentFace() { Change(faceMesh, false); }
  void ChangeGenericMatTransparentHead() { Change(headMesh, false); }
  void ChangeGenericMatTransparentUpper() { Change(upperMesh, false); }
  void ChangeGenericMatTransparentLower() { Change(lowerMesh, false); }

  void FadeOutNPC();
  void FadeOutGeneric();
  void ReadyRotationNPC();
  void ReadyRotationProps();
  void ActivateRodiv();

 private:
  void Change(const FadingMesh& mesh, bool isSeeThrough);
  Engine::Routine FadeOutAndIn(FadingMesh mesh);
};

class Tycoon_Props_Fade_AnimEvent final : public Engine::Component {
 public:
  float fadeSpeed = 1;  // alpha a second
  FadingMesh propsMesh;

  void StartPropsFade();  // out
  void StopPropsFade();   // in
  void ChangePropsMatOpaque() { propsMesh.SetSeeThrough(true); }
  void ChangePropsMatTrasparent() { propsMesh.SetSeeThrough(false); }

 private:
  Engine::Routine FadeIn();
};

}  // namespace Game
