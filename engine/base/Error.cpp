#include "base/Error.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>

#include <cstdlib>

namespace engine {

Exception::Exception(const std::string& message) : std::runtime_error(message), trace(StackTrace(2)) {}

std::string StackTrace(int skip) {
    void* frames[32];
    int count = backtrace(frames, 32);
    std::string text;
    for (int i = 1 + skip; i < count; i++) {
        Dl_info info{};
        if (!dladdr(frames[i], &info) || !info.dli_sname) continue;
        int status = 0;
        char* readable = abi::__cxa_demangle(info.dli_sname, nullptr, nullptr, &status);
        text += status == 0 ? readable : info.dli_sname;
        text += '\n';
        std::free(readable);
    }
    return text;
}

}  // namespace engine
