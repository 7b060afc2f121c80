// Fetches a collection of the content's database into a file, or makes it hold what a file holds.

#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <sstream>

#include "app/command_line/options.h"
#include "app/upload/documents/document_db_handler.h"
#include "mongo_database.h"

using Upload::DocumentDBHandler;

// Filled through the option table and checked as a whole by Run. An empty text, port 0 or a
// collection without a value means that the option wasn't given.
struct Arguments {
  bool wantsHelp = false;
  std::string address, database, user, options;
  uint16_t port = 0;
  std::optional<Upload::CollectionType> collection;
  std::string fetchInto, uploadFrom;
};

static bool TakeCollection(Arguments& arguments, std::string_view name) {
  // A name that is none of the three leaves no value, and the result is false.
  arguments.collection = Engine::ParseEnumeration<Upload::CollectionType>(name);
  return arguments.collection.has_value();
}

static const App::Option<Arguments> options[] = {
    {"--address", "HOST", "of the database's server", &App::TakeText<&Arguments::address>},
    {"--port", "N", "not the usual one", &App::TakePort<&Arguments::port>},
    {"--database", "NAME", "that holds the collections", &App::TakeText<&Arguments::database>},
    {"--user", "NAME", "give the password in UPLOAD_PASSWORD", &App::TakeText<&Arguments::user>},
    {"--options", "TEXT", "of the transport: tls=true&replicaSet=content", &App::TakeText<&Arguments::options>},
    {"--collection", "NAME", "events, store or news", &TakeCollection},
    {"--fetch", "FILE", "write its documents there", &App::TakeText<&Arguments::fetchInto>},
    {"--upload", "FILE", "replace ALL its documents by those; new ones have no _id",
     &App::TakeText<&Arguments::uploadFrom>},
    {"--help", "", "print this", &App::TakeFlag<&Arguments::wantsHelp>},
};

static void Fetch(const DocumentDBHandler& handler, Upload::CollectionType collection, const std::string& path) {
  // Read in full before the file is opened, so a database that fails leaves an existing file as it
  // was. The collection comes from TakeCollection, so value() finds a list.
  const DocumentDBHandler::Documents documents = handler.GetCollection(collection).value();
  Engine::Json list = Engine::Json::array();
  // Write keeps "_id", so when a fetched file is edited and uploaded, its documents replace their
  // stored selves.
  for (const auto& document : documents) list.push_back(DocumentDBHandler::Write(*document));
  // endl flushes, so that a full disk shows in the stream's state before it is tested.
  if (!(std::ofstream(path) << Engine::PrintJsonIndented(list) << std::endl)) {
    throw std::runtime_error("Can't write " + path);
  }
}

static void Send(const DocumentDBHandler& handler, Upload::CollectionType collection, const std::string& path) {
  std::ostringstream text;
  // Streaming from a file that didn't open, or that has no characters, sets the failure state. An
  // empty file thus ends here; one for no documents has to hold [].
  if (!(text << std::ifstream(path).rdbuf())) throw std::runtime_error("Can't read " + path);
  const Engine::Json list = Engine::ParseJson(text.str());
  if (!list.is_array()) throw std::runtime_error(path + " must hold a list of documents.");

  DocumentDBHandler::Documents documents;
  for (const Engine::Json& written : list) {
    // The reference stays good while the list grows, since only the pointers move and not the
    // documents.
    Upload::ModelDocument& document = *documents.emplace_back(DocumentDBHandler::Read(collection, written));
    if (document.ID.empty()) handler.GenerateID(collection, document);
  }
  // Reached only once the whole file has been converted, so a malformed entry leaves the database
  // unchanged. An empty list deletes whatever the collection holds.
  handler.UploadCollection(collection, documents);
}

static void Run(const Arguments& arguments) {
  // The last comparison rejects both files as well as neither: true == true when both are empty,
  // false == false when both are given.
  if (arguments.address.empty() || arguments.database.empty() || !arguments.collection ||
      arguments.fetchInto.empty() == arguments.uploadFrom.empty()) {
    throw std::invalid_argument("It needs --address, --database, --collection, and either --fetch or --upload.");
  }
  const char* password = std::getenv("UPLOAD_PASSWORD");
  DocumentDBHandler handler;
  // A variable that isn't set gives null, from which no std::string can be made.
  handler.Init({arguments.address, arguments.port, arguments.database, arguments.user, password ? password : "",
                arguments.options},
               &Upload::ConnectToMongo);
  if (arguments.uploadFrom.empty()) return Fetch(handler, *arguments.collection, arguments.fetchInto);
  Send(handler, *arguments.collection, arguments.uploadFrom);
}

int main(int count, char** words) {
  try {
    // The first word is the program's own name. Help is answered before Run, which would insist on
    // the other options.
    const auto arguments =
        App::ReadOptions<Arguments>(options, std::span(words, static_cast<size_t>(count)).subspan(1));
    if (arguments.wantsHelp) {
      App::PrintHelp<Arguments>("tools/upload ARGUMENTS", options);
    } else {
      Run(arguments);
    }
    return 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
