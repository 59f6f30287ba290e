using System.Collections;
using Vantro.Engine;
using Xunit;

namespace Orvex.Engine.Tests.Drawing;

[Collection("engine")]
public sealed class PaintingTests
{
    [Fact]
    public void What_a_game_left_half_painted_is_begun_anew()
    {
        var painting = new Painting(painter: null!, device: null, (4, 2), hasMips: false) { Work = Routines.Start(null, Forever()) };
        Assert.False(painting.IsLost);

        Routines.Clear();
        Assert.True(painting.IsLost);

        static IEnumerator Forever()
        {
            while (true)
            {
                yield return null;
            }
        }
    }
}
