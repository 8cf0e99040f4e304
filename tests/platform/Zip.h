#pragma once

#include "platform/value/Value.h"

#include <string>
#include <utility>
#include <vector>
#include <zip.h>

namespace olvara {

// An archive of the files; a name that ends with a slash makes a folder.
inline Bytes zipOf(const std::vector<std::pair<std::string, std::string>>& files) {
    zip_source_t* target = zip_source_buffer_create(nullptr, 0, 0, nullptr);
    zip_source_keep(target);
    zip_t* archive = zip_open_from_source(target, ZIP_TRUNCATE, nullptr);
    for (const auto& [name, text] : files) {
        if (name.ends_with('/'))
            zip_dir_add(archive, name.c_str(), 0);
        else
            zip_file_add(archive, name.c_str(), zip_source_buffer(archive, text.data(), text.size(), 0), 0);
    }
    zip_close(archive);

    zip_stat_t about;
    zip_source_stat(target, &about);
    Bytes data(about.size);
    zip_source_open(target);
    zip_source_read(target, data.data(), data.size());
    zip_source_close(target);
    zip_source_free(target);
    return data;
}

} // namespace olvara
