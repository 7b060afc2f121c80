#pragma once

namespace App {

struct Arguments;

// Before anything is read from the data folder. A server's balances overrule the profile's, so each server that is
// joined has a folder of its own, with its own profile and its own identifier of the device.
void ChooseDataFolder(const Arguments& arguments);
// To the one that is named, or to one that this starts in the game's own process.
void LinkToServer(const Arguments& arguments);

}  // namespace App
