/*
 * Fades a level's light in from that of another by blending two sets of values over one second.
 */
#include "Games/RoziRuriz/Scripts/Level/LevelSetting.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Math/Numbers.h"
#include "Engine/Tweens/NodeTweens.h"

namespace Corvalenta::RoziRuriz
{
namespace
{
constexpr double FadeSeconds = 1;

// `to` is a copy that also becomes the result: a value that isn't blended here is the target's
// from the start.
Surroundings Blend(const Surroundings& from, Surroundings to, float share)
{
    for (Color Surroundings::* const color :
         {&Surroundings::SkyTop, &Surroundings::SkyBottom, &Surroundings::LightTint, &Surroundings::AmbientTop,
          &Surroundings::AmbientBottom, &Surroundings::FogTint})
    {
        to.*color = Lerp(from.*color, to.*color, share);
    }
    to.LightDirection = Lerp(from.LightDirection, to.LightDirection, share);
    to.FogStart = Lerp(from.FogStart, to.FogStart, share);
    to.FogEnd = Lerp(from.FogEnd, to.FogEnd, share);
    return to;
}
}

COMPONENT(LevelSetting, Component)

void LevelSetting::FadeInFrom(const Surroundings& before)
{
    Environment& environment = *Get<Environment>();
    // `own` has to be read before the first `show`, which overwrites the surroundings it comes
    // from.
    const auto show = [&environment, before, own = environment.GetSurroundings()](float share)
    { environment.SetSurroundings(Blend(before, own, share)); };
    show(0);
    TweenValue(*this, [] { return 0.0f; }, show, 1.0f, FadeSeconds);
}
}
