/*
 * Swaps a renderer's material set and writes or reads its alpha; the set must be switched before a
 * fade, because the alpha goes to whatever material is worn then.
 */
#include "game/presentation/overview/fading_mesh.h"

#include "engine/base/colors.h"

namespace Game {

void FadingMesh::SetSeeThrough(bool isSeeThrough) const {
  if (Mesh) Mesh->SetSharedMaterials(isSeeThrough ? Transparent : Opaque);
}

void FadingMesh::SetAlpha(float alpha) const {
  if (!Mesh || !Mesh->SharedMaterial()) return;
  Engine::Material& material = Mesh->OwnMaterial();
  const Engine::Color color = Engine::WithAlpha(material.GetColor("_BaseColor"), alpha);
  material.SetColor("_BaseColor", color);
  // Alpha reads the main colour, not _BaseColor, and RampAlpha stops on what it reads, so both
  // have to hold the same value.
  material.SetMainColor(color);
}

float FadingMesh::Alpha() const {
  return Mesh && Mesh->SharedMaterial() ? Mesh->SharedMaterial()->MainColor().a : 1;
}

}  // namespace Game
