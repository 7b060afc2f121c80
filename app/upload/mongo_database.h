#pragma once

#include <memory>

#include "app/upload/documents/document_database.h"

namespace Upload {

std::unique_ptr<IDocumentDatabase> ConnectToMongo(const ConnectionSettings& settings);  // once in a process

}  // namespace Upload
