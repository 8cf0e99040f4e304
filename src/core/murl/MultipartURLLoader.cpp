#include "core/murl/MultipartURLLoader.h"

#include "core/Runtime.h"
#include "core/murl/MultipartURLLoaderEvent.h"
#include "platform/base/Random.h"

#include <algorithm>
#include <numeric>
#include <stdexcept>

namespace olvara {

namespace {

constexpr const char* kLineEnd = "\r\n";
constexpr double kBlockPause = 10; // milliseconds
constexpr int kBoundaryLength = 32;
constexpr int kBoundaryLetters = 25; // from "a" to "y"

std::string disposition(const std::string& name) { return "Content-Disposition: form-data; name=\"" + name + "\""; }

} // namespace

// Putting the form together

void MultipartURLLoader::addVariable(const std::string& name, const std::string& value) {
    forgetBody();
    const auto known = std::ranges::find(variables, name, &std::pair<std::string, std::string>::first);
    if (known == variables.end())
        variables.emplace_back(name, value);
    else
        known->second = value;
}

void MultipartURLLoader::clearVariables() {
    forgetBody();
    variables.clear();
}

void MultipartURLLoader::addFile(Bytes bytes, const std::string& fileName, const std::string& dataField, const std::string& contentType) {
    forgetBody();
    FilePart file{std::move(bytes), fileName, dataField, contentType};
    const auto known = std::ranges::find(files, fileName, &FilePart::fileName);
    if (known == files.end())
        files.push_back(std::move(file));
    else
        *known = std::move(file);
}

void MultipartURLLoader::clearFiles() {
    forgetBody();
    files.clear();
}

void MultipartURLLoader::forgetBody() {
    PREPARED = false;
    Runtime::application().timers().cancel(nextBlock);
}

const std::string& MultipartURLLoader::getBoundary() {
    while (boundary.size() < kBoundaryLength)
        boundary += static_cast<char>('a' + static_cast<int>(Runtime::application().lookRandom().next() * kBoundaryLetters));
    return boundary;
}

void MultipartURLLoader::writeField(const std::string& name, const std::string& value) {
    write("--" + getBoundary() + kLineEnd + disposition(name) + kLineEnd + kLineEnd + value + kLineEnd);
}

void MultipartURLLoader::beginBody() {
    forgetBody();
    body.clear();
    filesWritten = bytesOfFile = 0;
    for (const auto& [name, value] : variables)
        writeField(name, value);
}

void MultipartURLLoader::writeBlock() {
    const FilePart& file = files[filesWritten];
    if (bytesOfFile == 0) {
        writeField("Filename", file.fileName);
        write("--" + getBoundary() + kLineEnd + disposition(file.dataField) + "; filename=\"" + file.fileName + "\"" + kLineEnd +
              "Content-Type: " + file.contentType + kLineEnd + kLineEnd);
    }
    const std::size_t end = std::min(file.bytes.size(), bytesOfFile + BLOCK_SIZE);
    body.insert(body.end(), file.bytes.begin() + static_cast<std::ptrdiff_t>(bytesOfFile),
                file.bytes.begin() + static_cast<std::ptrdiff_t>(end));
    bytesOfFile = end;
    if (end < file.bytes.size())
        return;
    write(kLineEnd);
    ++filesWritten;
    bytesOfFile = 0;
}

void MultipartURLLoader::endBody() {
    if (!files.empty())
        writeField("Upload", "Submit Query");
    write("--" + getBoundary() + "--");
    PREPARED = true;
}

// Bit by bit

void MultipartURLLoader::prepareData() {
    beginBody();
    nextBlock = Runtime::application().timers().after(kBlockPause, this, [this] { prepareMore(); });
}

void MultipartURLLoader::prepareMore() {
    if (!hasAllFiles()) {
        writeBlock();
        const auto upTo = [this](std::size_t count) {
            return std::accumulate(files.begin(), files.begin() + static_cast<std::ptrdiff_t>(count), std::size_t{0},
                                   [](std::size_t sum, const FilePart& file) { return sum + file.bytes.size(); });
        };
        dispatch(make<MultipartURLLoaderEvent>(MultipartURLLoaderEvent::DATA_PREPARE_PROGRESS, upTo(filesWritten) + bytesOfFile,
                                               upTo(files.size())));
    }
    if (hasAllFiles()) {
        endBody();
        dispatch(make<MultipartURLLoaderEvent>(MultipartURLLoaderEvent::DATA_PREPARE_COMPLETE));
    } else {
        nextBlock = Runtime::application().timers().after(kBlockPause, this, [this] { prepareMore(); });
    }
}

// The transfer

void MultipartURLLoader::load(const std::string& to, bool async) {
    if (to.empty())
        throw std::invalid_argument("No path given");
    path = to;
    ASYNC = async;
    if (async && !PREPARED) {
        prepareData();
        return;
    }
    if (!PREPARED) {
        beginBody();
        while (!hasAllFiles())
            writeBlock();
        endBody();
    }
    send();
}

void MultipartURLLoader::startLoad() {
    if (!ASYNC || path.empty())
        throw std::logic_error("Only for an asynchronous load.");
    if (!PREPARED)
        throw std::logic_error("The data is not prepared yet.");
    send();
}

void MultipartURLLoader::send() {
    HttpRequest post;
    post.address = path;
    post.post = true;
    post.body = body;
    post.bodyType = "multipart/form-data; boundary=" + getBoundary();
    post.headers = requestHeaders;

    const Ref<MultipartURLLoader> self(this);
    const auto end = [self](const char* type) {
        return [self, type](const HttpAnswer& got) {
            self->answer = got.body;
            self->dispatch("httpStatus", got.status);
            self->dispatch(type);
        };
    };
    request = Runtime::application().http().send(
        std::move(post), {end("complete"), end("ioError"), [self](double ratio) { self->dispatch("progress", ratio); }});
}

void MultipartURLLoader::close() { Runtime::application().http().cancel(request); }

void MultipartURLLoader::dispose() {
    unlistenAll();
    close();
    clearVariables();
    clearFiles();
    body.clear();
    answer.clear();
}

void MultipartURLLoader::setDataFormat(const std::string& dataFormat) {
    if (dataFormat != "text" && dataFormat != "binary" && dataFormat != "variables")
        throw std::invalid_argument("Illegal data format");
    format = dataFormat;
}

Value MultipartURLLoader::data() const {
    if (format == "binary")
        return answer;
    const std::string text(answer.begin(), answer.end());
    return format == "text" ? Value(text) : formDecode(text);
}

} // namespace olvara
