#pragma once

#include "Application/Scripts/UI/UIHandle.h"
#include "Application/Scripts/UI/UIServices.h"
#include "Engine/Content/Asset.h"
#include "Engine/Scene/Component.h"
#include "Engine/UI/Canvas.h"

#include <memory>
#include <optional>
#include <source_location>
#include <vector>

namespace Corvalenta
{
struct AudioClip;
}

namespace Corvalenta::Application
{
class IHideableUIComponent;
class IShowableUIComponent;
class IUIBlock;
class IUIQueryHandlerRegistry;
enum class UIBlockType;

// The base of all screens' roots, whatever their handle. Screens derive from `UIRoot`. One showing calls `Init`,
// `LoadAssets`, a frame later `Show`, then `Idle` until it ends, and `Hide`. The screen is visible from `Show` on.
// Cancelling the showing, or destroying the screen, ends it at once, without `Hide`.
class UIRootBase : public Component
{
public:
    using Companions = WithCompanions<Canvas>;

    void Fields(FieldVisitor& visit) override;
    void OnCreated() override;

    // The handle that the screen was shown with. Null for a copy of the template that was not created by the screen
    // manager.
    const UIHandle* ShownHandle() const { return _handle.get(); }

protected:
    // Binds the handle's data to the widgets.
    virtual void Init() {}
    virtual Task<> LoadAssets(CancellationToken ct) { return {}; }
    virtual Task<> Show(CancellationToken ct) { return {}; }
    // The screen closes when this task ends. If the function is not overridden, the screen stays open until it is
    // cancelled.
    virtual Task<> Idle(CancellationToken ct);
    virtual Task<> Hide(CancellationToken ct) { return {}; }
    // Returns false to leave the key to the screens below. If the function is not overridden, the key presses the
    // `_closeButton`. A screen without that button consumes the key if it blocks the screens below.
    virtual bool HandleAndroidBackButton();

    const UIServices& Services() const { return *_services; }
    const ReadOnlyProperty<bool>& IsBlockedByHigherUI() const { return _isBlockedByHigherUI; }

    // Prepares a part that was added after `LoadAssets` like the rest of the screen: with sounds, haptics, and
    // animations on unscaled time.
    void SetUpPart(const Node& part) const;

    UIHandle& BaseHandle() const { return *_handle; }

private:
    friend class UIController;

    virtual bool Accepts(const UIHandle& handle) const = 0;
    Task<> Run(std::shared_ptr<UIHandle> handle, const UIServices& services, IUIQueryHandlerRegistry& queries,
               CancellationToken ct);
    // Returns true if the screen consumes the key. It always does while it opens or closes, and while its controls do
    // not take touches yet.
    bool OfferAndroidBackButton();
    bool IsScreenSpaceOverlay() const;
    int SortingOrder() const;
    void SetBlockedByHigherUI(bool isBlocked) { _isBlockedByHigherUI.Set(isBlocked); }
    void ResetZOrder(int zOrder, Camera& camera);

    Task<> RunPhases(IUIQueryHandlerRegistry& queries, CancellationToken ct);
    Task<> ShowAll(std::vector<Ref<IShowableUIComponent>> parts, CancellationToken ct);
    Task<> HideAll(std::vector<Ref<IHideableUIComponent>> parts, CancellationToken ct);
    std::unique_ptr<IUIBlock> AddUIBlock(UIBlockType type,
                                         std::source_location place = std::source_location::current()) const;
    bool HasTransition() const { return _hasTransition.value_or(_handle->IsBlockingLowerUI()); }
    void PlayTransitionSound(const Asset<AudioClip>& clip) const;

    // Whether the screen fades in and out, with a sound. If this is empty, only screens that block those below do.
    std::optional<bool> _hasTransition;
    // The sound with which the screen appears. If this is empty, the sound that all screens have in common is played.
    std::optional<Asset<AudioClip>> _showSound;

    std::shared_ptr<UIHandle> _handle;
    const UIServices* _services = nullptr;
    Property<bool> _isBlockedByHigherUI{false};
};
}
