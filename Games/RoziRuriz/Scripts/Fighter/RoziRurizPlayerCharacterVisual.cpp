/*
 * Passes the fighter's outline settings on to the avatar, or takes the outline away, and does
 * nothing while there is no avatar or the width is 0.
 */
#include "Games/RoziRuriz/Scripts/Fighter/RoziRurizPlayerCharacterVisual.h"

#include "Application/Scripts/Avatars/IAvatarBehaviour.h"
#include "Engine/Fields/Fields.h"

namespace Corvalenta::RoziRuriz
{
COMPONENT(RoziRurizPlayerCharacterVisual, AnimatedAvatarVisuals, _outlineWidth, _outlineColor)

void RoziRurizPlayerCharacterVisual::ShowOutline(bool isShown)
{
    if (!Avatar() || _outlineWidth == 0)
    {
        return;
    }
    if (isShown)
    {
        Avatar()
            ->ApplyOutlines({.OutlineColor = _outlineColor, .OutlineWidth = _outlineWidth}, DestructionToken())
            .Forget();
    }
    else
    {
        Avatar()->HideOutlines();
    }
}
}
