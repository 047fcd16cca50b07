// Everything that the game asks its server, by number.
#pragma once

#include "game/net/request_rows.h"

struct ApiAction {
    int number;
    const char* path;         // behind the server's address and "work/"; several actions may share one
    const RequestRows& rows;  // what only this action says
};

// Null for a number that stands for nothing.
const ApiAction* FindAction(int number);
