using System;

namespace Vantro.Engine;

/// <summary>A film that was opened. Only one thread at a time may read it, but any may.</summary>
public interface IFilm : IDisposable
{
    int Width { get; }

    int Height { get; }

    /// <summary>When each picture comes, in seconds, and at last when the film is over.</summary>
    double[] Times { get; }

    /// <summary>Writes a picture as RGBA32, its rows from the bottom up. It is quickest in their order.</summary>
    void Read(int picture, byte[] pixels);
}
