/*
 * Chooses how a source is made by the ending of its name: the first entry of the table that
 * matches wins, and a name that matches none is copied unchanged.
 */
#include "tools/content/forms.h"

namespace {

struct Form {
    const char* ending;
    Maker make;
};

// An empty maker writes nothing, but its entry keeps the source from being copied.
const Form kForms[] = {
    {".pictures", makePictures},   {".sheet", makeSheet},
    {".font", makeFont},           {".creature", makeCreature},
    {".motions", [](Job&) {}},  // creatures take them in
    {".particles", makeParticles}, {".effect", makeEffect},
    {".sounds", makeSounds},       {".tune", makeTune},
    {".records", [](Job&) {}},     {"all.tables", makeTables},  // which takes in all records
    {".lua", makeScript},          {"all.sheets", makeSheetList},
    {".drawings", [](Job&) {}},  // pictures take them in
};

void copy(Job& job) { job.write(job.getName(), job.getText()); }

}  // namespace

Maker findMaker(const std::string& name) {
    for (const Form& form : kForms) {
        if (name.ends_with(form.ending)) return form.make;
    }
    return copy;
}
