/*
 * Checks the conversion between the names and numbers of features, and the masks that combine
 * several of them into one number.
 */
using Vantro.Client.Core;
using Xunit;

namespace Vantro.Client.Tests.Core;

public class FeaturesTests
{
    [Fact]
    public void FeaturesKnowTheirKeys()
    {
        Features feature = "ship_construction_details";
        // The number is the legacy hash of the key, the same that HashingTests expects for this
        // text.
        Assert.Equal(-181369097, feature.Value);
        Assert.Equal("ship_construction_details", feature.Key);
        // Keys are case-sensitive, and an unknown one gives -1.
        Assert.Equal(-1, Features.KeyToEnum("Ship_Management"));
        Assert.Equal("", new Features(-1).Key);
        Assert.Equal("NULL", Features.EnumToKey(5));
    }

    [Fact]
    public void AMaskTakesAndGivesUpFeatures()
    {
        var mask = Features.ship_management + Features.ship_construction_hull_selection;
        // One bit for each of the two features: 32 + 64.
        Assert.Equal(96, mask.Value);
        Assert.Equal("[FeaturesMask: value=96 - ship_management|ship_construction_hull_selection]", mask.ToString());

        mask -= Features.ship_management;
        // Taking away a feature that is already gone must leave the other bits alone.
        mask -= Features.ship_management;
        Assert.False(mask.Contains(Features.ship_management));
        Assert.True((mask + Features.ship_construction_details).Contains(Features.ship_construction_details));
    }
}
