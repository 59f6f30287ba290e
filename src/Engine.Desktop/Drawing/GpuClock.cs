using System;
using Silk.NET.OpenGL;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>Measures how long the graphics card works on a frame. The answer comes some frames later, so that nobody waits for the card.</summary>
internal sealed class GpuClock : IDisposable
{
    private const int FramesUnderWay = 4;
    private const double NanosecondsInMillisecond = 1_000_000;

    private readonly GL gl;
    private readonly uint[] queries = new uint[FramesUnderWay];
    private int frame;
    private bool isMeasuring;

    public GpuClock(GL gl)
    {
        this.gl = gl;
        gl.GenQueries(queries);
    }

    /// <summary>Milliseconds of the last frame that is complete; null before there is one.</summary>
    public double? FrameTime { get; private set; }

    public static bool IsSupported(GL gl)
    {
        gl.GetQuery(QueryTarget.TimeElapsed, QueryParameterName.QueryCounterBits, out var bits);
        return bits > 0;
    }

    public void Begin()
    {
        var query = queries[frame % FramesUnderWay];
        isMeasuring = frame < FramesUnderWay || TryRead(query);
        if (isMeasuring)
        {
            gl.BeginQuery(QueryTarget.TimeElapsed, query);
        }
    }

    public void End()
    {
        if (isMeasuring)
        {
            gl.EndQuery(QueryTarget.TimeElapsed);
            frame++;
        }
    }

    public void Dispose() => gl.DeleteQueries(queries);

    private bool TryRead(uint query)
    {
        gl.GetQueryObject(query, QueryObjectParameterName.ResultAvailable, out int isDone);
        if (isDone == 0)
        {
            return false;
        }

        gl.GetQueryObject(query, QueryObjectParameterName.Result, out ulong nanoseconds);
        FrameTime = nanoseconds / NanosecondsInMillisecond;
        return true;
    }
}
