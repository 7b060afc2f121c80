/*
 * Turns the documents of a collection into typed objects and back, over a database that the
 * caller's connector opens. Init has to run first, since reading and uploading go straight to the
 * connection it stores. Reading picks the class by the collection and not by the stored "_t",
 * while writing derives that tag from the object's class. Uploading and making identifiers both
 * begin by fetching what is stored.
 */
#include "app/upload/documents/document_db_handler.h"

#include "engine/base/log.h"
#include "engine/json/serializer.h"

namespace Upload {

static std::unique_ptr<ModelDocument> EmptyDocumentOf(CollectionType collectionType) {
  if (collectionType == CollectionType::events) return std::make_unique<ModelEventDocument>();
  if (collectionType == CollectionType::store) return std::make_unique<ModelStoreDocument>();
  if (collectionType == CollectionType::news) return std::make_unique<ModelNewsDocument>();
  return nullptr;
}

// What is neither an event nor a store document counts as news, so a new kind needs a case here as
// well as in EmptyDocumentOf.
static const char* TypeTagOf(const ModelDocument& document) {
  if (dynamic_cast<const ModelEventDocument*>(&document)) return "ModelEventDocument";
  return dynamic_cast<const ModelStoreDocument*>(&document) ? "ModelStoreDocument" : "ModelNewsDocument";
}

void DocumentDBHandler::Init(const ConnectionSettings& settings, const Connector& connect) {
  Engine::Log::Information("[DOCUMENTDB] Creating client to {0}", settings.Address);
  database_ = connect(settings);
  Engine::Log::Information("[DOCUMENTDB] Client created");
  database_->Select(settings.Database);
  Engine::Log::Information("[DOCUMENTDB] Database created");
}

Engine::Json DocumentDBHandler::Write(const ModelDocument& document) {
  Engine::Json stored = Engine::Serializer().Write(document);
  stored["_t"] = TypeTagOf(document);
  return stored;
}

std::unique_ptr<ModelDocument> DocumentDBHandler::Read(CollectionType collectionType, const Engine::Json& stored) {
  std::unique_ptr<ModelDocument> document = EmptyDocumentOf(collectionType);
  if (document) Engine::Serializer().Fill(stored, *document);
  return document;
}

std::optional<DocumentDBHandler::Documents> DocumentDBHandler::GetCollection(CollectionType collectionType) const {
  // Asked before the database is, so an unknown collection costs no query; a known but empty one
  // gives an empty list.
  if (!EmptyDocumentOf(collectionType)) return std::nullopt;
  Documents documents;
  for (const Engine::Json& stored : database_->FindAll(ToText(collectionType))) {
    documents.push_back(Read(collectionType, stored));
  }
  return documents;
}

std::vector<std::string> DocumentDBHandler::StoredIdentifiers(CollectionType collectionType) const {
  std::vector<std::string> identifiers;
  for (const Engine::Json& stored : database_->FindAll(ToText(collectionType))) identifiers.push_back(stored.at("_id"));
  return identifiers;
}

void DocumentDBHandler::UploadCollection(CollectionType collectionType, const Documents& documents) const {
  const std::string collection = ToText(collectionType);
  std::vector<std::string> unnamed = StoredIdentifiers(collectionType);
  for (size_t place = documents.size(); place-- > 0;) {
    // Erasing tells that the ID was stored. With a and b stored, and b and c given, c is inserted,
    // b replaced, and a, which is left over, deleted last.
    if (std::erase(unnamed, documents[place]->ID) > 0) {
      database_->Replace(collection, Write(*documents[place]));
    } else {
      database_->Insert(collection, Write(*documents[place]));
    }
  }
  for (const std::string& id : unnamed) database_->Delete(collection, id);
  Engine::Log::Information("[DOCUMENTDB] database Uploaded {0}", collection);
}

void DocumentDBHandler::GenerateID(CollectionType collectionType, ModelDocument& document) const {
  const std::vector<std::string> taken = StoredIdentifiers(collectionType);
  // Draws again while the identifier is among those stored when the call began; the list is
  // fetched once.
  do {
    document.ID = database_->NewIdentifier();
  } while (std::ranges::count(taken, document.ID) > 0);
}

}  // namespace Upload
