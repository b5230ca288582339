#pragma once

#include "Engine/Animation/AnimatedComponent.h"
#include "Engine/Animation/ClipRun.h"
#include "Engine/Content/Asset.h"

#include <map>
#include <optional>

namespace Corvalenta
{
// Plays single clips, without states or fades. What a clip has moved stays where it was left.
class ClipPlayer final : public AnimatedComponent
{
public:
    // Plays a clip from its beginning, or at negative speed from its end. Without a name it is the default clip.
    void Play(std::string_view name = {});
    // `clip` must outlive this player. A clip from a loaded asset does.
    void Play(const AnimationClip& clip);
    void Stop();
    // True until the clip is stopped, or has ended if it does not loop.
    bool IsPlaying() const { return _isPlaying; }
    bool IsPlaying(std::string_view name) const { return _isPlaying && &_run->Clip() == Find(name); }

    // Seconds at the current speed; 0 for an unknown clip.
    double Length(std::string_view name = {}) const;
    // Shows a clip at a share of its length, without playing it and without its events.
    void Sample(std::string_view name, float share);
    void Sample(const AnimationClip& clip, float share);

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

private:
    void Animate(bool skipsTime) override;
    // Returns null, and logs that once, if there is no such clip.
    const AnimationClip* Find(std::string_view name) const;

    std::map<std::string, Asset<AnimationClip>, std::less<>> _clips;
    std::string _default;
    bool _playsAtOnce = false; // the default clip, when the node first appears

    std::optional<ClipRun> _run;
    int _runNumber = 0;   // changes whenever a clip is begun or stopped
    double _playedTo = 0; // on the player's clock
    bool _isPlaying = false;
};
}
