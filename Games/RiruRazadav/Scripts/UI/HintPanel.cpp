#include "Games/RiruRazadav/Scripts/UI/HintPanel.h"

#include "Engine/Fields/Fields.h"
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
        GetNode().SetActive(true);
        _fade = FadeTo(*Get<UIGroup>(), 1, FadeSeconds).Delayed(_delay);
    }
}

void HintPanel::Hide()
{
    if (std::exchange(_isWanted, false))
    {
        _fade = FadeTo(*Get<UIGroup>(), 0, FadeSeconds).OnDone([this] { GetNode().SetActive(false); });
    }
}
}
