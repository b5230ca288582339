/*
 * Passes screens on to the shared `UIController`, but puts them in the game layer and ties them to
 * a common cancellation source, so that `Dispose` closes them all.
 */
#include "Application/Scripts/UI/GameUIController.h"

#include "Application/Scripts/UI/UIController.h"

namespace Corvalenta::Application
{
Task<> GameUIController::ShowUI(std::shared_ptr<UIHandle> handle, CancellationToken ct)
{
    handle->SetLayer(UILayer::Game);
    return _ui.ShowUI(std::move(handle), CancellationSource{ct, _screens.Token()}.Token());
}

const ReadOnlyProperty<bool>& GameUIController::HasBlockingUIRoots() const
{
    return _ui.HasBlockingUIRoots();
}

std::vector<IUIController::IdleScreen> GameUIController::IdleScreens() const
{
    return _ui.IdleScreens();
}
}
