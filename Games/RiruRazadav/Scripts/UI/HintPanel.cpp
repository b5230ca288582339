/*
 * Fades a hint in and out, where `_isWanted` holds the last request and so turns repeated calls
 * into nothing.
 */
#include "Games/RiruRazadav/Scripts/UI/HintPanel.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"

#include <utility>

namespace Corvalenta::RiruRazadav
{
namespace
{
constexpr double FadeSeconds = 1;
}

COMPONENT(HintPanel, Component, _delay)

void HintPanel::Show()
{
    if (!std::exchange(_isWanted, true))
    {
        Sequence appearance(*this);
        _fade = appearance.AppendInterval(GetNode().IsSelfActive() ? 0 : _delay)
                    .AppendCall([this] { GetNode().SetActive(true); })
                    .Append(FadeTo(*Get<UIGroup>(), 1, FadeSeconds));
    }
}

void HintPanel::Hide()
{
    if (std::exchange(_isWanted, false))
    {
        // The node stays active until the fade has ended, which is how `Show` tells a hint that is
        // still leaving from a hidden one.
        _fade = FadeTo(*Get<UIGroup>(), 0, FadeSeconds).OnDone([this] { GetNode().SetActive(false); });
    }
}
}
