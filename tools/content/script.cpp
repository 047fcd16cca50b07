// Scripts are compiled with the modules that they require. A script that can't be, stops the build.
#include <lua.hpp>
#include <stdexcept>

#include "game/app/script/script_text.h"
#include "tools/content/forms.h"

void makeScript(Job& job) {
    std::string text = InlineModules(job.getText(), [&](const std::string& file) { return job.read(file); });
    std::unique_ptr<lua_State, decltype(&lua_close)> lua(luaL_newstate(), lua_close);
    std::string code;
    if (luaL_loadbuffer(lua.get(), text.data(), text.size(), ("=" + job.getName()).c_str()) != 0)
        throw std::runtime_error(std::string(" ") + lua_tostring(lua.get(), -1));
    lua_dump(
        lua.get(),
        [](lua_State*, const void* part, size_t size, void* code) {
            static_cast<std::string*>(code)->append(static_cast<const char*>(part), size);
            return 0;
        },
        &code);
    job.write(job.getName() + "c", code);
}
