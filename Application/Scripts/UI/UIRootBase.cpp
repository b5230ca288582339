/*
 * Takes one showing of a screen from its invisible template to its closing, with the input blocks,
 * sounds, fades and frame rate that screens share. `Run` must come first, because it stores the
 * handle and the services that the other steps use. `RunPhases` then sets up, shows, idles and
 * hides, and moves the handle's state along up to `Hide`; the final states are set by the
 * controller. Meanwhile the controller places the canvas and offers the back key from outside.
 */
#include "Application/Scripts/UI/UIRootBase.h"

#include "Application/Scripts/Haptics/IHapticsGenerator.h"
#include "Application/Scripts/Sounds/ISoundGenerator.h"
#include "Application/Scripts/Sounds/ISoundsController.h"
#include "Application/Scripts/TargetFrameRate/ITargetFrameRateController.h"
#include "Application/Scripts/UI/IUIQueryHandlerRegistry.h"
#include "Application/Scripts/UI/Utils/FadeInOutTweenedUIComponent.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Animation/AnimatedComponent.h"
#include "Engine/Audio/AudioClip.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Flows.h"
#include "Engine/UI/Button.h"
#include "Engine/UI/LateControls.h"

namespace Corvalenta::Application
{
namespace
{
constexpr float ZSpacing = 10; // units of depth between two screens

template <class T>
std::vector<Ref<T>> FindParts(const Node& screen)
{
    const auto found = screen.GetAllBelow<T>(Search::All);
    return {found.begin(), found.end()};
}
}

FIELDS(UIRootBase, _hasTransition, _showSound)

void UIRootBase::OnCreated()
{
    // The screen is invisible until `Show`.
    Get<Canvas>()->SetEnabled(false);
}

Task<> UIRootBase::Run(std::shared_ptr<UIHandle> handle, const UIServices& services, IUIQueryHandlerRegistry& queries,
                       CancellationToken ct)
{
    _handle = std::move(handle);
    _services = &services;
    CancellationSource showing{ct};
    try
    {
        co_await RunPhases(queries, showing.Token());
    }
    catch (const Cancelled&)
    {
        // This also cancels what the screen has started elsewhere. After a normal end that continues, because it may be
        // a payment.
        showing.Cancel();
        // `ShowUI` turns this into the state `Cancelled`.
        throw;
    }
}

Task<> UIRootBase::RunPhases(IUIQueryHandlerRegistry& queries, CancellationToken ct)
{
    // Held until the screen has closed. The newer block of type `None` overrides it while the
    // screen is idle, and it counts again during `HideAll`.
    const auto blockedInput = AddUIBlock(UIBlockType::Blocked);
    Init();
    co_await LoadAssets(ct);
    if (HasTransition())
    {
        // Added before the set-up and the searches below, so that they can find it.
        GetNode().GetOrAdd<FadeInOutTweenedUIComponent>();
    }
    SetUpPart(GetNode());
    // Searched after `LoadAssets`, so that parts created there take part. Both lists are fixed
    // now: a part added while the screen is idle is not hidden by `HideAll`.
    const auto shown = FindParts<IShowableUIComponent>(GetNode());
    const auto hidden = FindParts<IHideableUIComponent>(GetNode());
    // This wait also gives the controller time to add `LateControls`, which the loop below starts.
    co_await NextFrame();

    Get<Canvas>()->SetEnabled(true);
    for (LateControls* late : GetNode().GetAllBelow<LateControls>(Search::Active))
    {
        late->Begin();
    }
    _handle->SetState(UIState::Show);
    co_await ShowAll(shown, ct);
    {
        const auto freeInput = AddUIBlock(UIBlockType::None);
        const Utils::Scope registration = queries.RegisterQueryHandler(*this, ct);
        // Set after the registration, so that whoever waits for `Idle` already finds the screen
        // among `IdleScreens`. The registration and the free input both end with these braces,
        // before the state becomes `Hide`.
        _handle->SetState(UIState::Idle);
        co_await Idle(ct);
    }
    _handle->SetState(UIState::Hide);
    co_await HideAll(hidden, ct);
}

std::unique_ptr<IUIBlock> UIRootBase::AddUIBlock(UIBlockType type, std::source_location place) const
{
    // Null for a screen that does not block, which leaves input as it is. Callers only hold the
    // result, so they need no check.
    return _handle->IsBlockingLowerUI() ? _services->UIBlocker.AddUIBlock(type, place) : nullptr;
}

Task<> UIRootBase::ShowAll(std::vector<Ref<IShowableUIComponent>> parts, CancellationToken ct)
{
    const auto fluent = _services->FrameRates.AddTarget(FrameRate::High);
    std::vector<Task<>> shows;
    // `Show` comes first, so that a sound of the screen's own silences the one that all screens have in common.
    shows.push_back(Show(ct));
    PlayTransitionSound(_showSound ? *_showSound : _services->Sounds.DefaultUIShowSound());
    for (const auto& part : parts)
    {
        // The parts were collected a frame earlier and may have been destroyed since.
        if (part)
        {
            shows.push_back(part->Show(ct));
        }
    }
    // The parts appear side by side, and the screen becomes idle when the last one has finished.
    // The high frame rate lasts until then.
    co_await WhenAll(std::move(shows));
}

Task<> UIRootBase::HideAll(std::vector<Ref<IHideableUIComponent>> parts, CancellationToken ct)
{
    const auto fluent = _services->FrameRates.AddTarget(FrameRate::High);
    std::vector<Task<>> hides;
    hides.push_back(Hide(ct));
    PlayTransitionSound(_services->Sounds.DefaultUIHideSound());
    for (const auto& part : parts)
    {
        if (part)
        {
            hides.push_back(part->Hide(ct));
        }
    }
    co_await WhenAll(std::move(hides));
}

void UIRootBase::PlayTransitionSound(const Asset<AudioClip>& clip) const
{
    if (HasTransition())
    {
        _services->Sounds.Play(clip);
    }
}

void UIRootBase::SetUpPart(const Node& part) const
{
    for (IHapticsGenerator* generator : part.GetAllBelow<IHapticsGenerator>(Search::All))
    {
        generator->Setup(_services->Haptics);
    }
    for (ISoundGenerator* generator : part.GetAllBelow<ISoundGenerator>(Search::All))
    {
        generator->Setup(_services->Sounds);
    }
    // A game may hold its time at 0 while a screen is open.
    for (AnimatedComponent* animated : part.GetAllBelow<AnimatedComponent>(Search::All))
    {
        animated->SetTimeBase(TimeBase::Unscaled);
    }
}

Task<> UIRootBase::Idle(CancellationToken ct)
{
    co_await Forever();
}

bool UIRootBase::HandleAndroidBackButton()
{
    const Node* const node = GetNode().FindBelow("_closeButton");
    if (Button* const button = node ? node->Get<Button>() : nullptr)
    {
        button->Click();
        return true;
    }
    return _handle->IsBlockingLowerUI();
}

bool UIRootBase::OfferAndroidBackButton()
{
    // The order matters: `HandleAndroidBackButton` is asked only when the screen is idle and its
    // controls have arrived. Before that the key is consumed without effect.
    return _handle->State() != UIState::Idle || LateControls::ArrivalOf(GetNode()) < 1 || HandleAndroidBackButton();
}

bool UIRootBase::IsScreenSpaceOverlay() const
{
    return Get<Canvas>()->Mode() == CanvasMode::Overlay;
}

int UIRootBase::SortingOrder() const
{
    const Canvas* const canvas = Get<Canvas>();
    return canvas ? canvas->SortingOrder() : 0;
}

void UIRootBase::ResetZOrder(int zOrder, Camera& camera)
{
    Canvas& canvas = *Get<Canvas>();
    canvas.SetCamera(&camera);
    // Higher screens lie nearer to the camera. With a far plane at 1000, height 0 gives a distance
    // of 990 and height 2 gives 970. The added 1 keeps the lowest screen off the far plane itself.
    canvas.SetPlaneDistance(camera.Lens().Far - ZSpacing * static_cast<float>(zOrder + 1));
    canvas.SetSortingOrder(zOrder + 1);
}
}
