/*
 * Adds the page for trying out sounds to the developers' pages. Its controller passes the sounds
 * controller on to the page.
 */
#include "Application/Scripts/Sounds/Cheats/SoundsCheatsInstaller.h"

#include "Application/Scripts/Cheats/CheatsPageController.h"
#include "Application/Scripts/Sounds/Cheats/SoundsCheatPageUI.h"

namespace Corvalenta::Application
{
namespace
{
class SoundsCheatsController final : public CheatsPageController<SoundsCheatPageUI>
{
public:
    SoundsCheatsController(ICheatsController& cheats, ISoundsController& sounds)
        : CheatsPageController(cheats), _soundsController(sounds)
    {
    }

private:
    // The page only looks up the default clips there and plays them through `Audio` itself, which
    // is why the player's switch for sounds does not silence it.
    void Setup(SoundsCheatPageUI& page) override { page.Setup(_soundsController); }

    ISoundsController& _soundsController;
};
}

void SoundsCheatsInstaller::InstallCheatBindings(Container& container) const
{
    container.Bind<SoundsCheatsController>();
}
}
