/*
 * Compares the packages in the program's dependency list with the licence text, so a new package
 * without an entry fails.
 */
using System.Text.Json;

public class LibrariesTests
{
    [Fact]
    public void Players_get_the_licence_of_each_library_inside()
    {
        string parts = Path.ChangeExtension(typeof(Desktop.GameWindow).Assembly.Location, ".deps.json");
        using JsonDocument description = JsonDocument.Parse(File.ReadAllText(parts));
        string licences = File.ReadAllText(Sources.PathOf("src/Desktop/Libraries.txt"));
        string[] libraries =
        [
            .. description
                .RootElement.GetProperty("libraries")
                .EnumerateObject()
                .Where(static library => library.Value.GetProperty("type").GetString() == "package")
                .Select(static library => library.Name.Split('/')[0]),
        ];
        Assert.NotEmpty(libraries);
        // Line ends become blanks, so a name at the end of a line counts too. The blanks around it
        // keep a name from matching the beginning of a longer one.
        Assert.All(libraries, library => Assert.Contains($"  {library} ", licences.ReplaceLineEndings(" ")));
    }
}
