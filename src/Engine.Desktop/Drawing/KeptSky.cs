using System;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>
/// The sky of the window's last pictures, for where the processor draws: it covers everything, and while the camera rests or only flies along
/// a distant one it looks the same. To copy it takes a fiftieth of the time.
/// </summary>
internal sealed class KeptSky(MaterialBinder binder) : IDisposable
{
    /// <summary>Seconds after which it is drawn again: its pictures may be painted part by part.</summary>
    private const double LongestUse = 0.5;

    private readonly RenderTexture picture = new(1, 1, depth: false, format: TextureFormat.RGBAHalf) { Name = "sky" };
    private double made;
    private int last;
    private int kept;

    /// <summary>Puts the kept sky into the target, if it is the one that looks like this.</summary>
    public bool TryShow(int look, RenderTexture target)
    {
        var isKept = kept == look && Math.Abs(Clock.UnscaledTime - made) < LongestUse && (picture.Width, picture.Height) == (target.Width, target.Height);
        if (isKept)
        {
            binder.CopyPixels(picture, target);
        }

        return isKept;
    }

    /// <summary>Takes over what the target shows, unless the sky changes with each picture.</summary>
    public void Keep(int look, RenderTexture target)
    {
        if (last == look)
        {
            picture.Resize(target.Width, target.Height);
            binder.CopyPixels(target, picture);
            binder.Get(target).BindTarget(target);
            (kept, made) = (look, Clock.UnscaledTime);
        }

        last = look;
    }

    public void Dispose() => EngineObject.DestroyNow(picture);
}
