#include "game/data/user/response.h"

bool tResponseData::IsCriticalError() const {
    return (code >= -5 && code <= -3) || code == 1026 || code == 1027;
}
