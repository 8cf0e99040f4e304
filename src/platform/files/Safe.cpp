#include "platform/files/Digest.h"

#include "platform/base/Log.h"
#include "platform/files/Files.h"

#include <memory>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <optional>
#include <stdexcept>

namespace olvara {

namespace {

// The protected form: a number used once, a seal that shows changes, and the encrypted text.
constexpr std::size_t kKeyLength = 32;
constexpr std::size_t kOnceLength = 12;
constexpr std::size_t kSealLength = 16;

using Cipher = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;

Bytes randomBytes(std::size_t length) {
    Bytes bytes(length);
    if (RAND_bytes(bytes.data(), static_cast<int>(length)) != 1)
        throw std::runtime_error("There are no random numbers");
    return bytes;
}

std::uint8_t* bytesOf(std::string& text) { return reinterpret_cast<std::uint8_t*>(text.data()); }

Bytes seal(const Bytes& key, std::string text) {
    Bytes sealed = randomBytes(kOnceLength);
    sealed.resize(kOnceLength + kSealLength + text.size());
    std::uint8_t* const mark = sealed.data() + kOnceLength;
    std::uint8_t* const secret = mark + kSealLength;

    const Cipher cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    int length = 0;
    if (!EVP_EncryptInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, key.data(), sealed.data()) ||
        !EVP_EncryptUpdate(cipher.get(), secret, &length, bytesOf(text), static_cast<int>(text.size())) ||
        !EVP_EncryptFinal_ex(cipher.get(), secret + length, &length) ||
        !EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_GET_TAG, kSealLength, mark))
        throw std::runtime_error("A text cannot be protected");
    return sealed;
}

// Nothing where the bytes were changed or sealed with another key.
std::optional<std::string> unseal(const Bytes& key, Bytes sealed) {
    if (sealed.size() < kOnceLength + kSealLength)
        return {};
    std::uint8_t* const mark = sealed.data() + kOnceLength;
    const std::uint8_t* const secret = mark + kSealLength;
    std::string text(sealed.size() - kOnceLength - kSealLength, '\0');

    const Cipher cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    int length = 0;
    if (!EVP_DecryptInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, key.data(), sealed.data()) ||
        !EVP_DecryptUpdate(cipher.get(), bytesOf(text), &length, secret, static_cast<int>(text.size())) ||
        !EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_SET_TAG, kSealLength, mark) ||
        !EVP_DecryptFinal_ex(cipher.get(), bytesOf(text) + length, &length))
        return {};
    return text;
}

Bytes readOrMakeKey(const std::filesystem::path& file) {
    Folder folder(file.parent_path());
    const std::string name = file.filename().string();
    if (const auto key = folder.read(name); key && key->size() == kKeyLength)
        return *key;
    if (folder.exists(name)) {
        logLine("The key of protected texts cannot be read; it is kept as " + name + ".unreadable");
        folder.rename(name, name + ".unreadable");
    }
    const Bytes key = randomBytes(kKeyLength);
    folder.write(name, key);
    return key;
}

} // namespace

Safe::Safe(std::string keyFile) : key(readOrMakeKey(std::filesystem::absolute(keyFile))) {}

Value Safe::protect(std::string_view text) const { return seal(key, std::string(text)); }

std::string Safe::restore(const Value& stored) const {
    if (stored.type() != Value::Type::bytes)
        return stored.toText();
    const std::optional<std::string> text = unseal(key, stored.toBytes());
    if (!text)
        logLine("A protected text cannot be read: it was changed, or its key is gone");
    return text.value_or("");
}

} // namespace olvara
