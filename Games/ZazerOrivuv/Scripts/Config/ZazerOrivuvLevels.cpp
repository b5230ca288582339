/*
 * Describes how the ring sets and levels are read, and refuses data that can't be played.
 * `SlotsText` translates the patterns of the rings, and the `Check` methods throw a `JsonError`
 * that names the problem. `FindAuthored` then looks up a level in the list.
 */
#include "Games/ZazerOrivuv/Scripts/Config/ZazerOrivuvLevels.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Fields/ValueKind.h"
#include "Engine/Json/Json.h"

#include <fmt/format.h>

#include <algorithm>
#include <ranges>

namespace Corvalenta::ZazerOrivuv
{
namespace
{
// Reads and writes the slots of a ring as text: "o" is soft and "x" hard, as in "ooooooxx".
struct SlotsText
{
    static Json Write(const std::vector<bool>& slots)
    {
        std::string text;
        for (const bool isSoft : slots)
        {
            text += isSoft ? 'o' : 'x';
        }
        return Json(text);
    }

    // "ooxx" becomes true, true, false, false. Any other character throws, even a capital O or a
    // space.
    static std::vector<bool> Read(const Json& json)
    {
        std::vector<bool> slots;
        for (const char slot : json.AsText())
        {
            if (slot != 'o' && slot != 'x')
            {
                throw JsonError{fmt::format("'{}' is neither soft (o) nor hard (x)", slot)};
            }
            slots.push_back(slot == 'o');
        }
        return slots;
    }
};
}

FIELDS(RingSet, Required(SoftSegment), Required(HardSegment), SegmentsPerRing, SegmentHeight)
REGISTER(RingSet)

void RingSet::Check() const
{
    // The segments must close the ring. Through a gap, the ball's rays would find a deeper ring.
    if (SegmentsPerRing < 2 || 360 % SegmentsPerRing != 0)
    {
        // 12 segments pass with 30 degrees each. 7 fail, as 360 % 7 is 3.
        throw JsonError{fmt::format("{} segments do not divide a ring into whole degrees", SegmentsPerRing)};
    }
}

FIELDS(ZazerOrivuvLevelData::Ring, As<SlotsText>(PositiveRingSegments))
FIELDS(ZazerOrivuvLevelData, Required(RingSet), RainbowColors, Rings, Stack)
REGISTER(ZazerOrivuvLevelData)

void ZazerOrivuvLevelData::Check() const
{
    // Only rings that the stack names are checked. An unused one may be all hard.
    for (const int index : Stack)
    {
        // Must come first, because the next check reads `Rings[index]`.
        if (index < 0 || index >= std::ssize(Rings))
        {
            throw JsonError{fmt::format("the stack names ring {}, which is not there", index)};
        }
        // The slots are counted by the ring set and not by the length of the pattern: with 8
        // segments, one of slots 0 to 7 must be soft.
        if (std::ranges::none_of(std::views::iota(0, RingSet->SegmentsPerRing),
                                 [&](int slot) { return Rings[index].IsSoft(slot); }))
        {
            throw JsonError{fmt::format("ring {} has no soft segment", index)};
        }
    }
}

FIELDS(ZazerOrivuvLevels, RingSets, Levels)
REGISTER(ZazerOrivuvLevels)

void ZazerOrivuvLevels::Check() const
{
    // `Levels` may be empty, but a ring set is needed even if it is not.
    if (RingSets.empty())
    {
        throw JsonError{"generated levels need a ring set"};
    }
}

const ZazerOrivuvLevelData* ZazerOrivuvLevels::FindAuthored(int levelIndex) const
{
    // Null past the end of the list. The index must not be negative.
    return levelIndex < std::ssize(Levels) ? Levels[levelIndex].Get() : nullptr;
}
}
