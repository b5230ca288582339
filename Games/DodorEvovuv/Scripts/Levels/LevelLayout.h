#pragma once

#include "Engine/Content/Template.h"
#include "Engine/Scene/Component.h"

#include <string_view>
#include <vector>

namespace Corvalenta::DodorEvovuv
{
// A piece of the track with everything on it. Belongs on the root of its template, where the piece begins.
class LevelSegment final : public Component
{
public:
    struct Info
    {
        int Index = 0;       // index in the level's layout
        int Total = 0;       // segments in that layout
        int LevelNumber = 0; // from 0, unlike `DodorEvovuvData::LevelNumber`

        // Which share of the segments comes before this one. Not used.
        float Progress() const { return static_cast<float>(Index) / static_cast<float>(Total); }
    };

    void Fields(FieldVisitor& visit) override;

    // Gives the health to every `ISegmentDifficulty` in the segment.
    void Initialize(const Info& segmentInfo, int health, bool useDifficulty);

    float Length() const { return _length; }
    bool UseDifficulty() const { return _useDifficulty; }

private:
    std::optional<bool> _useDifficultyOverride; // replaces the choice of the layout
    float _length = 10;

    bool _useDifficulty = false;
};

class ISegmentDifficulty
{
public:
    virtual void SetHealth(int health) = 0;
    // Called after `SetHealth`, but only if the segment gets harder with the level's number.
    virtual void SetDifficulty(int health, const LevelSegment::Info& info) = 0;

protected:
    ~ISegmentDifficulty() = default;
};

// A level: all its segments, from the start to the end.
struct LevelLayout
{
    struct SegmentParams
    {
        Template<LevelSegment> Segment;
        int Health = 0;

        void Fields(FieldVisitor& visit);
    };

    int CharactersRequiredAtEnd = -1; // the health of all walls together; `FinalRun` raises it to its minimum
    bool UseDifficulty = false;       // whether blocks have more health in later levels
    std::vector<SegmentParams> Segments;

    void Fields(FieldVisitor& visit);

    // Creates a new root in the active scene, with the segments end to end from the world's origin. `asLevelNumber`
    // counts from 0.
    Node& Instantiate(std::string_view assetName, int asLevelNumber) const;
};
}
