#pragma once

#include <memory>

namespace Game {

class Database;
class NewsEvent;
struct OverrideInfo;

// Changes a row to what a live event makes of it, or back. False when the row didn't change. What has no such row gets
// one for as long as the event lasts. Throws for a value that its member can't have.
bool OverwriteDataFields(Database& database, const std::shared_ptr<NewsEvent>& liveEvent, OverrideInfo& dataInfo,
                         bool restore);

}  // namespace Game
