#pragma once

#include "Engine/Scene/Component.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/Tweens/TweenSlot.h"

namespace Corvalenta
{
class Image;
class UIGroup;
}

namespace Corvalenta::Shared
{
// Beside a `Button`: shows whether a boost costs a token or an advertisement, and a draining ring after its use. While
// that drains, presses, `SetInteractable`, `Show` and `Hide` do nothing. A game derives from it and says what a press
// does.
class PricedBoostButton : public Component
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    void OnClick();
    void SetInteractable(bool isInteractable);
    void SetAdWatchable(bool isWatchable);
    void SetCostType(bool useTokens);
    void Show() { Appear(true); }
    void Hide() { Appear(false); }

protected:
    virtual void OnPressed() = 0;

    // Without ring and hand. With `showTutorial` the hand comes once a token would pay, and stays until the first use.
    void Reset(bool showTutorial);
    bool ShowsTutorial() const { return _showTutorial; }
    // Done when the ring is empty.
    Task<> Drain(double secondsLeft, double fullSeconds, TimeBase time, CancellationToken ct = {});

private:
    bool IsDraining() const { return _loadingIndicator->IsSelfActive(); }
    void Appear(bool isShown);

    Ref<UIGroup> _boostButtonCanvasGroup;
    Ref<Node> _actionableFillVisualsParent;
    Ref<Node> _tutorialHand;
    Ref<Node> _loadingIndicator;
    Ref<Image> _loadingIndicatorImage;
    Ref<Image> _adFillIcon;
    Ref<Node> _adLoadingIndicator;
    Ref<Node> _boostTokenUseIcon;

    bool _showTutorial = false;
    TweenSlot _appearTween;
};
}
