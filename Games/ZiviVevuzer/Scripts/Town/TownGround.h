#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

namespace Corvalenta
{
class ParticleEmitter;
}

namespace Corvalenta::ZiviVevuzer
{
class ZiviVevuzerEngine;
class ZiviVevuzerGroundSpace;

// The ground spaces of the scene, and the water that turns desert into land.
class TownGround final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(ZiviVevuzerEngine& engine);
    // Must be called once, after the blocks have been loaded.
    void HideBlocksOnLockedSpaces() const;
    // Locks or opens all spaces by the level of the unlocking building. If `upgraded`, new spaces open one by one, each
    // with a drop of water; otherwise all change at once.
    void CheckGroundSpaceUnlocking(bool upgraded);

    const std::vector<Ref<ZiviVevuzerGroundSpace>>& Spaces() const { return _groundSpaces; }
    // `SpaceBelow` and `GetNearestEmptyGroundSpace` return null if there is no such space. A space is empty if it is
    // open and no block stands on it.
    ZiviVevuzerGroundSpace* SpaceBelow(Vector3Int cell) const;
    ZiviVevuzerGroundSpace* GetNearestEmptyGroundSpace(Vector3 position, float maxDistance) const;
    // Shows a mark on each empty space. Spaces that become empty later get one too, until this is called with `false`.
    void MarkEmptySpaces(bool areMarked);
    // Must be called after a space has opened or has lost its block.
    void UpdateMarks() const;

private:
    bool IsEmpty(const ZiviVevuzerGroundSpace& space) const;
    Task<> UnlockNewGroundSpaces(std::vector<Ref<ZiviVevuzerGroundSpace>> spaces);
    Vector3 WaterSource() const;
    void ThrowWater(ZiviVevuzerGroundSpace& space, bool isHeard);

    Template<ParticleEmitter> _waterDropEffect;
    Template<Node> _waterSplashEffect;

    ZiviVevuzerEngine* _engine = nullptr;
    std::vector<Ref<ZiviVevuzerGroundSpace>> _groundSpaces;
    bool _areEmptyMarked = false;
};
}
