/*
 * Runs FileManager and XmlUtil against a real temporary folder. The fixture points the global
 * FileManager configuration at that folder, so a test has to go through the fixture before it
 * touches a file. Save files are written, read back, appended to and deleted by name, and names
 * that lead out of the folder are refused. The XML tests store a small object in a file and search
 * a parsed document by element name.
 */
#include <gtest/gtest.h>

#include "core/CipherManager.h"
#include "core/FileManager.h"
#include "core/XmlUtil.h"
#include "tests/engine/TemporaryFolder.h"

namespace fs = std::filesystem;
using namespace PjSystem;

namespace files_test {

// SerializeToFile and DeserializeFromFile reach Best through the two free functions below, which
// argument-dependent lookup finds because they share its namespace.
struct Best {
    int score = 0;
};
void WriteXml(const Best& best, pugi::xml_node root) {
    root.set_name("Best");
    root.append_attribute("score") = best.score;
}
void ReadXml(Best& best, pugi::xml_node root) {
    best.score = root.attribute("score").as_int();
}

class Files : public testing::Test {
protected:
    Files() { FileManager::Configure({folder.path(), "/data", "a password of this device"}); }
    // The configuration outlives the test, so it is emptied here, while the folder member still
    // exists.
    ~Files() override { FileManager::Configure({}); }

    const TemporaryFolder folder;
};

TEST_F(Files, ComeBackAsTheyWereWritten) {
    EXPECT_EQ(FileManager::ReadSaveBinary("a/b"), std::nullopt);
    FileManager::OutputSaveBinary("a/b", {1, 2, 3});
    EXPECT_TRUE(fs::exists(FileManager::GetSaveDataRootPath() + "a/b"));
    // The three bytes come back filled up to 16, so the size read is not the length written.
    EXPECT_EQ(FileManager::ReadSaveBinary("a/b")->size(), 16u);
    EXPECT_EQ((*FileManager::ReadSaveBinary("a/b"))[2], 3);
    const auto written = FileManager::ReadSaveBinary("a/b");
    FileManager::Configure({folder.path(), "/data", "another password"});
    try {
        EXPECT_NE(FileManager::ReadSaveBinary("a/b"), written);
    } catch (const CipherError&) {  // nearly always; one wrong key in 256 gives an end that looks right
    }

    FileManager::OutputSaveDataText("t", "one");
    // The save functions put "save/" before the name, so this appends to the file written above.
    // Each write ends its text with a line break.
    FileManager::AppendText("save/t", "two");
    EXPECT_EQ(FileManager::ReadSaveText("t"), "one\ntwo\n");
    FileManager::DeleteSaveFile("t");
    // Deleting a save file that is gone does nothing, whereas DeleteFile throws for a missing one.
    FileManager::DeleteSaveFile("t");
    EXPECT_EQ(FileManager::ReadSaveText("t"), std::nullopt);
    EXPECT_THROW(FileManager::DeleteFile("missing/t"), FileError);
}

TEST_F(Files, LeaveNothingBehindWhenTheyCannotBeWritten) {
    FileManager::OutputBytes("folder/file", "x");
    // The file inside has made "folder" a directory, so it cannot be written as a file.
    EXPECT_THROW(FileManager::OutputBytes("folder", "x"), FileError);
    EXPECT_FALSE(fs::exists(folder / "folder.new"));
}

TEST_F(Files, CannotLeaveTheirFolder) {
    // In "a/../../t" the first step up only cancels "a"; the second one leaves the folder.
    for (const char* const name : {"../t", "a/../../t", "/tmp/t", ""}) {
        EXPECT_THROW(FileManager::OutputDataText(name, "x"), ArgumentError) << name;
        EXPECT_THROW(FileManager::ReadText(name), ArgumentError) << name;
    }
}

TEST_F(Files, HoldObjectsAsXml) {
    XmlUtil::SerializeToFile(folder / "best.xml", Best{7});
    EXPECT_EQ(XmlUtil::DeserializeFromFile<Best>(folder / "best.xml").score, 7);
    EXPECT_THROW(XmlUtil::DeserializeFromFile<Best>(folder / "none.xml"), FileError);
}

TEST(Xml, FindsElementsByName) {
    const auto document =
        XmlUtil::CreateXmlDoc("<list><file id='1'/><dir><file id='2'/></dir><file id='3'/></list>");
    std::string ids;
    // Nested elements count too and come in document order.
    for (const auto& node : XmlDocumentExtension::SafeGetElementsByTagName(document.get(), "file")) {
        ids += node.attribute("id").value();
    }
    EXPECT_EQ(ids, "123");
    EXPECT_TRUE(XmlUtil::CreateXmlDoc("")->first_child().empty());
    EXPECT_TRUE(XmlDocumentExtension::SafeGetElementsByTagName(nullptr, "file").empty());
    EXPECT_THROW(XmlUtil::CreateXmlDoc("<list>"), FormatError);
}

}  // namespace files_test
