/*
 * Walks one throttle through a stall and its recovery. The calls build on each other, so their
 * order matters: the cap goes from 5 to 3, then to 4 and back to 5.
 */
using Vantro.Client.AssetBundles;
using Xunit;

namespace Orvex.Client.Tests.App;

public sealed class DownloadThrottleTests
{
    [Fact]
    public void Fewer_downloads_run_after_a_stall_and_more_again_when_all_places_were_used_well()
    {
        var throttle = new DownloadThrottle(5);
        Assert.True(throttle.TryLower(0));
        Assert.True(throttle.TryLower(0));
        // Two steps down are granted, the third is refused and leaves 3.
        Assert.False(throttle.TryLower(0));
        Assert.Equal(3, throttle.Cap);

        throttle.TryRaise(2, 100);
        Assert.Equal(3, throttle.Cap);
        throttle.TryRaise(3, 40);
        Assert.Equal(3, throttle.Cap);
        throttle.TryRaise(0, 46);
        Assert.Equal(4, throttle.Cap);
        throttle.TryRaise(4, 55);
        Assert.Equal(4, throttle.Cap);
        throttle.TryRaise(0, 59);
        throttle.TryRaise(5, 100);
        Assert.Equal(5, throttle.Cap);
    }
}
