#pragma once

#include <filesystem>
#include <string>
#include <string_view>

namespace Engine {

// A file that takes its place only when it is complete: until then whatever was there stays, also through a crash.
// Its failures are of the kind std::system_error.
class NewFile {
 public:
  static constexpr const char* unfinishedMark = ".unfinished-";  // in its name until then

  explicit NewFile(const std::filesystem::path& place);  // makes the folders above it
  NewFile(NewFile&& other) noexcept;
  NewFile& operator=(NewFile&&) = delete;
  ~NewFile();  // without Finish, nothing happened

  const std::string& Unfinished() const { return temporary_; }  // where another writer finds it until then
  void Write(std::string_view content);
  void Finish();

 private:
  [[noreturn]] void Fail() const;

  std::filesystem::path place_;
  std::string temporary_;
  int descriptor_ = -1;
};

}  // namespace Engine
