#pragma once

#include "Engine/Content/AssetKey.h"
#include "Engine/Content/ICheckedAsset.h"
#include "Engine/Content/Template.h"
#include "Engine/Math/Curve.h"

#include <vector>

namespace Corvalenta::ZiruvAridi
{
class SlideTrack;
class SlideWorld;

// The asset of a track. Worlds refer to it, so that a track is loaded only when it is raced.
class SlideTrackConfig : public ICheckedAsset
{
public:
    void Fields(FieldVisitor& visit);
    void Check() const override;

    const Template<SlideTrack>& SlideTrackPrefab() const { return _slideWorld; }

private:
    Template<SlideTrack> _slideWorld; // in spite of its name, the template of the track
};

// The asset of a world: its template and its tracks.
class SlideWorldConfig : public ICheckedAsset
{
public:
    void Fields(FieldVisitor& visit);
    void Check() const override;

    int TrackCount() const { return static_cast<int>(_tracks.size()); }
    // Empty if the world has no such track.
    Asset<SlideTrackConfig> LoadTrack(int index) const;
    const Template<SlideWorld>& SlideWorldPrefab() const { return _slideWorld; }

private:
    std::vector<AssetKey<SlideTrackConfig>> _tracks;
    Template<SlideWorld> _slideWorld;
};

// The cross-section of the chute. Both the racers' movement and the chute's mesh follow it.
class QuarterPipe : public ICheckedAsset
{
public:
    void Fields(FieldVisitor& visit);
    void Check() const override;

    // The distance from the center line to the edge of a chute of that size.
    float Lip(float size) const { return _curve.Keys().back().Time * size; }
    // The height above the center line at the distance `x` to either side of it.
    float Height(float x, float size) const { return _curve(std::abs(x / size)) * size; }

private:
    Curve _curve; // height over distance for one half of a chute of size 1
};
}
