#pragma once

namespace Corvalenta::DedozIvozir
{
class IDedozIvozirController
{
public:
    // Closes the screens of the current level, and loads the level that the saved state names. Does nothing while the
    // scene or a level is still being loaded. Only the end of the game cancels the loading. An error during the loading
    // ends the game.
    virtual void ActivateMenuAndLoadCurrentLevel() = 0;

protected:
    ~IDedozIvozirController() = default;
};
}
