/*
 * Plays a run by dragging: tiles are swapped until no swap is left, the train is awaited on
 * another grid, and after nine such grids the swapping stops so that the run ends and can be
 * started again from the popup. The helpers keep no state between calls; each looks up the active
 * GameManager afresh.
 */
#include "Engine/Drawing/Camera.h"
#include "Engine/Scene/Scene.h"
#include "Engine/Testing/PlayThrough.h"
#include "Engine/Testing/Player.h"
#include "ZuzadAdide/Scripts/Grid/Cell.h"
#include "ZuzadAdide/Scripts/Grid/CellGrid.h"
#include "ZuzadAdide/Scripts/Grid/NextSwap.h"
#include "ZuzadAdide/Scripts/Run/GameManager.h"
#include "ZuzadAdide/Scripts/Train/Train.h"
#include "ZuzadAdide/Tests/Driver.h"

namespace Corvalenta::ZuzadAdide
{
namespace
{
// While the camera moves on, a finger would miss its cell.
void AwaitStillCamera(Player& player)
{
    const Node& camera = Camera::Main()->GetNode();
    Vector3 last{0};
    // Each poll stores the present position and compares it with the one before, so two equal
    // readings in a row count as rest.
    player.Await([&] { return std::exchange(last, camera.Position()) == last; }, "the camera rests");
}
}

void CloseTrack(Player& player, const CellGrid& grid)
{
    while (const auto swap = FindNextSwap(grid))
    {
        AwaitStillCamera(player);
        player.Drag(swap->From->GetNode(), swap->To->GetNode(), 0.2);
        player.Advance(0.15); // until both tiles have landed
    }
}

GameManager& RunOf(Player&)
{
    return *FindInScenes<GameManager>(Search::Active);
}

void PassGrid(Player& player)
{
    const GameManager& run = RunOf(player);
    const CellGrid& grid = run.GetTrain().GetGrid();
    CloseTrack(player, grid);
    player.Advance(0.3);
    // Grids are told apart by address, so a train that has already moved on is not hurried.
    if (&run.GetTrain().GetGrid() == &grid && run.TrainSpeed() < 1)
    {
        // A track that needed no swap does not speed the train up.
        player.Hold(HurryButton, 0.3);
    }
    player.Await([&] { return &run.GetTrain().GetGrid() != &grid; }, "the train reaches the next grid", 20);
}

void Lose(Player& player)
{
    const GameManager& run = RunOf(player);
    player.Await([&] { return run.IsOver(); }, "the train meets a gap", 60);
    player.AwaitShown("Canvas/_gameOverPopup");
}

PLAY_THROUGH("ZuzadAdide")
{
    player.Reaction = 0.1;
    for (int grid = 0; grid < 9; ++grid)
    {
        PassGrid(player);
    }
    // No swap is made on the tenth grid, which leaves its track as it is.
    Lose(player);
    player.Advance(4); // the gems fly to their counter
    player.Tap(AgainButton);
    player.Advance(4);
}
}
