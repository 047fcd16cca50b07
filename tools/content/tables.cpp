/*
 * Hands all .records files that the job finds to one makeTables call; any complaint stops the job
 * before a file is written.
 */
#include <stdexcept>

#include "tools/content/forms.h"
#include "tools/table_maker/table_maker.h"

void makeTables(Job& job) {
    std::vector<TableSource> sources;
    for (const std::string& name : job.find(".records")) sources.push_back({name, job.read(name)});
    MadeTables made = makeTables(sources);
    if (!made.complaints.empty()) throw std::runtime_error("\n" + made.complaints);
    for (auto& [name, bytes] : made.files) job.write(job.getFolder() + name, bytes);
}
