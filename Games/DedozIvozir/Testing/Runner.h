#pragma once

#include "Engine/Testing/Player.h"

#include <functional>

namespace Corvalenta::DedozIvozir
{
class DedozIvozirCharacterVisuals;

// Plays the game by fingers, at a person's pace.
class Runner
{
public:
    static constexpr const char* Menu = "DedozIvozirMenuUiRoot/_kickLevelButton";
    static constexpr const char* Punch = "DedozIvozirFightingUiRoot/_attackButton";
    static constexpr const char* Claim = "DedozIvozirWinScreenUiRoot/_baseClaimButton";
    static constexpr const char* Revive = "DedozIvozirFailScreenUiRoot/_reviveButton";

    enum class Aim
    {
        Grow,
        Crash,  // into the first wall that stops him
        Starve, // past all figures, but alive
    };

    explicit Runner(Player& player);

    static DedozIvozirCharacterVisuals& Giant();
    void AwaitMenu();
    // Until the fight or the fail screen has come, or the condition holds.
    void Run(Aim aim = Aim::Grow, const std::function<bool()>& until = {});
    // Until the win screen or the fail screen has come.
    void Fight();
    void WinLevel();

private:
    static float ChooseLane(Aim aim, float present);

    Player& _player;
};
}
