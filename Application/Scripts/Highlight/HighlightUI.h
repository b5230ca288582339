#pragma once

#include "Application/Scripts/UI/UIRoot.h"
#include "Engine/Content/Template.h"
#include "Engine/UI/PointerHandlers.h"

namespace Corvalenta::Application
{
class HighlightBackground;
class HighlightTapIndicator;

using HighlightedAreas = std::vector<Ref<UIElement>>;

class HighlightUIHandle final : public UIHandle
{
public:
    HighlightUIHandle(ReadOnlyProperty<bool> isShown, std::shared_ptr<const HighlightedAreas> areas,
                      Ref<UIElement> wayOut)
        : IsShown(std::move(isShown)), Areas(std::move(areas)), WayOut(std::move(wayOut))
    {
    }

    std::string_view AddressableKey() const override { return "Application/HighlightUtilityUI"; }
    bool IsBlockingLowerUI() const override { return true; }

    const ReadOnlyProperty<bool> IsShown;
    // The highlighted elements. They may be replaced by others while the overlay is open.
    const std::shared_ptr<const HighlightedAreas> Areas;
    const Ref<UIElement> WayOut;
};

// The overlay. Below it, only the highlighted elements and the handle's `WayOut` can be touched.
class HighlightUIRoot final : public UIRoot<HighlightUIHandle>, public ITouchFilter
{
public:
    void Fields(FieldVisitor& visit) override;
    void OnLateUpdate() override;
    bool CatchesAt(Vector2 pixel) const override;

    // False as soon as the overlay begins to fade out.
    bool IsShown() const { return _isFollowing; }

protected:
    Task<> Show(CancellationToken ct) override;
    Task<> Idle(CancellationToken ct) override;
    Task<> Hide(CancellationToken ct) override;
    bool HandleAndroidBackButton() override { return !_isCovered; }

private:
    void ShowHighlights(const HighlightedAreas& areas);

    Ref<HighlightBackground> _background;
    Template<HighlightTapIndicator> _tapIndicator;

    HighlightedAreas _shown;
    HighlightedAreas _touchable; // `_shown` and the handle's `WayOut`
    std::vector<Ref<HighlightTapIndicator>> _tapIndicators;
    bool _isFollowing = false;
    // Whether other screens lie over all highlighted elements. The overlay then waits, unseen and out of the way, until
    // the player has closed them.
    bool _isCovered = false;
};
}
