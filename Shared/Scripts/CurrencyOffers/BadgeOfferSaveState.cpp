/*
 * Lists the members of the offer dates for a `FieldVisitor`, `Unknown` among them.
 */
#include "Shared/Scripts/CurrencyOffers/BadgeOfferSaveState.h"

#include "Engine/Fields/Fields.h"

namespace Corvalenta::Shared
{
FIELDS(BadgeOfferSaveState, LastGeneratedBadgeOfferDate, LastPurchasedBadgeOfferDate, Unknown)
}
