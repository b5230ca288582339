/*
 * Lists the saved fields of the shop and gives editable access to them within the application's
 * state.
 */
#include "Application/Scripts/Shop/ShopSaveState.h"

#include "Application/Scripts/SaveState/ApplicationSaveState.h"

namespace Corvalenta::Application
{
FIELDS(ShopSaveState, Unknown, UpsellTries, LastUpsellTry, LastShopOpenTime)

ShopSaveState& ShopSaveState::In(ApplicationSaveState& state)
{
    return state.ShopSaveState.Edit();
}
}
