#pragma once

#include <openssl/evp.h>
#include <openssl/x509.h>

#include <memory>
#include <string>

// A key and its own certificate for this computer alone, made anew at each start.
class Identity {
public:
    Identity();
    std::string certificateText() const;  // in PEM

    std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key;
    std::unique_ptr<X509, decltype(&X509_free)> certificate;
};
