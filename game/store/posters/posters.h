#pragma once
#include <memory>

#include "game/state/catalogue/in_app_data.h"

class InAppScreen;
class Object;
struct MostPopulatPackInfo;
struct SilverBonusPackInfo;

/// The posters of the store, one for each thing that it sells: picture, title, quantity or contents, and the price on a
/// button that buys it from the screen. The screen makes them anew whenever it opens a section, puts them into its list
/// in their order, and destroys them with the next section. A poster that can't be made is null.
namespace Posters {

Object* Make(InAppScreen& screen, const InAppData::CoinsData& pack);
Object* Make(InAppScreen& screen, const InAppData::CashData& pack);
Object* Make(InAppScreen& screen, const MostPopulatPackInfo& pack);
Object* Make(InAppScreen& screen, const SilverBonusPackInfo& pack);
Object* Make(InAppScreen& screen, const InAppData::BoostPackData& pack);
/// Bought for good: energy, doubler, longer fights.
Object* Make(InAppScreen& screen, const InAppData::NonConsumableData& item);
Object* Make(InAppScreen& screen, const std::shared_ptr<StarterPack>& pack);
Object* Make(InAppScreen& screen, const std::shared_ptr<CustomPack>& pack);
/// Currency for a visit, a video or an offer of others.
Object* Make(InAppScreen& screen, const InAppData::FreeCoinsCashData& source);

}  // namespace Posters
