#pragma once

#include "Games/TownMerge/Scripts/Scene/EnginePart.h"

#include <map>

namespace Corvalenta::TownMerge
{
// Turns houses and settlers to glass while they stand between the camera and something that waits for the player: an
// item, a settler, or land that he may raise.
class SeeThrough final : public EnginePart
{
public:
    void OnLateUpdate() override;

private:
    struct Glass
    {
        float Opacity = 1;
        bool IsInTheWay = false;
        float SecondsInTheWay = 0;
    };

    void LookForFiguresInTheWay();
    bool WaitsForPlayer(const TownMergeBlock& block) const;
    // False if no figure stands before it.
    bool MarkFiguresBefore(const TownMergeBlock& hidden, Vector3 eye);
    // How far the figure on the block rises above its collider.
    float RiseOf(const TownMergeBlock& block) const;

    std::map<Ref<Node>, Glass> _figures; // what is seen of them, until they are solid again
    float _secondsToLook = 0;
};
}
