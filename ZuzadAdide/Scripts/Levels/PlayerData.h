#pragma once

namespace Corvalenta::ZuzadAdide
{
class GameManager;

struct PlayerData
{
    PlayerData() = default;
    explicit PlayerData(const GameManager& gm);

    int currency = 0;
};
}
