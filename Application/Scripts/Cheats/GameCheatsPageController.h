#pragma once

#include "Application/Scripts/Cheats/CheatsPageController.h"

namespace Corvalenta::Application
{
// Sets up the page of one game. While that game runs, the developers' menu opens with this page, unless the developer
// has pinned another.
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
