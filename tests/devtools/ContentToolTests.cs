using Tarnwick.Devtools;

namespace Tarnwick.Tests.Devtools;

public class ContentToolTests
{
    [Fact]
    public void DuplicateFileNamesAreReportedAndNumbered()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            foreach (var name in new[] { "a/Hair.png", "b.old/Hair.png", "b.old/Hair_1.png", "b.old/Hair.png.meta", "c/Hair.png", "c/Hat.png" })
            {
                Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder, name))!);
                File.WriteAllText(Path.Combine(folder, name), name);
            }
            Assert.Single(new CheckDuplicateFilesName(folder) { minRepeat = 4, renameDup = true }.Check());
            Assert.Equal(
                ["name,count,address", $"Hair.png,3,{folder}/a/Hair.png,{folder}/b.old/Hair.png,{folder}/c/Hair.png"],
                new CheckDuplicateFilesName(folder) { minRepeat = 2, renameDup = true }.Check());
            Assert.Equal(
                ["a/Hair.png", "b.old/Hair_1.png", "b.old/Hair_2.png", "b.old/Hair_2.png.meta", "c/Hair_3.png", "c/Hat.png"],
                Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Select(path => Path.GetRelativePath(folder, path)).Order(StringComparer.Ordinal));
        }
        finally { Directory.Delete(folder, recursive: true); }
    }

    [Fact]
    public void EveryOutfitHasALineInTheExportedCatalogue()
    {
        var process = new GameProcess("items");
        process.Do(() =>
        {
            string[] lines = [.. ExportCsvFileForItems.Lines(process)];
            Assert.All(lines, static line => Assert.Matches(@"^1-[1-4]-0-\d+,\d{6,7},\w+,\w+,0,0,0,Item,Both,0,Public$", line));
            Assert.Equal(DataFile.ReadFolder<ItemObject>("items").Values.Count(static item =>
                item.ItemId.StartsWith("1-", StringComparison.Ordinal)), lines.Length);
        });
    }
}
