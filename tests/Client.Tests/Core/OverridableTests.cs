using Vantro.Client.Core;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.Core;

public class OverridableTests : EngineTest
{
    [Fact]
    public void TheContentsValueComesBack()
    {
        var field = new Overridable<int>(5);
        Assert.False(field.TrySet(5));
        Assert.True(field.TrySet(7));
        Assert.False(field.TrySet(7));
        Assert.True(field == 7 && field == new Overridable<int>(7));
        Assert.Equal(5, field.SerializedValue);

        Assert.True(field.TrySet(5));
        Assert.True(field.IsModified);
        Assert.True(field.TryReset());
        Assert.False(field.TryReset());
    }

    [Fact]
    public void ADestroyedObjectIsNone()
    {
        var field = new Overridable<EngineObject?>(null);
        var target = new SceneObject("target");
        Assert.True(field.TrySet(target));
        EngineObject.DestroyNow(target);
        Assert.True(field == (EngineObject?)null);
    }
}
