// What is made of which source. A new form is a function in a file of its own and a line in forms.cpp.
#pragma once

#include "tools/content/job.h"

void makePictures(Job& job);
void makeSheet(Job& job);
void makeSheetList(Job& job);
void makeFont(Job& job);
void makeCreature(Job& job);
void makeParticles(Job& job);
void makeEffect(Job& job);
void makeSounds(Job& job);
void makeTune(Job& job);
void makeTables(Job& job);
void makeScript(Job& job);

using Maker = void (*)(Job&);
// By the ending of the source's name. Files of any other ending are copied.
Maker findMaker(const std::string& name);
