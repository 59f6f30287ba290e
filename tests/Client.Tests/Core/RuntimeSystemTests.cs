using System;
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.Core;

public class RuntimeSystemTests : EngineTest
{
    readonly bool wasDebugBuild = AppInfo.IsDebugBuild;

    [Theory]
    [InlineData(true, "A update, C update, C late")]
    [InlineData(false, "A update, C late")]
    public void AFailureEndsThePassUnlessTheGroupIsInSafeMode(bool safeMode, string expected)
    {
        AppInfo.IsDebugBuild = safeMode;
        var calls = new List<string>();
        var group = SettingsAsset.Create<RuntimeSystemGroup>();
        group.Name = "map";
        group.OverrideSystems(new RuntimeSystemList { Systems = [New<Updating>("A"), New<Failing>("B"), New<UpdatingLate>("C")] });

        if (safeMode)
            group.Update();
        else
            Assert.Throws<Exception>(group.Update);
        group.LateUpdate();

        Assert.Equal(expected, string.Join(", ", calls));
        Assert.Equal(["::Runtime System Error:: Caller: map, Execution path: A->B"], Log.Lines);

        T New<T>(string name) where T : Recording
        {
            var system = SettingsAsset.Create<T>();
            system.Name = name;
            system.Calls = calls;
            return system;
        }
    }

    public override void Dispose()
    {
        AppInfo.IsDebugBuild = wasDebugBuild;
        base.Dispose();
    }

    abstract class Recording : Client.Core.RuntimeSystem
    {
        public List<string> Calls = [];
    }

    class Updating : Recording
    {
        public override void Update() => Calls.Add($"{Name} update");
    }

    sealed class UpdatingLate : Updating
    {
        public override void LateUpdate() => Calls.Add($"{Name} late");
    }

    sealed class Failing : Recording
    {
        public override void Update() => throw new InvalidOperationException("broken");
    }
}
