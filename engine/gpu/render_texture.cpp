/*
 * Draws into textures instead of the window, and copies or reads the outcome. GL objects are made
 * at first use: Activate, the copies and Read go through Framebuffer, which attaches storage that
 * Allocate makes, and Bind allocates for shaders. A shared pointer to the texture drawn into lets
 * copies and reads, which change the bound framebuffer, bring it back. Textures for passing use
 * come from a shared list, which is thinned by how long ago each was handed out.
 */
#include "engine/gpu/render_texture.h"

#include <GLES3/gl3.h>
#include <algorithm>
#include <bit>
#include <stdexcept>

#include "engine/base/game_static.h"
#include "engine/gpu/draw_state.h"

namespace Engine {

namespace {
struct TemporaryTexture {
  std::shared_ptr<RenderTexture> texture;
  int idleRounds = 0;
};
}  // namespace
static GameStatic<std::vector<TemporaryTexture>> temporaryTextures;
static RenderTexture* activeTexture = nullptr;

static bool HasColor(TargetFormat format) {
  return format == TargetFormat::Color || format == TargetFormat::ColorAndDepth;
}

static GLenum StorageFormat(TargetFormat format) {
  if (HasColor(format)) return GL_RGBA8;
  return format == TargetFormat::Shadow ? GL_DEPTH_COMPONENT16 : GL_DEPTH_COMPONENT24;
}

// GL has no storage of zero pixels to draw into, so a size of 0 by 50 becomes 1 by 50.
static PixelSize AtLeastOnePixel(PixelSize size) {
  return {std::max(size.Width, 1), std::max(size.Height, 1)};
}

RenderTexture::RenderTexture(PixelSize size, TargetFormat format, int samples)
    : size_(AtLeastOnePixel(size)),
      format_(format),
      samples_(samples),
      storage_(samples > 1 ? GpuName::Kind::Renderbuffer : GpuName::Kind::Texture) {
  if (format == TargetFormat::ColorAndDepth) {
    depth_ = std::make_shared<RenderTexture>(size, TargetFormat::Depth, samples);
  }
}

RenderTexture::~RenderTexture() {
  // Copies and reads activate this pointer again, so it must not outlive the texture.
  if (activeTexture == this) activeTexture = nullptr;
}

std::shared_ptr<RenderTexture> RenderTexture::WithSmallerCopies(PixelSize size) {
  auto texture = std::make_shared<RenderTexture>(size);
  // Setting this after construction is early enough, because Allocate reads it only at the first
  // use.
  texture->hasSmallerCopies_ = true;
  return texture;
}

std::shared_ptr<RenderTexture> RenderTexture::Temporary(PixelSize size, TargetFormat format, int samples) {
  for (auto& [texture, idleRounds] : *temporaryTextures) {
    // The stored size has been raised to one pixel, so the wanted one is raised too; otherwise a
    // size of 0 would never match and would add a texture each time.
    const bool fits =
        texture->size_ == AtLeastOnePixel(size) && texture->format_ == format && texture->samples_ == samples;
    // The list itself holds one reference, so a count above 1 means that somebody still uses the
    // texture.
    if (!fits || texture.use_count() > 1) continue;
    idleRounds = 0;
    return texture;
  }
  temporaryTextures->push_back({std::make_shared<RenderTexture>(size, format, samples)});
  return temporaryTextures->back().texture;
}

void RenderTexture::DropUnusedTemporaries() {
  constexpr int patience = 8;
  for (TemporaryTexture& temporary : *temporaryTextures) ++temporary.idleRounds;
  // The count goes back to 0 only when Temporary hands the texture out, so the ninth call after
  // that drops it. One that is still held merely leaves the list and lives on with its holder.
  std::erase_if(*temporaryTextures, [](const TemporaryTexture& temporary) { return temporary.idleRounds > patience; });
}

// In strips: a whole picture of nothing would be a large block of memory that is used once.
static void SendClearPixels(PixelSize size) {
  const Picture strip({size.Width, std::min(size.Height, 32)});
  for (int y = 0; y < size.Height; y += strip.Height()) {
    // The last strip is cut to what is left: a height of 100 is sent as 32, 32, 32 and 4 rows.
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, y, size.Width, std::min(strip.Height(), size.Height - y), GL_RGBA,
                    GL_UNSIGNED_BYTE, strip.Pixels().data());
  }
}

void RenderTexture::Allocate() const {
  if (storage_.Exists()) return;
  if (samples_ > 1) {
    GLint mostSamples = 0;
    glGetIntegerv(GL_MAX_SAMPLES, &mostSamples);
    glBindRenderbuffer(GL_RENDERBUFFER, storage_.Get());
    // GL refuses more samples than its limit, so 8 become 4 where 4 is the most. samples_ keeps
    // the wanted number, which Temporary compares; the depth partner is cut alike, as the
    // attachments of a framebuffer must agree.
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, std::min(samples_, mostSamples), StorageFormat(format_), Width(),
                                     Height());
    return;
  }
  glBindTexture(GL_TEXTURE_2D, storage_.Get());
  // Counts the sizes down to a single pixel: 300 by 200 gives bit_width(300) = 9, for widths of
  // 300, 150, 75, 37, 18, 9, 4, 2 and 1.
  const int sizes = hasSmallerCopies_ ? std::bit_width(static_cast<uint32_t>(std::max(Width(), Height()))) : 1;
  glTexStorage2D(GL_TEXTURE_2D, sizes, StorageFormat(format_), Width(), Height());
  SampleBoundWith({.IsSmooth = format_ != TargetFormat::Depth, .HasSmallerCopies = hasSmallerCopies_});
  if (format_ == TargetFormat::Shadow) {
    // A sampler2DShadow gives undefined results unless the texture has this comparison switched
    // on.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
  } else if (HasColor(format_)) {
    // Fresh storage from glTexStorage2D has undefined contents, which a shader could read before
    // anything is drawn.
    SendClearPixels(size_);
  }
}

void RenderTexture::Bind() const {
  if (samples_ > 1) throw std::logic_error("A shader can't read a texture with several samples a pixel.");
  Allocate();
  glBindTexture(GL_TEXTURE_2D, storage_.Get());
  // The smaller copies are made anew only if the edition has moved since the last time. Editions
  // start above 0, so the first Bind makes them too.
  if (hasSmallerCopies_ && std::exchange(copiedEdition_, Edition()) != Edition()) glGenerateMipmap(GL_TEXTURE_2D);
}

void RenderTexture::Attach(uint32_t attachment) const {
  Allocate();
  if (samples_ > 1) {
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, storage_.Get());
  } else {
    glFramebufferTexture2D(GL_FRAMEBUFFER, attachment, GL_TEXTURE_2D, storage_.Get(), 0);
  }
}

uint32_t RenderTexture::Framebuffer(RenderTexture* depth) {
  // Has to be asked before Get, which brings the framebuffer into being.
  const bool isNew = !framebuffer_.Exists();
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer_.Get());
  if (isNew) Attach(HasColor(format_) ? GL_COLOR_ATTACHMENT0 : GL_DEPTH_ATTACHMENT);
  // The attachments stay with the framebuffer, so depth is attached again only when it is new,
  // when another depth is given, or when the last call left another one there. After
  // Activate(&shared), a plain Activate() puts its own depth back, or none for the format Color.
  if (HasColor(format_) && (isNew || depth || hasForeignDepth_)) {
    if (const RenderTexture* attached = depth ? depth : depth_.get()) {
      attached->Attach(GL_DEPTH_ATTACHMENT);
    } else {
      glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, 0, 0);
    }
    hasForeignDepth_ = depth != nullptr;
  }
  return framebuffer_.Get();
}

void RenderTexture::Activate(RenderTexture* depth) {
  // Counts as a change before anything is drawn, so that Bind renews the smaller copies
  // afterwards.
  NoteChange();
  Framebuffer(depth);
  glViewport(0, 0, Width(), Height());
  activeTexture = this;
}

RenderTexture* RenderTexture::Active() {
  return activeTexture;
}

void RenderTexture::Clear(Color color) {
  Activate();
  ClearActive(color, true);
}

void RenderTexture::ClearActive(std::optional<Color> color, bool depth) {
  DrawState::Solid().Apply();  // a clearing heeds the masks and the clip
  // The colour is multiplied by its alpha: (1, 0.5, 0) at alpha 0.5 clears to (0.5, 0.25, 0, 0.5).
  if (color) glClearColor(color->r * color->a, color->g * color->a, color->b * color->a, color->a);
  glClear((color ? GL_COLOR_BUFFER_BIT : 0) | (depth ? GL_DEPTH_BUFFER_BIT : 0));
}

static void CopyFramebuffer(GLuint from, PixelSize fromSize, GLuint to, PixelSize toSize, GLbitfield what) {
  // The clip cuts a blit as it does a clearing.
  DrawState::Solid().Apply();
  glBindFramebuffer(GL_READ_FRAMEBUFFER, from);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to);
  // GL allows depth, and pictures with several samples, to be copied only with GL_NEAREST; that is
  // why CopyDepthTo wants equal sizes.
  glBlitFramebuffer(0, 0, fromSize.Width, fromSize.Height, 0, 0, toSize.Width, toSize.Height, what,
                    fromSize == toSize ? GL_NEAREST : GL_LINEAR);
  if (activeTexture) activeTexture->Activate();
}

void RenderTexture::CopyTo(RenderTexture& other) {
  // GL can't merge samples and stretch in one blit. The samples are merged into a plain texture of
  // the same size first, and that one is stretched; neither inner call comes back into this
  // branch.
  if (samples_ > 1 && size_ != other.size_) {
    const std::shared_ptr<RenderTexture> plain = Temporary(size_);
    CopyTo(*plain);
    plain->CopyTo(other);
    return;
  }
  other.NoteChange();
  CopyFramebuffer(Framebuffer(), size_, other.Framebuffer(), other.size_, GL_COLOR_BUFFER_BIT);
}

void RenderTexture::CopyDepthTo(RenderTexture& other) {
  CopyFramebuffer(Framebuffer(), size_, other.Framebuffer(), other.size_, GL_DEPTH_BUFFER_BIT);
}

void RenderTexture::CopyToWindow(PixelSize windowSize) {
  CopyFramebuffer(Framebuffer(), size_, 0, windowSize, GL_COLOR_BUFFER_BIT);
}

Picture RenderTexture::Read() {
  Picture picture(size_);
  if (!Gpu::IsOpen()) return picture;
  Framebuffer();
  glReadPixels(0, 0, Width(), Height(), GL_RGBA, GL_UNSIGNED_BYTE, picture.Pixels().data());
  if (activeTexture) activeTexture->Activate();
  return picture;
}

}  // namespace Engine
