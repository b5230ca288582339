#pragma once

#include "Application/Scripts/UI/AnswerGuess.h"
#include "Application/Scripts/UI/IUIController.h"
#include "Application/Scripts/UI/IUIQueryHandlerRegistry.h"
#include "Application/Scripts/UI/UIServices.h"
#include "Engine/Services/Service.h"
#include "Engine/Tasks/Completion.h"

#include <list>

namespace Corvalenta
{
class Camera;
class Node;
}

namespace Corvalenta::Application
{
class UIRootBase;

class UIController final : public Service,
                           public IUIController,
                           public IInitializable,
                           public IDisposable,
                           private IUIQueryHandlerRegistry
{
public:
    UIController(IUIBlockerController& uiBlockerController, IHapticsController& hapticsController,
                 ITargetFrameRateController& targetFrameRateController, ISoundsController& soundsController);

    Task<> ShowUI(std::shared_ptr<UIHandle> handle, CancellationToken ct) override;
    const ReadOnlyProperty<bool>& HasBlockingUIRoots() const override { return _hasBlockingUIRoots; }
    std::vector<IdleScreen> IdleScreens() const override;

    void Initialize() override;
    void Dispose() override;

private:
    struct Showing
    {
        std::shared_ptr<UIHandle> Handle;
        bool IsAskedFor = false;
        // The height in the stack of screens. It can grow while the screen is open: a floating screen is lifted by
        // later ones, and screens of the shell make room for a game's screen below them.
        int ZIndex = 0;
        Ref<Node> Instance{};
        // Set while the root of the screen is running.
        Ref<UIRootBase> Root{};
    };

    Utils::Scope RegisterQueryHandler(Object& root, CancellationToken ct) override;

    // Returns the height at which a new screen belongs. Lifts other screens if there is no room.
    int TakeZIndex(const UIHandle& handle);
    Task<> Run(Showing& showing, CancellationToken ct);
    Task<Ref<Camera>> LoadCamera(CancellationToken ct);
    Utils::Scope Open(Showing& showing, UIRootBase& root, Camera& camera);
    // All screens that have a root, by their sorting order, the highest first.
    std::vector<Showing> OpenScreens() const;
    void MarkBlockedScreens();
    // Floating screens come above all others, and above the height `zOrder` of the screen that opens.
    void PlaceScreens(int zOrder, Camera& camera);
    void OfferBackKey();

    UIServices _services;
    SharedTask<Ref<Camera>> _camera;
    Ref<Node> _cameraNode;
    // All screens, from the call of `ShowUI` until they have closed. Those with a root are listed in the order in which
    // they opened.
    std::list<Showing> _showings;
    std::vector<IdleScreen> _idleScreens;
    Property<bool> _hasBlockingUIRoots{false};
    // The number of calls of `MarkBlockedScreens`, by which a call notices that another one has happened inside it.
    int _blockingWalks = 0;
    AnswerGuess _answerGuess;
};
}
