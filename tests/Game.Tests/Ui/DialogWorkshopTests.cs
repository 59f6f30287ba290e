using Orvex.Game.Tests.Bench;
using Xunit;

namespace Orvex.Game.Tests.Ui;

/// <summary>The scene in which a developer looks at the dialogs, without a server.</summary>
[Collection("one client")]
public class DialogWorkshopTests
{
    [Fact]
    public void Every_dialog_opens_from_its_button()
    {
        using var bench = new PlayBench("Dialogs");
        bench.Pass(0.5f);
        foreach (var (button, shows, closes) in new[]
        {
            ("error", "answers/blue", "answers/blue"), ("question", "answers/green", "answers/navy"), ("warning", "answers/red", "box/exit"),
            ("info", "words/narrative", "box/close"), ("explain", "tip/body", "everywhere"),
        })
        {
            bench.Click(button);
            bench.Pass(0.6f);
            Assert.True(bench.Shows(shows), button);
            bench.Click(closes);
            bench.Pass(0.6f);
            Assert.False(bench.Shows(shows), button);
        }

        bench.Click("words/text");
        bench.Type("Ask the commander.");
        bench.Click("info");
        bench.Pass(0.6f);
        Assert.Equal("Ask the commander.", bench.TextOf("words/narrative"));
        bench.Click("box/close");
        bench.Pass(0.6f);

        bench.Click("slides");
        bench.Pass(0.6f);
        bench.Click("box/next");
        bench.Click("box/next");
        Assert.Equal("What it finds on the way is yours.", bench.TextOf("box/text"));
        Assert.False(bench.Shows("box/next"));
        bench.Click("box/close");
        bench.Pass(0.6f);
        Assert.False(bench.Shows("box/close"));
    }
}
