#pragma once

#include "Application/Scripts/Cheats/CheatsPageController.h"
#include "Application/Scripts/Cheats/Console/ConsoleCheatsPageUI.h"

namespace Corvalenta::Application
{
// Keeps the latest entries of the log, to be read in the developers' menu.
class ConsoleCheatsController final : public CheatsPageController<ConsoleCheatsPageUI>
{
public:
    explicit ConsoleCheatsController(ICheatsController& cheats) : CheatsPageController(cheats) {}

    void Initialize() override;

private:
    void Setup(ConsoleCheatsPageUI& page) override { page.Setup(_log); }

    ReactiveList<LogEntry> _log;
};
}
