#pragma once

#include "Engine/Testing/Player.h"

namespace Corvalenta::GrowthEater
{
// What the scripted player can do in this game: for the play-through, the tests and the benchmark.
class Gobbler
{
public:
    static constexpr const char* Start = "GrowthEaterMenuUiRoot/_tapToStartButton";
    static constexpr const char* MoreTime = "GrowthEaterTimeOutUiRoot/_advertisementButton";
    static constexpr const char* NoMoreTime = "GrowthEaterTimeOutUiRoot/_continueButton";
    static constexpr const char* NoGift = "GrowthEaterGiftSkinUnlockUiRoot/_continueButton";
    static constexpr const char* Fire = "GrowthEaterBossUiRoot/_fireButton";
    static constexpr const char* Multiply = "GrowthEaterLevelCompleteUiRoot/_advertisementButton";
    static constexpr const char* Continue = "GrowthEaterLevelCompleteUiRoot/_continueButton";

    explicit Gobbler(Player& player);

    void AwaitMenu(int stage);
    // Goes for the nearest thing that he can eat, until the time is up or the boss is near.
    void Eat(double limit = 90);
    // Declines what is offered, and holds the fire control if there is a boss. True for a win, at the reward screen.
    bool Fight();
    // From the menu to the reward screen.
    bool Play();

private:
    bool IsEatingOver() const;

    Player& _player;
};
}
