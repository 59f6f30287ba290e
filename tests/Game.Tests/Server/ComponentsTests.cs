using System;
using System.IO;
using Orvex.LocalServer;
using Orvex.LocalServer.Storage;
using Xunit;

namespace Orvex.Game.Tests.Server;

public sealed class ComponentsTests
{
    [Fact]
    public void ClassesThatNeedEachOtherInACircleAreAllNamed()
    {
        using var components = new Components();
        Assert.Contains("Hen > Egg > Nest > Hen.", Assert.Throws<InvalidOperationException>(components.Get<Farm>).Message);
    }

    [Fact]
    public void WhoFailsToHearNewsLeavesNothingAndKeepsThemFromNobody()
    {
        var options = new LocalServerOptions { DataFolder = Directory.CreateTempSubdirectory("orvex-news-").FullName };
        using (var components = new Components())
        {
            components.Add(options);
            var database = components.Get<Database>();
            database.InTransaction(() => components.Get<OneByOne>().Tell(["first", "second", "third"], "a test", name =>
            {
                database.Run($"insert into table_change (name) values ({name})");
                if (name == "second")
                {
                    throw new InvalidOperationException("on purpose");
                }
            }));
            Assert.Equal(["first", "third"], database.All($"select name from table_change where name in ('first', 'second', 'third') order by name", static row => row.GetString(0)));
        }

        Assert.Contains("String failed to hear of a test", File.ReadAllText(Path.Combine(options.DataFolder, "logs", "server.log")), StringComparison.Ordinal);
        Directory.Delete(options.DataFolder, recursive: true);
    }

#pragma warning disable CS9113 // They only ask for each other.
    private sealed class Farm(Hen hen);

    private sealed class Hen(Egg egg);

    private sealed class Egg(Nest nest);

    private sealed class Nest(Hen hen);
}
