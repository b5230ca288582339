#pragma once

#include "Application/Scripts/Cheats/CheatsPageController.h"

namespace Corvalenta::Application
{
// Fills a game's page, with which the menu opens while that game is played.
template <class TPage>
class GameCheatsPageController : public CheatsPageController<TPage>
{
public:
    void Initialize() override
    {
        CheatsPageController<TPage>::Initialize();
        this->_cheatsController.SetPreferredCheatsPageUI(ComponentTypeOf<TPage>());
    }

protected:
    using CheatsPageController<TPage>::CheatsPageController;
};
}
