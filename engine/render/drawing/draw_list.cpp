/*
 * Turns renderers into pieces, one for each wanted pass of each submesh, and draws them with as
 * few calls as their order allows. The Add methods ask a renderer what it shows and end in
 * AddPass, which records a sorting key and all that a draw call must agree on. Draw sorts pointers
 * to the pieces and lets DrawFrom take one run after another. Pieces hold pointers and spans, so
 * what was added has to stay alive and in place until it is drawn.
 */
#include "engine/render/drawing/draw_list.h"

#include <algorithm>

#include "engine/render/meshes/mesh_geometry.h"

namespace Engine {

static size_t SubmeshCountOf(const ShownMesh& shown) {
  if (!shown.Mesh || shown.Instances.empty()) return 0;
  return shown.Submeshes.empty() ? shown.Mesh->SubmeshCount() : shown.Submeshes.size();
}

void DrawList::Add(Renderer& renderer, const CameraView& view, DrawSetting setting) {
  const ShownMesh shown = renderer.Show(view);
  const size_t submeshes = SubmeshCountOf(shown);
  // Each material goes with the submesh of its number, and those beyond the last submesh cover the
  // whole mesh again. With two submeshes and three materials, the first two draw one submesh each
  // and the third draws both.
  for (size_t number = 0; number < renderer.materials_.size(); ++number) {
    const Material* material = renderer.materials_[number].get();
    if (!material) continue;
    const bool coversAll = number >= submeshes;
    for (size_t submesh = coversAll ? 0 : number; submesh < (coversAll ? submeshes : number + 1); ++submesh) {
      AddPasses(*material, renderer, shown, submesh, setting);
    }
  }
}

uint32_t DrawList::SubmeshesWithShadow(const Renderer& renderer) {
  uint32_t submeshes = 0, bit = 1;
  for (const std::shared_ptr<Material>& material : renderer.materials_) {
    const bool casts = renderer.CastsShadows && material && material->Queue < RenderQueue::SeeThrough &&
                       material->Shader().Description().CastsShadows;
    if (casts) submeshes |= bit;
    bit <<= 1;
  }
  return submeshes;
}

void DrawList::AddShadowOf(Renderer& renderer, const CameraView& view) {
  const uint32_t casting = SubmeshesWithShadow(renderer);
  if (casting == 0) return;

  const Material& caster = *Material::Shared("ShadowCaster");
  const ShownMesh shown = renderer.Show(view);
  // Only materials that have a submesh of their own count here; one that covers the whole mesh
  // adds no shadow.
  for (size_t submesh = 0; submesh < std::min(SubmeshCountOf(shown), renderer.materials_.size()); ++submesh) {
    if (!(casting >> submesh & 1)) continue;
    AddPass(caster, 0, renderer, shown, submesh, {});
    pieces_.back().call.ofSubmesh = pieces_.back().call.ofRenderer = nullptr;  // nothing in them changes a shadow
  }
}

void DrawList::AddWith(const Material& material, Renderer& renderer, const CameraView& view, size_t submesh) {
  const ShownMesh shown = renderer.Show(view);
  if (submesh < SubmeshCountOf(shown)) AddPasses(material, renderer, shown, submesh, {});
}

void DrawList::AddPasses(const Material& material, const Renderer& renderer, const ShownMesh& shown, size_t submesh,
                         DrawSetting setting) {
  uint32_t number = 0;
  for (const ShaderPass& pass : material.Shader().Description().Passes) {
    const auto& only = pass.OnlyWith;
    // A pass with a condition is drawn if that property isn't 0, and the renderer's override goes
    // before the material's value.
    const bool isWanted =
        !only || (renderer.overrides_.Has(*only) ? renderer.overrides_ : material).GetFloat(*only) != 0;
    if (isWanted) AddPass(material, number, renderer, shown, submesh, setting);
    ++number;
  }
}

static const PropertyBlock* UnlessEmpty(const PropertyBlock& block) {
  // An empty block becomes null, so that renderers without overrides compare as equal and can
  // share a call.
  return block.IsEmpty() ? nullptr : &block;
}

// Ground is drawn after what stands on it, so that its hidden pixels cost nothing.
static float Flatness(const Mesh& mesh) {
  const Vector3 size = mesh.Bounds().Size();
  // A floor of 10 by 1 by 10 is flat, as 4 is less than 10; a cube is not.
  return 4 * size.y < std::min(size.x, size.z) ? 1 : 0;
}

void DrawList::AddPass(const Material& material, uint32_t pass, const Renderer& renderer, const ShownMesh& shown,
                       size_t submesh, DrawSetting setting) {
  if (!shown.BoneRows.empty()) setting.Variant.BonesAVertex = shown.Mesh->IsRigid() ? 1 : 4;
  const auto ofSubmesh = renderer.submeshOverrides_.find(submesh);
  const bool isSeeThrough = material.Queue >= RenderQueue::SeeThrough;
  // Queues come first. See-through pieces then go by sorting order and from far to near: depths 9
  // and 5 become -9 and -5, so the one at 9 is drawn first. Solid ones leave both aside, which
  // lets equal calls end up side by side.
  pieces_.push_back({
      .turn = {material.Queue, isSeeThrough ? renderer.SortingOrder : 0,
               isSeeThrough ? -setting.Depth : Flatness(*shown.Mesh), pass},
      .call = {&material, shown.Mesh,
               ofSubmesh == renderer.submeshOverrides_.end() ? nullptr : UnlessEmpty(ofSubmesh->second),
               UnlessEmpty(renderer.overrides_), shown.Properties, setting.Lights, shown.BoneRows.data(), pass,
               setting.Variant, shown.Instances.front().IsMirrored()},
      .submesh = shown.Submeshes.empty() ? static_cast<uint32_t>(submesh) : shown.Submeshes[submesh],
      .boneRowCount = static_cast<uint32_t>(shown.BoneRows.size()),
      .instances = shown.Instances,
  });
}

void DrawList::Draw(const PropertyBlock& surroundings, std::optional<PixelArea> clip) {
  sorted_.clear();
  for (const Piece& piece : pieces_) sorted_.push_back(&piece);
  std::ranges::sort(sorted_, [](const Piece* a, const Piece* b) {
    // Pieces lie in one vector, so the addresses compared below follow the order of adding, while
    // those inside a call would be arbitrary.
    if (const auto order = a->turn <=> b->turn; order != 0) return order < 0;
    // Where blending makes the order visible, it must not depend on addresses in memory.
    if (a->turn.queue >= RenderQueue::SeeThrough) return a < b;
    // Solid pieces of one turn are grouped by call and submesh, which puts those that can be
    // joined next to each other.
    return std::tie(a->call, a->submesh, a) < std::tie(b->call, b->submesh, b);
  });
  for (size_t next = 0; next < sorted_.size();) next += DrawFrom(next, surroundings, clip);
}

static Faces Mirrored(Faces faces) {
  return faces == Faces::Both ? faces : faces == Faces::Front ? Faces::Back : Faces::Front;
}

// Makes one draw call, of neighbouring submeshes in one place or of one submesh in many, and answers how many pieces
// went into it.
size_t DrawList::DrawFrom(size_t first, const PropertyBlock& surroundings, std::optional<PixelArea> clip) {
  static const PropertyId boneRows("boneRows");
  const Piece& lead = *sorted_[first];
  const Call& call = lead.call;
  const auto countWhile = [&](auto fits) {
    size_t count = 1;
    while (first + count < sorted_.size() && sorted_[first + count]->call == call &&
           fits(*sorted_[first + count], count)) {
      ++count;
    }
    return count;
  };
  // Submeshes 2, 3 and 4 with the same instances make a run of three. At most one of the two
  // counts is above 1, because the second piece can't have both the next submesh and the same one.
  const size_t submeshes = countWhile([&](const Piece& piece, size_t step) {
    return piece.instances.data() == lead.instances.data() && piece.submesh == lead.submesh + step;
  });
  const size_t places = countWhile([&](const Piece& piece, size_t) { return piece.submesh == lead.submesh; });
  joined_.clear();
  for (const Piece* piece : std::span(sorted_).subspan(first, places)) {
    joined_.insert(joined_.end(), piece->instances.begin(), piece->instances.end());
  }

  DrawState state = call.material->StateOf(call.pass);
  if (call.isMirrored) state.Shown = Mirrored(state.Shown);
  state.Clip = clip;
  state.Apply();
  call.material
      ->Use(call.pass, call.variant, {call.ofSubmesh, call.ofRenderer, call.ofShown}, {call.lights, &surroundings})
      .Set(boneRows, std::span(call.boneRows, lead.boneRowCount));
  call.mesh->OnDevice(call.material->Shader().Description().Passes[call.pass].Form)
      .Draw(lead.submesh, submeshes, joined_);
  // The larger count is the run that was drawn; the caller steps over that many pieces.
  return std::max(submeshes, places);
}

}  // namespace Engine
