#pragma once

#include "Engine/Content/Asset.h"
#include "Engine/Content/ICheckedAsset.h"
#include "Engine/Content/Template.h"
#include "Games/ZazerOrivuv/Scripts/Stack/Segment.h"

#include <vector>

namespace Corvalenta::ZazerOrivuv
{
// What the rings of a level are made of.
struct RingSet : ICheckedAsset
{
    Template<Segment> SoftSegment;
    Template<Segment> HardSegment;
    int SegmentsPerRing = 8;
    float SegmentHeight = 1; // from one ring to the next

    virtual ~RingSet() = default;
    void Fields(FieldVisitor& visit);
    void Check() const override;
};

// An authored level.
struct ZazerOrivuvLevelData : ICheckedAsset
{
    struct Ring
    {
        std::vector<bool> PositiveRingSegments;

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

struct ZazerOrivuvLevels : ICheckedAsset
{
    std::vector<Asset<RingSet>> RingSets; // of generated levels, in turn
    std::vector<Asset<ZazerOrivuvLevelData>> Levels;

    virtual ~ZazerOrivuvLevels() = default;
    void Fields(FieldVisitor& visit);
    void Check() const override;
    // Null for a level that is generated: one beyond the list, or with an empty slot.
    const ZazerOrivuvLevelData* FindAuthored(int levelIndex) const;
};
}
