using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.Core;

public class PeriodicUpdateTests : EngineTest
{
    readonly List<string> turns = new();
    readonly UpdateTaskRuntimeSet set = SettingsAsset.Create<UpdateTaskRuntimeSet>();
    readonly PeriodicLoop<IPeriodic> loop = new(member => member.PeriodicUpdate());

    [Theory]
    [InlineData(0, 3, "acbacbacb")]
    [InlineData(0.1f, 3, "acbacb")]
    [InlineData(0.4f, 8, "acba")]
    public void MembersTakeTurnsAtThePaceOfTheSet(float interval, int frames, string expected)
    {
        set.AddRange("abc".Select(name => new Member(turns, name.ToString())));
        Run(interval, frames);
        Assert.Equal(expected, string.Concat(turns));
    }

    [Fact]
    public void AMemberMayLeaveInItsTurn()
    {
        set.AddRange("abc".Select(name => new Member(turns, name.ToString()) { Leaves = name == 'c' ? set : null }));
        Run(0, 2);
        Assert.Equal("acbab", string.Concat(turns));
    }

    void Run(float interval, int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            Step();
            loop.Step(set, interval);
        }
    }

    sealed class Member(List<string> turns, string name) : IPeriodic
    {
        public UpdateTaskRuntimeSet? Leaves;

        public void PeriodicUpdate()
        {
            turns.Add(name);
            Leaves?.Remove(this);
        }
    }
}
