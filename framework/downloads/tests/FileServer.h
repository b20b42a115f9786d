#pragma once

#include <map>
#include <optional>

#include "base/Date.h"
#include "base/Text.h"
#include "web/Escape.h"
#include "web/tests/WebServer.h"

// Serves files like a real server: the whole file, the part from a given byte on, or only the status "304 Not Modified".
class FileServer : public engine::WebServer {
public:
    struct File {
        std::string bytes;
        int changed = 1;                        // seconds since 1970
        std::optional<size_t> stops = {};       // number of bytes to send; none: all
        bool hangsUp = false;                   // closes the connection after `stops` bytes; false: stays silent
        bool knowsLength = true, knowsRanges = true;
        size_t part = SIZE_MAX;                 // maximum length of a range in one answer, bytes
        bool knowsTotal = true;                 // true: answers with a part also state the length of the whole file
        int slips = 0;                          // bytes by which a range starts too late
        int pause = 0;                          // milliseconds before each 4 KiB
        std::string header = "";                // an extra line of the answer's header
    };
    FileServer() : WebServer([this](const Caller& caller) { Answer(caller); }) {}

    void Put(const std::string& path, File file) {
        std::lock_guard guard(lock);
        files[path] = std::move(file);
    }
    std::vector<std::string> Requests() const {
        std::lock_guard guard(lock);
        return requests;
    }
    std::string Asked() const {    // all requests in one line, abbreviated
        std::string all;
        for (const std::string& request : Requests()) {
            all += request.substr(0, request.find(" HTTP"));
            if (!Header(request, "If-Modified-Since").empty()) all += " if changed";
            if (std::string range = Header(request, "Range"); !range.empty()) all += " " + range;
            all += "; ";
        }
        return all;
    }

private:
    static std::string Header(const std::string& request, const std::string& name) {
        size_t from = request.find("\r\n" + name + ": ");
        if (from == std::string::npos) return "";
        from += name.size() + 4;
        return request.substr(from, request.find("\r\n", from) - from);
    }
    void Answer(const Caller& caller) {
        using engine::Date;
        size_t begin = caller.asked.find('/') + 1;
        std::string path = engine::PlusUnescaped(caller.asked.substr(begin, caller.asked.find(" HTTP") - begin));
        std::optional<File> file;
        {
            std::lock_guard guard(lock);
            if (auto found = files.find(path); found != files.end()) file = found->second;
        }
        if (!file) {
            caller.Send("HTTP/1.1 404 Not Found\r\n\r\nno such file");
            caller.WaitUntilGone();    // keeps the connection open, as if more followed
            return;
        }
        std::string changed = Date::FromUnix(file->changed).ToHttp(), range = Header(caller.asked, "Range");
        Date known;
        if (Date::ReadHttp(Header(caller.asked, "If-Modified-Since"), known) && file->changed <= known.Unix()) {
            caller.Send("HTTP/1.1 304 Not Modified\r\n\r\n");
            return;
        }
        size_t from = !range.empty() && file->knowsRanges ? std::stoul(range.substr(6)) + file->slips : 0, all = file->bytes.size();
        if (from > 0 && from >= all) {
            caller.Send("HTTP/1.1 416 Range Not Satisfiable\r\nContent-Range: bytes */" + std::to_string(all) + "\r\n\r\n");
            return;
        }
        size_t length = std::min(all - from, from > 0 ? file->part : all);
        std::string head = from > 0 ? "HTTP/1.1 206 Partial Content\r\n" : "HTTP/1.1 200 OK\r\n";
        if (from > 0) head += fmt::format("Content-Range: bytes {}-{}/{}\r\n", from, from + length - 1, file->knowsTotal ? std::to_string(all) : "*");
        if (file->knowsLength) head += "Content-Length: " + std::to_string(length) + "\r\n";
        caller.Send(head + file->header + "Last-Modified: " + changed + "\r\n\r\n");
        std::string_view rest = std::string_view(file->bytes).substr(from, std::min(length, file->stops.value_or(all)));
        while (!rest.empty() && caller.Send(rest.substr(0, 4096))) {
            rest.remove_prefix(std::min<size_t>(rest.size(), 4096));
            if (file->pause) std::this_thread::sleep_for(std::chrono::milliseconds(file->pause));
        }
        if (file->stops && !file->hangsUp) caller.WaitUntilGone();
    }

    std::map<std::string, File> files;
};
