/*
 * Builds a level by placing its segments one behind the other along z and giving each its health.
 * Each segment passes that health on to the objects below it that implement `ISegmentDifficulty`.
 */
#include "Games/DodorEvovuv/Scripts/Levels/LevelLayout.h"

#include "Engine/Fields/Fields.h"

#include <fmt/format.h>

namespace Corvalenta::DodorEvovuv
{
COMPONENT(LevelSegment, Component, _useDifficultyOverride, _length)

void LevelSegment::Initialize(const Info& segmentInfo, int health, bool useDifficulty)
{
    // A segment's own setting wins, even if it is false; the layout decides only where none is
    // set.
    _useDifficulty = _useDifficultyOverride.value_or(useDifficulty);
    for (ISegmentDifficulty* scaled : GetNode().GetAllBelow<ISegmentDifficulty>(Search::Active))
    {
        scaled->SetHealth(health);
        if (_useDifficulty)
        {
            scaled->SetDifficulty(health, segmentInfo);
        }
    }
}

FIELDS(LevelLayout::SegmentParams, Required(Segment), Health)
FIELDS(LevelLayout, CharactersRequiredAtEnd, UseDifficulty, Segments)
REGISTER(LevelLayout)

Node& LevelLayout::Instantiate(std::string_view assetName, int asLevelNumber) const
{
    Node& root = Node::Create(fmt::format("Level: {}", assetName));
    const int total = static_cast<int>(Segments.size());
    float z = 0;
    for (int i = 0; i < total; ++i)
    {
        LevelSegment& segment = Segments[i].Segment.Instantiate(root, {{0, 0, z}});
        segment.Initialize({.Index = i, .Total = total, .LevelNumber = asLevelNumber}, Segments[i].Health,
                           UseDifficulty);
        // Each segment starts where the previous one ends: lengths 10, 15 and 10 give z = 0, 10
        // and 25.
        z += segment.Length();
    }
    return root;
}
}
