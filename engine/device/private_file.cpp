#include "engine/device/private_file.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

namespace Engine {

// One that is there isn't opened: closing it would end the locks that a database has on it.
void MakePrivate(const std::filesystem::path& file) {
  const int made = open(file.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, S_IRUSR | S_IWUSR);
  if (made >= 0) close(made);
  using enum std::filesystem::perms;
  std::error_code toldByWhoWritesIt;
  std::filesystem::permissions(file, group_all | others_all, std::filesystem::perm_options::remove, toldByWhoWritesIt);
}

}  // namespace Engine
