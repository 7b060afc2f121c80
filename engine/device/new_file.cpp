/*
 * Writes into a temporary file beside the target and renames it over the target at the end. The
 * state is in descriptor_: after Finish or a move it is -1, and the destructor then leaves the
 * disk alone.
 */
#include "engine/device/new_file.h"

#include <cerrno>
#include <cstdlib>
#include <fcntl.h>
#include <system_error>
#include <unistd.h>

namespace Engine {

NewFile::NewFile(const std::filesystem::path& place)
    : place_(place), temporary_(place.string() + unfinishedMark + "XXXXXX") {
  std::filesystem::create_directories(place.parent_path());
  // Replaces the six X in temporary_ itself, which from here on is the real name.
  descriptor_ = mkostemp(temporary_.data(), O_CLOEXEC);
  if (descriptor_ < 0) Fail();
}

NewFile::NewFile(NewFile&& other) noexcept
    : place_(std::move(other.place_)),
      temporary_(std::move(other.temporary_)),
      descriptor_(std::exchange(other.descriptor_, -1)) {}

NewFile::~NewFile() {
  if (descriptor_ < 0) return;
  close(descriptor_);
  unlink(temporary_.c_str());
}

void NewFile::Write(std::string_view content) {
  while (!content.empty()) {
    const ssize_t written = write(descriptor_, content.data(), content.size());
    if (written >= 0) {
      content.remove_prefix(static_cast<size_t>(written));
    } else if (errno != EINTR) {
      Fail();
    }
  }
}

void NewFile::Finish() {
  // The content must be on the disk before it gets the name, or a crash could leave the name on
  // half a file. After a failure the descriptor is still open, so the destructor removes the
  // temporary file.
  if (fsync(descriptor_) != 0 || rename(temporary_.c_str(), place_.c_str()) != 0) Fail();
  close(std::exchange(descriptor_, -1));
}

void NewFile::Fail() const {
  throw std::system_error(errno, std::generic_category(), "Can't write " + place_.string());
}

}  // namespace Engine
