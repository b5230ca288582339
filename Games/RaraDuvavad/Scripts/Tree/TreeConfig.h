#pragma once

namespace Corvalenta
{
class FieldVisitor;
}

namespace Corvalenta::RaraDuvavad
{
// A kind of tree.
struct TreeConfig
{
    static constexpr int StateCount = 5;

    int LogsPerStateChange = 1;
    // Added to the logs of the damage states that the last blow skips.
    int LogsPerKill = 3;
    int CoinsPerLog = 1; // in the first season
    float HealthMultiplier = 1;

    // With a `HealthMultiplier` of 1, a player of that strength fells the tree with one blow for each damage state.
    float InitialHealth(float strengthAtLevelStart) const
    {
        return HealthMultiplier * strengthAtLevelStart * StateCount;
    }
    // The same number for any strength and number of blows.
    int TotalLogs() const { return LogsPerKill + (StateCount - 1) * LogsPerStateChange; }
    // 4 for an intact tree, down to 0. Each state covers a fifth of the health, and its upper limit belongs to it:
    // exactly 80 % is state 3.
    static int DamageState(float health, float initialHealth);
    void Fields(FieldVisitor& visit);
};
}
