/*
 * Sets up a DocumentReader or DocumentWriter for each document and finds the converters for both.
 * While a document is in hand, reader_ or writer_ points to its worker, and calls that converters
 * make are passed on there, so they need a document under way.
 */
#include "engine/json/serializer.h"

#include "engine/base/temporarily.h"
#include "engine/json/reader.h"
#include "engine/json/writer.h"

namespace Engine {

void Serializer::ReadDocument(const Json& document, const Type& type, void* target) {
  DocumentReader reader(*this);
  const Temporarily inHand(reader_, &reader);
  reader.Read(document, type, target);
}

Json Serializer::WriteDocument(const void* value, const Type& type) {
  DocumentWriter writer(*this);
  const Temporarily inHand(writer_, &writer);
  return writer.Write(value, type);
}

bool Serializer::ReadValue(const Json& token, const Type& type, void* target) {
  return reader_->ReadForConverter(token, type, target);
}
bool Serializer::ReadPlainly(const Json& token, const Type& type, void* target) {
  return reader_->ReadPlainlyForConverter(token, type, target);
}
Json Serializer::WriteValue(const void* value, const Type& type) {
  return writer_->WriteValue(value, type);
}
Json Serializer::WritePlainly(const void* value, const Type& type) {
  return writer_->WritePlainly(value, type);
}

Converter* Serializer::NextConverter(const Type& type, size_t& place) {
  while (place <= converters_.size()) {
    // Place 0 is the converter bound to the type, which goes before the registered ones; place 1
    // is converters_[0].
    const size_t here = place++;
    Converter* converter = here == 0 ? BoundConverterOf(type) : converters_[here - 1].get();
    if (converter && converter->Accepts(type)) return converter;
  }
  return nullptr;
}

Converter* Serializer::BoundConverterOf(const Type& type) {
  // The null entry stays when nothing is bound, so a fruitless search isn't repeated for the same
  // Type.
  const auto [known, isNew] = boundTo_.try_emplace(&type, nullptr);
  if (!isNew) return known->second;
  const Detail::MakeConverter make = Detail::FindBoundConverter(type.Info());
  if (!make) return nullptr;
  std::unique_ptr<Converter>& converter = boundConverters_[type.Info()];
  if (!converter) converter = make();
  return known->second = converter.get();
}

}  // namespace Engine
