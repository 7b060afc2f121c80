#pragma once

#include "engine/render/renderers/renderer.h"

namespace Engine {

// What surrounds a renderer in one picture.
struct DrawSetting {
  const PropertyBlock* Lights = nullptr;
  ShaderVariant Variant{};
  float Depth = 0;  // in front of the camera
};

// Collects what is to be drawn, sorts it, and joins what can share a draw call.
class DrawList {
 public:
  void Clear() { pieces_.clear(); }
  void Add(Renderer& renderer, const CameraView& view, DrawSetting setting);  // with its materials
  void AddShadowOf(Renderer& renderer, const CameraView& view);
  static uint32_t SubmeshesWithShadow(const Renderer& renderer);  // a bit for each that has a material
  void AddWith(const Material& material, Renderer& renderer, const CameraView& view, size_t submesh);

  void Draw(const PropertyBlock& surroundings, std::optional<PixelArea> clip = std::nullopt);

 private:
  // All that must be equal within a draw call.
  struct Call {
    const Engine::Material* material;
    const Engine::Mesh* mesh;
    const PropertyBlock *ofSubmesh, *ofRenderer, *ofShown, *lights;
    const Vector4* boneRows;
    uint32_t pass;
    ShaderVariant variant;
    bool isMirrored;
    friend auto operator<=>(const Call&, const Call&) = default;
  };
  struct Turn {
    int queue, sortingOrder;
    float lateness;
    uint32_t pass;
    friend auto operator<=>(const Turn&, const Turn&) = default;
  };
  struct Piece {
    Turn turn;
    Call call;
    uint32_t submesh;
    uint32_t boneRowCount;
    std::span<const MeshInstance> instances;
  };

  void AddPass(const Material& material, uint32_t pass, const Renderer& renderer, const ShownMesh& shown,
               size_t submesh, DrawSetting setting);
  void AddPasses(const Material& material, const Renderer& renderer, const ShownMesh& shown, size_t submesh,
                 DrawSetting setting);
  size_t DrawFrom(size_t first, const PropertyBlock& surroundings, std::optional<PixelArea> clip);

  std::vector<Piece> pieces_;
  std::vector<const Piece*> sorted_;
  std::vector<MeshInstance> joined_;
};

}  // namespace Engine
