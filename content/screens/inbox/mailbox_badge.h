#pragma once

#include "content/theme/piece.h"

namespace Game::Theme {

Piece MailboxBadge(const Piece& parent);  // InboxNotificationItem, for the panel over the mailbox

}  // namespace Game::Theme
