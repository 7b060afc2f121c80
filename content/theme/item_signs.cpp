// The small pictures that item cells ask for by address.
#include "content/theme/surfaces.h"
#include "engine/assets/catalogue.h"
#include "engine/gpu/sprite.h"

namespace Game::Theme {
namespace {

using SpriteAsset = Engine::Asset<Engine::Sprite>;

SpriteAsset SymbolAt(std::string address, Symbol symbol, float size = Measure::largeSymbol) {
  return {std::move(address), [=] { return SpriteOf(symbol, size); }};
}

// Cells draw it in black, so a class is known by the outline of one of its weapons.
SpriteAsset ClassSign(const std::string& weaponClass, const std::string& weapon) {
  return {"class_" + weaponClass + "_icon",
          [=] { return Engine::Catalogue::Find<Engine::Sprite>("2d/Items/" + weapon); }};
}

constexpr float modSize = 14;

const SpriteAsset itemSigns[] = {SymbolAt("generic_weapon_icon", Symbol::Sword),
                                 SymbolAt("generic_gear_icon", Symbol::Clothes),
                                 SymbolAt("generic_resource_icon", Symbol::Box),
                                 SymbolAt("2d/WeaponsMods/attackSpeed_icon", Symbol::Speed, modSize),
                                 SymbolAt("2d/WeaponsMods/clipSize_icon", Symbol::Rounds, modSize),
                                 SymbolAt("2d/WeaponsMods/damage_icon", Symbol::Sword, modSize),
                                 SymbolAt("2d/WeaponsMods/optimalRange_icon", Symbol::Aim, modSize),
                                 SymbolAt("2d/WeaponsMods/reloadingTime_icon", Symbol::Refresh, modSize),
                                 SymbolAt("class_melee_icon", Symbol::Sword),
                                 SymbolAt("class_sniperrifle_icon", Symbol::Aim),
                                 ClassSign("bow", "Longbow"),
                                 ClassSign("pistol", "Revolver"),
                                 ClassSign("shotgun", "Shotgun"),
                                 ClassSign("smg", "Stuttergun"),
                                 ClassSign("assaultrifle", "PatrolRifle"),
                                 ClassSign("heavy", "PotLauncher")};

}  // namespace
}  // namespace Game::Theme
