#pragma once

namespace Corvalenta::DedozIvozir
{
class IDedozIvozirController
{
public:
    // Closes the screens of the current level, and loads the level that the saved state names. Does nothing while a
    // level is being loaded already. The loading goes on until the game ends, whoever asked for it, and an error in it
    // ends the game.
    virtual void ActivateMenuAndLoadCurrentLevel() = 0;

protected:
    ~IDedozIvozirController() = default;
};
}
