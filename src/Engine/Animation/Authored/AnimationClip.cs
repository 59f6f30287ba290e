namespace Vantro.Engine;

/// <summary>Properties over time, and calls on the way.</summary>
public sealed class AnimationClip
{
    /// <summary>In seconds; when 0 the last key or call ends it.</summary>
    [Stored] public float Length;

    [Stored] public bool Loop;

    [Stored] public AnimationTrack[] Tracks = [];

    [Stored] public AnimationCall[] Calls = [];

    internal float Duration
    {
        get
        {
            var length = Length;
            if (length > 0)
            {
                return length;
            }

            foreach (var track in Tracks)
            {
                length = track.Keys.Length > 0 ? System.Math.Max(length, track.Keys[^1].Time) : length;
            }

            foreach (var call in Calls)
            {
                length = System.Math.Max(length, call.Time);
            }

            return length;
        }
    }
}
