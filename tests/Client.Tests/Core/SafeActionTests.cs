using System;
using System.Collections.Generic;
using Vantro.Client.Core;
using Xunit;

namespace Vantro.Client.Tests.Core;

public class SafeActionTests
{
    static bool staticRan;

    readonly SafeAction<int> action = new();
    readonly List<string> calls = new();

    [Fact]
    public void CallbacksMayComeAndGoWhileTheyRun()
    {
        Action<int>? leaving = null;
        leaving = _ =>
        {
            calls.Add("leaving");
            action.RemoveCallback(leaving!);
            action.Callback = _ => calls.Add("new");
        };
        action.Callback += leaving;
        action.Callback += _ => calls.Add("behind it");
        action.Callback += _ => calls.Add("last");

        action.Trigger(1);
        Assert.Equal(["leaving", "last", "new"], calls);

        calls.Clear();
        action.Trigger(1);
        Assert.Equal(["behind it", "last", "new"], calls);
    }

    [Fact]
    public void AStaticFunctionIsDropped()
    {
        action.Callback = RunStatic;
        action.Trigger(1);
        Assert.False(staticRan);
    }

    static void RunStatic(int value) => staticRan = true;
}
