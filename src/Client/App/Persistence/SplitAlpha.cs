/// <summary>
/// Shows a picture whose transparency is stored apart, since its format has none. Desktop cards unpack both anyway, so they are put together
/// once instead of in every pixel that is drawn.
/// </summary>
public class SplitAlpha : Behaviour
{
    [Stored] Texture rgb;
    [Stored] Texture alpha;
    [Stored] RawImage image;

    Texture? _picture;

    protected override void OnStarted() => image.Texture = _picture = Combine(rgb, alpha);

    protected override void OnDestroyed() => Destroy(_picture);

    static Texture Combine(Texture colours, Texture mask)
    {
        var picture = new Texture(colours.Width, colours.Height) { Name = colours.Name };
        for (var y = 0; y < colours.Height; y++)
            for (var x = 0; x < colours.Width; x++)
                picture.SetPixel(x, y, colours.GetPixel(x, y).WithAlpha(mask.GetPixel(x * mask.Width / colours.Width, y * mask.Height / colours.Height).G));
        picture.Apply(release: true);
        return picture;
    }
}
