/*
 * Puts names behind SERVER_FOLDER, which must be a string literal.
 */
#include "server/sample/players.h"

std::string server::ownFile(const std::string& name) { return SERVER_FOLDER "/" + name; }
