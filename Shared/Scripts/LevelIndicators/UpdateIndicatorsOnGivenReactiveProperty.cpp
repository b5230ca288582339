/*
 * Lights as many pips as the level says and switches the nodes that depend on the maximum, either
 * on each value of a stream or by a direct call.
 */
#include "Shared/Scripts/LevelIndicators/UpdateIndicatorsOnGivenReactiveProperty.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Shared
{
COMPONENT(UpdateIndicatorsOnGivenReactiveProperty, Component, _levelIndicators, _maxLevelTexts,
          _onMaxLevelDisabledObjects)

void UpdateIndicatorsOnGivenReactiveProperty::Setup(const Stream<int>& level)
{
    level.Subscribe(this, &UpdateIndicatorsOnGivenReactiveProperty::UpdateLevel);
}

void UpdateIndicatorsOnGivenReactiveProperty::UpdateLevel(int level)
{
    if (level < 0)
    {
        return;
    }
    // Counts the pips while lighting them, so the comparisons below need the finished loop. At
    // level 3 of five, pips 1 to 3 light up and `pips` ends at 5, so the maximum isn't shown.
    int pips = 0;
    for (const Ref<Node>& pip : _levelIndicators)
    {
        pip->SetActive(++pips <= level);
    }
    for (const Ref<Node>& text : _maxLevelTexts)
    {
        text->SetActive(level == pips);
    }
    for (const Ref<Node>& object : _onMaxLevelDisabledObjects)
    {
        object->SetActive(level != pips);
    }
}
}
