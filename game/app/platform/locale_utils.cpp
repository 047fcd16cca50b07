/*
 * Asks the Android side for the country once, when the object is built, and turns it to capitals.
 * The answers after that come from the stored text alone, without another call to Java.
 */
#include "game/app/platform/locale_utils.h"

#include "game/app/platform/java.h"

LocaleUtils::LocaleUtils() {
    constexpr JavaMethod<std::string()> getLocaleCountry{"getLocaleCountry", "AppActivity"};
    country_ = getLocaleCountry();
    // Only ASCII letters change: 'd' is 100, plus 65 - 97 gives 68, 'D'. The table below holds
    // capitals alone.
    for (char& c : country_)
        if (c >= 'a' && c <= 'z') c += 'A' - 'a';
}

LocaleUtils* LocaleUtils::getInstance() {
    // Built at the first call and kept, so a country changed later goes unseen until the process
    // restarts.
    static LocaleUtils shared;
    return &shared;
}

bool LocaleUtils::getEuropeanUnionFlg() const {
    // Of the union and of the economic area, in both forms.
    static const char* const kCountries[] = {
        "ISL", "IS",  "IRL", "IE",  "ITA", "IT",  "GBR", "GB",  "EST", "EE",  "AUT", "AT",  "NLD",
        "NL",  "CYP", "CY",  "GRC", "GR",  "HRV", "HR",  "SWE", "SE",  "ESP", "ES",  "SVK", "SK",
        "SVN", "SI",  "CZE", "CZ",  "DNK", "DK",  "DEU", "DE",  "NOR", "NO",  "HUN", "HU",  "FIN",
        "FI",  "FRA", "FR",  "BGR", "BG",  "BEL", "BE",  "POL", "PL",  "PRT", "PT",  "MLT", "MT",
        "LVA", "LV",  "LTU", "LT",  "LIE", "LI",  "ROU", "RO",  "LUX", "LU",
    };
    // The whole code must match; "DEX" would not.
    return std::find(std::begin(kCountries), std::end(kCountries), country_) != std::end(kCountries);
}
