/*
 * Lists the serialized fields of the track, world and pipe assets, and checks their content. A
 * failed check throws a `JsonError`, so faulty data is reported before a race uses it.
 */
#include "Games/ZiruvAridi/Scripts/Configs/SlideConfigs.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Json/Json.h"
#include "Games/ZiruvAridi/Scripts/Track/SlideTrack.h"
#include "Games/ZiruvAridi/Scripts/Track/SlideWorld.h"

namespace Corvalenta::ZiruvAridi
{
FIELDS(SlideTrackConfig, _slideWorld)
REGISTER(SlideTrackConfig)

void SlideTrackConfig::Check() const
{
    if (_slideWorld) // in spite of its name, the template of the track
    {
        _slideWorld->Check();
    }
}

FIELDS(SlideWorldConfig, _tracks, _slideWorld)
REGISTER(SlideWorldConfig)

void SlideWorldConfig::Check() const
{
    if (_tracks.empty())
    {
        throw JsonError{"a world needs a track"};
    }
}

Asset<SlideTrackConfig> SlideWorldConfig::LoadTrack(int index) const
{
    // The range is tested on the signed index, because -1 would become a huge number in the cast.
    return index >= 0 && index < TrackCount() ? _tracks[static_cast<std::size_t>(index)].Load()
                                              : Asset<SlideTrackConfig>{};
}

FIELDS(QuarterPipe, _curve)
REGISTER(QuarterPipe)

void QuarterPipe::Check() const
{
    // The order matters: `Lip` reads the last key, which does not exist in an empty curve. A last
    // key at 0 would make a chute without width.
    if (_curve.Keys().empty() || Lip(1) <= 0)
    {
        throw JsonError{"the pipe's last key must lie beside its center line"};
    }
}
}
