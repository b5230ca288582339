/*
 * Shows screens and keeps them in order from the call of `ShowUI` until they are destroyed.
 * `ShowUI` reserves a height in `_showings`, and `Run` loads the template, opens it and hands
 * control to its root. `Open` places the canvases and marks the screens that lie below a blocking
 * one, and its scope undoes the marking when the root ends. `_showings` is the shared state: the
 * height counts from the call on, but only entries with a root get the back key and a blocked
 * mark.
 */
#include "Application/Scripts/UI/UIController.h"

#include "Application/Scripts/UI/UIRootBase.h"
#include "Application/Scripts/UIBlocker/IUIBlockerController.h"
#include "Engine/Content/Loading.h"
#include "Engine/Core/Log.h"
#include "Engine/Drawing/Camera.h"
#include "Engine/Input/Input.h"
#include "Engine/Time/Standstill.h"
#include "Engine/UI/LateControls.h"
#include "Engine/UI/UISystem.h"

#include <algorithm>
#include <limits>
#include <ranges>

namespace Corvalenta::Application
{
namespace
{
constexpr const char* CameraKey = "UI/UICamera";

// A game decides by itself whether it continues below its own screens.
bool HidesPlay(const UIHandle& handle)
{
    return handle.Layer() == UILayer::Shell && handle.IsBlockingLowerUI();
}
}

UIController::UIController(IUIBlockerController& uiBlockerController, IHapticsController& hapticsController,
                           ITargetFrameRateController& targetFrameRateController, ISoundsController& soundsController)
    : _services{uiBlockerController, hapticsController, targetFrameRateController, soundsController},
      _camera([this] { return LoadCamera(DestructionToken()); })
{
}

void UIController::Initialize()
{
    // The result is not needed here. `Run` waits for the same shared load, so the first screen
    // finds it under way.
    _camera.Wait(); // begins to load it
    Engine::Current().Get<Input>().BackPressed.Subscribe(this, &UIController::OfferBackKey);
    UISystem::Current().Touched.Subscribe(this,
                                          [this](const Ref<Control>&, TouchKind kind)
                                          {
                                              if (kind == TouchKind::Click)
                                              {
                                                  _answerGuess.NoteAction();
                                              }
                                          });
}

void UIController::Dispose()
{
    // Still null if the camera has not finished loading.
    if (_cameraNode)
    {
        Destroy(*_cameraNode);
    }
}

Task<Ref<Camera>> UIController::LoadCamera(CancellationToken ct)
{
    _cameraNode = co_await InstantiateAsync<Node>(CameraKey);
    // The camera must outlive the scenes of games, one of which may replace all others.
    Scene::Persistent().Adopt(*_cameraNode);
    co_return _cameraNode->Get<Camera>();
}

Task<> UIController::ShowUI(std::shared_ptr<UIHandle> handle, CancellationToken ct)
{
    handle->SetToken(ct);
    std::optional<Standstill> standstill;
    if (HidesPlay(*handle))
    {
        // Lasts from before the template is loaded until this flow ends, also when it fails.
        standstill.emplace();
    }
    // Input is blocked while the template loads. The root adds its own blocks on top of this one
    // and lifts it while the screen is idle.
    auto block = handle->IsBlockingLowerUI() ? _services.UIBlocker.AddUIBlock(UIBlockType::Blocked) : nullptr;
    handle->SetState(UIState::Load);
    // The height is taken before the entry joins the list, so a screen does not count itself. It
    // depends on the order of the calls, not on which template loads first. The list keeps the
    // entry's address valid for `Run` while others come and go.
    const auto showing = _showings.insert(_showings.end(), {handle, _answerGuess.IsAskedFor(), TakeZIndex(*handle)});
    std::exception_ptr error;
    try
    {
        co_await Run(*showing, ct);
    }
    catch (const Cancelled&)
    {
        // The caller learns of a cancelled screen from this state, not from an exception.
        handle->SetState(UIState::Cancelled);
    }
    catch (...)
    {
        // Kept until the end, so that a failure goes through the same cleanup as a normal close.
        error = std::current_exception();
    }
    if (showing->Instance)
    {
        Destroy(*showing->Instance);
    }
    _showings.erase(showing);
    block.reset();
    // Comes after the cleanup, so that whoever reacts to `Done` finds the screen off the list and
    // its block released. A screen that failed to load goes from `Load` straight to `Done`.
    if (handle->State() != UIState::Cancelled)
    {
        handle->SetState(UIState::Done);
    }
    if (error)
    {
        std::rethrow_exception(error);
    }
}

int UIController::TakeZIndex(const UIHandle& handle)
{
    // Floating screens are left out, because `PlaceScreens` puts them above the rest anyway.
    auto stack = _showings | std::views::filter([](const Showing& one) { return !one.Handle->IsFloatedOnTop(); });
    // A game's screen belongs below the lowest one of the shell. Other screens have no ceiling.
    int ceiling = std::numeric_limits<int>::max();
    for (const Showing& showing : stack)
    {
        if (handle.Layer() == UILayer::Game && showing.Handle->Layer() == UILayer::Shell)
        {
            ceiling = std::min(ceiling, showing.ZIndex);
        }
    }
    // Takes the first height above everything below the ceiling. With one shell screen at 0, a
    // game's screen finds 0 taken by the ceiling, so the shell's moves to 1 and the game's gets 0.
    // A second game's screen then gets 1, and the shell's moves to 2.
    int zIndex = 0;
    for (const Showing& showing : stack)
    {
        if (showing.ZIndex < ceiling)
        {
            zIndex = std::max(zIndex, showing.ZIndex + 1);
        }
    }
    if (zIndex < ceiling)
    {
        return zIndex;
    }
    // No place is free below the shell's lowest screen: it and all above it move up.
    for (Showing& showing : stack)
    {
        if (showing.ZIndex >= ceiling)
        {
            // Only the stored height changes here. The canvases follow when the next screen opens
            // and `PlaceScreens` runs.
            ++showing.ZIndex;
        }
    }
    return zIndex;
}

Task<> UIController::Run(Showing& showing, CancellationToken ct)
{
    const std::string key{showing.Handle->AddressableKey()};
    const Ref<Camera> camera = co_await _camera.Wait();
    // The application is quitting, but this flow was woken by a finished load before it was cancelled.
    if (!_cameraNode)
    {
        throw Cancelled{};
    }
    if (!camera)
    {
        LogError("Unable to get camera component from game object with key: {}", CameraKey);
        co_return;
    }
    try
    {
        showing.Instance = co_await InstantiateAsync<Node>(key, &camera->GetNode());
    }
    catch (const AssetError&)
    {
        LogError("Addressable loading for asset with key {} failed!", key);
        co_return;
    }
    auto* const root = showing.Instance->Get<UIRootBase>();
    // `Accepts` checks the handle's type, on which the unchecked cast in `UIRoot::Handle` relies.
    if (!root || !root->Accepts(*showing.Handle))
    {
        LogError("Unable to get ui root component from game object with key: {}", key);
        co_return;
    }
    // Ends on a throw too, so the root has left the open screens before `ShowUI` destroys the
    // instance.
    const Utils::Scope open = Open(showing, *root, *camera);
    Task<> run = root->Run(showing.Handle, _services, *this, CancellationSource{ct, DestructionToken()}.Token());
    // The root knows its handle only after `Run` has been called. The screen is not visible before the next frame.
    if (!showing.IsAskedFor && showing.Handle->IsBlockingLowerUI() && root->HasTransition())
    {
        showing.Instance->GetOrAdd<LateControls>();
    }
    co_await std::move(run);
}

Utils::Scope UIController::Open(Showing& showing, UIRootBase& root, Camera& camera)
{
    // Moves the entry to the end, behind the screens that opened earlier. Splicing keeps its
    // address, which `Run` and the scope below still use.
    const auto here = std::ranges::find(_showings, &showing, [](const Showing& one) { return &one; });
    _showings.splice(_showings.end(), _showings, here);
    showing.Root = root;
    // Read first, because `PlaceScreens` may raise the stored height of a floating screen.
    const int zIndex = showing.ZIndex;
    PlaceScreens(zIndex, camera);
    // A floating screen is lifted by the screens that open after it, not when it opens itself.
    root.ResetZOrder(zIndex, camera);
    MarkBlockedScreens();
    return Utils::Scope{[this, &showing]
                        {
                            showing.Root = nullptr;
                            MarkBlockedScreens();
                        }};
}

// Returns copies, so that a screen that opens or closes during a caller's walk does not disturb
// the walk.
std::vector<UIController::Showing> UIController::OpenScreens() const
{
    std::vector<Showing> open;
    // Decides between screens with the same order: those with an `Overlay` canvas come last.
    for (const bool isOverlay : {true, false})
    {
        std::ranges::copy_if(_showings, std::back_inserter(open), [=](const Showing& showing)
                             { return showing.Root && showing.Root->IsScreenSpaceOverlay() == isOverlay; });
    }
    std::ranges::stable_sort(open, {}, [](const Showing& showing) { return showing.Root->SortingOrder(); });
    // Also turns equal orders round. An overlay A and the others B and C, opened in that order,
    // end as C, B, A: the latest first and the overlay last.
    std::ranges::reverse(open);
    return open;
}

void UIController::MarkBlockedScreens()
{
    const int walk = ++_blockingWalks;
    bool isBlocked = false;
    for (const Showing& showing : OpenScreens())
    {
        // A subscriber told about an earlier screen may have destroyed this one.
        if (showing.Root)
        {
            // Marked before the screen's own blocking counts, so the highest screen is never
            // blocked and a blocking screen does not block itself.
            showing.Root->SetBlockedByHigherUI(isBlocked);
        }
        // A subscriber has opened or closed a screen, and all screens have been marked again by that.
        if (walk != _blockingWalks)
        {
            return;
        }
        isBlocked |= showing.Handle->IsBlockingLowerUI();
    }
    // An overtaken walk does not get here, so its outdated result cannot replace the newer one.
    _hasBlockingUIRoots = isBlocked;
}

void UIController::PlaceScreens(int zOrder, Camera& camera)
{
    for (const Showing& showing : _showings)
    {
        if (showing.Root && !showing.Handle->IsFloatedOnTop())
        {
            showing.Root->ResetZOrder(showing.ZIndex, camera);
            zOrder = std::max(zOrder, showing.ZIndex);
        }
    }
    for (Showing& showing : _showings)
    {
        if (showing.Root && showing.Handle->IsFloatedOnTop())
        {
            // With the opening screen at 2 as the highest and a floating one at 1, the floating
            // one moves to 3. A height already gained is not given back.
            showing.ZIndex = std::max(++zOrder, showing.ZIndex);
            showing.Root->ResetZOrder(showing.ZIndex, camera);
        }
    }
}

void UIController::OfferBackKey()
{
    // Noted before the check, so that a press counts even while input is blocked.
    _answerGuess.NoteAction();
    if (_services.UIBlocker.CurrentBlockType() != UIBlockType::None)
    {
        return;
    }
    for (const Showing& showing : OpenScreens())
    {
        // Goes from the highest screen down, and the first one that consumes the key ends the
        // search.
        if (showing.Root && showing.Root->OfferAndroidBackButton())
        {
            return;
        }
    }
}

std::vector<IUIController::IdleScreen> UIController::IdleScreens() const
{
    // Screens register when they become idle, so the latest one comes first.
    return {_idleScreens.rbegin(), _idleScreens.rend()};
}

Utils::Scope UIController::RegisterQueryHandler(Object& root, CancellationToken ct)
{
    _idleScreens.push_back({root, std::move(ct)});
    // A screen that is cleaning up may outlive the application's services.
    return Utils::Scope{[self = Ref{*this}, ref = Ref{root}]
                        {
                            if (self)
                            {
                                std::erase_if(self->_idleScreens,
                                              [&](const IdleScreen& screen) { return screen.Root == ref; });
                            }
                        }};
}
}
