#pragma once

namespace Corvalenta::DedozIvozir
{
class IDedozIvozirController
{
public:
    // Closes the screens of the current level, and loads the level that the saved state names. Does nothing while a
    // level is being loaded already. Only the end of the game cancels the loading. An error during the loading ends the
    // game.
    virtual void ActivateMenuAndLoadCurrentLevel() = 0;

protected:
    ~IDedozIvozirController() = default;
};
}
