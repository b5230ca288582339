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

class SlideTrackConfig : public ICheckedAsset
{
public:
    void Fields(FieldVisitor& visit);
    void Check() const override;

    const Template<SlideTrack>& SlideTrackPrefab() const { return _slideWorld; }

private:
    Template<SlideTrack> _slideWorld;
};

class SlideWorldConfig : public ICheckedAsset
{
public:
    void Fields(FieldVisitor& visit);
    void Check() const override;

    int TrackCount() const { return static_cast<int>(_tracks.size()); }
    // Empty where there is no such track.
    Asset<SlideTrackConfig> LoadTrack(int index) const;
    const Template<SlideWorld>& SlideWorldPrefab() const { return _slideWorld; }

private:
    std::vector<AssetKey<SlideTrackConfig>> _tracks;
    Template<SlideWorld> _slideWorld;
};

// The chute's cross-section, on which racers ride and from which it is drawn.
class QuarterPipe : public ICheckedAsset
{
public:
    void Fields(FieldVisitor& visit);
    void Check() const override;

    // How far the lip of a chute of that size is from its center line.
    float Lip(float size) const { return _curve.Keys().back().Time * size; }
    // Above the center line, at a distance to either side of it.
    float Height(float x, float size) const { return _curve(std::abs(x / size)) * size; }

private:
    Curve _curve; // of one half, for size 1
};
}
