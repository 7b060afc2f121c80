#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "app/upload/documents/document_database.h"
#include "app/upload/documents/model_documents.h"
#include "engine/base/enumeration.h"

namespace Upload {

GAME_ENUM(CollectionType, events, store, news)  // each is the name of its collection

// Reads a collection, and replaces what is in it. Errors of the database reach the caller.
class DocumentDBHandler {
 public:
  using Documents = std::vector<std::unique_ptr<ModelDocument>>;
  using Connector = std::function<std::unique_ptr<IDocumentDatabase>(const ConnectionSettings&)>;

  void Init(const ConnectionSettings& settings, const Connector& connect);

  std::optional<Documents> GetCollection(CollectionType collectionType) const;  // none for an unknown collection
  // Afterwards it holds exactly these. One that fails on the way leaves what it has done.
  void UploadCollection(CollectionType collectionType, const Documents& documents) const;
  void GenerateID(CollectionType collectionType, ModelDocument& document) const;

  // As it is stored, with the name of its class under "_t".
  static Engine::Json Write(const ModelDocument& document);
  static std::unique_ptr<ModelDocument> Read(CollectionType collectionType, const Engine::Json& stored);

 private:
  std::vector<std::string> StoredIdentifiers(CollectionType collectionType) const;

  std::unique_ptr<IDocumentDatabase> database_;
};

}  // namespace Upload
