#pragma once

#include "Games/ZiviVevuzer/Testing/Mayor.h"

namespace Corvalenta::ZiviVevuzer
{
// A scripted player who develops the town for a long time, at a person's pace and by his fingers alone. Until he can
// afford the next thing he empties bubbles, fills workplaces and has palms and rocks cleared. He skips timers.
class TownPlanner
{
public:
    explicit TownPlanner(Player& player) : _player(player), _mayor(player) {}

    // Buys what his plan holds for the town hall's current level, and then upgrades the hall.
    void ReachNextLevel();
    // On a free plot; houses also on top of each other.
    void Buy(const std::string& kind);

private:
    void Upgrade(const std::string& kind);
    void SaveUp(const ResourceList& price, const std::string& what);
    Vector3 LookForPlot(const ZiviVevuzerBlock& kind);
    // These three return false if there was nothing that he could do.
    bool FillWorkplaces();
    bool EmptyABubble(const ResourceList& price);
    bool ClearLand();
    // Taps a part of the panel over the block. Returns false if that part is hidden or covered.
    bool TryTap(const ZiviVevuzerBlock& block, const char* panelPart);
    double Now() const;

    Player& _player;
    Mayor _mayor;
    std::vector<Ref<ZiviVevuzerBlock>> _triedToClear;
};
}
