#pragma once

#include <memory>
#include <string>

#include "engine/gpu/gpu.h"
#include "engine/gpu/picture.h"

namespace Engine {

struct Sampling {
  bool IsSmooth = true;           // else the nearest pixel counts
  bool Repeats = false;           // else the edge goes on
  bool HasSmallerCopies = false;  // for what is shown far below its size
};

// What shaders read colours from. (0, 0) is its lower left corner, (1, 1) the upper right.
class Texture {
 public:
  virtual ~Texture() = default;
  static const std::shared_ptr<Texture>& White();

  std::string Name;
  virtual PixelSize Size() const = 0;
  int Width() const { return Size().Width; }
  int Height() const { return Size().Height; }
  uint64_t Edition() const { return edition_; }  // another number after each change, and for each texture

 protected:
  static void SampleBoundWith(Sampling sampling);
  void NoteChange() { edition_ = ++latestEdition_; }

 private:
  friend class ShaderProgram;
  virtual void Bind() const = 0;  // to the active unit

  static inline uint64_t latestEdition_ = 0;
  uint64_t edition_ = ++latestEdition_;
};

// A texture that shows a picture from memory.
class PictureTexture final : public Texture {
 public:
  explicit PictureTexture(Engine::Picture picture, Sampling sampling = {});

  PixelSize Size() const override { return picture_.Size(); }
  const Engine::Picture& Picture() const { return picture_; }
  void Paste(const Engine::Picture& part, int x, int y);  // only the rows that changed are sent again

 private:
  void Bind() const override;
  void SendChangedRows() const;

  Engine::Picture picture_;
  Sampling sampling_;
  mutable GpuName name_{GpuName::Kind::Texture};
  mutable int changedFrom_ = 0, changedTo_ = 0;
  mutable int sentLimit_ = 0;
};

}  // namespace Engine
