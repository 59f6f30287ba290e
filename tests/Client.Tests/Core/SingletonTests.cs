using System;
using System.Collections.Generic;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.Core;

public class SingletonTests : EngineTest
{
    static readonly List<string> calls = new();

    public SingletonTests() => calls.Clear();

    [Fact]
    public void TheFirstOneIsMadeOnDemandAndFurtherOnesAreSwitchedOff()
    {
        var first = First.Instance;
        Assert.Equal(typeof(First).FullName, first.SceneObject.Name);
        Assert.Equal(["First set up"], calls);

        var second = new SceneObject("second").AddComponent<First>();
        Assert.False(second.SceneObject.ActiveSelf);
        Assert.Equal(2, calls.Count);
        Assert.Same(first, First.Instance);

        EngineObject.DestroyNow(first.SceneObject);
        Assert.False(First.Initialized);
        Assert.NotSame(first, First.Instance);
    }

    [Fact]
    public void AReloadReachesEveryOneAlthoughAnotherFails()
    {
        _ = First.Instance;
        _ = Second.Instance;
        calls.Clear();

        MonoSingleton.PrepareAllForReload();

        Assert.Equal(["First prepares", "Second prepares"], calls);
        Assert.Equal(["broken"], Log.Lines);
    }

    sealed class First : MonoSingleton<First>
    {
        protected override void Initialize() => calls.Add("First set up");

        protected override void OnApplicationPrepareReload()
        {
            calls.Add("First prepares");
            throw new InvalidOperationException("broken");
        }
    }

    sealed class Second : MonoSingleton<Second>
    {
        protected override void OnApplicationPrepareReload() => calls.Add("Second prepares");
    }
}
