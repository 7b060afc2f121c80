/*
 * Lists the addresses generated from GAME_MENUS and searches them by the name of a menu.
 */
#include "game/ui/hub/menu_addresses.h"

#include "engine/base/text.h"

namespace Game {

std::span<const char* const> MenuAddresses::All() {
#define GAME_MENU_NAME(Name) Name,
  static constexpr const char* all[] = {GAME_MENUS(GAME_MENU_NAME)};
  return all;
}

const char* MenuAddresses::AddressOfMenu(std::string_view name) {
  // "SHOPMENU" gives "ui/shopmenu", which equals "UI/ShopMenu" once that is lowered too.
  const std::string wanted = "ui/" + Engine::ToLower(name);
  for (const char* address : All()) {
    if (Engine::ToLower(address) == wanted) return address;
  }
  return nullptr;
}

}  // namespace Game
