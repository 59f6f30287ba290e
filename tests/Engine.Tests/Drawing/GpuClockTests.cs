using Silk.NET.OpenGL;
using Vantro.Engine.Desktop.Drawing;
using Xunit;

namespace Orvex.Engine.Tests.Drawing;

[Collection("engine")]
public sealed class GpuClockTests
{
    [Fact]
    public void How_long_a_frame_took_is_known_some_frames_later()
    {
        using var studio = new Studio();
        Assert.True(GpuClock.IsSupported(studio.Gl));
        using var clock = new GpuClock(studio.Gl);
        for (var i = 0; i < 100 && clock.FrameTime is null; i++)
        {
            clock.Begin();
            studio.Gl.Clear(ClearBufferMask.ColorBufferBit);
            clock.End();
            studio.Gl.Finish();
        }

        Assert.True(clock.FrameTime >= 0);
    }
}
