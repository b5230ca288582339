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
// A button for a boost that costs a token or else an advertisement. Belongs on the same node as the `Button`, and shows
// which of the two is the price. After its use a ring drains, and until that is empty presses, `SetInteractable`,
// `Show` and `Hide` have no effect. A game derives its button from this class and implements `OnPressed`.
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

    // Hides the ring and the tutorial's hand. If `showTutorial` is true, the hand appears as soon as the boost costs a
    // token, and stays until the boost is used.
    void Reset(bool showTutorial);
    bool ShowsTutorial() const { return _showTutorial; }
    // Disables the button and shows the ring, which is full at `fullSeconds`. Returns when no seconds are left.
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
