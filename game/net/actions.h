// Everything that the game asks its server, by number.
#pragma once

#include "game/net/request_rows.h"

// What the player doesn't have any more when the server has done it.
enum class Takes {
    Nothing,
    Payment,     // gold, gems, tickets or other items, AP or other points
    Possession,  // something sold or given up: a character, a friend, a battle, the account
};

struct ApiAction {
    int number;
    const char* path;         // behind the server's address and "work/"; several actions may share one
    const RequestRows& rows;  // what only this action says
    Takes takes = Takes::Nothing;
};

// Null for a number that stands for nothing.
const ApiAction* FindAction(int number);
Takes TakenBy(int number);
