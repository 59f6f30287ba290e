namespace Vantro.Client.UI;

/// <summary>Shows the texture of an id. Until it is loaded the image keeps what it has.</summary>
public class RawImageSelector : GraphicLocalizer<RawImage, Texture>
{
    int? _awaited;

    public bool FoundInDatabase { get; private set; }

    public override void Localize()
    {
        if (!Enabled || !dirty || string.IsNullOrEmpty(Identifier) || Target == null)
            return;

        StopWaiting();
        FoundInDatabase = TextureDatabase.GetPlatformAsset(Identifier, out var texture);
        dirty = !FoundInDatabase;
        if (FoundInDatabase)
        {
            Target.Texture = texture;
            return;
        }

        // Whoever was never active isn't told of its end, and asks again once it is.
        if (!IsCreated)
            return;

        _awaited = NameHash.Of(Identifier);
        TextureDatabase.AddOnLoadedActionListener(_awaited.Value, RefreshAppearance);
    }

    protected override void OnDestroyed() => StopWaiting();

    void StopWaiting()
    {
        if (_awaited is { } hash)
            TextureDatabase.RemoveOnLoadedActionListener(hash, RefreshAppearance);
        _awaited = null;
    }
}
