#pragma once

class EnergyBattery;
struct GachaCard;

/// Uses as many cards, each for a unit of energy, as the battery has room for, and saves them. Both the cards and the
/// popup of the energy do it.
void ChargeFromCards(EnergyBattery& battery, GachaCard& cards);
