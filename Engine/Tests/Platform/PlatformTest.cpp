/*
 * Checks two plain text functions against small tables: one takes the region out of a locale name,
 * the other decides whether a text begins with a URL scheme.
 */
#include "Engine/Platform/LocalPlatform.h"

#include <gtest/gtest.h>

namespace Corvalenta
{
namespace
{
TEST(LocalPlatform, RegionComesFromTheLocale)
{
    // "es_419" is the Spanish of Latin America, which is no single country.
    const struct
    {
        const char* Locale;
        const char* Region;
    } cases[] = {{"de_DE.UTF-8", "DE"}, {"pt_BR", "BR"}, {"ca_ES@valencia", "ES"}, {"C.UTF-8", ""}, {"es_419", ""}};
    for (const auto& c : cases)
    {
        EXPECT_EQ(RegionOfLocale(c.Locale), c.Region) << c.Locale;
    }
}

TEST(LocalPlatform, OnlyAddressesWithASchemeAreOpened)
{
    for (const char* url : {"https://example.org/a?b=c:d", "mailto:a@example.org"})
    {
        EXPECT_TRUE(HasUrlScheme(url)) << url;
    }
    // A colon alone is not enough: a leading dash, nothing before the colon or a blank before it
    // means that there is no scheme.
    for (const char* url : {"", "--version", "-x:y", ":x", "/etc/hosts", "example.org", "a b:c"})
    {
        EXPECT_FALSE(HasUrlScheme(url)) << url;
    }
}
}
}
