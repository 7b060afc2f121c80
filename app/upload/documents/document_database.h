#pragma once

#include <string>
#include <vector>

#include "engine/json/json.h"

namespace Upload {

struct ConnectionSettings {
  std::string Address;
  uint16_t Port = 0;  // 0 is the database's usual one
  std::string Database;
  std::string User;
  std::string Password;
  std::string Options;  // of the transport, as an address carries them: "tls=true&replicaSet=content"
};

// What the tool asks of a document database. A document is known by its "_id", here as 24 hexadecimal digits.
// Whatever goes wrong throws.
class IDocumentDatabase {
 public:
  virtual ~IDocumentDatabase() = default;

  virtual void Select(const std::string& database) = 0;
  virtual std::vector<Engine::Json> FindAll(const std::string& collection) = 0;
  virtual void Insert(const std::string& collection, const Engine::Json& document) = 0;
  virtual void Replace(const std::string& collection, const Engine::Json& document) = 0;
  virtual void Delete(const std::string& collection, const std::string& id) = 0;
  virtual std::string NewIdentifier() = 0;
};

}  // namespace Upload
