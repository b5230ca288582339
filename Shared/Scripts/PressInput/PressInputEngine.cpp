/*
 * Runs the press control on the scene's side. `OpenPress` hands the shared properties to the
 * screen and waits for it; the screen writes the status, and each `Down` comes back to `OnStatus`,
 * which counts it as a use of the hint.
 */
#include "Shared/Scripts/PressInput/PressInputEngine.h"

#include "Application/Scripts/UI/IUIController.h"
#include "Engine/Fields/Fields.h"
#include "Shared/Scripts/PressInput/PressInputUI.h"

#include <cassert>

namespace Corvalenta::Shared
{
REGISTER(PressInputEngine)

void PressInputEngine::Initialize(Application::IUIController& ui, CancellationToken ct)
{
    _ui = &ui;
    _lifetime = std::move(ct);
}

Task<> PressInputEngine::OpenPress(bool showTutorial, CancellationToken token)
{
    assert(_ui && "Initialize comes first.");
    _hint.IsWanted.Set(showTutorial);
    _isPressEnabled.Set(true);
    _pressStatus->Subscribe(this, &PressInputEngine::OnStatus);

    // Whichever comes first closes the screen: the caller's cancellation or the end of this
    // component.
    const CancellationToken showing = CancellationSource{token, DestructionToken()}.Token();
    co_await _ui->AwaitUI(std::make_shared<PressInputUIHandle>(_isPressEnabled, _hint.IsWanted, _pressStatus), showing);
}

void PressInputEngine::OnStatus(PressStatus status)
{
    if (status == PressStatus::Down)
    {
        _hint.NoteUse(*this, _lifetime);
    }
}
}
