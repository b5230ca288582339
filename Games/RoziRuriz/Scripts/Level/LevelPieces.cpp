/*
 * Makes a floe blink by fading a coloured overlay in and out until a flag is cleared.
 */
#include "Games/RoziRuriz/Scripts/Level/LevelPieces.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Tweens/Tween.h"

namespace Corvalenta::RoziRuriz
{
COMPONENT(RoziRurizLevelPiece, Component, _collider, _warningMeshRenderer, _warningColor, _sinkingLook)
COMPONENT(LavaWalkway, Component, _aPoint, _bPoint)

Task<> RoziRurizLevelPiece::FlashWarning()
{
    MeshRenderer& overlay = *_warningMeshRenderer;
    const auto fadeTo = [&overlay](Color color)
    {
        return TweenValue(
            overlay, [&overlay] { return overlay.GetColor(); }, [&overlay](const Color& now) { overlay.SetColor(now); },
            color, 0.4);
    };
    _flashing = true;
    overlay.GetNode().SetActive(true);
    // A blink takes 0.8 s. The flag is read only before a blink, so the overlay ends at alpha 0.
    while (_flashing)
    {
        co_await fadeTo(_warningColor);
        co_await fadeTo(_warningColor.WithAlpha(0));
    }
}
}
