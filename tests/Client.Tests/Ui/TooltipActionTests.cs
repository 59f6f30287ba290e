using System.Linq;
using Vantro.Client.Tests.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Actions;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Vantro.Client.Tests.Ui;

public class TooltipActionTests : EngineTest
{
    readonly TooltipActionTrigger trigger = new SceneObject("source", ui: true).AddComponent<TooltipActionTrigger>();

    [Theory]
    [InlineData(1, 3, "AAA")]
    [InlineData(2, 2, "AB")]
    [InlineData(2, 3, "AAA", 1)]
    [InlineData(1, 0, "")]
    [InlineData(0, 2, "-", 1)]
    public void EachActionHasATarget(int targets, int actions, string expected, int errors = 0)
    {
        var things = "AB".Take(targets).Select(static name => new HudResourceData(null!) { MaxAmount = name }).ToList<IActionData>();
        var settings = Enumerable.Range(0, actions).Select(static _ => SettingsAsset.Create<ActionLocaleSetting>()).ToList();

        trigger.SetupActions(null, things, settings);

        Assert.Equal(expected, trigger.Targets is { } shown ? string.Concat(shown.Select(static thing => (char)((HudResourceData)thing).MaxAmount)) : "-");
        Assert.Equal(errors, Log.Lines.Count(static line => line.StartsWith(nameof(TooltipActionTrigger))));
    }
}
