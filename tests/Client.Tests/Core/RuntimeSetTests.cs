using System.Collections.Generic;
using Vantro.Client.Core.Collections;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.Core;

public class RuntimeSetTests : EngineTest
{
    [Fact]
    public void ATrackedSetKnowsWhoCameAndWent()
    {
        var set = SettingsAsset.Create<Names>();
        set.Name = "names";
        set.AddRange(["a", null!, "b"]);
        set.Remove("a");

        Assert.Equal(["b"], set.Items);
        Assert.Equal(["a", "b"], set.AddedItems);
        Assert.Equal(["a"], set.RemovedItems);
        Assert.Equal(["Attempting to add NULL object to a runtime Set - Name: names"], Log.Lines);

        set.ClearTracked();
        Assert.Equal(["b"], set.Items);
        Assert.Empty(set.AddedItems);
    }

    [Fact]
    public void ASetTellsItsFollowersOfEachChange()
    {
        var told = new List<string>();
        var set = SettingsAsset.Create<FollowedNames>();
        set.OnItemAddedToSet += name => told.Add("+" + name);
        set.OnItemRemovedFromSet += name => told.Add("-" + name);
        set.OnResetSet += () => told.Add("reset");
        set.AddRange(["a", "b"]);
        set.Remove("a");
        set.Remove("a");
        set.Reset();

        Assert.Equal(["+a", "+b", "-a", "reset"], told);
        Assert.Equal(["b"], set.Items);
    }

    sealed class Names : TrackedRuntimeSet<string>;
    sealed class FollowedNames : RuntimeSetWithEvents<string>;
}
