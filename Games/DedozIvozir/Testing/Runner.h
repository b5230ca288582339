#pragma once

#include "Engine/Testing/Player.h"

#include <functional>

namespace Corvalenta::DedozIvozir
{
class DedozIvozirCharacterVisuals;

// A scripted player for Colour Colossus. It plays by touches, at a person's pace.
class Runner
{
public:
    static constexpr const char* GetRage = "DedozIvozirMenuUiRoot/_preGameRageAdButton";
    static constexpr const char* UpgradeKick = "DedozIvozirMenuUiRoot/_kickLevelButton";
    static constexpr const char* UpgradeWall = "DedozIvozirMenuUiRoot/_wallDistanceLevelButton";
    static constexpr const char* Punch = "DedozIvozirFightingUiRoot/_attackButton";
    static constexpr const char* Claim = "DedozIvozirWinScreenUiRoot/_baseClaimButton";
    static constexpr const char* Revive = "DedozIvozirFailScreenUiRoot/_reviveButton";
    static constexpr const char* TryAgain = "DedozIvozirFailScreenUiRoot/_continueButton";

    enum class Aim
    {
        Grow,
        Crash,  // run into the first wall that stops the giant
        Starve, // stay as small as possible, but alive
    };

    explicit Runner(Player& player);

    static DedozIvozirCharacterVisuals& Giant();
    void AwaitMenu();
    // Runs until the fight begins, the fail screen opens, or `until` is true.
    void Run(Aim aim = Aim::Grow, const std::function<bool()>& until = {});
    // Fights until the win screen or the fail screen opens.
    void Fight();
    void WinLevel();

private:
    static float ChooseLane(Aim aim, float present);

    Player& _player;
};
}
