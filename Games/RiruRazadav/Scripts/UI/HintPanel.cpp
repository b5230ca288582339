#include "Games/RiruRazadav/Scripts/UI/HintPanel.h"

#include "Engine/Fields/Fields.h"
#include "Engine/UI/UIGroup.h"
#include "Engine/UI/UITweens.h"

#include <utility>

namespace Corvalenta::RiruRazadav
{
COMPONENT(HintPanel, Component, _delay)

void HintPanel::Show()
{
    if (!std::exchange(_isWanted, true))
    {
        GetNode().SetActive(true);
        _fade = FadeTo(*Get<UIGroup>(), 1, 1).Delayed(_delay);
    }
}

void HintPanel::Hide()
{
    if (std::exchange(_isWanted, false))
    {
        _fade = FadeTo(*Get<UIGroup>(), 0, 1).OnDone([this] { GetNode().SetActive(false); });
    }
}
}
