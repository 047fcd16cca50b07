// Runs every test in a process of its own, several at once: tests may make and change what exists once in a
// program. The processes split off after everything is loaded, so that each costs next to nothing. A single
// selected test runs right here, for a debugger.
#include <fnmatch.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <string>
#include <thread>
#include <vector>

#include "tests/support/own_process.h"

namespace {

constexpr int kRestAlone = 77;  // exit code: the first test passed, the others want processes of their own

using Clock = std::chrono::steady_clock;

using Tests = std::vector<std::string>;

struct Child {
    Tests tests;
    std::FILE* output;
    Clock::time_point started;
};

bool matches(const std::string& test, std::string patterns) {
    while (!patterns.empty()) {
        size_t end = std::min(patterns.find(':'), patterns.size());
        if (fnmatch(patterns.substr(0, end).c_str(), test.c_str(), 0) == 0) return true;
        patterns.erase(0, end + 1);
    }
    return false;
}

// As GoogleTest reads its filter: patterns to run, then after a '-' patterns to leave out.
bool isSelected(const std::string& test) {
    std::string filter = testing::GTEST_FLAG(filter);
    size_t minus = std::min(filter.find('-'), filter.size());
    std::string wanted = filter.substr(0, minus),
                unwanted = filter.substr(std::min(minus + 1, filter.size()));
    return matches(test, wanted.empty() ? "*" : wanted) && !matches(test, unwanted);
}

std::vector<Tests> selectedSuites() {
    std::vector<Tests> result;
    auto& program = *testing::UnitTest::GetInstance();
    for (int i = 0; i < program.total_test_suite_count(); ++i) {
        auto& suite = *program.GetTestSuite(i);
        Tests tests;
        for (int j = 0; j < suite.total_test_count(); ++j) {
            std::string test = std::string(suite.name()) + "." + suite.GetTestInfo(j)->name();
            if (isSelected(test)) tests.push_back(test);
        }
        if (!tests.empty()) result.push_back(tests);
    }
    return result;
}

int run(const Tests& tests) {
    std::string filter;
    for (auto& test : tests) filter += test + ":";
    testing::GTEST_FLAG(filter) = filter;
    return RUN_ALL_TESTS();
}

int runSuite(const Tests& tests) {
    int result = run({tests[0]});
    if (result != 0 || tests.size() == 1) return result;
    return testsNeedOwnProcess ? kRestAlone : run({tests.begin() + 1, tests.end()});
}

// Ends a test that spins or hangs, but none that is only slow because the machine is busy.
void limitTime() {
    const rlimit processorSeconds{300, 300};
    setrlimit(RLIMIT_CPU, &processorSeconds);
    alarm(1500);
}

void print(std::FILE* output) {
    std::rewind(output);
    char part[4096];
    while (size_t size = std::fread(part, 1, sizeof part, output)) std::fwrite(part, 1, size, stdout);
}

}  // namespace

int main(int argc, char** argv) {
    testing::InitGoogleMock(&argc, argv);
    if (const char* folder = std::getenv("VEXA_PICTURES")) std::filesystem::create_directories(folder);
    if (testing::GTEST_FLAG(list_tests)) return RUN_ALL_TESTS();
    std::vector<Tests> waiting = selectedSuites();
    if (waiting.size() == 1 && waiting[0].size() == 1) return RUN_ALL_TESTS();

    const char* asked = std::getenv("TEST_JOBS");
    size_t jobs = asked ? std::max(1, std::atoi(asked)) : std::max(1u, std::thread::hardware_concurrency());
    std::map<pid_t, Child> running;
    int passed = 0, failed = 0;
    while (!waiting.empty() || !running.empty()) {
        if (!waiting.empty() && running.size() < jobs) {
            std::fflush(stdout);
            Child child{waiting.back(), std::tmpfile(), Clock::now()};
            waiting.pop_back();
            pid_t process = fork();
            if (process == 0) {
                dup2(fileno(child.output), STDOUT_FILENO);
                dup2(fileno(child.output), STDERR_FILENO);
                limitTime();
                std::exit(runSuite(child.tests));
            }
            running.emplace(process, child);
            continue;
        }
        int status = 0;
        auto ended = running.find(wait(&status));
        if (ended == running.end()) continue;
        Child child = ended->second;
        running.erase(ended);
        bool restAlone = WIFEXITED(status) && WEXITSTATUS(status) == kRestAlone;
        if (restAlone) {
            for (size_t i = 1; i < child.tests.size(); ++i) waiting.push_back({child.tests[i]});
            child.tests.resize(1);
        }
        bool good = status == 0 || restAlone;
        if (!good) print(child.output);
        std::fclose(child.output);
        (good ? passed : failed) += static_cast<int>(child.tests.size());
        std::chrono::duration<double> seconds = Clock::now() - child.started;
        std::string name = child.tests[0];
        if (child.tests.size() > 1)
            name = name.substr(0, name.find('.')) + " (" + std::to_string(child.tests.size()) + ")";
        std::printf("%s %s, %.1f s\n", good ? "ok     " : "FAILED ", name.c_str(), seconds.count());
    }
    std::printf("%d tests passed, %d in suites that failed\n", passed, failed);
    return failed == 0 && passed > 0 ? 0 : 1;
}
