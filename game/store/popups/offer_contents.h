#pragma once

class ContextualOfferSale;
class Object;
struct ContextualOfferInfo;

/// Shows what a contextual offer sells in a place of its popup: robots, parts, a stronger robot or cash, each with a
/// template of menuprefabs/contextual_offers/.
void ShowOfferContents(Object& place, const ContextualOfferInfo& offer, const ContextualOfferSale& sale);
