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

// The ground spaces of the scene, and the water that turns them from desert into land.
class TownGround final : public Component
{
public:
    void Fields(FieldVisitor& visit) override;

    void Setup(ZiviVevuzerEngine& engine);
    // Once, when the blocks are there.
    void HideBlocksOnLockedSpaces() const;
    // Locks or opens all by the level of the unlocking building: at once, or after an upgrade one by one.
    void CheckGroundSpaceUnlocking(bool upgraded);

    const std::vector<Ref<ZiviVevuzerGroundSpace>>& Spaces() const { return _groundSpaces; }
    // These are null where there is none. An empty space is open, and no block stands on it.
    ZiviVevuzerGroundSpace* SpaceBelow(Vector3Int cell) const;
    ZiviVevuzerGroundSpace* GetNearestEmptyGroundSpace(Vector3 position, float maxDistance) const;
    // Until it is called with `false`, also those that get empty meanwhile.
    void MarkEmptySpaces(bool areMarked);
    // After a space has opened, or lost its block.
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
