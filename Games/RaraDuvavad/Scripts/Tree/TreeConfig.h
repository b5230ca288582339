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
    // On top of those of the states that the last blow takes.
    int LogsPerKill = 3;
    int CoinsPerLog = 1;
    float HealthMultiplier = 1;

    float InitialHealth(float strengthAtLevelStart) const
    {
        return HealthMultiplier * strengthAtLevelStart * StateCount;
    }
    // However the damage is dealt.
    int TotalLogs() const { return LogsPerKill + (StateCount - 1) * LogsPerStateChange; }
    // From 4, intact, down to 0. Exactly 80 % of the health is state 3.
    static int DamageState(float health, float initialHealth);
    void Fields(FieldVisitor& visit);
};
}
