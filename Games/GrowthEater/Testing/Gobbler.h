#pragma once

#include "Engine/Testing/Player.h"

namespace Corvalenta::GrowthEater
{
// What the scripted player can do in this game, for the play-through, the tests and the benchmark.
class Gobbler
{
public:
    static constexpr const char* Start = "GrowthEaterMenuUiRoot/_tapToStartButton";
    static constexpr const char* SizeUpgrade = "GESizeUpgradeButton";
    static constexpr const char* TimeUpgrade = "GETimeUpgradeButton";
    static constexpr const char* ExpUpgrade = "GEExpUpgradeButton";
    static constexpr const char* SizeBoost = "GESizeBoostButton"; // paid with a token
    static constexpr const char* MoreTime = "GrowthEaterTimeOutUiRoot/_advertisementButton";
    static constexpr const char* NoMoreTime = "GrowthEaterTimeOutUiRoot/_continueButton";
    static constexpr const char* NoGift = "GrowthEaterGiftSkinUnlockUiRoot/_continueButton";
    static constexpr const char* Fire = "GrowthEaterBossUiRoot/_fireButton";
    static constexpr const char* Multiply = "GrowthEaterLevelCompleteUiRoot/_advertisementButton";
    static constexpr const char* Continue = "GrowthEaterLevelCompleteUiRoot/_continueButton";

    explicit Gobbler(Player& player);

    void AwaitMenu(int stage);
    // Walks to the nearest thing that can be eaten, again and again, until the eating is over or `limit` seconds have
    // passed.
    void Eat(double limit = 90);
    // Declines all offers, and shoots at the boss if there is one. Ends at the reward screen. True if the level was
    // won.
    bool Fight();
    // Plays a level from the menu to the reward screen.
    bool Play();

private:
    bool IsEatingOver() const;

    Player& _player;
};
}
