#pragma once

namespace Game {

class StoreData;

// What holds for an offer, whichever button the player finds it behind.
namespace Offers {

bool CanBeBought(const StoreData& offer);
// Shows the wait for the server; one of the backend's two purchase events follows. An advert is shown first.
void Buy(const StoreData& offer);

}  // namespace Offers
}  // namespace Game
