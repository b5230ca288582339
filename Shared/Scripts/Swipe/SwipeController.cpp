/*
 * Passes the screen's reports on to the game and counts real movements as uses of the hint.
 */
#include "Shared/Scripts/Swipe/SwipeController.h"

#include "Application/Scripts/UI/IUIController.h"

#include <cmath>

namespace Corvalenta::Shared
{
namespace
{
// Shorter movements do not count as a use of the control. A share of `Screen::SwipeWidth`.
constexpr float SmallestSwipe = 0.001f;
}

Task<> SwipeController::OpenControl(bool shouldShowTutorial, CancellationToken ct)
{
    _hint.IsWanted.Set(shouldShowTutorial);
    return _ui.ShowUI(std::make_shared<SwipeUIHandle>(_isSwipeEnabled, _hint.IsWanted, static_cast<ICallbacks&>(*this)),
                      CancellationSource{ct, _lifetime}.Token());
}

void SwipeController::OnHorizontalValueChanged(float change)
{
    // Of several zeros in a row only the first gets through: after 0.05, 0, 0 subscribers have
    // heard 0.05 and 0.
    if (change != 0 || _horizontalChange != 0.0f)
    {
        _horizontalChange.SetAndNotify(change);
    }
    if (std::abs(change) > SmallestSwipe)
    {
        _hint.NoteUse(*this, _lifetime);
    }
}
}
