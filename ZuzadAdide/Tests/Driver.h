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

GameManager& RunOf(Player& player);

// Takes every piece to where it belongs on the grid.
void CloseTrack(Player& player, const CellGrid& grid);
// Does so on the grid that the train is on, and follows the train to the next one.
void PassGrid(Player& player);
// Only watches until the train meets a gap.
void Lose(Player& player);
}
