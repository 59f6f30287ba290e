using Xunit;

namespace Vantro.Engine.Tests.Values;

public sealed class DisplayAdapterTests
{
    /// <summary>Software that draws without a card has a name without numbers.</summary>
    [Theory]
    [InlineData(@"PCI\VEN_10DE&DEV_1C82&SUBSYS_11BF1043&REV_A1", 0x10DE, 0x1C82)]
    [InlineData(@"ROOT\BasicDisplay", 0, 0)]
    [InlineData(@"PCI\VEN_10", 0, 0)]
    public void ACardIsKnownByTheNumbersInItsName(string id, int vendor, int device) =>
        Assert.Equal((vendor, device), (DisplayAdapter.NumberIn(id, "VEN_"), DisplayAdapter.NumberIn(id, "DEV_")));
}
