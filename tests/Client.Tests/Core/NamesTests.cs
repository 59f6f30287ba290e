using System.IO;
using System.Linq;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Xunit;

namespace Vantro.Client.Tests.Core;

public class NamesTests
{
    /// <summary>The table that leads from the words on the screen to the code.</summary>
    [Fact]
    public void TheTableOfNamesLeadsToWhatIsThere()
    {
        var root = Path.GetFullPath(Path.Combine(Here(), "../../../.."));
        string[] client = ["src/Client/Features", "src/Client.Core/Features", "src/Client.Screens/Features"], server = ["src/LocalServer"];
        var rows = File.ReadLines(Path.Combine(root, "docs/architecture.md")).SkipWhile(static line => !line.StartsWith("| on the screen |"))
            .Skip(2).TakeWhile(static line => line.StartsWith('|')).Select(static line => line.Split('|')).ToList();
        Assert.NotEmpty(rows);

        var lost = rows.SelectMany(row => Names(row[2]).Select(name => (name, places: client)).Concat(Names(row[3]).Select(name => (name, places: server))))
            .Where(entry => !entry.places.Any(place => Path.Exists(Path.Combine(root, place, entry.name)))).Select(static entry => entry.name);
        Assert.Empty(lost);
    }

    static string[] Names(string cell)
    {
        var names = Regex.Matches(cell, "`(.+?)`").Select(static match => match.Groups[1].Value).ToArray();
        Assert.NotEmpty(names);
        return names;
    }

    static string Here([CallerFilePath] string path = "") => path;
}
