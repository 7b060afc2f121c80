/*
 * Keeps pictures in memory and brings them to GL when a shader needs them. Paste changes only the
 * memory and widens a range of rows, and the next Bind sends that range, so several pastes cost
 * one transfer. A texture that has no GL name yet is sent whole.
 */
#include "engine/gpu/texture.h"

#include <GLES3/gl3.h>
#include <algorithm>

namespace Engine {

const std::shared_ptr<Texture>& Texture::White() {
  static const std::shared_ptr<Texture> white = std::make_shared<PictureTexture>(Picture({1, 1}, ToPixel(Color{})));
  return white;
}

void Texture::SampleBoundWith(Sampling sampling) {
  const GLint filter = sampling.IsSmooth ? GL_LINEAR : GL_NEAREST;
  const GLint edge = sampling.Repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE;
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
  // GL's default for shrinking reads smaller copies, and a texture that lacks them would count as
  // incomplete. With copies, IsSmooth decides only about enlarging.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, sampling.HasSmallerCopies ? GL_LINEAR_MIPMAP_LINEAR : filter);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, edge);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, edge);
}

PictureTexture::PictureTexture(Engine::Picture picture, Sampling sampling)
    : picture_(std::move(picture)), sampling_(sampling) {}

void PictureTexture::Paste(const Engine::Picture& part, int x, int y) {
  picture_.Paste(part, x, y);
  NoteChange();
  const int from = std::clamp(y, 0, Height()), to = std::clamp(y + part.Height(), 0, Height());
  // An empty range is replaced, not merged, since its 0 would pull the start down. At height 64,
  // ten rows at 60 give 60 to 64; five more at 10 widen that to 10 to 64.
  const bool hasChanges = changedFrom_ < changedTo_;
  changedFrom_ = hasChanges ? std::min(changedFrom_, from) : from;
  changedTo_ = hasChanges ? std::max(changedTo_, to) : to;
}

void PictureTexture::Bind() const {
  const bool isNew = !name_.Exists();
  glBindTexture(GL_TEXTURE_2D, name_.Get());
  if (isNew) {
    // This only reserves the storage; the full range set below makes SendChangedRows fill it.
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, Width(), Height(), 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    SampleBoundWith(sampling_);
    changedFrom_ = sentLimit_ = 0;
    changedTo_ = Height();
  }
  if (changedFrom_ < changedTo_) SendChangedRows();
  if (sampling_.HasSmallerCopies && sentLimit_ != Gpu::TextureLimit()) {
    sentLimit_ = Gpu::TextureLimit();
    // A limit of 2 keeps shaders from the two largest sizes, so 256 pixels are read from the copy
    // of 64 down.
    glTexParameterf(GL_TEXTURE_2D, GL_TEXTURE_MIN_LOD, static_cast<float>(sentLimit_));
  }
}

void PictureTexture::SendChangedRows() const {
  const Pixel* rows = picture_.Pixels().subspan(static_cast<size_t>(changedFrom_) * Width()).data();
  glTexSubImage2D(GL_TEXTURE_2D, 0, 0, changedFrom_, Width(), changedTo_ - changedFrom_, GL_RGBA, GL_UNSIGNED_BYTE,
                  rows);
  // The smaller copies are computed from the full size, so they would go on showing the old rows.
  if (sampling_.HasSmallerCopies) glGenerateMipmap(GL_TEXTURE_2D);
  changedFrom_ = changedTo_ = 0;
}

}  // namespace Engine
