// A choice about the player's own profile counts at once: the screen writes it into the status, and this
// sends it.
#pragma once

class CMenuDialogBaseNode;
class Ref;

// When the server has it, the screen closes and hands `result` to the one below. Otherwise it stays open.
void CommitStatus(CMenuDialogBaseNode* screen, Ref* result);
