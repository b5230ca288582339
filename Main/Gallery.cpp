/*
 * Runs two independent endless loops, one for popups and one for toasts, each of which waits for
 * its button, shows a new copy of its template, fades it out and destroys it.
 */
#include "Main/Gallery.h"

#include "Engine/Fields/Fields.h"
#include "Engine/Tasks/Waits.h"
#include "Engine/UI/UITweens.h"

namespace Corvalenta::Main
{
COMPONENT(Gallery, Component, _popupButton, _toastButton, _popup, _toast)

void Gallery::OnStart()
{
    ShowPopups().Forget();
    ShowToasts().Forget();
}

Task<> Gallery::ShowPopups()
{
    while (true)
    {
        co_await NextClick(_popupButton);
        Node& popup = _popup.Instantiate();
        // The next click on _popupButton is awaited only after this popup is gone, so one loop
        // never shows two.
        co_await FirstClick(popup.GetAllBelow<Button>(Search::All));
        co_await FadeTo(popup, 0, 0.15);
        Destroy(popup);
    }
}

Task<> Gallery::ShowToasts()
{
    while (true)
    {
        co_await NextClick(_toastButton);
        Node& toast = _toast.Instantiate(GetNode());
        co_await Delay(2, TimeBase::Unscaled);
        co_await FadeTo(toast, 0, 0.3);
        Destroy(toast);
    }
}
}
