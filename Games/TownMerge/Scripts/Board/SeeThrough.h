#pragma once

#include "Games/TownMerge/Scripts/Scene/EnginePart.h"

#include <map>

namespace Corvalenta::TownMerge
{
// Turns houses and settlers to glass while they stand between the camera and something that waits for the player: an
// item, a crate, a settler, or land that can be raised. While land is scarce, each house that takes a tile waits too.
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
    bool IsLandScarce() const;
    bool WaitsForPlayer(const TownMergeBlock& block) const;
    // Marks all houses and settlers between the camera and the block. False if there are none.
    bool MarkFiguresBefore(const TownMergeBlock& hidden, Vector3 eye);
    // How far the block's house or settler rises above its collider.
    float RiseOf(const TownMergeBlock& block) const;

    std::map<Ref<Node>, Glass> _figures; // houses and settlers that are not fully opaque, or about to fade
    float _secondsToLook = 0;
    bool _isLandScarce = false;
};
}
