#pragma once

namespace Corvalenta
{
class Player;
}

namespace Corvalenta::ZuzadAdide
{
class CellGrid;
class GameManager;

// What a scripted player does in the train puzzle. It reads the board, and touches only the screen.

constexpr const char* HurryButton = "Canvas/_speedButton";
constexpr const char* AgainButton = "Canvas/_againButton";

GameManager& RunOf(Player& player);

// Takes every piece of track to where it belongs on the grid.
void CloseTrack(Player& player, const CellGrid& grid);
// Closes the track of the grid that the train is on, and waits until the train has left it.
void PassGrid(Player& player);
// Only watches until the train meets a gap.
void Lose(Player& player);
}
