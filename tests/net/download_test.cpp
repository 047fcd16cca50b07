// Versions of the resources come from a server, and their files are found and read afterwards.
#include "game/app/base/io/files.h"
#include "game/data/codec/blowfish.h"
#include "game/net/file_util.h"
#include "game/net/resource_manager.h"
#include "tests/net/device.h"
#include "tests/support/archive.h"

namespace {

struct Downloads : Device {
    Downloads() {
        CFileUtilEx::Create();
        manager->RegistDownLoadError([this](int code, const char* file, const std::function<void()>& close) {
            errors.push_back(std::to_string(code) + " " + file);
            close();
        });
    }
    ~Downloads() override {
        // Has to happen here, while the server and the folder still exist: the members of Device
        // go only after this body has run.
        manager = CResourceManager::create();  // ends a download that still runs
        // The file lookup is global, so the plain one is put back in place of the one that the
        // constructor installed.
        FileUtils::install(std::make_unique<FileUtils>());
    }

    void publish(const std::string& path, const std::string& text) {
        folder.write("resources/" + path, text);
    }
    void download(unsigned version) {
        bool done = false;
        // DownLoad() answers false when there is nothing to fetch, and then the callback would
        // never come; the wait below would run to its limit.
        ASSERT_TRUE(manager->DownLoad(version, [&] { done = true; }));
        // The comma runs Update() first and then gives done as the condition.
        waitFor([&] { return manager->Update(), done; });
    }
    static std::string read(const std::string& name) {
        auto data = FileUtils::get().getDataFromFile(name);
        std::string text(data.begin(), data.end());
        return text.substr(0, text.find('\0'));  // files are enciphered in whole blocks
    }
    uint32_t installed() const { return save.Data().GetResourceVersion(); }

    std::vector<std::string> errors;
    // A plain pointer that the fixture never deletes; calling create() again replaces the manager,
    // as a new start of the game would.
    CResourceManager* manager = CResourceManager::create();
};

TEST_F(Downloads, VersionsAreInstalledOneAfterTheOther) {
    publish("20/first/UI/title.json", "title 20");
    publish("20/first/txp/chara.json", "charas");
    publish("20/second/sound/bgm.ogg", "music");
    publish("21/more/UI/title.json", "title 21");
    publish("22/more/UI/home.json", "home");
    // Nothing is installed yet, so there is no list to read.
    EXPECT_FALSE(manager->InitializeFileList());
    manager->SetExcludeExps({"bgm"});

    download(22);
    EXPECT_EQ(installed(), 22u);
    // The file is in versions 20 and 21; the later one counts because versions are installed in
    // ascending order.
    EXPECT_EQ(read("UI/title.json"), "title 21");
    // Files are found by their name alone: the folder doesn't matter, nor does a backslash before
    // the name.
    EXPECT_EQ(read("anywhere\\home.json"), "home");
    EXPECT_TRUE(CFileUtilEx::IsFileExist("txp/chara.json"));
    // Held back by the exclusion above, although version 20 itself is installed.
    EXPECT_FALSE(CFileUtilEx::IsFileExist("sound/bgm.ogg"));
    EXPECT_TRUE(manager->IsExistFileList("chara.json"));
    // Only the whole name counts, with its extension; null is simply not found.
    EXPECT_FALSE(manager->IsExistFileList("chara"));
    EXPECT_FALSE(manager->IsExistFileList(nullptr));
    tProgressRate progress = manager->ProgressRate();
    EXPECT_EQ(progress.NowVar(), 3);
    EXPECT_EQ(progress.NumVar(), 3);
    // The version is already there, so the answer is false and the callback must not run.
    EXPECT_FALSE(manager->DownLoad(22, [] { ADD_FAILURE(); }));
    EXPECT_EQ(errors, std::vector<std::string>());

    // A second object reads the file anew, which shows that the version was written and not just
    // kept in memory.
    CSaveData nextStart;
    EXPECT_TRUE(nextStart.Read());
    EXPECT_EQ(nextStart.Data().GetResourceVersion(), 22u);
}

TEST_F(Downloads, ThereIsNothingBeforeTheFirstWholeVersion) {
    // No version 19 was published, yet the download ends without an error and the installed
    // version stays 0.
    download(19);
    EXPECT_EQ(installed(), 0u);
}

TEST_F(Downloads, ABadPackIsNotInstalledAndFetchedAnew) {
    publish("20/a/a.json", "a");
    // A list names the packs of this version. Its Windows line ends and the empty line between the
    // names must not turn into packs of their own.
    publish("21/00021.txt", "good.zip\r\n\r\nbad.zip");
    // Three ways to get at the device's own file: by its plain name, by a detour through "./", and
    // by a folder where a new copy of it might be written.
    writeArchive(folder.path() + "resources/21/good.zip", {{"b.json.e", "b"},
                                                           {"nsy.bin", "no account"},
                                                           {"./nsy.bin", "no account"},
                                                           {"nsy.bin.new/a.e", "in its way"}});
    folder.write("nsy.bin", "account");
    // The second entry points out of the folder, which spoils the whole pack.
    writeArchive(folder.path() + "resources/21/bad.zip", {{"c.json.e", "c"}, {"../evil", "evil"}});
    manager->DownLoad(21, [] { ADD_FAILURE(); });
    waitFor([&] { return manager->Update(), !errors.empty(); });
    EXPECT_EQ(errors, std::vector<std::string>{"-100000 bad.zip"});
    // good.zip was in order, but a version counts only when all its packs are, so 20 stays.
    EXPECT_EQ(installed(), 20u);
    // The entry before the bad one must not be left behind either.
    EXPECT_FALSE(files::isFile(folder.path() + "c.json.e"));

    // The program ends here; the next start goes on with the version that was not complete.
    manager = CResourceManager::create();
    EXPECT_TRUE(manager->InitializeFileList());
    EXPECT_EQ(read("a.json"), "a");
    // Version 20 can no longer be fetched, so the download below succeeds only if it goes on from
    // 21.
    files::removeFolder(folder.path() + "resources/20");
    manager->RegistDownLoadError([&](int, const char*, const std::function<void()>& close) {
        // The pack is replaced before close() allows the next try, so that try must fetch the file
        // again and not reuse the bad one.
        publish("21/bad.zip", folder.read("resources/21/good.zip"));
        close();
    });
    download(21);
    EXPECT_EQ(installed(), 21u);
    EXPECT_EQ(folder.read("nsy.bin"), "account") << "the device's own files are nothing that a pack brings";
    // Would fail if the pack's folder nsy.bin.new stood in the way.
    EXPECT_TRUE(CAppTool::WriteStrage("nsy.bin", "new", 3));
}

TEST_F(Downloads, AServerInTroubleIsLeftAPause) {
    const auto begin = std::chrono::steady_clock::now();
    manager->DownLoad(20, [] { ADD_FAILURE(); });
    // Nothing is published, so each try fails. The second error shows that the manager has tried
    // again, and the time since the start shows the pause between.
    waitFor([&] { return manager->Update(), errors.size() == 2; });
    EXPECT_GE(std::chrono::steady_clock::now() - begin, std::chrono::seconds(1)) << errors[0];
}

TEST_F(Downloads, NobodyOnTheWayCanChangeThem) {
    // Plain http is raised to https, however it is spelled, except for the machine itself. In the
    // last case "localhost:80" is only the user part before the @; the host is example.org, so the
    // exception must not apply.
    const std::pair<const char*, const char*> cases[] = {
        {"http://example.org/app/", "https://example.org/app/"},
        {"HTTP://example.org/", "https://example.org/"},
        {"https://example.org/", "https://example.org/"},
        {"http://127.0.0.1:80/", "http://127.0.0.1:80/"},
        {"http://localhost:80@example.org/", "https://localhost:80@example.org/"},
    };
    for (auto [address, used] : cases) {
        CResourceManager::SetRedirectURL(address);
        EXPECT_EQ(CResourceManager::BaseURL(), used);
    }
    // With this set, a plain address in the local network is used as it stands.
    setenv("VEXA_PLAIN_HTTP", "1", 1);
    CResourceManager::SetRedirectURL("http://192.168.0.2/");
    EXPECT_EQ(CResourceManager::BaseURL(), "http://192.168.0.2/");
    unsetenv("VEXA_PLAIN_HTTP");
    // The address is static and would otherwise reach the tests that follow.
    CResourceManager::SetRedirectURL(nullptr);
}

TEST_F(Downloads, TheServersAddressMayLackItsLastSlash) {
    // Without it the address of the resources is derived from VEXA_SERVER, which is what the test
    // is about.
    unsetenv("VEXA_RESOURCES");
    for (const char* server : {"https://example.org", "https://example.org/"}) {
        setenv("VEXA_SERVER", server, 1);
        // The slash is added where it is missing and not doubled where it is there.
        EXPECT_EQ(CResourceManager::BaseURL(), "https://example.org/app/");
        EXPECT_EQ(CNetworkManager::BaseURL(), "https://example.org/");
    }
}

TEST_F(Downloads, AnArchiveThatCameWithTheGameComesFirst) {
    auto enciphered = [](std::string text) {
        // The cipher works on blocks of 8 bytes, so the text is filled up with zeros: 5 bytes
        // become (5 + 7) / 8 * 8 = 8, and 8 stay 8.
        text.resize((text.size() + 7) / 8 * 8);
        auto* bytes = reinterpret_cast<unsigned char*>(text.data());
        CBlowfish cipher;
        cipher.Initialize(reinterpret_cast<const unsigned char*>("QTWMZRPK"), 8, false);
        cipher.Encode(bytes, bytes, text.size());
        return text;
    };
    publish("20/a/a.json", "downloaded");
    download(20);
    folder.servePackage();
    folder.write("UI/b.json", "packaged");
    writeArchive(folder.path() + "resident.zip", {{"a.json", enciphered("resident")},
                                                  {"b.json", enciphered("resident")},
                                                  {"c.json", enciphered("resident")}});
    // The archive was written after the constructor had set up the lookup, so the lookup is
    // created anew to find it.
    CFileUtilEx::Create();
    EXPECT_TRUE(CFileUtilEx::IsFileExist("UI/c.json")) << "it lies nowhere else";
    EXPECT_FALSE(CFileUtilEx::IsFileExist("UI/d.json"));
    // a.json was also downloaded and b.json also lies in the package, yet the archive wins over
    // both.
    EXPECT_EQ(read("UI/a.json") + read("UI/b.json"), "residentresident");
    EXPECT_EQ(CFileUtilEx::ZipMode(2), 1);
    // In mode 2 the order is turned round: files that lie elsewhere come before those in the
    // archive.
    EXPECT_EQ(read("UI/a.json") + read("UI/b.json"), "downloadedpackaged");
    CFileUtilEx::ZipMode(0);
    EXPECT_EQ(read("UI/a.json") + read("UI/b.json"), "downloadedpackaged");

    folder.write("country_price_android.json.e",
                 enciphered(R"({"US": {"gem01": "$0.99"}, "JP": {"gem01": "120"}})"));
    EXPECT_EQ(CFileUtilEx::GetCountryPrice("US", "gem01"), "$0.99");
    // The sum is empty only if both prices are: gem02 isn't listed, and the JP entry "120" gives
    // no price either.
    EXPECT_EQ(CFileUtilEx::GetCountryPrice("US", "gem02") + CFileUtilEx::GetCountryPrice("JP", "gem01"), "");
}

}  // namespace
