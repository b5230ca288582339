/*
 * Declares the cheats page of this game, the controller that fills it and listens to developer
 * keys, and the installer that binds the controller. The base class manages the page and calls
 * `Setup` with it, and the controller passes on the save state that the page cannot reach by
 * itself.
 */
#pragma once

#include "Application/Scripts/Cheats/CheatsInstallerBase.h"
#include "Application/Scripts/Cheats/CheatsPageUI.h"
#include "Application/Scripts/Cheats/GameCheatsPageController.h"
#include "Engine/Services/Container.h"

namespace Corvalenta
{
class Text;
}

namespace Corvalenta::Application
{
class ISaveStateController;
}

namespace Corvalenta::ZiruvAridi
{
class IZiruvAridiController;

class ZiruvAridiCheatsPageUI final : public Application::CheatsPageUI
{
public:
    void Fields(FieldVisitor& visit) override;
    // Must run before the labels show anything of the player's progress.
    void Setup(Application::ISaveStateController& saveState);

private:
    Ref<Text> _worldNumberLabel;
    Ref<Text> _trackNumberLabel;
    Ref<Text> _totalLevelNumberLabel;
    std::vector<Ref<Text>> _sliderSpeedLabels; // nothing fills them yet
};

// Besides the cheats page, developers can press R to restart the game, and hold F to run it five times as fast.
class ZiruvAridiCheatsController final : public Application::GameCheatsPageController<ZiruvAridiCheatsPageUI>,
                                         public ITickable
{
public:
    ZiruvAridiCheatsController(IZiruvAridiController& game, Application::ICheatsController& cheats,
                               Application::ISaveStateController& saveState, Clock& clock)
        : GameCheatsPageController(cheats), _game(game), _saveState(saveState), _clock(clock)
    {
    }

    void Tick() override;
    void Dispose() override;

private:
    void Setup(ZiruvAridiCheatsPageUI& page) override { page.Setup(_saveState); }
    void SetFast(bool isFast);

    IZiruvAridiController& _game;
    Application::ISaveStateController& _saveState;
    // The clock is shared with the game, so a changed scale outlives this controller unless it is
    // put back.
    Clock& _clock;
    // True while this controller has sped up the clock, so that it resets only what it has set.
    bool _isFast = false;
};

// Passes itself to its base as a template argument, so that the base can reach
// `InstallCheatBindings` without a virtual call.
struct ZiruvAridiCheatsInstaller : Application::CheatsInstallerBase<ZiruvAridiCheatsInstaller>
{
    void InstallCheatBindings(Container& container) const;
};
}
