#include "world/Start.h"

#include "base/Files.h"
#include "base/Text.h"
#include "data/Json.h"
#include "world/Scene.h"

namespace engine {
namespace {

std::shared_ptr<Asset> ReadTable(const std::string& file, const std::string&) {
    Data said = ParseJson(ReadFile(file));
    const TypeInfo* type = types.Find(said["type"].Text());
    if (!type || !type->Is<Table>() || !type->create) throw FormatException("there is no table " + said["type"].Text());
    said.Remove("type");
    void* made = type->create();
    std::shared_ptr<Table> table(type->Cast<Table>(made));
    ReadFields(*type, said, made);
    return table;
}

std::shared_ptr<Asset> ReadText(std::string bytes) {
    auto text = std::make_shared<TextFile>();
    text->text = DecodeText(std::move(bytes));
    return text;
}

}  // namespace

void StartWorld() {
    resources.Reads<Template>(".template.json", ReadTemplate);
    resources.Reads<Table>(".table.json", ReadTable);
    for (const char* extension : {".txt", ".xml", ".plist", ".json", ""}) resources.ReadsBytes<TextFile>(extension, ReadText);
}

}  // namespace engine
