// An empty folder of the test's own, gone with the test. While it exists the game writes there.
#pragma once

#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdlib>
#include <string>
#include <string_view>
#include <vector>

#include "engine/platform/files.h"

class TestFolder {
public:
    TestFolder() {
        std::string name = testing::TempDir() + "vexa.XXXXXX";
        if (!mkdtemp(name.data())) ADD_FAILURE() << "no folder " << name;
        path_ = name + "/";
        setenv("VEXA_HOME", path_.c_str(), 1);
    }
    ~TestFolder() {
        unsetenv("VEXA_HOME");
        if (servesPackage_) setenv("VEXA_CONTENT", package_.c_str(), 1);
        files::removeFolder(path_);
    }
    TestFolder(const TestFolder&) = delete;
    TestFolder& operator=(const TestFolder&) = delete;

    // With a slash at its end.
    const std::string& path() const { return path_; }

    // Packaged files are looked for here as well, and nowhere else.
    void servePackage() {
        if (!servesPackage_) package_ = FileUtils::getPackagePath();
        servesPackage_ = true;
        setenv("VEXA_CONTENT", path_.c_str(), 1);
    }

    // Creates the folders of the name. Answers the full path.
    std::string write(const std::string& name, std::string_view text) const {
        std::string full = path_ + name;
        files::createFolder(full.substr(0, full.rfind('/')));
        EXPECT_TRUE(files::writeAtomically(full, text.data(), text.size())) << full;
        return full;
    }
    std::string read(const std::string& name) const {
        std::vector<unsigned char> data;
        EXPECT_TRUE(files::read(path_ + name, data)) << name;
        return {data.begin(), data.end()};
    }

private:
    std::string path_, package_;
    bool servesPackage_ = false;
};
