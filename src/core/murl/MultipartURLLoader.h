#pragma once

#include "platform/event/EventDispatcher.h"
#include "platform/net/Http.h"
#include "platform/time/Timers.h"

#include <string>
#include <utility>
#include <vector>

namespace olvara {

// A file among the fields of a form.
struct FilePart {
    Bytes bytes;
    std::string fileName;
    std::string dataField;
    std::string contentType;
};

// Posts a form that holds files. A large one can be put together bit by bit, so that the game doesn't stand still:
//
//     loader->load(address, true);
//     loader->listen(MultipartURLLoaderEvent::DATA_PREPARE_COMPLETE, [loader](Event&) { loader->startLoad(); });
//
// The transfer is told as "progress" (DataEvent with the ratio), "httpStatus" (with the status), and "complete" or "ioError".
class MultipartURLLoader : public EventDispatcher {
public:
    static constexpr std::size_t BLOCK_SIZE = 65536; // bytes that are copied at once

    void addVariable(const std::string& name, const std::string& value = {}); // replaces the one of that name
    void clearVariables();
    void addFile(Bytes bytes, const std::string& fileName, const std::string& dataField = "Filedata",
                 const std::string& contentType = "application/octet-stream"); // replaces the one of that name
    void clearFiles();

    void load(const std::string& path, bool async = false); // throws std::logic_error without a path
    void prepareData();
    void startLoad(); // of what is prepared; throws std::logic_error where nothing is
    void close();
    void dispose();

    bool ASYNC = false;
    bool PREPARED = false;
    std::vector<std::pair<std::string, std::string>> requestHeaders; // more of them, name and value

    const std::string& getBoundary();
    const std::string& dataFormat() const { return format; }
    void setDataFormat(const std::string& dataFormat); // of the answer: "text", "binary" or "variables"
    Value data() const;                                // the answer
    std::size_t bytesLoaded() const { return answer.size(); }

private:
    void forgetBody();
    void beginBody();
    void writeBlock();
    void endBody();
    void prepareMore();
    void send();
    bool hasAllFiles() const { return filesWritten == files.size(); }
    void write(const std::string& text) { body.insert(body.end(), text.begin(), text.end()); }
    void writeField(const std::string& name, const std::string& value);

    std::vector<std::pair<std::string, std::string>> variables;
    std::vector<FilePart> files;
    std::string boundary, path, format = "text";

    Bytes body;
    std::size_t filesWritten = 0;
    std::size_t bytesOfFile = 0; // written of the present one
    Timers::Id nextBlock = 0;

    Http::Id request = 0;
    Bytes answer;
};

} // namespace olvara
