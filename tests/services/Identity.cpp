/*
 * Makes a fresh P-256 key and a certificate for localhost that is signed with it, and returns the
 * certificate as PEM text. The constructor does the whole work, and a failure it checks for is
 * thrown as an exception. The key stays with the object, next to the certificate it belongs to.
 */
#include "services/Identity.h"

#include <openssl/bio.h>
#include <openssl/ec.h>
#include <openssl/pem.h>
#include <openssl/rand.h>
#include <openssl/x509v3.h>

#include <cstdint>
#include <stdexcept>

namespace {

void expect(bool isDone) {
    if (!isDone) throw std::runtime_error("no certificate can be made");
}

// The certificate stands in the context as both issuer and subject, as it signs itself.
// X509_add_ext stores a copy, so the extension made here is freed afterwards.
void add(X509* certificate, int kind, const char* value) {
    X509V3_CTX context;
    X509V3_set_ctx(&context, certificate, certificate, nullptr, nullptr, 0);
    X509_EXTENSION* const extension = X509V3_EXT_conf_nid(nullptr, &context, kind, value);
    expect(extension && X509_add_ext(certificate, extension, -1));
    X509_EXTENSION_free(extension);
}

}  // namespace

Identity::Identity() : key(EVP_EC_gen("P-256"), EVP_PKEY_free), certificate(X509_new(), X509_free) {
    expect(key && certificate);
    X509* const made = certificate.get();
    std::uint32_t number = 0;
    RAND_bytes(reinterpret_cast<unsigned char*>(&number), sizeof number);
    X509_set_version(made, 2);  // means version 3
    ASN1_INTEGER_set_uint64(X509_get_serialNumber(made), number);
    // Valid from a day ago, so that a clock that is somewhat behind does not reject it as not yet
    // valid.
    X509_gmtime_adj(X509_getm_notBefore(made), -86'400);
    X509_gmtime_adj(X509_getm_notAfter(made), 365 * 86'400);
    X509_NAME* const name = X509_get_subject_name(made);
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("localhost"),
                               -1, -1, 0);
    // Issuer and subject are the same name, as a self-signed certificate requires.
    X509_set_issuer_name(made, name);
    X509_set_pubkey(made, key.get());
    add(made, NID_basic_constraints, "critical,CA:TRUE");
    add(made, NID_subject_alt_name, "DNS:localhost,IP:127.0.0.1");
    // Must come last, because the signature covers the fields and extensions set above. X509_sign
    // returns the length of the signature, or 0 on failure.
    expect(X509_sign(made, key.get(), EVP_sha256()) > 0);
}

std::string Identity::certificateText() const {
    const std::unique_ptr<BIO, decltype(&BIO_free)> text(BIO_new(BIO_s_mem()), BIO_free);
    expect(text && PEM_write_bio_X509(text.get(), certificate.get()));
    char* data = nullptr;
    // The data belongs to the BIO and has no terminating zero, so it is copied by its length
    // before the BIO is freed.
    const long length = BIO_get_mem_data(text.get(), &data);
    return {data, std::size_t(length)};
}
