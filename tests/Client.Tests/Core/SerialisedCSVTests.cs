using System;
using System.IO;
using Vantro.Client.Core;
using Vantro.Client.Debugging;
using Xunit;

namespace Vantro.Client.Tests.Core;

public class SerialisedCSVTests : EngineTest
{
    [Fact]
    public void RowsStandUnderTheirHeaders()
    {
        var table = new SerialisedCSV("a.csv", "tables", true, "x", "y");
        table.AddLine("1", "2");
        table.AddLine("1");
        table.AddLine("a, \"b\"", "2");

        Assert.Equal("x,y\n1,2\n\n\n\"a, \"\"b\"\"\",2\n\n", File.ReadAllText(Path.Combine(new DiskAccessor("tables").FilePath, "a.csv")));
        Assert.Single(Log.Lines);
    }

    [Theory]
    [InlineData("../outside.csv")]
    [InlineData("/tmp/outside.csv")]
    public void NoNameLeadsOutOfTheFolder(string name) =>
        Assert.Throws<ArgumentException>(() => new SerialisedCSV(name, "tables", true, "x"));
}
