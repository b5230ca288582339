#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Content/ICheckedAsset.h"
#include "Engine/Content/Template.h"
#include "Games/ZazerOrivuv/Scripts/Stack/Segment.h"

#include <vector>

namespace Corvalenta::ZazerOrivuv
{
// The segments from which the rings of a level are built.
struct RingSet : ICheckedAsset
{
    Template<Segment> SoftSegment;
    Template<Segment> HardSegment;
    int SegmentsPerRing = 8;
    float SegmentHeight = 1; // distance from one ring to the next

    virtual ~RingSet() = default;
    void Fields(FieldVisitor& visit);
    void Check() const override;
};

// A hand-made level.
struct ZazerOrivuvLevelData : ICheckedAsset
{
    struct Ring
    {
        std::vector<bool> PositiveRingSegments; // for each slot, whether it is soft

        void Fields(FieldVisitor& visit);
        // Slots beyond the list are hard.
        bool IsSoft(int slot) const { return slot < std::ssize(PositiveRingSegments) && PositiveRingSegments[slot]; }
    };

    Asset<ZazerOrivuv::RingSet> RingSet;
    bool RainbowColors = false;
    std::vector<Ring> Rings;
    std::vector<int> Stack; // indices into `Rings`, from the top down

    virtual ~ZazerOrivuvLevelData() = default;
    void Fields(FieldVisitor& visit);
    void Check() const override;
};

// All hand-made levels, and what generated ones are built from.
struct ZazerOrivuvLevels : ICheckedAsset
{
    std::vector<Asset<RingSet>> RingSets; // for generated levels, which use them in turn
    std::vector<Asset<ZazerOrivuvLevelData>> Levels;

    virtual ~ZazerOrivuvLevels() = default;
    void Fields(FieldVisitor& visit);
    void Check() const override;
    // The hand-made level with this index. Null if it must be generated, because the list is shorter or its entry is
    // empty.
    const ZazerOrivuvLevelData* FindAuthored(int levelIndex) const;
};
}
