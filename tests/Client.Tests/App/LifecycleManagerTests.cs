using System;
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Xunit;

namespace Vantro.Client.Tests.App;

public class LifecycleManagerTests : HubTest
{
    readonly List<string> heard = new();

    [Fact]
    public void ASessionLastsFromTheFirstGameSectionToTheReentry()
    {
        _ = LifecycleManager.Instance;
        Action started = () => heard.Add($"started from {Hub.SectionManager.CurrentSection}");
        Action ended = () => heard.Add($"ended in {Hub.SectionManager.CurrentSection}");
        LifecycleManagerEvents.GameSessionStartedEvent += started;
        LifecycleManagerEvents.GameSessionEndedEvent += ended;

        foreach (var section in new[] { SectionID.Login, SectionID.Starbase_Exterior, SectionID.Shop, SectionID.Reentry })
            Hub.SectionManager.TriggerSectionChange(section, null);

        LifecycleManagerEvents.GameSessionStartedEvent -= started;
        LifecycleManagerEvents.GameSessionEndedEvent -= ended;
        Assert.Equal(["started from Login", "ended in Reentry"], heard);
    }

    [Fact]
    public void EveryFrameReachesAllAlthoughOneFails()
    {
        _ = LifecycleManager.Instance;
        Action failing = () => throw new InvalidOperationException("broken");
        Action behind = () => heard.Add("frame");
        LifecycleManagerEvents.LifecycleUpdatedEvent += failing;
        LifecycleManagerEvents.LifecycleUpdatedEvent += behind;
        Step(2);
        LifecycleManagerEvents.LifecycleUpdatedEvent -= failing;
        LifecycleManagerEvents.LifecycleUpdatedEvent -= behind;

        Assert.Equal(["frame", "frame"], heard);
        Assert.Equal(["broken", "broken"], Log.Lines);
    }
}
