#pragma once

#include <optional>
#include <string>

#include "server/storage/database.h"

// The names by which players know each other.
namespace Server {

// Alike for names that people take for the same one: "Ivo", "lvo", "Ivo ★" and an "Іvo" that begins in Cyrillic. None
// for a name in which something can't be seen, or nothing can be read.
std::optional<std::string> LookOf(const std::string& name);

// Notes it for the accounts that have their names from a time when it wasn't kept. Of two that look alike, one stays
// without.
void NoteMissingLooks(Database& database);

}  // namespace Server
