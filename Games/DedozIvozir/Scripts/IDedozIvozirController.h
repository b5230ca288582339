#pragma once

namespace Corvalenta::DedozIvozir
{
class IDedozIvozirController
{
public:
    // Closes the level's screens and loads the level that the record names. Nothing while one is being loaded. It runs
    // as long as the game does, whoever asked, and its failure ends the game's run.
    virtual void ActivateMenuAndLoadCurrentLevel() = 0;

protected:
    ~IDedozIvozirController() = default;
};
}
