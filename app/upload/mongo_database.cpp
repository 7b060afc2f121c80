/*
 * Carries out the operations of the document database with the MongoDB C driver. Documents cross
 * over as JSON text, and ToBson and FromBson turn "_id" from plain digits into the driver's object
 * identifier and back. Calls that report an error go through Checked, and what the driver
 * allocates is held by Owned or Bson. Select has to come before the first use of a collection,
 * since Collection joins the chosen database's name to the client.
 */
#include "mongo_database.h"

#include <mongoc/mongoc.h>

#include "engine/base/text.h"

namespace Upload {
namespace {

// Makes a deleter type of a C function, so that Owned<T, f> passes its pointer to f when it goes;
// unique_ptr leaves out null.
template <auto Destroy>
struct Destroyer {
  void operator()(auto* thing) const { Destroy(thing); }
};
template <class T, auto Destroy>
using Owned = std::unique_ptr<T, Destroyer<Destroy>>;

// A template's argument would lose the alignment of its type.
struct Bson {
  // Takes the document over and destroys it once, so there is no copying. ToBson can still return
  // one, because it is built directly in the caller's place.
  explicit Bson(bson_t* owned) : Document(owned) {}
  Bson(const Bson&) = delete;
  ~Bson() { bson_destroy(Document); }

  bson_t* const Document;
};

// Calls the library with a place for its complaint, and throws that.
template <class Call>
auto Checked(Call call) {
  // Serves pointers and bools alike: null or false is a failure, and anything else is handed on.
  bson_error_t error{};
  auto result = call(&error);
  if (!result) throw std::runtime_error(error.message);
  return result;
}

Bson ToBson(Engine::Json document) {
  // Digits d become {"$oid": d}, which the library reads as an object identifier; as plain text
  // they wouldn't match one. The document came by value, so the caller's keeps its digits.
  if (document.contains("_id")) document["_id"] = Engine::Json::object({{"$oid", document["_id"]}});
  const std::string text = Engine::PrintJson(document);
  const auto* bytes = reinterpret_cast<const uint8_t*>(text.c_str());
  // -1 says that the text ends with a null character.
  return Bson(Checked([&](bson_error_t* error) { return bson_new_from_json(bytes, -1, error); }));
}

Engine::Json FromBson(const bson_t& stored) {
  // The relaxed form writes ordinary numbers as plain JSON numbers, not as objects that name their
  // type.
  const Owned<char, &bson_free> text(bson_as_relaxed_extended_json(&stored, nullptr));
  if (!text) throw std::runtime_error("A stored document is damaged.");
  Engine::Json document = Engine::ParseJson(text.get());
  // Undoes what ToBson does to "_id". One that isn't an object identifier has no "$oid", and at()
  // throws.
  document["_id"] = Engine::Json(document.at("_id").at("$oid"));
  return document;
}

Bson FilterFor(const std::string& id) {
  return ToBson(Engine::Json::object({{"_id", id}}));
}

class MongoDatabase final : public IDocumentDatabase {
 public:
  // The credentials stay out of the address, which errors may quote.
  explicit MongoDatabase(const ConnectionSettings& settings) {
    const std::string address =
        Engine::Format("mongodb://{0}:{1}/?{2}", settings.Address,
                       settings.Port != 0 ? settings.Port : MONGOC_DEFAULT_PORT, settings.Options);
    const Owned<mongoc_uri_t, &mongoc_uri_destroy> uri(
        Checked([&](bson_error_t* error) { return mongoc_uri_new_with_error(address.c_str(), error); }));
    if (!settings.User.empty()) {
      mongoc_uri_set_username(uri.get(), settings.User.c_str());
      mongoc_uri_set_password(uri.get(), settings.Password.c_str());
    }
    // The driver connects at the first operation, so a server that can't be reached shows there
    // and not here.
    client_.reset(
        Checked([&](bson_error_t* error) { return mongoc_client_new_from_uri_with_error(uri.get(), error); }));
  }

  void Select(const std::string& database) override { database_ = database; }

  std::vector<Engine::Json> FindAll(const std::string& collection) override {
    const auto from = Collection(collection);
    const Owned<mongoc_cursor_t, &mongoc_cursor_destroy> cursor(
        mongoc_collection_find_with_opts(from.get(), ToBson(Engine::Json::object()).Document, nullptr, nullptr));
    std::vector<Engine::Json> documents;
    for (const bson_t* stored = nullptr; mongoc_cursor_next(cursor.get(), &stored);) {
      documents.push_back(FromBson(*stored));
    }
    // The loop ends alike after the last document and on an error. Without this a broken read
    // would pass for a shorter collection, and UploadCollection would insert documents that are
    // already stored.
    Checked([&](bson_error_t* error) { return !mongoc_cursor_error(cursor.get(), error); });
    return documents;
  }

  void Insert(const std::string& collection, const Engine::Json& document) override {
    Checked([&](bson_error_t* error) {
      return mongoc_collection_insert_one(Collection(collection).get(), ToBson(document).Document, nullptr, nullptr,
                                          error);
    });
  }

  void Replace(const std::string& collection, const Engine::Json& document) override {
    Checked([&](bson_error_t* error) {
      // A filter that matches nothing is no error to the driver, and the document isn't inserted
      // then.
      return mongoc_collection_replace_one(Collection(collection).get(), FilterFor(document.at("_id")).Document,
                                           ToBson(document).Document, nullptr, nullptr, error);
    });
  }

  void Delete(const std::string& collection, const std::string& id) override {
    Checked([&](bson_error_t* error) {
      return mongoc_collection_delete_one(Collection(collection).get(), FilterFor(id).Document, nullptr, nullptr,
                                          error);
    });
  }

  std::string NewIdentifier() override {
    bson_oid_t id;
    bson_oid_init(&id, nullptr);
    // 24 digits and the closing null character. The identifier is made here, without asking the
    // server.
    char digits[25];
    bson_oid_to_string(&id, digits);
    return digits;
  }

 private:
  struct Library {
    Library() { mongoc_init(); }
    ~Library() { mongoc_cleanup(); }
  };

  // Each call makes its own handle, which has to go before the client it came from.
  Owned<mongoc_collection_t, &mongoc_collection_destroy> Collection(const std::string& name) const {
    return {mongoc_client_get_collection(client_.get(), database_.c_str(), name.c_str()), {}};
  }

  // Members are made in this order and destroyed in reverse: the driver starts before the client
  // is made, and is cleaned up after the client has gone.
  Library library_;
  Owned<mongoc_client_t, &mongoc_client_destroy> client_;
  std::string database_;
};

}  // namespace

std::unique_ptr<IDocumentDatabase> ConnectToMongo(const ConnectionSettings& settings) {
  return std::make_unique<MongoDatabase>(settings);
}

}  // namespace Upload
