/*
 * Runs SQL on PostgreSQL through libpq. A statement is prepared on the connection when it first
 * runs, and from then on is executed by its name, with its values sent as text. Each answer goes
 * through Check, which throws or hands on the result, and ReadRows copies that into strings before
 * it is freed.
 */
#include <libpq-fe.h>
#include <unordered_map>

#include "engine/base/text.h"
#include "server/storage/database.h"

namespace Server {
namespace {

class PostgresDatabase final : public Database {
 public:
  explicit PostgresDatabase(const std::string& connectionString) {
    // What the library says about a string that it can't read quotes it, password and all.
    PQconninfoOption* options = PQconninfoParse(connectionString.c_str(), nullptr);
    if (!options) throw DatabaseError("The connection string can't be read.");
    PQconninfoFree(options);
    connection_.reset(PQconnectdb(connectionString.c_str()));
    // Even a failed attempt gives a connection, which holds the message for Fail. It is in
    // connection_ by now, so it is closed when this throws.
    if (PQstatus(connection_.get()) != CONNECTION_OK) Fail();
    Run("SET client_min_messages = warning");
    Run("SET client_encoding = 'UTF8'");
  }

  void Begin() override { Run("BEGIN"); }
  // The lock belongs to the transaction and ends with it, so Begin comes first.
  void Lock(const std::string& name) override { Run("SELECT pg_advisory_xact_lock(hashtext($1))", name); }

 private:
  static constexpr Oid bigintType = 20;
  static constexpr Oid textType = 25;
  using Result = std::unique_ptr<PGresult, decltype(&PQclear)>;

  Rows Execute(Sql sql, std::span<const SqlValue> values) override {
    std::vector<std::string> texts;
    for (const SqlValue& value : values) texts.push_back(std::visit([](auto v) { return Engine::ToText(v); }, value));
    // Only once texts is full: growing it moves the strings, and pointers taken earlier would
    // dangle.
    std::vector<const char*> pointers;
    for (const std::string& text : texts) pointers.push_back(text.c_str());
    const std::string& name = Prepare(sql, values);
    return ReadRows(*Check(PQexecPrepared(connection_.get(), name.c_str(), static_cast<int>(pointers.size()),
                                          pointers.data(), nullptr, nullptr, 0)));
  }

  const std::string& Prepare(Sql sql, std::span<const SqlValue> values) {
    // The key is the literal's address, not its characters. Equal literals at two addresses are
    // merely prepared twice.
    if (const auto known = names_.find(sql.Text); known != names_.end()) return known->second;
    // The kinds of the first call's values hold from then on, so later calls must give the same
    // kinds in the same places.
    std::vector<Oid> types;
    for (const SqlValue& value : values) {
      types.push_back(std::holds_alternative<int64_t>(value) ? bigintType : textType);
    }
    const std::string name = "statement" + Engine::ToText(names_.size());
    Check(PQprepare(connection_.get(), name.c_str(), sql.Text, static_cast<int>(types.size()), types.data()));
    return names_[sql.Text] = name;
  }

  static Rows ReadRows(const PGresult& result) {
    Rows rows(static_cast<size_t>(PQntuples(&result)));
    for (int row = 0; row < PQntuples(&result); ++row) {
      for (int column = 0; column < PQnfields(&result); ++column) {
        // For NULL, libpq gives an empty string here.
        rows[static_cast<size_t>(row)].Columns.emplace_back(PQgetvalue(&result, row, column));
      }
    }
    return rows;
  }

  Result Check(PGresult* answer) const {
    // Owns the answer before looking at it, so it is also freed when Fail throws. A null answer
    // counts as a failure.
    Result result(answer, &PQclear);
    if (PQresultStatus(answer) != PGRES_COMMAND_OK && PQresultStatus(answer) != PGRES_TUPLES_OK) Fail();
    return result;
  }

  // Only the first line: the details quote values.
  [[noreturn]] void Fail() const {
    throw DatabaseError(std::string(Engine::Split(PQerrorMessage(connection_.get()), '\n').front()));
  }

  std::unique_ptr<PGconn, decltype(&PQfinish)> connection_{nullptr, &PQfinish};
  std::unordered_map<const char*, std::string> names_;
};

}  // namespace

std::unique_ptr<Database> OpenPostgres(const std::string& connectionString) {
  return std::make_unique<PostgresDatabase>(connectionString);
}

}  // namespace Server
