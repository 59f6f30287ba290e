using System;

namespace Vantro.Engine;

/// <summary>A sound that is made as a whole, perhaps only now.</summary>
internal sealed class ClipSource(Func<AudioClip?> find, bool loops) : VoiceSource
{
    public override long Frames => find() is not { } clip ? 0 : loops ? long.MaxValue : clip.Frames;

    public override AudioClip? Ready(long place, int count) => find();
}
