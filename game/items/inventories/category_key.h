#pragma once

#include <string>
#include <string_view>

namespace Game {

class CategoryData;

// A category or subcategory that is asked for, by its record or by its identifier.
class CategoryKey {
 public:
  CategoryKey(const CategoryData* category);
  CategoryKey(std::string_view id) : id_(id) {}
  CategoryKey(const std::string& id) : id_(id) {}
  CategoryKey(const char* id) : id_(id) {}

  bool Is(const CategoryData* category) const;
  bool IsCalled(std::string_view id) const { return !id.empty() && id == id_; }

 private:
  std::string_view id_;
};

}  // namespace Game
