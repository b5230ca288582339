/*
 * Shows and hides the bubble by tweening its node's scale between 0 and 1, so the scale doubles as
 * the visible state, and a bubble that is still shrinking counts as visible.
 */
#include "Shared/Scripts/Town/SpeechBubble.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/UI/Text.h"

#include <utility>

namespace Corvalenta::Shared
{
namespace
{
constexpr double ScalingSeconds = 0.3;
}

COMPONENT(SpeechBubble, Component, _text)

void SpeechBubble::Setup(Node& anchor)
{
    Get<WorldAnchor>()->Follow(anchor);
    GetNode().SetLocalScale(0);
}

void SpeechBubble::SetText(std::string text)
{
    if (!Visible())
    {
        _text->Set(std::move(text));
        Show();
        return;
    }
    // The text changes at scale 0, between the two tweens, so the player does not see it switch.
    Sequence change(*this);
    change.Append(ScaleTo(*this, 0, ScalingSeconds))
        .AppendCall([this, text = std::move(text)] { _text->Set(text); })
        .Append(ScaleTo(*this, 1, ScalingSeconds));
    _scaling = change;
}

void SpeechBubble::Show()
{
    _scaling = ScaleTo(*this, 1, ScalingSeconds).From(0);
}

void SpeechBubble::Hide()
{
    _scaling = ScaleTo(*this, 0, ScalingSeconds);
}
}
