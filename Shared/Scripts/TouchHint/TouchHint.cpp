/*
 * Ends a control's hint a moment after its use. Each use starts its own wait, so two quick ones
 * raise `Shown` twice.
 */
#include "Shared/Scripts/TouchHint/TouchHint.h"

#include "Engine/Tasks/Waits.h"

namespace Corvalenta::Shared
{
namespace
{
constexpr double LingeringSeconds = 1.25;

Task<> EndSoon(const Object& owner, TouchHint& hint, CancellationToken ct)
{
    co_await Delay(LingeringSeconds);
    // Set first, so subscribers of `Shown` find the hint already unwanted.
    hint.IsWanted.Set(false);
    hint.Shown.Raise();
}
}

void TouchHint::NoteUse(const Object& owner, CancellationToken ct)
{
    if (IsWanted)
    {
        EndSoon(owner, *this, std::move(ct)).Forget();
    }
}
}
