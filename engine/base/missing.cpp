/*
 * Collects the reports in one set behind a mutex. list() copies the set while it holds the lock,
 * so the caller may walk the answer while other threads report.
 */
#include "engine/base/missing.h"

#include <mutex>

namespace {

struct Reports {
    std::mutex mutex;
    std::set<std::string> lines;
};

Reports& reports() {
    // Made at first use, so static objects elsewhere may report too.
    static Reports all;
    return all;
}

}  // namespace

void missing::report(std::string_view kind, std::string_view name) {
    std::string line(kind);
    line.append(": ").append(name);
    std::lock_guard lock(reports().mutex);
    reports().lines.insert(std::move(line));
}

std::set<std::string> missing::list() {
    std::lock_guard lock(reports().mutex);
    return reports().lines;
}

void missing::clear() {
    std::lock_guard lock(reports().mutex);
    reports().lines.clear();
}
