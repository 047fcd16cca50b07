// The country that the phone is set to.
#pragma once

#include <string>

class LocaleUtils {
public:
    // Asks the phone; the shared one asked when it was first needed.
    LocaleUtils();
    static LocaleUtils* getInstance();

    // In capitals; empty when the phone doesn't say.
    const std::string& getCountryCode() const { return country_; }
    // Whether the union's data protection holds there.
    bool getEuropeanUnionFlg() const;

private:
    std::string country_;
};
