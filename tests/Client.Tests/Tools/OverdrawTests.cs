/*
 * Measures how many layers are painted over the screen on average. Each case builds a canvas from
 * markup, takes a step before the current draw list is read, and compares the factor to two
 * decimals.
 */
using Vantro.Client.Tests.Core;
using Vantro.Client.Tests.Ui;
using Vantro.Client.Tools;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Xunit;

namespace Vantro.Client.Tests.Tools;

public sealed class OverdrawTests : EngineTest
{
    /// <summary>
    /// An image that fills the screen adds 1, so two of them give 2 and a bare canvas gives 0.
    /// </summary>
    [Theory]
    [InlineData("", 0)]
    [InlineData("""<Object at="fill"><Image /></Object>""", 1)]
    [InlineData("""<Object at="fill"><Image /></Object><Object at="fill"><Image /></Object>""", 2)]
    [InlineData("""<Object at="left 0,0 50%x*"><Image /></Object>""", 0.75f)]
    public void LayersOverEachOtherAreCounted(string elements, float factor)
    {
        AuthoredScreen.Make($"""<Object at="fill"><Canvas />{elements}</Object>""");
        Step();
        var map = new OverdrawMap();
        map.Measure(DrawList.Current, Screen.Size, 4);
        Assert.Equal(factor, map.Factor, 2);
    }
}
