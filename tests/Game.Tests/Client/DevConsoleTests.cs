using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.Tools;
using Vantro.Engine;
using Vantro.Engine.Input;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class DevConsoleTests : IDisposable
{
    private PlayBench? _bench;

    public void Dispose()
    {
        DeveloperTools.AreOn = false;
        _bench?.Dispose();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void BothShiftKeysOpenTheConsoleForDevelopersOnly(bool areOn)
    {
        var bench = Begin(areOn);
        bench.Step(2);
        Assert.Equal(areOn, Scenes.FindAny<DebugConsoleRoot>(includeInactive: true) != null);
        Assert.Empty(Scenes.FindAll<ToolWindow>(includeInactive: true));
        InputQueue.Push(InputEvent.KeyDown(Key.LeftShift));
        InputQueue.Push(InputEvent.KeyDown(Key.RightShift));
        bench.Step(3);
        Assert.Equal(areOn, DevConsoleInput.DevConsoleActive);
    }

    /// <summary>An error that one of them logs fails the test.</summary>
    [Fact]
    public void ToolsOpenBeforeAnybodyHasSignedIn()
    {
        var bench = Begin(withTools: true);
        bench.Step(2);
        Scenes.FindAny<DebugConsoleRoot>()!.Tools.Toggle();
        foreach (var tool in Scenes.FindAll<ToolWindow>(includeInactive: true).Where(static tool => tool.IsOfUse(ToolTime.Always)))
        {
            tool.Open();
            bench.Step(3);
            tool.Close();
        }
    }

    /// <summary>These two phases stand for all others.</summary>
    [Fact]
    public void AReloadFromTheMiddleOfAChangeEndsAtHome()
    {
        var bench = Begin(withTools: false);
        bench.ArriveAtHome();
        var tools = new ReentryDiagnosticTools();
        foreach (var arm in new Action[] { tools.ToggleReloadOnExit, tools.ToggleReloadOnEnter })
        {
            arm();
            var sessions = ReentryDiagnosticTools.SessionCount;
            Hub.SectionManager.TriggerSectionChange(SectionID.Starbase_Interior, null);
            bench.StepUntil(() => ReentryDiagnosticTools.SessionCount > sessions);
            bench.ArriveAtHome();
        }

        Assert.False(tools.ReloadsOnNextSectionEnter || tools.ReloadsOnNextSectionExit);
    }

    private PlayBench Begin(bool withTools)
    {
        DeveloperTools.AreOn = withTools;
        return _bench = new PlayBench("MasterScene");
    }
}
