#pragma once

namespace Corvalenta::ZuzadAdide
{
class GameManager;

// What `SaveSystem` can save of a run.
struct PlayerData
{
    PlayerData() = default;
    explicit PlayerData(const GameManager& gm);

    int currency = 0; // coins
};
}
