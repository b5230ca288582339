/*
 * Takes the run's coins as the currency to save.
 */
#include "ZuzadAdide/Scripts/Levels/PlayerData.h"

#include "ZuzadAdide/Scripts/Run/GameManager.h"

namespace Corvalenta::ZuzadAdide
{
PlayerData::PlayerData(const GameManager& gm) : currency(gm.Coins().Get()) {}
}
