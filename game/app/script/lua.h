// Runs a script of the game: the rules of a battle, a character's moves, a story. The script sees the bare
// language and what its owner's register function offers to it (as a rule one module, see lua_module.h).
//
// The owner calls the script's functions by name, each to its end; or it starts a coroutine, which may pause
// in the middle of a function, and steps it on. While there is a coroutine, every call is a step of it.
//
// Nothing that goes wrong in a script reaches the game: a call then answers an error code. A coroutine that
// failed stays, and counts as running, until its owner stops it. What went wrong first is told to
// engine/base/missing.h.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <type_traits>

struct lua_State;

class CAppLua {
public:
    enum tReadMode { kText, kCompiled, kPackedText };
    using Register = std::function<void(lua_State*)>;

    // The script may be missing or faulty: then it has no functions.
    static std::unique_ptr<CAppLua> create(const std::string& name, const Register& offer,
                                           bool coroutine = false);
    static std::unique_ptr<CAppLua> create() { return std::make_unique<CAppLua>(); }

    CAppLua() = default;
    CAppLua(const CAppLua&) = delete;
    CAppLua& operator=(const CAppLua&) = delete;
    // Not while the script runs: a function that the script calls leaves that to the next frame.
    ~CAppLua() { Terminate(); }

    void Initialize(const Register& offer);
    void New();
    void Terminate();

    // For all scripts, set once at the start. Compiled ones lie beside the texts, with a "c" at the end of
    // the name.
    static void ReadMode(tReadMode mode);
    // From the name of a script to its file.
    static void SetFixNameFunc(std::function<std::string(const std::string& name)> function);
    static std::string FixName(const std::string& name);

    // Runs the file once, which defines its functions. In texts, a line that requires a module is replaced by
    // the module's text. False when it fails; a missing file is an empty one.
    bool Load(const std::string& path);
    bool Load(const char* buffer, size_t length);

    // Calls a function of the script. Without a coroutine the answer is 0 when all went well; with one it is
    // whether the coroutine still runs.
    int Func(const char* name) { return PushFunction(name) ? Run(0) : kFailed; }
    template <class T>
    int Func1(const char* name, T argument) {
        if (!PushFunction(name)) return kFailed;
        Push(argument);
        return Run(1);
    }

    // Pointers become handles, which the script can only hand back; enumerators become integers.
    template <class T>
    void SetGlobal(const char* name, T value) {
        if (!main_) return;
        if constexpr (std::is_enum_v<T>)
            Push(static_cast<int>(value));
        else
            Push(value);
        StoreGlobal(name);
    }

    // Brings the base library with it. The coroutine of before is stopped.
    void StartCoroutine();
    // Goes on until the script pauses again. False once it has come to its end. Asked for by the script
    // itself, while it runs, it does nothing.
    bool StepCoroutine(int arguments = 0);
    // The script may do this to itself: it runs on to its next pause or end.
    void StopCoroutine();
    bool IsCoroutine() const { return thread_ != nullptr; }
    // Runs when a coroutine has come to its end. It may start the next one, or destroy the host.
    std::function<void()> finished;

    // For functions that the script calls: pauses the coroutine when they answer this.
    int yield();

    // Where calls and globals work: the coroutine if there is one.
    lua_State* state() const { return thread_ ? thread_ : main_; }
    // Calls what lies below so many arguments on top of the stack. Answers 0 or an error code.
    int call(int arguments, int results);
    void eraseStack();
    void GC();

    // Where the package library looks for modules, if the register function has opened it.
    void addSearchPath(const char* folder) { addSearchPath(state(), folder); }
    static void addSearchPath(lua_State* state, const char* folder);

private:
    static constexpr int kFailed = 2;  // as the interpreter's own code for an error

    void Push(void* handle);
    void Push(int number);
    void Push(double number);
    void Push(const char* text);
    bool PushFunction(const char* name);
    int Run(int arguments);
    void StoreGlobal(const char* name);
    void DropError(lua_State* state);
    void Forget(lua_State* thread);

    std::string name_;
    lua_State* main_ = nullptr;
    lua_State* thread_ = nullptr;   // the coroutine
    lua_State* running_ = nullptr;  // the coroutine that is being stepped right now
    bool hasBaseLibrary_ = false;
    bool hasFailed_ = false;
    std::shared_ptr<int> life_ = std::make_shared<int>();  // to find out whether the host is still there
};
