/*
 * Shows a flight of icons on a copy of a counter's node. `Clone` lays the copy over the original,
 * `TweenIcons` runs the flight together with the extensions on the copy's node, and `Dispose`
 * destroys the copy. The flight is planned in advance as one sequence: `AddIcon` puts each icon's
 * burst and flight on the timeline, and calls in between tell the extensions about the phases.
 * Icons are placed from the lower left corner of `parent`, so `parent` has to cover the whole
 * screen.
 */
#include "Application/Scripts/TweenedIcons/TweenedIconsUITarget.h"

#include "Application/Scripts/Sounds/SoundGeneratorBehaviour.h"
#include "Engine/Content/Clone.h"
#include "Engine/Engine.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/Tweens/NodeTweens.h"
#include "Engine/Tweens/Sequence.h"
#include "Engine/UI/Canvas.h"
#include "Engine/UI/UITweens.h"
#include "Utils/Scope.h"

#include <vector>

namespace Corvalenta::Application
{
namespace
{
constexpr Anchors LowerLeft{Vector2(0), Vector2(0)};

// Puts the middle of the element at `place`, which is measured from the lower left corner of the parent.
void PlaceAt(UIElement& element, Vector2 place)
{
    element.SetAnchors(LowerLeft);
    element.SetPivot(Vector2(0.5f));
    element.SetAnchoredPosition(place);
}
}

COMPONENT(TweenedIcon, Component, Optional(_appearEffect))

void TweenedIcon::Appear()
{
    if (_appearEffect)
    {
        _appearEffect->SetParent(GetNode().Parent());
    }
}

COMPONENT(TweenedIconsUITarget, Component, _iconPrefab, _maxIconCount, _splashDuration, _splashScale, _splashRadiusMin,
          _splashRadiusMax, _splashStaggerDelay, _dontSplashMoveSingleIcon, _flyDelay, _flyDuration, _flyMidScale,
          _flyScale, _flyStaggerDelay, _invertFlyCurve, _flyTargetLocation, _splashAnimationCurve, _hideOriginalTarget,
          Optional(_hideCanvasGroup))

ITweenedIconsTargetClone* TweenedIconsUITarget::Clone(Node& parent) const
{
    if (IsDestroyed())
    {
        return nullptr;
    }
    const UIElement& original = *Get<UIElement>();
    auto& copy = Corvalenta::Clone(*this, &parent);
    UIElement& element = *copy.Get<UIElement>();
    // The copy has another parent, so the original's anchors could give it another size or place.
    // It gets fixed anchors and the original's current size instead, and its pivot goes to the
    // screen point of the original's pivot.
    element.SetAnchors(Anchors::Center);
    element.SetSize(original.Size());
    element.SetPivot(original.Pivot());
    element.LayoutNow();
    element.SetScreenPosition(original.ScreenRect().PointAt(original.Pivot()));
    // The copy has to hide the original and not itself, so it keeps the group that the original
    // refers to.
    copy._originalCanvasGroup = _hideCanvasGroup;
    // A screen sets up only the sounds that it contains when it opens, and not those of copies.
    if (const auto* const sounds = GetNode().GetBelow<SoundGeneratorBehaviour>(Search::Active))
    {
        for (auto* const generator : copy.GetNode().GetAllBelow<SoundGeneratorBehaviour>(Search::All))
        {
            generator->SetupFromOther(*sounds);
        }
    }
    return &copy;
}

void TweenedIconsUITarget::Dispose()
{
    if (!IsDestroyed())
    {
        Destroy(GetNode());
    }
}

void TweenedIconsUITarget::Notify(Notification notification) const
{
    for (auto* const extension : GetNode().GetAll<ITweenedIconsTargetExtension>())
    {
        (extension->*notification)();
    }
}

Task<> TweenedIconsUITarget::TweenIcons(Node& parent, ITweenedIconsSource& source, int amount, CancellationToken ct)
{
    // Nothing is hidden or set up yet at this point. Without icons, `end` in `AnimateIcons` would
    // stay 0, and the end of the flight would be announced before the end of the splash.
    if (amount < 1)
    {
        LogWarning("TweenedIconsUITarget: amount is less or equal than 0, skipping tween.");
        co_return;
    }
    const auto setOriginalOpacity = [original = _hideOriginalTarget ? _originalCanvasGroup : nullptr](float opacity)
    {
        if (original)
        {
            original->SetOpacity(opacity);
        }
    };
    setOriginalOpacity(0);
    // Shows the original again however the flight ends, also after an exception. The opacity
    // becomes 1, whatever it was before.
    const Utils::Scope hidden{[setOriginalOpacity] { setOriginalOpacity(1); }};

    const auto extensions = GetNode().GetAll<ITweenedIconsTargetExtension>();
    // All extensions get the amount before the first of them starts to animate.
    for (auto* const extension : extensions)
    {
        extension->Setup(source, amount);
    }
    std::vector<Task<>> parts;
    parts.push_back(AnimateIcons(parent, source, amount, ct));
    for (auto* const extension : extensions)
    {
        parts.push_back(extension->Animate(ct));
    }
    // Waits for the extensions too, as counting begins only with the first landing and may outlast
    // the icons.
    co_await WhenAll(std::move(parts));
}

Task<> TweenedIconsUITarget::AnimateIcons(Node& parent, ITweenedIconsSource& source, int amount, CancellationToken ct)
{
    using Extension = ITweenedIconsTargetExtension;
    // Converts screen positions to canvas units: with a scale factor of 2, a source at (400, 600)
    // gives a start at (200, 300).
    const float scale = Get<UIElement>()->GetCanvas()->ScaleFactor();
    const Vector2 start = source.ScreenPosition() / scale;
    const Vector2 landing = _flyTargetLocation->ScreenCenter() / scale;

    Sequence flight{*this};
    flight.InsertCall(0, [this] { Notify(&Extension::OnParentAnimationSplashStart); });
    // The phases are announced without regard to the stagger. With the defaults this call comes at
    // 0.3 s, while the burst of the first icon lasts until 0.32 s.
    flight.InsertCall(_splashDuration, [this] { Notify(&Extension::OnParentAnimationSplashEnd); });
    flight.InsertCall(_splashDuration + _flyDelay, [this] { Notify(&Extension::OnParentAnimationFlyStart); });
    // Limits only the icons: with the default limit, an amount of 500 shows 20 of them, but the
    // extensions still receive 500.
    const int count = std::min(amount, _maxIconCount);
    double end = 0;
    std::vector<Ref<Node>> icons;
    for (int i = 0; i < count; ++i)
    {
        TweenedIcon& icon = _iconPrefab.Instantiate(parent);
        PlaceAt(*icon.Get<UIElement>(), start);
        // Has to follow `PlaceAt`, because the effect stays where the icon is now.
        icon.Appear();
        source.OnIconAppear();
        icons.push_back(icon.GetNode());
        end = AddIcon(flight, *icon.Get<UIElement>(), i, count, start, landing);
        flight.InsertCall(end,
                          [this, node = icons.back()]
                          {
                              Notify(&Extension::OnParentAnimationFlyImpact);
                              node->SetActive(false);
                          });
    }
    // `end` now holds the landing of the icon added last. Until then, landed icons are only
    // hidden; here they are destroyed together.
    flight.InsertCall(end,
                      [this, icons]
                      {
                          Notify(&Extension::OnParentAnimationFlyEnd);
                          for (const Ref<Node>& icon : icons)
                          {
                              Destroy(*icon);
                          }
                      });
    flight.On(TimeBase::Unscaled);
    co_await flight.CompletedOnCancel();
}

double TweenedIconsUITarget::AddIcon(Sequence& flight, UIElement& icon, int index, int count, Vector2 start,
                                     Vector2 landing) const
{
    Random& random = GetRandom();
    // Only the direction of the random point counts. The distance comes from `radius` alone.
    const Vector2 direction(Normalized(Vector3(random.InCircle(), 0)));
    const bool staysThere = count == 1 && _dontSplashMoveSingleIcon;
    const float radius = staysThere ? 0 : random.Float(_splashRadiusMin, _splashRadiusMax);

    // With the defaults, icon 0 bursts until 0.32 s and lands at 0.82 s, and icon 19 bursts until
    // 0.7 s and lands at 1.2 s. So landings are spread out even if `_flyStaggerDelay` is 0.
    const double splash = _splashDuration + _splashStaggerDelay * static_cast<float>(index + 1);
    flight.Insert(0, ScaleTo(icon, _splashScale, splash).Eased(Ease::OutBack));
    flight.Insert(0, AnchoredMoveTo(icon, start + direction * radius, splash)
                         .Eased(_splashAnimationCurve ? Easing{*_splashAnimationCurve} : Easing{}));

    // Different easings for both directions bend the path into a curve.
    const double begin = splash + _flyDelay + _flyStaggerDelay * static_cast<float>(index);
    flight.Insert(begin, ScaleTo(icon, _flyMidScale, _flyDuration / 2));
    flight.Insert(begin + _flyDuration / 2, ScaleTo(icon, _flyScale, _flyDuration / 2));
    // Halfway through, `OutQuad` has covered 75% of the way and `InQuad` 25%, so the icon is then
    // far ahead in x and behind in y, or the reverse if inverted.
    flight.Insert(begin,
                  AnchoredMoveXTo(icon, landing.x, _flyDuration).Eased(_invertFlyCurve ? Ease::InQuad : Ease::OutQuad));
    flight.Insert(begin,
                  AnchoredMoveYTo(icon, landing.y, _flyDuration).Eased(_invertFlyCurve ? Ease::OutQuad : Ease::InQuad));
    return begin + _flyDuration;
}

REGISTER(DefaultTweenedIconsUISource)
}
