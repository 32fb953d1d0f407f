#pragma once

#include <openssl/evp.h>
#include <openssl/x509.h>

#include <memory>
#include <string>

// A new key with a self-signed certificate, which is only valid for this computer.
class Identity {
public:
    Identity();
    std::string certificateText() const;  // in PEM

    std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key;
    std::unique_ptr<X509, decltype(&X509_free)> certificate;
};
